#pragma once

#include "platform/device/Log.h"

#include <cxxabi.h>

#include <cstdlib>
#include <exception>
#include <string>
#include <typeinfo>

namespace platform
{
inline std::string ClassName(const std::type_info& type)
{
    char* plain = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    const std::string name = plain ? plain : type.name();
    std::free(plain);
    return name;
}

// Logs what a coroutine has thrown, if anything.
inline void LogThrown(const std::exception_ptr& error, const char* function)
{
    if (!error)
        return;
    try
    {
        std::rethrow_exception(error);
    }
    catch (...)
    {
        Log::Exception(function);
    }
}

// Calls a hook of `owner`; what it throws is logged under the owner's class, and the frame goes on.
template <class Owner, class Call>
void Guarded(const Owner& owner, const char* hook, Call call)
{
    try
    {
        call();
    }
    catch (...)
    {
        Log::Exception(ClassName(typeid(owner)) + "::" + hook);
    }
}

// The same for a function that somebody has handed over (std::function::target_type). Its name
// tells where it was written.
template <class Call>
void Guarded(const std::type_info& function, const Call& call)
{
    try
    {
        call();
    }
    catch (...)
    {
        Log::Exception(ClassName(function));
    }
}
}
