#pragma once

#include "puzzle/engine/IGRuleController.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace game
{
// Keeps score, turns and what is left to collect, and decides when the stage is cleared or failed.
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

    // The name under which IGData::Result keeps how many objects of this kind are left to collect.
    // Empty for what no mission asks for.
    static std::string GetMissionItemSecurityKey(int layer, uint8_t type, uint8_t typeValue, uint8_t subType,
                                                 uint8_t subTypeValue);

    bool IsMissionClear(int mode) const; // an EMissionMode
    // Does an object that was removed count for the mission?
    bool HasMissionItem(int layer, uint8_t type, uint8_t typeValue, uint8_t subType,
                        uint8_t subTypeValue) const;

    void SaveResult(std::string_view result);
    void SaveFailCount();
};
}
