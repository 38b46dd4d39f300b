/*
 * Sends the goods of a reward flying across the guild's page. Fly picks out the rewards by type,
 * and FlyTo builds one effect for each, as a child of the page's header. A shared HeldAttr takes
 * the full count at the start and is told of each share as it lands. One sound marks the departure
 * and another each arrival.
 */
#include "guild/page/RewardFlight.h"

#include "assets/sound/SoundManager.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/rewards/RewardEffector.h"
#include "guild/page/CurrentFamilyView.h"
#include "guild/page/HasFamPage.h"
#include "guild/page/PageFamilyManager.h"
#include "platform/scene/template/Template.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/bars/HeldAttr.h"
#include "shell/lobby/Lobby.h"

namespace game::RewardFlight
{
using platform::Object;
using platform::Vec2;
using platform::Vec3;
using EAttrType = AttrHelper::EAttrType;

namespace
{
constexpr int OVER_ALL_BARS = 60;
// Coins rise from where they start instead of flying to a counter: from (100, 300) they go to
// (100, 460).
constexpr Vec2 ABOVE_BUTTON{0, 160};

// What differs from one kind of good to the next: its counter, the prefab of a unit, two
// animations and two sounds. A new kind needs a constant of this type and a branch in Fly.
struct FlyingGood
{
    EAttrType counter;
    const char* unit;
    const char* create;
    const char* idle;
    const char* leaves;
    const char* arrives;
};
constexpr FlyingGood POINTS{EAttrType::ContrbutePoint,
                            "Prefab/Common/UI_coin/UI_CP",
                            "UI_CP_create",
                            "UI_CP_idle",
                            "sfx_scatter_fp",
                            "sfx_get_fp"};
constexpr FlyingGood COINS{EAttrType::Cash,    "Prefab/Common/UI_coin/UI_coin",
                           "UI_coin_create",   "UI_coin_fade",
                           "sfx_scatter_coin", "sfx_get_coin"};

void FlyTo(Vec2 goal, const FlyingGood& good, int count, const Vec3& from, Object& parent)
{
    auto& effect = platform::Instantiate<RewardEffector>("Prefab/Effects/RewardEffector", &parent);
    effect.SetLayerName("UI");
    effect.SetOrder(OVER_ALL_BARS, "UI");
    effect.GetObject().SetWorldPosition(from);
    // Both callbacks share this object, so it lives as long as either of them does. It is made
    // before the flight starts, with the whole count.
    const auto held = std::make_shared<HeldAttr>(good.counter, count);
    effect.onEachFinished = [held, sound = good.arrives](int share)
    {
        SoundManager::Instance().Play(sound);
        held->Land(share);
    };
    // The effect may already be gone when this runs, hence the Ref and its test. Land() doesn't
    // depend on that and comes first, so the counter is settled in any case.
    effect.onFinished = [held, flown = platform::Ref(&effect)]
    {
        held->Land();
        if (flown)
            flown->GetObject().Destroy();
    };
    // The unit is created inactive and as a child of the effect, so it goes away together with it.
    const auto& unit = platform::Instantiate<Effector>(good.unit, &effect.GetObject(), {.active = false});
    effect.Play(unit, count, goal, good.create, good.idle, true);
    SoundManager::Instance().Play(good.leaves);
}
}

void Fly(const PageFamilyManager& page, std::span<const RewardData> rewards, const Vec3& from)
{
    CurrentFamilyView& header = page.FamilyTabContainer->curFamilyView();
    for (const RewardData& reward : rewards)
    {
        // Points fly to the place that the header gives for them. Rewards that are neither points
        // nor coins are passed over.
        if (reward.reward_type == static_cast<int>(ERewardType::CONTRIBUTION_POINT))
            FlyTo(header.cpPos(), POINTS, reward.reward_count, from, header.GetObject());
        if (reward.reward_type != static_cast<int>(ERewardType::COIN))
            continue;
        // The page hides their counter.
        FlyTo(Vec2(from) + ABOVE_BUTTON, COINS, reward.reward_count, from, header.GetObject());
        // The count comes after FlyTo, when the HeldAttr for these coins already exists.
        Lobby::Instance()->TopUI->CountCoins();
    }
}
}
