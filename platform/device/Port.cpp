#include "platform/device/Port.h"

#include <cstdlib>
#include <cxxabi.h>
#include <stdexcept>

namespace platform
{
namespace
{
std::string NameOf(const std::type_info& type)
{
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : type.name();
}
}

std::vector<std::string> Ports::Unanswered()
{
    std::vector<std::string> names;
    for (const Entry& port : All())
        if (!port.isAnswered())
            names.push_back(NameOf(port.type));
    return names;
}

void Ports::Reset()
{
    for (const Entry& port : All())
        port.reset();
}

std::vector<Ports::Entry>& Ports::All()
{
    static std::vector<Entry> ports;
    return ports;
}

bool Ports::Add(const Entry& entry)
{
    All().push_back(entry);
    return true;
}

void Ports::ThrowUnanswered(const std::type_info& type)
{
    throw std::logic_error("Nobody answers the port " + NameOf(type));
}
}
