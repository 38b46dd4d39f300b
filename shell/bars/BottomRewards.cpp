// Rewards that fly through the lobby.
#include "assets/sound/SoundManager.h"
#include "framework/ui/calls/DelayedCall.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "framework/ui/rewards/RewardBezierEffect.h"
#include "framework/ui/rewards/RewardEffector.h"
#include "platform/draw/Canvas.h"
#include "platform/scene/template/Template.h"
#include "shell/bars/BottomUI.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/bars/HeldAttr.h"
#include "shell/curtain/SceneLoading.h"
#include "shell/lobby/Lobby.h"
#include "shell/ports/StageButtonPort.h"

namespace game
{
using platform::Instantiate;
using platform::Object;
using platform::Ref;
using platform::Vec3;

namespace
{
void PlayStageButton()
{
    StageButtonPort::Current().Pulse();
}

// Flights may outlast the lobby.
void PlayCoinCounter(bool isPlaying)
{
    if (const Lobby* lobby = Lobby::Instance())
        lobby->TopUI->SetCoinBGAnimation(isPlaying);
}

bool IsCoinCounterInView()
{
    const Lobby& lobby = *Lobby::Instance();
    return lobby.TopUI->IsActive() && !lobby.IsProgressChange() && !SceneLoading::IsActive() &&
           !SimpleLoading::IsActive() && PopupManager::Instance().hasNoPopup();
}

Vec3 ButtonMotionPoint()
{
    return StageButtonPort::Current().MotionPoint();
}

// The callback is tied to the object, since it may be called when the object is already gone.
std::function<void()> Destroying(Object& object)
{
    return platform::WhileAlive(&object, [&object] { object.Destroy(); });
}
}

void BottomUI::ShowRewaredEffect(std::span<const RewardData> rewards)
{
    constexpr float LATER_ITEMS_WAIT = 2;
    constexpr float BETWEEN_ITEMS = 0.5f;
    float items = 0;
    for (const RewardData& reward : rewards)
    {
        if (reward.reward_type == static_cast<int>(ERewardType::COIN))
            FlyCoins(reward.reward_count);
        if (!reward.IsItemReward())
            continue;
        // This may run later, so the reward is copied and the span need not outlive the call. If
        // the bar is inactive by then, the item isn't shown.
        const auto show = [this, reward]
        {
            if (IsActive())
                ShowItem(reward);
        };
        // The first item gets a delay of 0, the second 2 + 0.5 = 2.5, the third 3. Only item
        // rewards are counted.
        DelayedCall::Instance().Call(items == 0 ? 0 : LATER_ITEMS_WAIT + items * BETWEEN_ITEMS,
                                     platform::WhileAlive(this, show));
        ++items;
    }
}

// A frame later than they could, for what is due may cover the counter.
void BottomUI::OnFrame()
{
    const int64_t coins = Lobby::Instance()->TopUI->UncountedCoins();
    const bool canFly = coins > 0 && IsCoinCounterInView();
    // The exchange stands first so that it runs each time, also when coins can't fly; otherwise an
    // old true would stay. Coins that become ready in one frame only set the flag, and fly in the
    // next if the counter is still in view. A popup opened in between starts the wait again.
    if (std::exchange(_couldCoinsFly, canFly) && canFly)
        FlyCoins(static_cast<int>(coins));
}

RewardEffector& BottomUI::CreateEffector()
{
    auto& effector = Instantiate<RewardEffector>("Prefab/Effects/RewardEffector", &GetObject());
    effector.SetLayerName("UI");
    // One above the bar's canvas, so the flight is drawn over it.
    effector.SetOrder(_canvas->sorting.order + 1, "UI");
    return effector;
}

void BottomUI::FlyCoins(int count)
{
    RewardEffector& effector = CreateEffector();
    // Shared by both callbacks, so it lives as long as either of them.
    const auto coins = std::make_shared<HeldAttr>(AttrHelper::EAttrType::Cash, count);
    Lobby::Instance()->TopUI->CountCoins();
    effector.onEachFinished = [coins](int share)
    {
        // Shares land one by one, and the counter's animation is on from the first of them until
        // onFinished.
        coins->Land(share);
        PlayCoinCounter(true);
    };
    effector.onFinished = [coins, destroy = Destroying(effector.GetObject())]
    {
        coins->Land();
        destroy();
        PlayCoinCounter(false);
    };

    PlayStageButton();
    effector.GetObject().SetWorldPosition(RTS_RewardGoods->WorldPosition());
    // The coin is put under the effector, so that it goes with the effector's object. It starts
    // inactive and is handed to Play.
    const auto& coin =
        Instantiate<Effector>("Prefab/Common/UI_coin/UI_coin", &effector.GetObject(), {.active = false});
    const Vec3 goal = Lobby::Instance()->TopUI->RTS_CoinRect().GetObject().WorldPosition();
    effector.Play(coin, count, {goal.x, goal.y}, "UI_coin_create", "UI_coin_idle", true);
    SoundManager::Instance().Play("sfx_scatter_coin");
}

void BottomUI::ShowItem(const RewardData& reward)
{
    constexpr Vec3 ABOVE_BUTTON{0, 300, 0};
    RewardEffector& effector = CreateEffector();
    effector.GetObject().SetWorldPosition(ButtonMotionPoint() + ABOVE_BUTTON);
    effector.Play(reward, Destroying(effector.GetObject()), PlayStageButton);
}

// ---- The star

void BottomUI::ShowRewaredBazierEffect(const Vec3& end, bool isLeft, std::function<void()> completed)
{
    // The field holds one star only. An earlier one is destroyed before the field is overwritten
    // and the way to it is lost.
    if (_effecotr)
        _effecotr->GetObject().Destroy();
    _effecotr = &Instantiate<RewardBezierEffect>("Prefab/Effects/RewardBezierEffect", &GetObject());
    _effecotr->SetLayerName("UI");
    _effecotr->SetOrder(_canvas->sorting.order + 1);
    _effecotr->ShowStarUseMotion(ButtonMotionPoint(), end, isLeft, std::move(completed),
                                 Destroying(_effecotr->GetObject()));
}

void BottomUI::DestroyStar()
{
    // The field is emptied before the star is told to end. So a second call finds nothing to do,
    // and a new star can start without destroying the one that is ending.
    if (const Ref<RewardBezierEffect> star = std::exchange(_effecotr, nullptr))
        star->ForceDestroy(Destroying(star->GetObject()));
}
}
