/*
 * Builds the HUD's parts under the regions of its canvas and takes them through each game.
 * InitializeController has to run first, for it fills the part pointers and the _parts list that
 * the other methods use. ReadyToStartGame then gives the parts their data and hides them,
 * Co_PlayIntroAnimation shows those the game needs, and ClearController resets them. The bars for
 * versus games are kept apart behind VersusHudPort, which gets a call of its own at each of these
 * steps.
 */
#include "puzzle/hud/IGUIController.h"

#include "framework/core/settings/EScene.h"
#include "framework/ui/screen/SafeAreaHelper.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/UiRect.h"
#include "puzzle/hud/clear/IGClearAnimationUI.h"
#include "puzzle/hud/clear/IGSkipButtonUI.h"
#include "puzzle/hud/items/IGItemGuideTopUI.h"
#include "puzzle/hud/items/IGItemGuideUI.h"
#include "puzzle/hud/overlays/IGBalanceUI.h"
#include "puzzle/hud/overlays/IGBlindUI.h"
#include "puzzle/hud/overlays/IGShuffleUI.h"
#include "puzzle/hud/top/IGScoreUI.h"
#include "puzzle/hud/top/IGTopUI.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/ports/VersusHudPort.h"
#include "puzzle/view/ESortingOrder.h"

namespace game
{
using platform::Object;
using platform::Seconds;

FIELDS(IGUIController, _canvas, _rtCanvasTop, _rtCanvasBL, _rtCanvasBR, _rtCanvasFullScreen,
       _rtCanvasBackground)

template <class T>
T* IGUIController::AddPart(Object& parent)
{
    T& part = IGBaseUI::ShowUI<T>(parent);
    // Being in this list is what gets a part hidden in ReadyToStartGame and cleared in
    // ClearController.
    _parts.push_back(&part);
    return &part;
}

// The order matters: of two parts with one parent, the later is drawn over the earlier.
void IGUIController::InitializeController(IMatch3GameController* parent)
{
    IGViewController::InitializeController(parent);
    Object& top = _rtCanvasTop->GetObject();
    Object& fullScreen = _rtCanvasFullScreen->GetObject();

    VersusHudPort::Current().CreateBars(top);
    _backgroundDimmedUI = AddPart<IGBlindUI>(_rtCanvasBackground->GetObject());
    _itemUI = AddPart<IGItemUI>(_rtCanvasBR->GetObject());
    _itemGuideUI = AddPart<IGItemGuideUI>(_rtCanvasBR->GetObject());
    _topUI = AddPart<IGTopUI>(top);
    _itemGuideTopUI = AddPart<IGItemGuideTopUI>(top);
    // Score and turns hang on the background of the top part, so _topUI has to be made before
    // them.
    _scoreUI = AddPart<IGScoreUI>(_topUI->Background());
    _turnUI = AddPart<IGTurnUI>(_topUI->Background());
    _clearAnimationUI = AddPart<IGClearAnimationUI>(fullScreen);
    _skipBonusTimeUI = AddPart<IGSkipButtonUI>(fullScreen);
    _blindUI = AddPart<IGBlindUI>(fullScreen);
    _shuffleUI = AddPart<IGShuffleUI>(fullScreen);
    VersusHudPort::Current().CreateAlert(fullScreen);
    _balanceUI = AddPart<IGBalanceUI>(_rtCanvasBL->GetObject());
    _canvas->sorting.order = ESortingOrder::UI;
}

void IGUIController::ReadyToStartGame(const ControllerData&)
{
    // Games against others reach into the phone's notches, all others stay off them.
    GetObject().GetInChildren<SafeAreaHelper>(true)->ApplySafeArea();
    for (platform::UiRect* layout : {&RtCanvasBL(), &RtCanvasBR(), &RtCanvasTop()})
        layout->SetAnchoredPosition({});

    const StageData* stage = IGData::StageData().get();
    _topUI->Refresh(stage);
    // Without stage data the score is skipped, as it takes a reference, while the top part is
    // handed the null pointer itself.
    if (stage)
        _scoreUI->Refresh(*stage);
    _turnUI->Refresh(IGData::Result::RemainTurn);
    _itemUI->Refresh();
    // Hidden only after the refreshes, so the parts already hold this game's values when the intro
    // shows them.
    for (IGBaseUI* part : _parts)
        part->Hide();
    VersusHudPort::Current().ReadyHidden(stage);

    SetActiveController(true);
    FitVersusTopBar();
}

platform::Routine IGUIController::Co_PlayIntroAnimation(ControllerData)
{
    // Versus games leave here, so the parts below stay hidden as ReadyToStartGame left them.
    if (IsVersusGame())
    {
        VersusHudPort::Current().ShowBars(_canvas->Size());
        co_return;
    }
    _topUI->Show();
    _turnUI->Show();
    _scoreUI->Show();
    _itemUI->Show();
    _balanceUI->GetObject().SetActive(EScene::IsIGMTScene());

    _topUI->PlayAnimator(IGTopUI::PLAY_INTRO_ANIMATION);
    // The length belongs to the clip now playing, so it is read after PlayAnimator. The turn part
    // starts its intro once that time is over.
    co_await Seconds(_topUI->GetCurrentAnimatorLength());
    _turnUI->PlayAnimator(IGTurnUI::PLAY_INTRO_ANIMATION);
}

void IGUIController::ClearController()
{
    // Routines stop first, or an intro still waiting could go on to animate parts that were just
    // cleared.
    StopRoutines();
    for (IGBaseUI* part : _parts)
        part->Clear();
    VersusHudPort::Current().Clear();
    _isDanger = false;
}

platform::Camera* IGUIController::RenderCamera() const
{
    return _canvas->camera.Get();
}

void IGUIController::SetRenderCamera(platform::Camera* camera)
{
    _canvas->Follow(camera);
}
}
