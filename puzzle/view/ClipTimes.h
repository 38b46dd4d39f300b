#pragma once

#include <string_view>

namespace game
{
// The moments of a clip by which effects answer the rules, in seconds from its start. What the clip
// lacks, or a missing clip, counts as 0.
struct ClipTimes
{
    static constexpr std::string_view TRIGGER_EVENT = "OnTriggerAnimation";
    static constexpr std::string_view COMPLETE_EVENT = "OnCompleteAnimation";

    float trigger = 0;
    float complete = 0;
    float length = 0;

    float AfterTrigger() const { return length - trigger; }
};
}
