#pragma once

#include "platform/data/OrderedMap.h"
#include "puzzle/autoplay/IGAPConfigParser.h"
#include "puzzle/model/state/HarnessState.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace game
{
struct StageData;

// Has stages played one after another and counts how they end. A tester sets it up:
//
//     IGAPController& harness = IGAPController::it();
//     harness.Reset(); // once a program
//     harness.SetStageList(text);
//     harness.SetPlayType(IGAPController::EPlayType::N_STAGE_M);
//     harness.RunAutoPlay();
//
// The game's root asks it at the end of each game what comes next, and its engine's automatic player
// makes the moves. Outside of a run nobody listens to it.
class IGAPController
{
public:
    enum class EPlayType : uint8_t
    {
        NONE, // Plays one stage again and again, as the next one does.
        STAGE_PLAY_N,
        N_STAGE_M,    // Plays each stage as often as the configuration says.
        N_STAGE_1,    // Goes on to the next stage with each clear, until one has used up its plays.
        N_STAGE_1_WS, // Does the same with the gifts of a winning streak.
    };
    // How well the automatic player plays.
    enum class EHand : uint8_t
    {
        EXPERT, // Always does what is worth most.
        CASUAL, // Plays as most people do.
    };
    static constexpr std::string_view CONFIG_FILE = "IGAPConfig";

    static IGAPController& it();

    // ---- For the tester
    // Reads the configuration, in the first call only: the one in the working directory, else the one that
    // comes with the program.
    void Reset(std::string_view fileName = CONFIG_FILE);
    const IGAPConfigParser& Config() const { return _config; }
    // A line a stage: its number, a tab and its stored text. At least two lines.
    void SetStageList(std::string_view text);
    void SetPlayType(EPlayType type) { _playType = type; }
    void SetHand(EHand hand) { _hand = hand; }
    void RunAutoPlay();
    void Clear(); // Ends the run.

    // ---- For the game
    bool IsRunning() const { return State().isRunning; }
    // True if the stage is played again.
    bool PossibleContinue() const { return _playCount < _config.MaxPlayCount; }
    EPlayType PlayType() const { return _playType; }
    EHand Hand() const { return _hand; }
    int StageCount() const { return static_cast<int>(_stages.Size()); }
    int ClearCount() const { return _clearCount; }
    int FailCount() const { return _failCount; }
    int StageNumber() const { return State().stageNumber; }
    int WinningStreak() const { return _winningStreak; }

    void IncreasePlayCount() { ++_playCount; } // Called when a game starts.
    void IncreasePlayResult(bool clear) { ++(clear ? _clearCount : _failCount); }
    std::shared_ptr<StageData> GetStageData() const; // The stage to play; null when the list lacks it.
    // Makes the next one the stage to play. `keepCounts` goes on counting clears and fails.
    std::shared_ptr<StageData> GoToNextStage(bool keepCounts);
    void ResetWinningStreak() { _winningStreak = 0; }

    // ---- Given by the interface, not used by the game
    void SetUseStaticTurn(bool use) { State().useStaticTurn = use; }
    int PlayCount() const { return _playCount; }
    bool UseStaticTurn() const { return State().useStaticTurn; } // True for the turns of the stage table.

private:
    static HarnessState& State() { return HarnessState::Current(); }
    static std::string GetConfig(std::string_view fileName);
    void GrowWinningStreak();
    void SetWinningStreak() const; // Brings the streak's gifts into the next game.

    IGAPConfigParser _config;
    bool _isReady = false; // Set once the configuration has been read.
    EPlayType _playType = EPlayType::NONE;
    EHand _hand = EHand::EXPERT;
    platform::OrderedMap<int, std::string> _stages;
    int _playCount = 0;
    int _clearCount = 0;
    int _failCount = 0;
    int _winningStreak = 0; // 0 to 3
};
}
