#pragma once

#include <cstdint>

namespace game
{
// Numbers of the events that IGEvent's listener chains carry.
// Given by the interface, not used by the game.
struct EEngineMatchEvent
{
    static constexpr uint8_t NONE = 0;
};

struct EEngineMissionEvent
{
    static constexpr uint8_t NONE = 0;
    static constexpr uint8_t TURN_COUNT_IS_ZERO = 1;
    static constexpr uint8_t USED_TURN_COUNT = 2;
    static constexpr uint8_t STAGE_FAIL = 4;
    static constexpr uint8_t ADD_SCORE = 5;
};

struct EEngineRemoveEvent
{
    static constexpr uint8_t NONE = 0;
    static constexpr uint8_t READY_TO_REMOVE = 1;
    static constexpr uint8_t START_REMOVE = 2;
    static constexpr uint8_t AFFECTIVE_TO_OTHER_OBJECT = 3;
};

struct EEngineTriggerEvent
{
    static constexpr uint8_t NONE = 0;
    static constexpr uint8_t START_TRIGGER = 1;
    static constexpr uint8_t END_TRIGGER = 2;
    static constexpr uint8_t ACTIVE_CHANGE_VIEW = 3;
};
}
