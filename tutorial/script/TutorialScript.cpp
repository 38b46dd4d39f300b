// A script's life, and what it shows of the screens around the board. ScriptBoard.cpp has the board.
#include "tutorial/script/TutorialScript.h"

#include "analytics/AnalyticsHelper.h"
#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/motion/Skeleton.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/model/stage/VersusStage.h"
#include "puzzle/model/state/IGDataGame.h"
#include "shell/bars/BottomUI.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/Page.h"
#include "shell/ports/SceneSwitchPort.h"
#include "tutorial/TutorialManager.h"

namespace game
{
using platform::Format;
using platform::NextFrame;
using platform::Object;
using platform::Routine;
using StartType = TutorialManager::StartType;

// ---- Life

void TutorialScript::SetScript(ServerStatics::RowPtr<ServerStatics::Tutorial> row,
                               std::function<void()> ended)
{
    // Level() and IsInGame() read the row, and End() calls _ended, so both have to be set before
    // anything else happens here. End() may destroy the script, so nothing follows it.
    _row = std::move(row);
    _ended = std::move(ended);
    if (!IsNeeded())
        return End();
    StartScript();
    StartRoutine(Co_Run());
}

void TutorialScript::StartScript()
{
    if (IsInGame())
        AnalyticsHelper::Tutorial_IngameInit(Level());
    else
        AnalyticsHelper::Tutorial_OutgameInit(Level());
}

// Whatever standard exception leaves Co_Play is logged with the row and the step, and then takes
// the same way out as a normal end, so that the player isn't left in a tutorial that can't go on.
// End() stands outside the try block, so an error in the `ended` callback isn't logged as one of
// the script.
Routine TutorialScript::Co_Run()
{
    try
    {
        co_await Co_Play();
    }
    catch (const std::exception& error)
    {
        platform::Log::Error(
            Format("The tutorial {0} ends at step {1}: {2}", _row->id, currentStep, error.what()));
    }
    End();
}

// The report comes first, because Skip() ends the script by default, and the row and the step go
// with it.
void TutorialScript::OnClickBtnSkip()
{
    AnalyticsHelper::Tutorial_IngameSkip(_row->sub_type, currentStep);
    Skip();
}

// Has to report before the callback, as Level() needs the row. The callback is moved into a local
// variable because the member would be destroyed while its function still runs. After ended() no
// member may be touched, and End() must not run twice, since _ended has been given away.
void TutorialScript::End()
{
    if (IsInGame())
        AnalyticsHelper::Tutorial_IngameComplete(Level());
    else
        AnalyticsHelper::Tutorial_OutgameComplete(Level());
    const auto ended = std::move(_ended); // The call destroys the script.
    ended();
}

void TutorialScript::Step(int index)
{
    currentStep = index;
    if (IsInGame())
        AnalyticsHelper::Tutorial_Ingame(Level(), index);
    else
        AnalyticsHelper::Tutorial_Outgame(Level(), index);
}

bool TutorialScript::IsInGame() const
{
    return TutorialManager::IsInGame(static_cast<StartType>(_row->type));
}

// All versus lessons share one board, so their ids tell more.
int TutorialScript::Level() const
{
    // A negative sub_type means that the row names no level: id 3 with sub_type -1 reports 3,
    // while id 40 with sub_type 12 reports 12, unless 12 is the board of the versus lessons. Zero
    // counts as a level.
    return _row->sub_type < 0 || _row->sub_type == VERSUS_TUTORIAL_BOARD ? _row->id : _row->sub_type;
}

TutorialUI& TutorialScript::UI()
{
    return TutorialManager::Instance().UI();
}

void TutorialScript::Darken()
{
    // Over a board the dimming stops at 0.7, so that the pieces still show through it; elsewhere
    // it goes up to 1.
    constexpr float OVER_BOARD = 0.7f;
    UI().SetDimmedColor(IsInGame() ? OVER_BOARD : 1);
}

// ---- Widgets

Object* TutorialScript::FindRoot(std::string_view root)
{
    // This root throws TutorialStuck when no game is loaded, through Game(). The other roots give
    // null when they aren't there. Open popups are asked before the lobby, so they are found
    // without one, too.
    if (root == "IGUI")
        return &Game().UIController().GetObject();
    if (const QelPopup* popup = PopupManager::Instance().GetPopup(root))
        return &popup->GetObject();
    Lobby* lobby = Lobby::Instance();
    if (!lobby)
        return nullptr;
    if (root == "Lobby")
        return &lobby->PageOf(EPageType::HOME).GetObject();
    if (root == "Blitz")
        return &lobby->PageOf(EPageType::BLITZ).GetObject();
    if (root == "Top")
        return &lobby->TopUI->GetObject();
    return root == "Lobby_Bottom" ? &lobby->BottomUI->GetObject() : nullptr;
}

Object* TutorialScript::FindWidget(std::string_view root, std::string_view path)
{
    const Object* object = FindRoot(root);
    return object ? object->Find(path) : nullptr;
}

Object& TutorialScript::GetWidget(std::string_view root, std::string_view path)
{
    if (Object* widget = FindWidget(root, path))
        return *widget;
    throw TutorialStuck(Format("{0} has no {1}", root, path));
}

// This overload is a plain function: a missing widget throws at the call itself, before there is a
// routine to wait for.
Routine TutorialScript::Co_Press(std::string_view root, std::string_view path, Pointing pointing)
{
    return Co_Press(GetWidget(root, path), std::move(pointing));
}

Routine TutorialScript::Co_Press(Object& widget, Pointing pointing)
{
    // The name is copied now, as the widget may no longer exist when an error message needs it.
    const std::string name = widget.Name();
    // Being a local variable, the lift ends however the routine is left: by a press, by an
    // exception, or when a skip destroys it.
    Lift lift(widget, Lift::Touch::PRESSED);
    if (!pointing.conceals.empty())
        lift.Conceal(pointing.conceals);
    Object* area = pointing.area.empty() ? &widget : widget.Find(pointing.area);
    if (!area)
        throw TutorialStuck(Format("{0} has no {1}", name, pointing.area));

    Darken();
    UI().SetDimmedMask(*area);
    // The hand and the text wait until the mask has closed in. A press during that time ends this
    // loop and leaves them out.
    while (UI().isActiveImgDimmedMask() && !lift.IsPressed())
        co_await NextFrame();
    if (!lift.IsPressed())
    {
        UI().CreateHand(pointing.hand, *area, pointing.gap);
        UI().SetAni(pointing.speaking);
        if (pointing.text)
            UI().ActiveTextField(*pointing.text);
    }
    while (!lift.IsPressed())
    {
        // Without this check the wait for a button that has gone or been switched off would last
        // for ever. The loop asks for the press first, so a button that closes its own popup
        // counts as pressed and not as gone.
        if (!lift.Target() || !lift.Target()->IsActive())
            throw TutorialStuck(Format("{0} has gone", name));
        co_await NextFrame();
    }
    UI().ActiveHand(false);
    UI().SetAni({});
    UI().ClearActiveObj();
    UI().SetDimmedColor(0);
}

// The game may need some seconds for it, as for its own calls to the server.
Routine TutorialScript::Co_Await(std::string what, std::function<bool()> isThere)
{
    constexpr double PATIENCE = 10;
    const double latest = platform::Time::Now() + PATIENCE;
    // The condition is tested before the clock. If it already holds, no frame passes, and if it
    // comes true during one long frame it still counts. A wait begun at second 20 fails in the
    // first frame after second 30.
    while (!isThere())
    {
        if (platform::Time::Now() > latest)
            throw TutorialStuck("The player waits in vain for " + what);
        co_await NextFrame();
    }
}

Routine TutorialScript::Co_PopupOpened(std::string_view className)
{
    // The lambda keeps its own copy of the name, because the routine goes on after the call, when
    // the text behind the view may be gone. A popup that still moves doesn't count as open.
    const auto isOpen = [name = std::string(className)]
    {
        const QelPopup* popup = PopupManager::Instance().GetPopup(name);
        return popup && !popup->Animating();
    };
    return Co_Await(std::string(className), isOpen);
}

bool TutorialScript::HasPopup(std::string_view className)
{
    return PopupManager::Instance().GetPopup(className) != nullptr;
}

bool TutorialScript::IsRewardEnableChestStartArrive()
{
    const Lobby* lobby = Lobby::Instance();
    return lobby && lobby->PageOf(EPageType::HOME).IsAlarm(); // Only the chest raises this page's alarm.
}

Routine TutorialScript::Co_WaitChestStartArrive()
{
    const Object& chest = GetWidget("Lobby", STAR_CHEST);
    const platform::Ref<platform::Skeleton> figure = chest.GetInChildren<platform::Skeleton>(true);
    // A figure that is missing or has gone never counts as full, so that Co_Await gives up after
    // its ten seconds instead of following a null pointer.
    return Co_Await("the full chest", [figure] { return figure && figure->Playing() == "complete"; });
}

// Doesn't wait for the change of scene. It hands the lobby the two routines for it and is over.
Routine TutorialScript::Co_GoToInGame()
{
    SceneSwitchPort& lobby = SceneSwitchPort::Current();
    lobby.ChangeScene(EScene::MATCH3_PUZZLE_SCENE, {},
                      lobby.Co_SetStageAndReadyGameStart(IGData::StageData(), 0), lobby.Co_StartGame());
    co_return;
}

void TutorialScript::ExplainPopups()
{
    TutorialManager::Instance().TutoCameraSetting(StartType::PoupGameStart);
}

// ---- What the guide says

Routine TutorialScript::Co_Say(TutorialText text)
{
    // Clicks on the dimmed area are switched on just for the wait, and off again before the pause,
    // so that a tap within that tenth of a second isn't taken for the next text.
    constexpr float PAUSE = 0.1f; // Seconds between one text and the next.
    UI().ActiveTextField(text);
    UI().SetClickDimmed(true);
    co_await UI().ClickDimmed().Wait();
    UI().SetClickDimmed(false);
    UI().ClearActiveObj();
    co_await platform::Seconds(PAUSE);
}

Routine TutorialScript::Co_Confirm(TutorialText text)
{
    // The text is a copy of the routine's own, so the button can be switched on here without
    // changing the caller's.
    text.button = true;
    UI().ActiveTextField(text);
    co_await UI().ClickBtnTF().Wait();
    UI().ClearActiveObj();
}
}
