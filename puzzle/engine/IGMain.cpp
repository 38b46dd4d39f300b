/*
 * Joins the rules and the presentation of one game, ticks both each frame and tells both whether
 * the game has come to rest. It owns the index buffer that they share and lends it to them as a
 * plain pointer. The rules go first when a stage is readied and in every frame, since the view
 * builds on what they produce. In teardown the view goes first, because it was given addresses of
 * lists inside the engine's controllers.
 */
#include "puzzle/engine/IGMain.h"

#include "platform/time/Time.h"
#include "puzzle/engine/ConsumeRecords.h"
#include "puzzle/engine/EScene.h"
#include "puzzle/engine/IGAfterStableTileController.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/IGMovementController.h"
#include "puzzle/engine/IGPaintTileController.h"
#include "puzzle/engine/IGRemoveController.h"
#include "puzzle/engine/IGSpawnController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/IGData.h"
#include "puzzle/model/IGEntityManager.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/view/IGMono.h"
#include "puzzle/view/IGObjectPoolManager.h"

#include <stdexcept>

namespace game
{
void IGMain::Initialize()
{
    _engine = Get<IGEngine>();
    _mono = Get<IGMono>();
    // Set up before either half, so that their own initialization can already use it.
    IGEntityManager::Initialize();
    _engine->InitializeController(this);
    _mono->InitializeController(this);

    using Screen = EConfig::Screen;
    // Twice the number of cells on the screen: 9 columns and 10 rows would give 180. The halves
    // get the buffer only after they are initialized, so no controller may ask for it during its
    // initialization.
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
    GetObject().SetActive(true);
}

void IGMain::Hide()
{
    GetObject().SetActive(false);
}

void IGMain::SetStageData(std::shared_ptr<StageData> stage, int stageNumber)
{
    IGData::SetStageData(std::move(stage), stageNumber);
    // The view number has to be 0 before the next line reads the current view, or the corner would
    // come from the view of an earlier stage. The stage must have a first view, for it is read
    // without a test.
    IGData::SetStageViewNum(0);
    IGData::SetLeftTopWorldCoord(IGData::CurrentStageViewData()->LeftTopWorldCoord);
}

void IGMain::SetPassiveItems(const platform::JsonNode&) {}
void IGMain::SetInputSpecialBlocks(const platform::JsonNode&) {}

void IGMain::ReadyToStartGame()
{
    _engine->ReadyToStartGame();
    // These are addresses, not copies. The lists are members of controllers that live until
    // FinalizeController, and the spawn colours have just been filled in by the engine.
    _mono->ReadyToStartGame({&_engine->SpawnController()->NormalBlockSpawnValues(),
                             &_engine->RemoveController()->ProjectileUsedList()});
    _engine->PaintTileController()->ReadyToStartGame();
    _engine->AfterStableTileController()->ReadyToStartGame();
}

void IGMain::StartGame()
{
    StartRoutine(Co_StartGame());
}

platform::Routine IGMain::Co_StartGame()
{
    _engine->StartEngine();
    // OnFrame does nothing until this is set, so neither half is ticked before the engine has
    // started.
    _isActivated = true;
    co_return;
}

void IGMain::ClearController()
{
    // Frames stop first. Then both halves let go before the buffer, the stage data, the pools and
    // the entities that they work with are emptied.
    _isActivated = false;
    StopRoutines();
    _mono->SetActiveController(false);
    _mono->ClearController();
    _engine->SetActiveController(false);
    _engine->ClearController();
    _sharedIndexBuffer->Clear();
    IGData::Clear();
    IGObjectPoolManager::it().Clear();
    IGEntityManager::Clear();
}

void IGMain::FinalizeController()
{
    // Clears both halves itself, so it does not depend on an earlier ClearController. The buffer
    // goes only after the halves that point to it.
    _mono->ClearController();
    _mono->FinalizeController();
    _engine->ClearController();
    _engine->FinalizeController();
    _sharedIndexBuffer = nullptr;
    IGObjectPoolManager::FinalizeController();
    IGEntityManager::Dispose();
}

void IGMain::OnFrame()
{
    if (_isActivated)
        AdvanceTime(platform::Time::Delta());
}

void IGMain::AdvanceTime(float deltaTime)
{
    if (_engine->IsActivated())
        _engine->AdvanceTime(deltaTime);
    if (_mono->IsActivated())
        _mono->AdvanceTime(deltaTime);
    // Comes after both ticks, so during a tick the halves still see the stable flag of the frame
    // before.
    UpdateState();
    CheckEnds();
}

void IGMain::CheckEnds()
{
    // Leaves before anything is consumed, so in other scenes the records remain for their own
    // readers.
    if (!EScene::IsMatch3Scene())
        return;
    // Adding the counts consumes both kinds even if the first is found. A clear and a fail in one
    // frame still make a single call.
    const int ends = ConsumeRecords<ClearGame>() + ConsumeRecords<FailGame>();
    if (ends > 0 && _callback)
        _callback();
}

void IGMain::UpdateState()
{
    // One moving block, pending match or running effect is enough to make both halves unstable,
    // and so is a half that is switched off.
    const bool stable = _engine->IsActivated() && _mono->IsActivated() &&
                        _engine->MovementController()->IsStabled() &&
                        _engine->MatchableController()->IsStabled() && _mono->IsEffectStabled();
    _engine->SetStabled(stable);
    _mono->SetStabled(stable);
}
}
