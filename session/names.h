#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "host/object_model/objects.h"

namespace Quor::Session {

// What a session calls the objects of the part.
class Names {
public:
    // The forms that a name may have, for the help.
    static const char* const explanation;

    // Refuses a name that an object can't get, or that another one of the work part has.
    void ExpectFree(const std::string& name) const;

    void Give(const std::string& name, Tag object);

    // Until the session gives the name to an object of its own.
    void Lend(const std::string& name, Tag object);

    // Refuses a name that stands for no living object.
    Tag Find(const std::string& name) const;

    // One name for each living object that has one: those that were given, faces, edges and annotations.
    std::vector<std::string> AskAll() const;

    // The same names by their objects; one that was given comes first.
    std::map<Tag, std::string> AskByObject() const;

    // The given one, else its number among the objects.
    std::string AskName(Tag object) const;

private:
    Tag FindOrNone(const std::string& name) const;
    Tag FindInWorkPart(const std::string& name) const;
    std::string AskGiven(Tag object) const;

    std::map<std::string, Tag> m_objects;
    std::set<std::string> m_lentNames;
};

}
