#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/model/stage/TileObjectMapData.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace game
{
struct BonusTurn;
struct CheckCollectMissionObject;
struct CostTurn;
struct MissionData;
struct Score;

// Keeps score, turns and what is left to collect, and decides when the stage is cleared or failed.
// All that it counts lies in IGData::Result. A clear beats a fail: turns may run out with the move that
// completes the mission.
//
// The counting is in IGMissionController.cpp, the ends of a game are in MissionEnds.cpp.
class IGMissionController : public IGRuleController
{
public:
    static constexpr const char* RESULT_NONE = "none";
    static constexpr const char* RESULT_QUIT = "quit";
    static constexpr const char* RESULT_CLEAR = "clear";
    static constexpr const char* RESULT_FAIL = "fail";
    static constexpr const char* RESULT_RETRY = "retry";

    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    using Target = TileObjectMapData::ObjectData;

    // Tells that so many of the target are left to collect.
    static void SetMissionItem(const Target& target);
    // The name under which IGData::Result keeps how many objects of this kind are left to collect.
    // Empty for what no mission asks for.
    static std::string GetMissionItemSecurityKey(int layer, uint8_t type, uint8_t typeValue, uint8_t subType,
                                                 uint8_t subTypeValue);

    bool IsMissionClear(int mode) const; // Takes an EMissionMode.
    // Does an object that was removed count for the mission?
    bool HasMissionItem(int layer, uint8_t type, uint8_t typeValue, uint8_t subType,
                        uint8_t subTypeValue) const;

    void SaveResult(std::string_view result);
    // Called when the player's current stage was not cleared.
    void SaveFailCount();

private:
    static std::string KeyOf(const Target& target);
    static int FindTurns();
    void UpdateScore(const Score& score);
    void UpdateCostTurnCount(const CostTurn& turn);
    void UpdateBonusTurnCount(const BonusTurn& turn);
    void ProcessRemoveMissionObject(const CheckCollectMissionObject& collected);
    void Collect(const CheckCollectMissionObject& collected, uint8_t subType, uint8_t subTypeValue);
    void ProcessFinishedMissionObjectEffect();

    platform::Routine Co_ProcessRequestClear();
    platform::Routine Co_WaitStableToFail();
    void ProcessRequestFail();
    void ProcessRequestQuit();
    void ProcessRequestRetry();
    void ProcessRequestContinue();

    std::shared_ptr<MissionData> _missionData;
    std::shared_ptr<TileObjectMapData> _missionMapData; // What to collect.
    platform::RoutineHandle _clearing;                  // Both wait for the board to settle.
    platform::RoutineHandle _failing;
};
}
