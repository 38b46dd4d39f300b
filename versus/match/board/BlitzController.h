#pragma once

#include "framework/core/news/ObserverManager.h"
#include "platform/time/Subscription.h"
#include "puzzle/engine/IGBlitzController.h"

#include <cstdint>

namespace game
{
struct BlitzBombExplosion;
struct BlitzSpawnBomb;
struct TimeIncrease;

// The rules of a game against others on the player's own board: his clock, the bombs of opponents, and
// special blocks that bring time or come as a gift. The test scene has no room; there a clock of 60 seconds
// runs down by itself.
class BlitzController final : public IGBlitzController, public IHashReceiver
{
public:
    void InitializeController(IMatch3GameController* parent) override;
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    // His clock, as the room tells it on each tick: both times in milliseconds since 1970.
    void UpdateTime(int64_t tick, int64_t endTime, int64_t serverTime);

    void ReceiveEvent(EObserverEventKey key, const Hashtable& parameters) override;

private:
    static void ShowTime(int seconds);
    void SummonSpecialBlock();
    static void IncreaseBlitzTime(const TimeIncrease& made);
    void ProcessBlitzSpawnPrison(const BlitzSpawnBomb& bomb);
    static void ProcessBlitzBombExplosion(const BlitzBombExplosion& bomb);

    platform::Subscription _testClock;
};
}
