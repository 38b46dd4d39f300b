#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <string_view>

namespace game
{
enum class EServerRequestParameter : int;

// One value for each call. The values never leave the client.
enum class EServerMethod : int
{
#define CALL(method, builder, parameters) method,
#include "server/api/calls/Calls.def"
    MAX // How many there are.
};

// What the catalogue says of one call.
struct ServerCall
{
    EServerMethod method;
    std::string_view name; // "USERATTR_HEART_DECR"
    std::initializer_list<EServerRequestParameter> parameters;

    std::string Path() const; // "userattr/heart/decr"

    static std::span<const ServerCall> All();
    static const ServerCall& Of(EServerMethod method);
    // None for what no call has.
    static const ServerCall* Named(std::string_view name);
    static const ServerCall* AtPath(std::string_view path);
};
}
