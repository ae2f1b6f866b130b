#pragma once

#include <functional>
#include <string>

#include "host/automation/journal.h"

namespace Quor::Headless {

// An object in words, a line for each value: what a session prints, and by what tests tell whether a part has changed.
// What a class declares with VALUE, EXPRESSION and PART is in it by itself; a Describer adds the rest.
class Description {
public:
    enum Detail { brief, complete };

    // The lines below the object's name. The brief ones are empty for an object that no report mentions.
    static std::string Of(const OM::Object& object, Detail detail = complete);

    // What a user sees of the object, in the brief description too.
    template <class T> void Show(const char* name, const T& value) { Write(name, JAM::Describe(value)); }

    // Any other value. A structure names its parts in GetJournalParts.
    template <class T> void Add(const char* name, const T& value)
    {
        if (IsComplete())
            Show(name, value);
    }

    // All values of an object that belongs to this one, such as its builder. Harmless for none.
    void AddPart(const char* name, const OM::Object* part);

    // False when only Show counts.
    bool IsComplete() const { return m_detail == complete; }

private:
    explicit Description(Detail detail) : m_detail(detail) {}

    void Write(const char* name, const std::string& value);
    void Take(const OM::Object& object);
    void TakeDeclaredValues(const OM::Object& object);

    Detail m_detail;
    std::size_t m_depth = 1;
    std::string m_text;
};

// What all describers have in common.
class DescriberBase {
public:
    DescriberBase(const DescriberBase&) = delete;
    ~DescriberBase();

protected:
    using Function = std::function<void(const OM::Object&, Description&)>;
    DescriberBase(const int& classId, Function describe);

private:
    friend class Description;

    const int& m_classId;
    Function m_describe;
};

// Static in the file of a class: adds the values of that class, behind those of its bases.
//
//     const Headless::Describer<DrawingSheet> s_describer([](const DrawingSheet& sheet, Headless::Description& text) {
//         text.Show("height", sheet.height);
//         text.Add("units", sheet.units);
//     });
template <class T> class Describer : DescriberBase {
public:
    explicit Describer(void (*describe)(const T& object, Description& description))
        : DescriberBase(T::ThisClassId,
            [=](const OM::Object& object, Description& text) { describe(static_cast<const T&>(object), text); })
    {}
};

// The complete descriptions of all that the open parts hold, oldest first.
std::string DescribeParts();

}
