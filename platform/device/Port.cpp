/*
 * Keeps the list of ports that each Port class joins through Add during static initialisation, and
 * that Unanswered and Reset walk.
 */
#include "platform/device/Port.h"

#include "platform/scene/Guard.h"

#include <stdexcept>

namespace platform
{
std::vector<std::string> Ports::Unanswered()
{
    std::vector<std::string> names;
    for (const Entry& port : All())
        if (!port.isAnswered())
            names.push_back(ClassName(port.type));
    return names;
}

void Ports::Reset()
{
    for (const Entry& port : All())
        port.reset();
}

std::vector<Ports::Entry>& Ports::All()
{
    // Made at first use, as Add may run before this file's own statics are ready.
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
    throw std::logic_error("Nobody answers the port " + ClassName(type));
}
}
