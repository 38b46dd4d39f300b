#pragma once

#include "platform/data/NamedEnum.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
enum class ECutsceneType
{
    None,
    DidEpisodeUnlock,
    DidArrivalReward,
};

// One step of the scene that is played at a stage.
struct EpisodeCutscene : StaticRow<EpisodeCutscene>
{
    KEY_COLUMN(int, id);
    COLUMN(int, type); // An ECutsceneType.
    COLUMN(int, stage_num);
    COLUMN(int, sequence);   // At 0 everybody takes his place, at 999 they leave.
    COLUMN(int, position_1); // Who stands there, from the left.
    COLUMN(int, position_2);
    COLUMN(int, position_3);
    COLUMN(int, position_4);
    COLUMN(int, talker_id);
    COLUMN(std::string, desc); // Locale key of his line.
    COLUMN(std::string, face);

    NAMED_MEMBER_ENUM(EFace, int, idle, happy, question, sad, surprise, angry, gloomy, talk, Dimmed,
                      Dimmed_on, Dimmed_off);
    using Condition = std::pair<int, ECutsceneType>; // The stage and the type.

    std::array<int, 4> position() const { return {position_1, position_2, position_3, position_4}; }
    EFace pFace() const; // Read by exact name or number, else idle.

    static std::vector<Condition> GetConditions();
    // The stage of the first scene that the player hasn't seen, of those up to this stage: who plays on at
    // once goes past one. -1 for none.
    static int FindUnseen(int stage);

    // ---- Given by the interface, not used by the game
    // Whether the stage has such a scene that the player hasn't seen. None stands for any type.
    static bool CheckCutsceneCondition(int stage, ECutsceneType type);
};
}
