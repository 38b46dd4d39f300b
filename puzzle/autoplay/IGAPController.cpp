/*
 * Keeps the harness's configuration, list of stages and counts, and works out which stage comes
 * next. The stage number and the running flag live in the current HarnessState rather than in this
 * object, so both have to be looked at together. IGMain reports each result, asks
 * PossibleContinue(), and calls GoToNextStage() to move on, which raises the number and looks it
 * up in the list.
 */
#include "puzzle/autoplay/IGAPController.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataGame.h"

namespace game
{
IGAPController& IGAPController::it()
{
    static platform::Global<IGAPController> controller;
    return *controller;
}

void IGAPController::Reset(std::string_view fileName)
{
    // Once a configuration has been read, later calls do nothing, even with another file name.
    if (_isReady)
        return;
    _config.Parse(GetConfig(fileName));
    // Set after Parse() has returned, so a call that threw can be repeated.
    _isReady = true;
}

std::string IGAPController::GetConfig(std::string_view fileName)
{
    const std::string name(fileName);
    if (auto text = platform::Files::Read(name + ".json"))
        return *std::move(text);
    if (const auto packaged = platform::Paths::FindResource("autoplay/" + name + ".json"))
        return platform::Files::ReadExisting(*packaged);
    platform::Log::Error(name + ".json 파일이 없어서 기본으로 생성합니다.");
    return "";
}

void IGAPController::SetStageList(std::string_view text)
{
    // The old list goes even when the new text is turned down for having no line break.
    _stages.Clear();
    if (text.find('\n') == std::string_view::npos)
        return;
    while (!text.empty())
    {
        const std::string_view line = text.substr(0, text.find('\n'));
        // The 1 is for the line break. The last line may have none, and remove_prefix must not go
        // past the end, hence the min.
        text.remove_prefix(std::min(text.size(), line.size() + 1));
        const size_t tab = line.find('\t');
        if (tab != std::string_view::npos)
            _stages.Set(QelExtensionMethod::IntValue(line.substr(0, tab)), std::string(line.substr(tab + 1)));
    }
    if (!_stages.IsEmpty())
        State().stageNumber = _stages.At(0).first;
}

void IGAPController::RunAutoPlay()
{
    State().isRunning = true;
    _playCount = 0;
}

void IGAPController::Clear()
{
    State().isRunning = State().useStaticTurn = false;
    _playCount = _clearCount = _failCount = _winningStreak = 0;
    if (_stages.Size() <= 1)
        return;
    // Goes back to the start of the list: with stages 5, 6, 7 and number 7, the first entry not
    // above 7 is 5. If every entry is above the number, it stays.
    const auto first =
        std::ranges::find_if(_stages, [](const auto& stage) { return stage.first <= State().stageNumber; });
    if (first != _stages.end())
        State().stageNumber = first->first;
}

std::shared_ptr<StageData> IGAPController::GetStageData() const
{
    const std::string* stored = _stages.Find(State().stageNumber);
    return stored && !stored->empty() ? StageData::FromStoredText(*stored) : nullptr;
}

std::shared_ptr<StageData> IGAPController::GoToNextStage(bool keepCounts)
{
    _playCount = 0;
    if (!keepCounts)
        _clearCount = _failCount = 0;
    // Counts up by one instead of stepping through the list, so the numbers have to be
    // consecutive: with 5, 6, 8 the stage after 6 is null.
    ++State().stageNumber;
    if (_playType == EPlayType::N_STAGE_1_WS)
        GrowWinningStreak();
    return GetStageData();
}

// It ends where the list of gifts ends.
void IGAPController::GrowWinningStreak()
{
    constexpr int LONGEST = 3;
    const int longer = std::clamp(_winningStreak + 1, 1, LONGEST);
    if (longer > std::ssize(_config.WinningStreaks))
        return;
    _winningStreak = longer;
    SetWinningStreak();
}

void IGAPController::SetWinningStreak() const
{
    constexpr int BALL = 3001;
    // Gifts add up: a streak of 2 brings the first and the second.
    for (int i = 0; i < _winningStreak; ++i)
    {
        const std::string& gift = _config.WinningStreaks[i];
        // "2: rocket" gives 2. Numbers other than BALL are cast to uint8_t and so must lie within
        // 0 to 255; 3001 wouldn't fit and takes the other call.
        const int number = QelExtensionMethod::ToInt(gift.substr(0, gift.find(':')));
        if (number == BALL)
            IGData::InputSpecialBlock::AddItem(number);
        else
            IGData::InputSpecialBlock::Add(static_cast<uint8_t>(number));
    }
}
}
