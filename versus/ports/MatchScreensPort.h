#pragma once

#include "platform/device/Port.h"

#include <cstdint>
#include <functional>
#include <string>

namespace game
{
// The popups of a match, from the waiting room to the ranking.
class MatchScreensPort : public platform::Port<MatchScreensPort>
{
public:
    // ---- The waiting room. While it is closed, nothing is shown.
    virtual void OpenRoom() {}
    virtual void CloseRoom() {}
    virtual bool IsRoomOpen() const { return false; }
    virtual void ShowMembers() {} // Somebody has come or gone.
    virtual void ShowSecondsLeft(int64_t seconds) {}
    virtual void ShowEmoji(const std::string& userId, const std::string& emojiName) {}

    // ---- The end
    virtual void ShowTimeOver(std::function<void()> closed) {} // A banner.
    virtual void OpenRanking(std::function<void(bool playsAgain)> closed) {}
    virtual bool IsResultOpen() const { return false; } // The banner or the ranking is open.
    virtual void ShowPlaces() {}                        // They have changed, or are final.
};
}
