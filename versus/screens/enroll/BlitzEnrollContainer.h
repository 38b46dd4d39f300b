#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/scene/template/Prefab.h"
#include "platform/time/Routine.h"

#include <map>
#include <string>
#include <vector>

namespace game
{
class BlitzEnrollItem;

// The 20 seats of the waiting room. A tap on another player makes him the first target.
class BlitzEnrollContainer final : public QelUI
{
public:
    void Initialize() { _botProfiles.clear(); } // Called each time that the room opens.
    void UpdateView(const std::vector<std::string>& userIds);
    void ShowEmoji(const std::string& userId, const std::string& emojiName);
    platform::Routine Co_StartAnimation(); // The seats come up one after the other.

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void NameBot(const std::string& id, int64_t number);
    int64_t TakeBotProfile(const std::string& id, int64_t number, int64_t count);

    platform::Prefab _seat;
    std::vector<platform::Ref<BlitzEnrollItem>> enrolledItems;
    std::map<std::string, int64_t> _botProfiles; // The profile numbers of the bots in this waiting room.
};
}
