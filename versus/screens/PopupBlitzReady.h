#pragma once

#include "framework/ui/popups/QelPopup.h"

#include <cstdint>
#include <string>

namespace game
{
// The waiting room. BlitzManager opens it when the first members come, tells it what changes, and closes it
// when the game starts.
//     "KEY_ROYAL_TYPE": the BlitzManager::EGameType
class PopupBlitzReady final : public QelPopup
{
public:
    static constexpr std::string_view KEY_ROYAL_TYPE = "KEY_ROYAL_TYPE";

    void UpdatePlayer() {} // somebody has come or gone
    void UpdateLeftTime(int64_t seconds) {}
    void ShowEmoji(const std::string& userId, const std::string& emojiName) {}
};
}
