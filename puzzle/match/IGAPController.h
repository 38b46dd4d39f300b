#pragma once

#include <cstdint>
#include <memory>

namespace game
{
struct StageData;

// Plays stages one after another and counts how they end; a tester sets it up.
class IGAPController
{
public:
    enum class EPlayType : uint8_t
    {
        NONE,
        STAGE_PLAY_N,
        N_STAGE_M,
        N_STAGE_1,
        N_STAGE_1_WS,
    };

    static IGAPController& it();

    bool IsRunning() const { return _isRunning; }
    bool PossibleContinue() const; // the stage is to be played again
    EPlayType PlayType() const { return _playType; }
    int StageCount() const { return _stageCount; }
    int ClearCount() const { return _clearCount; }
    int FailCount() const { return _failCount; }
    int StageNumber() const { return _stageNumber; }
    bool UseStaticTurn() const { return _useStaticTurn; } // with the turns of the stage table

    void IncreasePlayResult(bool clear);
    // None when there is no next stage. `keepCounts` goes on counting clears and fails.
    std::shared_ptr<StageData> GoToNextStage(bool keepCounts);
    void ResetWinningStreak() { _winningStreak = 0; }

private:
    bool _isRunning = false;
    bool _useStaticTurn = false;
    EPlayType _playType = EPlayType::NONE;
    int _stageCount = 0;
    int _stageNumber = 0;
    int _playCount = 0;
    int _mostPlays = 0;
    int _clearCount = 0;
    int _failCount = 0;
    int _winningStreak = 0;
};
}
