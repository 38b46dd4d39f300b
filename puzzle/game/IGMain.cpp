/*
 * Holds one puzzle game together: the engine with its rules, the mono side with effects and UI,
 * and a background that may be absent. Initialize finds them and gives engine and mono a common
 * index buffer, ReadyToStartGame prepares them for a stage, and OnFrame drives them once the game
 * is activated. After each step it works out whether everything has come to rest and tells both
 * sides. ClearBoard empties the game for another start, and FinalizeController takes it down for
 * good.
 */
#include "puzzle/game/IGMain.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/log/TimeDiffLogger.h"
#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/device/Display.h"
#include "platform/input/Input.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Time.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/missions/IGAfterStableTileController.h"
#include "puzzle/engine/missions/IGPaintTileController.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/background/IGMonoBG.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"
#include "server/model/ServerModel.h"
#include "server/statics/shop/EItemType.h"

#include <stdexcept>

namespace game
{
FIELDS(IGMain)

namespace
{
platform::Global<platform::Ref<IGMain>> currentMain;
}

// ---- Life

IGMain* IGMain::Current()
{
    return currentMain->Get();
}

void IGMain::Initialize()
{
    *currentMain = this;
    _bg = GetObject().GetInChildren<IGMonoBG>(true);
    _mono = GetObject().GetInChildren<IGMono>(true);
    _engine = GetObject().GetInChildren<IGEngine>(true);
    // The entity store is set up before the controllers are initialized.
    IGEntityManager::Initialize();
    _engine->InitializeController(this);
    _mono->InitializeController(this);
    if (_bg)
        _bg->InitializeController(this);

    using Screen = EConfig::Screen;
    // Room for twice the cells of a screen: 9 by 9 would give 162. Engine and mono get plain
    // pointers, so the buffer stays owned here and must outlive their use of it.
    _sharedIndexBuffer =
        std::make_unique<IGIndexBuffer>(Screen::SCREEN_COL_COUNT * Screen::SCREEN_ROW_COUNT * 2);
    _engine->SetSharedIndexBuffer(_sharedIndexBuffer.get());
    _mono->SetSharedIndexBuffer(_sharedIndexBuffer.get());
}

void IGMain::InitializeController(IMatch3GameController*)
{
    throw std::logic_error("IGMain has no parent");
}

void IGMain::Show()
{
    platform::Input::SetMultiTouch(true);
    GetObject().SetActive(true);
}

void IGMain::Hide()
{
    GetObject().SetActive(false);
}

void IGMain::SetStageData(std::shared_ptr<StageData> stage, int stageNumber)
{
    IGData::SetStageData(std::move(stage), stageNumber);
    IGData::SetStageViewNum(0);
    // Must come last: the current view depends on the stage and the view number set just before.
    IGData::SetLeftTopWorldCoord(IGData::CurrentStageViewData()->LeftTopWorldCoord);
}

void IGMain::SetPassiveItems(const platform::JsonNode& items)
{
    for (const int id :
         {EItemType::PASSIVE_ITEM_3001, EItemType::PASSIVE_ITEM_3002, EItemType::PASSIVE_ITEM_3003})
    {
        // The key alone counts; the value under it isn't read.
        if (items.Has(std::to_string(id)))
            IGData::Item::Add(id);
    }
}

void IGMain::SetInputSpecialBlocks(const platform::JsonNode& blocks)
{
    for (const auto& [key, count] : blocks.Members())
    {
        const int id = platform::JsonNode(key).Int();
        // The key is an id written as text and the value a count: "3001": 2 adds that item twice,
        // and a count of 0 adds nothing.
        for (int i = 0; i < count.Int(); ++i)
        {
            if (id == EItemType::PASSIVE_ITEM_3001) // The only item among them.
                IGData::InputSpecialBlock::AddItem(id);
            else
                IGData::InputSpecialBlock::Add(static_cast<uint8_t>(id));
        }
    }
}

void IGMain::SetInGameBackground(const platform::Texture& picture)
{
    if (!_bg)
        return;
    _bg->ClearController();
    _bg->ReadyToStartGame({picture});
}

void IGMain::ReadyToStartGame()
{
    // Looks play only while they are active, and the lobby readies a game before it shows it.
    const bool wasShown = GetObject().IsActiveSelf();
    Show();
    platform::Display::Current().KeepAwake(true);
    // Keeps effects silent while the board is being prepared. The player's setting, not the
    // earlier mute state, decides at the end.
    SoundManager::Instance().SetMuteSFX(true);
    _engine->ReadyToStartGame();
    // Mono is handed the addresses of two lists that belong to the engine's controllers, after the
    // engine has been readied.
    _mono->ReadyToStartGame({&_engine->SpawnController()->NormalBlockSpawnValues(),
                             &_engine->RemoveController()->ProjectileUsedList()});
    _engine->PaintTileController()->ReadyToStartGame();
    _engine->AfterStableTileController()->ReadyToStartGame();
    if (!EScene::IsLobbyScene())
        ShowTestBackground();

    bool isOn = false; // Without any settings, as in a tool, by default.
    UserConfig::Instance().TryGetValue(UserConfig::EFFECTS, isOn);
    SoundManager::Instance().SetMuteSFX(!isOn);
    GetObject().SetActive(wasShown);
}

void IGMain::ClearController()
{
    ClearBoard();
    IGData::Clear();
}

void IGMain::ClearBoard()
{
    // Cleared first, so that OnFrame no longer advances the game. Routines are stopped before the
    // board, buffer, pools and entities are emptied under them. The background is just made
    // inactive here, not cleared.
    _isActivated = false;
    StopRoutines();
    if (_bg)
        _bg->SetActiveController(false);
    _mono->SetActiveController(false);
    _mono->ClearController();
    _engine->SetActiveController(false);
    _engine->ClearController();
    _sharedIndexBuffer->Clear();
    IGObjectPoolManager::it().Clear();
    IGEntityManager::Clear();
    TimeDiffLogger::Instance().Clear(); // Each start adds to it.
}

void IGMain::FinalizeController()
{
    // The casts give the three a common type for the list. The engine goes last, after those that
    // show its state.
    for (IGController* controller : {static_cast<IGController*>(_bg), static_cast<IGController*>(_mono),
                                     static_cast<IGController*>(_engine)})
    {
        if (!controller)
            continue;
        controller->ClearController();
        controller->FinalizeController();
    }
    // Released only after both holders of its pointer have been finalized.
    _sharedIndexBuffer = nullptr;
    IGObjectPoolManager::FinalizeController();
    IGEntityManager::Dispose();
}

IGUIController& IGMain::UIController() const
{
    return _mono->UIController();
}

platform::Camera* IGMain::MainCamera() const
{
    return _engine->Camera();
}

platform::Camera* IGMain::GetCamera(std::string_view sortingLayer) const
{
    return _mono->FindCamera(sortingLayer);
}

// ---- Frame

void IGMain::OnFrame()
{
    if (_isActivated)
        AdvanceTime(platform::Time::Delta());
    else if (IGDataPort::Current().IsVersusPlaying())
        _mono->AdvanceTime(platform::Time::Delta()); // A versus game starts with pictures.
}

void IGMain::AdvanceTime(float deltaTime)
{
    // The engine moves before mono, and each is skipped while inactive. UpdateState follows both,
    // so that it judges the frame just played.
    if (_engine->IsActivated())
        _engine->AdvanceTime(deltaTime);
    if (_mono->IsActivated())
        _mono->AdvanceTime(deltaTime);
    if (_bg && _bg->IsActivated())
        _bg->AdvanceTime(deltaTime);
    UpdateState();
    HandleEndRecords();
}

void IGMain::UpdateState()
{
    // Resting tiles aren't enough: an effect still running keeps the game unstable, and with it
    // the idle timer for the last ice stands still.
    const bool stable = _engine->IsActivated() && _mono->IsActivated() &&
                        _engine->MovementController()->IsStabled() &&
                        _engine->MatchableController()->IsStabled() && _mono->IsEffectStabled();
    _engine->SetStabled(stable);
    _mono->SetStabled(stable);
}

void IGMain::OnFocus(bool gained)
{
    constexpr int FIRST_STAGE_WITH_PAUSE = 3;
    if (LobbyPort::Current().IsLoadingScreenActive())
        return;
    const bool isInTutorial = TutorialPort::Current().IsPlayingTutorial();
    if (PlayedGame::Current().IsVersus())
    {
        // In a versus game a change of focus matters only during the tutorial, and the pause
        // button below is never reached.
        if (isInTutorial)
            VersusPort::Current().PauseOfflineGame(gained);
        return;
    }
    // Only losing the focus asks for a pause; getting it back doesn't end one. An open popup, a
    // cleared game, a tutorial or a current stage of 1 or 2 each prevent it.
    if (!gained && PopupManager::Instance().hasNoPopup() &&
        !IGData::State::HasState(IGData::State::CLEAR_GAME) && !isInTutorial &&
        ServerModel::Instance().currentStage() >= FIRST_STAGE_WITH_PAUSE)
        EngineExtension::CreateEntityData(ClickPauseButton{});
}
}
