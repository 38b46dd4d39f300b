#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/scene/Vec.h"
#include "shell/pages/EPageType.h"

#include <array>
#include <functional>
#include <span>

namespace platform
{
class Canvas;
class UiRect;
}

namespace game
{
class NaviButton;
class Page;
class RewardBezierEffect;
class RewardEffector;
struct RewardData;

// The bar at the bottom of the lobby: a button for each page, and a highlight that follows the pager.
// Rewards that fly through the lobby start here: BottomRewards.cpp. Whatever has earned the player coins,
// they fly as soon as nothing hides or covers their counter.
class BottomUI final : public QELBehaviour
{
public:
    void SelectedNaviButton(EPageType page);
    // The badges and locks of those pages' buttons.
    void checkAlarm(std::span<Page* const> pages);
    void CheckAd(std::span<Page* const> pages);
    void CheckLocks(std::span<Page* const> pages);

    // A star flies from the stage button to that place in the world; one at a time.
    void ShowRewaredBazierEffect(const platform::Vec3& end, bool isLeft, std::function<void()> completed);
    void DestroyStar();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;

    // ---- Given by the interface, not used by the game
    // Shows rewards that the model holds already: coins fly into their counter, items show over the stage
    // button.
    void ShowRewaredEffect(std::span<const RewardData> rewards);

    platform::UiRect& RTransform() const;
    float BottomUIHeight() const;
    float EmojiCloseHeight() const;

private:
    NaviButton& ButtonOf(EPageType page) const { return *_naviButtons.at(PageIndex(page)); }
    RewardEffector& CreateEffector();
    void FlyCoins(int count);
    void ShowItem(const RewardData& reward);

    std::array<platform::Ref<NaviButton>, PAGE_COUNT> _naviButtons; // One for each EPageType.
    platform::Ref<platform::Canvas> _canvas;
    platform::Ref<platform::Object> RTS_RewardGoods; // Coins start here.
    platform::Ref<platform::UiRect> RTS_Slider;
    platform::Ref<platform::UiRect> RTS_EmojiClose;
    platform::Ref<RewardBezierEffect> _effecotr; // The star in flight.
    float _allButtonSize = 0;
    bool _couldCoinsFly = false; // True if they could in the last frame.
};
}
