#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "framework/core/controllers/IControllable.h"

#include <optional>

namespace platform
{
class Label;
class Picture;
class Skeleton;
}

namespace game
{
// The chest on the home page that the player's stars fill. It shows the stars as it has last read them, so
// that those which were won since can fly in at the next arrival.
class ChestStarView final : public QelUI, public IControllable
{
public:
    void InitView(); // Shows what the model has now, without animation.
    bool IsRewardEnable() const;
    bool IsAlarm() const { return IsRewardEnable(); }
    platform::Object& GetTransform() const { return *BTN_Chest; } // Stars fly to it.

    platform::Routine OnLobbyAnimation();
    void SkipAnim();
    void AddStar(int64_t inValue);

    void OnFirstFrame() override;
    void OnDisabled() override;

    int maxStar = 20; // Stars that fill a chest.

    // ---- Given by the interface, not used by the game
    std::string_view GetAniState() const;

private:
    struct Progress
    {
        int64_t stars = 0; // All that the player has won.
        int64_t turn = 1;  // The number of the next chest.
    };

    static std::optional<Progress> ReadProgress();
    void SetEnabled(int64_t inRemain);
    void SetAniState();
    platform::Routine CO_AddStarToGuage(int64_t count);
    void OnClickChest();
    void OpenChest();

    platform::Ref<platform::Object> BTN_Chest;
    platform::Ref<platform::Object> IMG_Alert;
    platform::Ref<platform::Label> TXT_RewardCount;
    platform::Ref<platform::Object> IMG_Gauge_S;
    platform::Ref<platform::Picture> IMG_Gauge;
    platform::Ref<platform::Object> IMG_Gauge_E;
    platform::Ref<platform::Label> TXT_Gauge;
    platform::Ref<platform::Skeleton> ANI_StarBox;

    std::optional<Progress> _progress;
    int64_t _starCnt = 0;  // The stars that show, towards this chest and later ones.
    int64_t _diffStar = 0; // The stars that are in flight.
    bool _isAnimating = false;
};
}
