#pragma once

#include "platform/device/Port.h"

#include <optional>
#include <string>

namespace game
{
// What decides, beside its number, which rows a stage has. The puzzle answers.
class PlayedStagePort : public platform::Port<PlayedStagePort>
{
public:
    // The variant that is kept between attempts; empty while none was picked.
    virtual std::string PickedGroup() const { return {}; }
    virtual bool IsVersusJoined() const { return false; }
    // Set while a stage of the top league is played.
    virtual std::optional<int> TopLeagueMapNumber() const { return std::nullopt; }
};
}
