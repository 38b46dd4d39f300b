#pragma once

#include "server/statics/story/EpisodeCutscene.h"

#include <deque>
#include <string>
#include <variant>
#include <vector>

namespace game
{
// The curtains close in until the stage is left between them.
struct InitCutsceneCommand
{
};

// Characters go to their places, all at once.
struct MoveCutsceneCommand
{
    struct MoveModel
    {
        int Id = 0;
        int TargetPosition = 0;      // A slot, 0 to 3.
        bool IsInitPosition = false; // He waits below that slot, out of sight.
        bool operator==(const MoveModel&) const = default;
    };
    std::vector<MoveModel> models;
};

// Somebody says a line, after which the scene waits for the player.
struct TalkCutsceneCommand
{
    using EFace = ServerStatics::EpisodeCutscene::EFace;

    // The clip of his voice; empty for who has none, and for faces that say nothing.
    std::string SoundKey() const;

    int Id = 0;
    std::string Content; // The line's key.
    int Position = -1;   // The talker's slot; -1 for who isn't on the stage.
    EFace Face = EFace::idle;
};

// The curtains open, and all that has been said goes.
struct FinalizeCutsceneCommand
{
};

// One step of a scene.
using CutsceneCommand =
    std::variant<InitCutsceneCommand, MoveCutsceneCommand, TalkCutsceneCommand, FinalizeCutsceneCommand>;

// The scene of a stage, from its rows of the table `episode_cutscene`.
std::deque<CutsceneCommand> CreateCommands(int stage);
}
