#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/motion/Ease.h"
#include "platform/ui/UiRect.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace platform
{
class Canvas;
class Label;
class Particles;
class Picture;
}

namespace game
{
class Effector;

// Rewards that burst out of a point and fly to the counter that will hold them:
//
//     auto& effect = Instantiate<RewardEffector>("Prefab/Effects/RewardEffector", &canvas);
//     effect.onEachFinished = [](int share) { AddToShownCoins(share); };
//     effect.onFinished = WhileAlive(&effect, [&effect] { effect.GetObject().Destroy(); });
//     effect.Play(*coinEffect, 120, counterPlace, "create", "idle", true);
//
// One is made for each play. Its arrivals are told on time also when it has been destroyed meanwhile,
// so the callbacks have to check what they use.
class RewardEffector final : public QELBehaviour
{
public:
    using Action = std::function<void()>;

    // ---- Icons that fly. The goal is in the effect's coordinates, or in the world's.
    void Play(std::string_view reward, platform::Vec2 goal, bool isLocal)
    {
        Play(RewardData(reward), goal, isLocal);
    }
    void Play(const RewardData& reward, platform::Vec2 goal, bool isLocal);
    // ---- Copies of a small effect that fly to a goal in the world, each with its share of the count
    void Play(const Effector& unit, int effectCount, platform::Vec2 goal, std::string createAnimName,
              std::string idleAnimName, bool isTextAnim);
    // ---- One item that is shown with its count, and goes nowhere
    void Play(const RewardData& reward, Action inCompleted, Action inTrigger);

    Action onFinished;                             // Called when the last one has arrived.
    std::function<void(int share)> onEachFinished; // 0 for icons, and for one that flies alone

    void SetOrder(int order, std::string_view layerName = {});
    void SetLayerName(std::string_view layerName);
    int unitCount() const { return _arrivals->unitCount; } // How many are in flight.

    void OnCreated() override;
    void OnDestroyed() override;

    // ---- For templates. Times are in seconds.
    int maxCount = 5;
    float generateSpeed = 0.025f; // The time between two icons.
    float minRadius = 50;         // These two are for the burst.
    float maxRadius = 100;
    float duration1 = 0.25f; // The time of the burst.
    float delay = 0;
    float duration2 = 0.5f; // The time of the flight.
    platform::Ease easeType1 = platform::Ease::LINEAR;
    platform::Ease easeType2 = platform::Ease::IN_SINE;

    // ---- Given by the interface, not used by the game
    void SetSprite(const platform::Sprite& sprite);
    platform::UiRect& RT() const { return platform::UiRect::On(GetObject()); }
    bool IsPlaying() const { return unitCount() > 0; }

private:
    struct Flight
    {
        std::function<platform::Object&()> makeUnit;
        platform::Vec2 goal;
        bool isLocal;
        int shareCount;
    };
    // What the flights share, and need when the effect is gone.
    struct Arrivals
    {
        platform::Ref<RewardEffector> effect;
        Action onFinished; // Taken from the effect when that is destroyed.
        std::function<void(int share)> onEachFinished;
        int totalCount = 0;
        int unitCount = 0;

        void Tell(int shareCount);
    };

    void Show(bool panel, bool unit, bool count);
    void Launch(int effectCount, float interval, const Flight& flight);
    void SendUnit(const Flight& flight);
    platform::Vec2 BurstTarget() const;

    platform::Ref<platform::Canvas> canvas;
    platform::Ref<platform::Picture> rewardUnit;
    platform::Ref<platform::Label> TXT_RewardCount;
    platform::Ref<Effector> ANI_Text;
    platform::Ref<platform::UiRect> RTS_Text;
    platform::Ref<platform::Object> OBJ_ItemGet;
    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<platform::Label> TXT_RewardItemCount;
    platform::Ref<Effector> ANI_Item;
    platform::Ref<platform::Particles> particle;
    std::shared_ptr<Arrivals> _arrivals = std::make_shared<Arrivals>();
};
}
