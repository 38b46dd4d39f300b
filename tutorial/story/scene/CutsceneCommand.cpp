/*
 * Turns a stage's table rows into the steps of its scene. CreateCommands goes through them by
 * sequence and remembers the line-up; for each row between opening and closing, MovesBetween finds
 * what has changed, and a line, if there is one, follows the move.
 */
#include "tutorial/story/scene/CutsceneCommand.h"

#include "platform/data/Format.h"
#include "server/statics/Statics.h"
#include "tutorial/story/scene/CutsceneCharacter.h"

namespace game
{
using ServerStatics::EpisodeCutscene;

namespace
{
using LineUp = std::array<int, 4>; // Who stands in each slot, 0 for nobody.
using Moves = std::vector<MoveCutsceneCommand::MoveModel>;

constexpr int OPENING = 0;
constexpr int CLOSING = 999;

int SlotOf(int character, const LineUp& lineUp)
{
    const auto slot = std::ranges::find(lineUp, character);
    return slot == lineUp.end() ? -1 : static_cast<int>(slot - lineUp.begin());
}

// Who changes places is only sent to his new one.
Moves MovesBetween(const LineUp& before, const LineUp& after)
{
    Moves moves;
    for (int slot = 0; slot < std::ssize(before); ++slot)
    {
        // Those who leave come first, because the page empties the slot of a leaver: after the
        // newcomer's move, that would erase him. From {1, 0, 2, 0} to {0, 1, 3, 0}, 2 leaves slot
        // 2, then 1 goes to slot 1 and 3 to slot 2.
        if (before[slot] != 0 && SlotOf(before[slot], after) == -1)
            moves.push_back({before[slot], slot, true});
    }
    for (int slot = 0; slot < std::ssize(after); ++slot)
    {
        if (after[slot] != 0 && after[slot] != before[slot])
            moves.push_back({after[slot], slot, false});
    }
    return moves;
}
}

std::string TalkCutsceneCommand::SoundKey() const
{
    const std::string_view voice = CutsceneCharacter::GetVoice(Id);
    if (voice.empty() || Face <= EFace::idle || Face >= EFace::Dimmed)
        return {};
    return platform::Format("sfx_cutscene_char_{0}_{1}", platform::EnumName(Face), voice);
}

std::deque<CutsceneCommand> CreateCommands(int stage)
{
    auto rows = Statics::Instance().episode_cutscene.Where([stage](const EpisodeCutscene& row)
                                                           { return row.stage_num == stage; });
    // Moves are differences from the row before, so the order counts; rows with the same sequence
    // keep theirs.
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->sequence; });

    std::deque<CutsceneCommand> commands;
    LineUp lineUp{};
    const auto moveTo = [&](const LineUp& next)
    {
        if (Moves moves = MovesBetween(std::exchange(lineUp, next), next); !moves.empty())
            commands.emplace_back(MoveCutsceneCommand{std::move(moves)});
    };
    for (const auto& row : rows)
    {
        if (row->sequence == OPENING)
        {
            commands.emplace_back(InitCutsceneCommand{});
        }
        else if (row->sequence == CLOSING)
        {
            // An empty line-up sends everybody who still stands there below the stage.
            moveTo({});
            commands.emplace_back(FinalizeCutsceneCommand{});
        }
        else
        {
            moveTo(row->position());
            // A row without talker or text only moves characters. The popup steps need a text too,
            // though it isn't shown.
            if (row->talker_id > 0 && !row->desc.empty())
                commands.emplace_back(TalkCutsceneCommand{row->talker_id, row->desc,
                                                          SlotOf(row->talker_id, lineUp), row->pFace()});
        }
    }
    return commands;
}
}
