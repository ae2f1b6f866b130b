/*
 * Takes a snapshot of a builder and writes it into others. Plain values go into one block of
 * bytes, laid out once per class; parts and list elements become nested copies, so that a whole
 * tree is taken and written by recursion. Values are copied, assigned and released through the
 * functions of their member types, past the setters and the journal.
 */
#include "host/automation/builder_copy.h"

#include <algorithm>
#include <unordered_map>

#include "host/object_model/object_life.h"

namespace Quor {

namespace {

// Such members can't be copied as values, or two builders would own the same object. They are
// covered by the nested copies instead.
bool OwnsObjects(const OM::MemberType& type, const void* member)
{
    bool owns = type.drop;
    if (type.visit)
        type.visit(member, [&](Tag, bool isOwned) { owns |= isOwned; });
    return owns;
}

JAX_BASE_BUILDER* PartOf(const BuilderProperty& property)
{
    return OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject());
}

}

// Where the copies of a class's values stand.
struct BuilderCopy::Layout {
    // The same value has two places: member.offset within a builder, position within the block of
    // a copy.
    struct Value {
        OM::MemberPlace member;
        std::size_t position;

        void* In(JAX_BASE_BUILDER& builder) const { return reinterpret_cast<std::byte*>(&builder) + member.offset; }
        const void* In(const JAX_BASE_BUILDER& builder) const
        {
            return reinterpret_cast<const std::byte*>(&builder) + member.offset;
        }
    };

    int classId = 0;
    std::vector<Value> values;
    std::size_t size = 0;
};

// The first builder of a class settles the layout for all later copies. Copies keep a pointer to
// it, which stays good because a growing unordered_map doesn't move its elements.
const BuilderCopy::Layout& BuilderCopy::LayoutOf(const JAX_BASE_BUILDER& builder)
{
    // Never destroyed: at the end of the process the undo log still holds copies.
    static auto& layouts = *new std::unordered_map<int, Layout>;
    Layout& layout = layouts[builder.GetClassId()];
    if (layout.classId)
        return layout;

    layout.classId = builder.GetClassId();
    for (const OM::MemberPlace& member : OM::AskMembers(layout.classId)) {
        // Rounds up to the alignment, a power of two: with 5 bytes used and an alignment of 8, (5
        // + 7) & -8 gives position 8.
        const Layout::Value value { member, (layout.size + member.type->alignment - 1) & -member.type->alignment };
        // Leaves out all up to and including m_object, such as the notes for the journal and the
        // edited object. Properties from DeclareProperty, at offset 0, drop out as well.
        if (member.offset <= offsetof(JAX_BASE_BUILDER, m_object) || OwnsObjects(*member.type, value.In(builder)))
            continue;
        layout.values.push_back(value);
        layout.size = value.position + member.type->size;
    }
    return layout;
}

BuilderCopy::BuilderCopy(const JAX_BASE_BUILDER& builder, std::initializer_list<const OM::Object*> without)
    : m_layout(&LayoutOf(builder)), m_values(std::make_unique_for_overwrite<std::byte[]>(m_layout->size))
{
    // The block starts as raw memory, in which copy makes each value; the destructor has to
    // release the same ones.
    for (const Layout::Value& value : m_layout->values)
        value.member.type->copy(&m_values[value.position], value.In(builder));

    for (const BuilderProperty& property : builder.GetProperties()) {
        if (!property.IsPart())
            continue;
        // Parts are left out by identity, and only at this level: the nested copies don't get the
        // list of exceptions.
        const JAX_BASE_BUILDER* part = PartOf(property);
        if (part && std::find(without.begin(), without.end(), part) == without.end())
            m_parts.emplace(property.GetName(), *part);
    }
    if (const auto* list = OM::Cast<OBJECT_LIST>(&builder))
        for (int i = 0; i < list->GetCount(); i++)
            if (const auto* element = OM::Cast<JAX_BASE_BUILDER>(list->GetNth(i)))
                m_elements.emplace_back(*element);
}

BuilderCopy::~BuilderCopy()
{
    // A copy that was moved from has no block left, and its values now belong to the other one.
    if (m_values)
        for (const Layout::Value& value : m_layout->values)
            value.member.type->release(&m_values[value.position]);
}

int BuilderCopy::GetClassId() const { return m_layout->classId; }

void BuilderCopy::WritePartsTo(JAX_BASE_BUILDER& builder) const
{
    for (const auto& [name, part] : m_parts)
        if (const BuilderProperty property = builder.FindProperty(name); property && PartOf(property))
            part.WriteTo(*PartOf(property));
}

// The builder must be of the copied class, because the offsets are applied without a check.
void BuilderCopy::WriteTo(JAX_BASE_BUILDER& builder) const
{
    // Has to precede the assignments, which overwrite the members directly.
    OM::OM__log(&builder);
    for (const Layout::Value& value : m_layout->values)
        value.member.type->assign(value.In(builder), &m_values[value.position]);
    WritePartsTo(builder);

    auto* list = OM::Cast<OBJECT_LIST>(&builder);
    if (!list)
        return;
    // Elements are replaced, not merged: the old ones are deleted, then new ones are made in the
    // copied order.
    while (list->GetCount())
        list->Remove(0, true);
    for (const BuilderCopy& element : m_elements) {
        auto* added = static_cast<JAX_BASE_BUILDER*>(OM::ObjectFactory::CreateObject(element.GetClassId(), 1, nullptr));
        // The copy holds no owning part, so a new element takes that of the receiving builder.
        added->SetOwningPart(builder.ask_owning_part());
        element.WriteTo(*added);
        list->Append(added);
    }
}

}
