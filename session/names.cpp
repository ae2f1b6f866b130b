#include "session/names.h"

#include <algorithm>
#include <charconv>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_report.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/near_words.h"
#include "session/line.h"

namespace Quor::Session {

namespace {

// Previews don't count.
std::vector<Tag> AskAnnotations()
{
    std::vector<Tag> annotations;
    for (const ANNOT_annotation* annotation : Headless::AskAnnotations())
        if (annotation->IsJournalled())
            annotations.push_back(annotation->GetTag());
    return annotations;
}

// All that can be picked, previews too.
std::vector<Tag> AskObjects()
{
    std::vector<Tag> objects;
    for (Tag tag = 1; tag < OM::g_tags.count; tag++)
        if (OM::TagToTypedPointer<RM_displayable_entity>(tag) || OM::TagToTypedPointer<VIEW_base>(tag))
            objects.push_back(tag);
    return objects;
}

// The one that a name like "face2" stands for.
Tag FindNumbered(std::string_view name, std::string_view kind, const std::vector<Tag>& objects)
{
    std::size_t number = 0;
    const char* end = name.data() + name.size();
    if (!name.starts_with(kind) || std::from_chars(name.data() + kind.size(), end, number).ptr != end)
        return NULL_TAG;
    return number >= 1 && number <= objects.size() ? objects[number - 1] : NULL_TAG;
}

void AddNumbered(std::map<Tag, std::string>& names, const std::string& kind, const std::vector<Tag>& objects)
{
    for (std::size_t i = 0; i < objects.size(); i++)
        names.emplace(objects[i], kind + std::to_string(i + 1));
}

Tag FindNewest(const std::string& className)
{
    for (Tag tag = OM::g_tags.count; tag-- > 1;) {
        const OM::Object* object = TAG_ask_pointer_of_tag(tag);
        if (PART_ask_part_of_object(tag)
            && std::string_view(OM_ask_class_name(object->GetClassId())).ends_with(className))
            return tag;
    }
    return NULL_TAG;
}

Tag FindNewestAnnotation()
{
    for (Tag tag = OM::g_tags.count; tag-- > 1;)
        if (const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(tag);
            annotation && annotation->IsJournalled() && !OM::Cast<ANNOT_annotation>(annotation->GetOwner()))
            return tag;
    return NULL_TAG;
}

}

const char* const Names::explanation =
    "An OBJECT is a name that the session has given, or: plate.face2 and plate.edge5 of a body; bolt/shank for what\n"
    "a component shows; annotation for the newest annotation, annotation3 for the third; newest:DrawingSheet for the\n"
    "newest object whose class name ends like this; object7 for the seventh of all that can be picked.\n";

void Names::ExpectFree(const std::string& name) const
{
    Expect(name.find_first_of("./:") == name.npos && !name.starts_with("annotation") && !name.starts_with("m_"),
        "a name without . / : that doesn't start with \"annotation\" or \"m_\"");
    const auto given = m_objects.find(name);
    if (given != m_objects.end() && !m_lentNames.contains(name) && TAG_ask_pointer_of_tag(given->second)
        && PART_ask_part_of_object(given->second) == CONTEXT_ask_work_part())
        Refuse("a name that is still free", name, {});
}

void Names::Give(const std::string& name, Tag object)
{
    Expect(object, "values from which the object can be made");
    m_objects[name] = object;
    m_lentNames.erase(name);
}

void Names::Lend(const std::string& name, Tag object)
{
    Give(name, object);
    m_lentNames.insert(name);
}

Tag Names::Find(const std::string& name) const
{
    const Tag object = FindOrNone(name);
    if (!TAG_ask_pointer_of_tag(object))
        Refuse("the name of an object", name, System::FindNearest(name, AskAll()));
    return object;
}

// In top/bolt/shank, the shank of the bolt that top shows.
Tag Names::FindOrNone(const std::string& name) const
{
    std::size_t slash = name.find('/');
    Tag shown = FindInWorkPart(name.substr(0, slash));
    while (shown && slash != name.npos) {
        const std::size_t start = slash + 1;
        slash = name.find('/', start);
        shown = OCC_ask_occ_of_proto_in_part_occ(FindInWorkPart(name.substr(start, slash - start)), shown);
    }
    return shown;
}

Tag Names::FindInWorkPart(const std::string& name) const
{
    if (const auto given = m_objects.find(name); given != m_objects.end())
        return given->second;
    if (const std::size_t dot = name.find('.'); dot != name.npos) {
        const Tag body = FindInWorkPart(name.substr(0, dot));
        const Tag face = FindNumbered(name.substr(dot + 1), "face", Headless::FacesOf(body));
        return face ? face : FindNumbered(name.substr(dot + 1), "edge", Headless::EdgesOf(body));
    }
    if (constexpr std::string_view newest = "newest:"; name.starts_with(newest))
        return FindNewest(name.substr(newest.size()));
    if (name.starts_with("object"))
        return FindNumbered(name, "object", AskObjects());
    return name == "annotation" ? FindNewestAnnotation() : FindNumbered(name, "annotation", AskAnnotations());
}

std::vector<std::string> Names::AskAll() const
{
    std::vector<std::string> names;
    for (const auto& [object, name] : AskByObject())
        names.push_back(name);
    return names;
}

std::map<Tag, std::string> Names::AskByObject() const
{
    std::map<Tag, std::string> names;
    for (const auto& [name, object] : m_objects)
        if (TAG_ask_pointer_of_tag(object))
            names.emplace(object, name);
    for (const auto& [name, object] : m_objects) {
        AddNumbered(names, name + ".face", Headless::FacesOf(object));
        AddNumbered(names, name + ".edge", Headless::EdgesOf(object));
    }
    AddNumbered(names, "annotation", AskAnnotations());
    return names;
}

std::string Names::AskName(Tag object) const
{
    if (const std::string given = AskGiven(object); !given.empty())
        return given;
    const std::vector<Tag> objects = AskObjects();
    return "object" + std::to_string(std::ranges::find(objects, object) - objects.begin() + 1);
}

std::string Names::AskGiven(Tag object) const
{
    for (const auto& [name, named] : m_objects)
        if (named == object)
            return name;
    return {};
}

}
