/*
 * Turns the catalogue in Calls.def into a table and finds calls in it by number, name or path. The
 * enum is made from the same lines, so a method's value is also its place in the table. Results
 * point into static storage and stay valid.
 */
#include "server/api/calls/EServerMethod.h"

#include "server/api/calls/EServerRequestParameter.h"

#include <algorithm>

namespace game
{
namespace
{
template <class Test>
const ServerCall* FindCall(Test test)
{
    const auto calls = ServerCall::All();
    const auto call = std::ranges::find_if(calls, test);
    return call == calls.end() ? nullptr : &*call;
}

char PathLetter(char letter)
{
    return letter == '_' ? '/' : static_cast<char>(std::tolower(letter));
}
}

std::string ServerCall::Path() const
{
    std::string path(name);
    std::ranges::transform(path, path.begin(), PathLetter);
    return path;
}

std::span<const ServerCall> ServerCall::All()
{
// These shape each catalogue line into one table row: method, its name as text, and its
// parameters, with USER standing for the player's id.
#define USER EServerRequestParameter::USER_ID,
#define PARAMETER(kind, name) EServerRequestParameter::name,
#define CALL(method, builder, parameters) {EServerMethod::method, #method, {parameters}},
    static constexpr ServerCall CALLS[] = {
#include "server/api/calls/Calls.def"
    };
    return CALLS;
}

const ServerCall& ServerCall::Of(EServerMethod method)
{
    // A negative value becomes a huge place through the cast, so the one test below stops it as
    // well as MAX.
    const auto place = static_cast<size_t>(method);
    if (place >= All().size())
        throw std::out_of_range("No server call has the number " + std::to_string(place));
    return All()[place];
}

const ServerCall* ServerCall::Named(std::string_view name)
{
    return FindCall([&](const ServerCall& call) { return call.name == name; });
}

const ServerCall* ServerCall::AtPath(std::string_view path)
{
    // Only the name is converted, letter by letter and without building a string. The path must
    // already be in lower case and without a leading slash.
    return FindCall([&](const ServerCall& call)
                    { return std::ranges::equal(call.name, path, {}, PathLetter); });
}
}
