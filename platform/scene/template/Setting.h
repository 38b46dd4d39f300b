#pragma once

#include "platform/scene/template/Template.h"

#include <string>
#include <unordered_map>
#include <vector>

namespace platform
{
// A line in a template.
struct Place
{
    const std::string* file = nullptr; // Lives as long as the program.
    int line = 0;

    [[noreturn]] void Fail(std::string_view what) const
    {
        throw TemplateError(*file + ':' + std::to_string(line) + ": " + std::string(what));
    }
    // Puts the place before whatever goes wrong in the call.
    template <class Call>
    decltype(auto) Guard(Call call) const
    {
        try
        {
            return call();
        }
        catch (const TemplateError&)
        {
            throw;
        }
        catch (const std::exception& error)
        {
            Fail(error.what());
        }
    }
};

// What a template says of a field or an attribute.
struct Setting
{
    std::string name;
    std::string text;
    std::vector<Setting> parts; // The parts of a struct, or the items of a list.
    Place place;
};

// Where a value stands while its tree is built.
struct Scope
{
    Object& owner; // Paths begin here.
    Object& root;  // The template's root.
    Place place;
};

class Twins
{
public:
    void Add(const Mortal& source, Mortal& copy) { _copies[&source] = &copy; }
    // The target itself if it is no part of the cloned tree.
    Mortal* Of(Mortal* target) const
    {
        const auto copy = _copies.find(target);
        return copy == _copies.end() ? target : copy->second;
    }

private:
    std::unordered_map<const Mortal*, Mortal*> _copies;
};
}
