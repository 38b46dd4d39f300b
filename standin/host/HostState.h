#pragma once

#include "standin/phone/PhoneFile.h"

#include <map>

namespace standin
{
// All that the host platform remembers, and how it is told to behave.
struct HostState
{
    static constexpr std::string_view FILE = "host.json";
    static constexpr std::string_view GUEST = "guest";
    static constexpr int NO_RESULT = 0;

    std::string session; // The id of who is signed in, GUEST, or empty.
    // The code with which a request fails, by the name of its method: {"Resume": 401}.
    std::map<std::string, int, std::less<>> failures;
    bool tellsMemberKey = true;
    std::vector<std::string> messagesTo; // The ids of those who were written to.

    JSON_FIELDS(session, failures, tellsMemberKey, messagesTo)
};

using HostFile = PhoneFile<HostState>;
}
