/*
 * Finds the tutorial that is due for a kind and a stage, plays its script under an overlay and
 * records it as seen. CheckTutorial and StartTutoWithID both lead to StartTutorial, which sets the
 * row, places the overlay and gives the script a callback to EndTutorial. Ending saves progress
 * and then cancels, while cancelling alone leaves progress untouched. The row, the script and
 * _isStart together describe the one that runs, and most other methods only read them.
 */
#include "tutorial/TutorialManager.h"

#include "framework/core/behaviours/Singletons.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/device/Log.h"
#include "platform/scene/template/Template.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/view/ESortingLayer.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "server/statics/story/Tutorial.h"
#include "tutorial/overlay/TutorialUI.h"
#include "tutorial/popups/PopupTutoVideo.h"
#include "tutorial/script/TutorialScripts.h"

namespace game
{
using platform::Format;
using platform::Log;
using ServerStatics::Systems;
using ServerStatics::Tutorial;

TutorialManager& TutorialManager::Instance()
{
    return QelSingletonManager::Get<TutorialManager, platform::Lifespan::SESSION>();
}

TutorialUI& TutorialManager::UI()
{
    if (!_tutorialUI)
    {
        _tutorialUI = &platform::Instantiate<TutorialUI>(&GetObject());
        _tutorialUI->Active(false);
        // The handler looks up _script when the button is pressed, so the one set here serves
        // every script that later runs under this overlay.
        _tutorialUI->OnClickBtnSkip = [this]
        {
            if (_script)
                _script->OnClickBtnSkip();
        };
    }
    return *_tutorialUI;
}

void TutorialManager::Clear()
{
    CancelTutorial();
    _progress.Clear();
}

const std::vector<int>& TutorialManager::GetBombIndex()
{
    static const std::vector<int> cells{14, 16, 28, 35, 40, 47, 56, 63, 72, 78, 85, 93};
    return cells;
}

void TutorialManager::ShowGameGuide()
{
    PopupTutoVideo::Show();
}

// ---- Starting

bool TutorialManager::IsInGame(StartType type)
{
    return type == StartType::IG_Tutorial_Type1 || type == StartType::IG_Tutorial_Type2 ||
           type == StartType::RoyalTraining;
}

// With `isOn`, a request from the other side of the board's edge ends the tutorial that runs:
// AutoStart cancels an IG_Tutorial_Type1 and then looks for its own row. A request from the same
// side gets false and leaves it running. With `isOn` false nothing changes.
bool TutorialManager::CheckTutorial(StartType type, int stageNumber, bool isOn)
{
    if (isOn && _isStart && IsInGame(type) != IsInGame(getCurrentTutorialType()))
        CancelTutorial(); // The scene that it explains has been left.
    const RowPtr row = _isStart ? nullptr : FindDue(type, stageNumber);
    if (row && isOn)
        StartTutorial(row);
    return row != nullptr;
}

TutorialManager::RowPtr TutorialManager::FindDue(StartType type, int stageNumber) const
{
    const auto isDue = [&](const Tutorial& row)
    {
        if (row.type != static_cast<int>(type) || row.sub_type != stageNumber || _progress.IsDone(row))
            return false;
        // Stands after the other conditions, so the log names only rows that would otherwise be
        // due. A row without a script is not due, which keeps StartTutorial from asking for a
        // script that doesn't exist.
        if (!TutorialScripts::Has(row.id))
            Log::Warning(Format("No script plays the tutorial {0}", row.id));
        return TutorialScripts::Has(row.id);
    };
    return Statics::Instance().tutorial.First(isDue);
}

ServerStatics::RowList<Tutorial> TutorialManager::MissedGifts() const
{
    const auto isMissed = [this, stage = ServerModel::Instance().currentStage()](const Tutorial& row)
    {
        // Strictly below the current stage: at stage 30 a row of stage 29 is missed, while one of
        // stage 30 is still the regular notice for home.
        return row.type == static_cast<int>(StartType::LobbyTutorial) && row.sub_type < stage &&
               row.HasReward() && !_progress.IsDone(row);
    };
    return Statics::Instance().tutorial.Where(isMissed);
}

// Doesn't ask whether the row is done, but the kind has to match the row's. Unlike CheckTutorial
// it leaves a running tutorial alone, whatever its kind.
void TutorialManager::StartTutoWithID(StartType type, int id)
{
    if (_isStart)
        return;
    // Forgets the lesson last finished, even if no row or script is found below.
    _progress.royalTutoClear = -1;
    const RowPtr row = Statics::Instance().tutorial.Find(id);
    if (row && row->type == static_cast<int>(type) && TutorialScripts::Has(id))
        StartTutorial(row);
}

void TutorialManager::StartTutorial(RowPtr row)
{
    // Has to come first: the camera's choice and CanSkip both read the kind from _row.
    _row = std::move(row);
    TutoCameraSetting(getCurrentTutorialType());
    UI().SetDefault();
    UI().Active(true);
    UI().EnableSkipBtn(CanSkip());
    _isStart = true;
    Log::Info(Format("<color=#ffff88>[TUTORIAL] Tutorial_Start => ID({0}), Level {1}</color>", _row->id,
                     _row->sub_type));
    // Kept in _script before SetScript runs, so that CancelTutorial finds it to destroy even if
    // the script ends at once.
    _script = TutorialScripts::Make(_row->id, GetObject());
    _script->SetScript(_row, [this] { EndTutorial(); });
}

// Needs a row, so call it only once _row is set. A row with skip 1 can be skipped whatever the
// system values say. With skip 0, a RoyalTraining row can be skipped only if
// PT_TUTORIAL_ROYAL_PLAY_SKIP is above 0, and a LobbyTutorial row can't be.
bool TutorialManager::CanSkip() const
{
    const auto isOn = [](std::string_view key) { return Systems::GetValue(key, 0) > 0; };
    switch (getCurrentTutorialType())
    {
    case StartType::IG_Tutorial_Type1:
    case StartType::IG_Tutorial_Type2:
        return _row->skip == 1 || isOn(ESystem::PT_TUTORIAL_INGAME_PLAY_SKIP);
    case StartType::RoyalTraining:
        return _row->skip == 1 || isOn(ESystem::PT_TUTORIAL_ROYAL_PLAY_SKIP);
    case StartType::PoupGameStart:
        return _row->skip == 1 || isOn(ESystem::PT_TUTORIAL_ITEM_SKIP);
    default:
        return _row->skip == 1;
    }
}

// ---- Ending

void TutorialManager::EndTutorial()
{
    // Before the cancelling, which drops the row that is saved here.
    SaveClearTutorial();
    CancelTutorial();
}

void TutorialManager::SaveClearTutorial()
{
    if (_row)
        _progress.Complete(*_row);
}

// May be called when nothing runs. The overlay is reset and hidden but kept for the next tutorial.
void TutorialManager::CancelTutorial()
{
    if (_script)
        _script->GetObject().Destroy();
    _isStart = false;
    _row = nullptr;
    // Tests the field instead of calling UI(), which would make an overlay just to hide it, even
    // while this object is being destroyed.
    if (!_tutorialUI)
        return;
    _tutorialUI->SetDefault();
    _tutorialUI->Active(false);
}

// ---- The one that runs

int TutorialManager::getCurrentTutorialID() const
{
    return _row ? _row->id : -1;
}

TutorialManager::StartType TutorialManager::getCurrentTutorialType() const
{
    return _row ? static_cast<StartType>(_row->type) : StartType::None;
}

int TutorialManager::CurrentStage() const
{
    return _row ? _row->sub_type : -1;
}

int TutorialManager::getCurrentStep() const
{
    return _script ? _script->currentStep : 0;
}

void TutorialManager::IncreaseCnt()
{
    if (_script)
        _script->IncreaseCnt();
}

int TutorialManager::ItemCell() const
{
    return _script ? _script->ItemCell() : -1;
}

bool TutorialManager::CheckAndroidBackKeyInTutorial() const
{
    // While the film's popup is open the key is not blocked, although the tutorial still runs.
    return isPlayingTutorial() && !PopupManager::Instance().Has(typeid(PopupTutoVideo));
}

// ---- The overlay's place

void TutorialManager::TutoCameraSetting(StartType type)
{
    const PopupManager& popups = PopupManager::Instance();
    const platform::Camera* camera = platform::Camera::Main();
    // Cleared for each tutorial, or OnFrame would go on comparing with the height left by an
    // earlier one.
    _popupsExplained = NO_POPUPS;
    if (type == StartType::PoupGameStart)
    {
        camera = popups.viewCamera.Get();
        _popupsExplained = popups.topSortingOrder();
    }
    else if (IsInGame(type))
        camera = TutorialScript::Game().GetCamera(ESortingLayer::L_INGAME_FRONT);
    if (camera)
        UI().CameraSetting(*camera);
}

// An alert over the popups that a tutorial explains has to be seen and pressed.
void TutorialManager::OnFrame()
{
    if (!_isStart || _popupsExplained == NO_POPUPS)
        return;
    // If the popups stood at 5 when the overlay was placed, one at 6 switches the overlay's camera
    // off, and it comes back once the top is 5 again.
    const bool isCovered =
        PopupManager::Instance().topSortingOrder() > _popupsExplained || SimpleLoading::IsActive();
    UI().TutorialCamera().SetEnabled(!isCovered);
}
}
