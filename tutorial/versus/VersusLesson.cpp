/*
 * Runs the course of a versus lesson: Co_Play waits for the game, stops the room and its clocks,
 * awaits the explanation of the derived lesson and then its Co_GoOn. Room() and TopBar() look
 * their object up at each call and throw TutorialStuck if it isn't there, so steps that use them
 * need a running match with bots and a HUD. PractisedLesson adds a practice that frees the board
 * and polls count once a frame until the goal is reached. Whatever was held in the room is given
 * back in OnDestroyed.
 */
#include "tutorial/versus/VersusLesson.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Format.h"
#include "platform/scene/World.h"
#include "tutorial/TutorialManager.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/match/BlitzManager.h"
#include "versus/screens/PopupIGBlitzPause.h"

namespace game
{
using platform::Format;
using platform::NextFrame;
using platform::Routine;
using ProjectExtensions::Locale;

// ---- Its course

Routine VersusLesson::Co_Play()
{
    HoldBoard();
    co_await Co_GameRuns();
    Step(0);
    Pause();
    HoldClocks(ETimeStopType::Both);
    Enter(Row().id);
    // A skip may come while the game is still loading. Then the explanation is never started, as
    // Skip had no routine to stop yet.
    if (!_isSkipped)
    {
        _explanation = StartRoutine(Co_Explain());
        co_await _explanation;
    }
    PutAway();
    co_await Co_GoOn();
}

// Sets the flag for a skip that comes early and stops the routine for one that comes late. Co_Play
// awaits that same handle and goes on to PutAway once it has ended.
void VersusLesson::Skip()
{
    _isSkipped = true;
    UI().EnableSkipBtn(false);
    _explanation.Stop();
}

// The match may be over by then, and its room gone.
void VersusLesson::OnDestroyed()
{
    LessonScript::OnDestroyed();
    // Asks for match, room and bar one by one and leaves out what is gone, since Room() and
    // TopBar() would throw here.
    auto* match = platform::World::Current().FindBehaviour<BlitzManager>();
    if (!match)
        return;
    match->HoldTargets(false);
    if (OfflineSocket* room = match->Offline())
    {
        room->SetTimeStop(ETimeStopType::None, 0);
        room->Resume();
    }
    if (IGBlitzTopUI* bar = BlitzBars::Instance().Top.Get())
        bar->ActiveTutoMission(false);
}

// ---- The room

BlitzManager& VersusLesson::Match()
{
    return BlitzManager::Instance();
}

OfflineSocket& VersusLesson::Room()
{
    if (OfflineSocket* room = Match().Offline())
        return *room;
    throw TutorialStuck("There is no room of bots");
}

IGBlitzTopUI& VersusLesson::TopBar()
{
    if (IGBlitzTopUI* bar = BlitzBars::Instance().Top.Get())
        return *bar;
    throw TutorialStuck("The bar above the board isn't there");
}

void VersusLesson::Enter(int lesson)
{
    const int number = lesson - TutorialManager::Blitz_InGame + 1;
    Room().CurrnetTutoID = lesson;
    // Has to come before the two texts, because ActiveTutoMission empties both.
    TopBar().ActiveTutoMission(true);
    TopBar().SetTutorialMission(Locale(Format("TUTO_ROYAL_TITLE_{0}", number)));
    TopBar().SetTutorialMissionDesc(Locale(Format("TUTO_ROYAL_TIP_{0}", number)));
}

void VersusLesson::HoldClocks(ETimeStopType whose)
{
    constexpr int LEAST_SECONDS = 30;
    Room().SetTimeStop(whose, LEAST_SECONDS);
}

// ---- What the guide does

Routine VersusLesson::Co_Tell(std::string_view animation, std::string_view text, platform::Vec2 at)
{
    // WillMove lets the room run again for a move, so every talk has to pause it anew.
    Pause();
    co_await Co_Step(Talk{.guide = Guide{animation, at}, .text = {.text = text}});
}

Routine VersusLesson::Co_CloseIn(const Lift& part)
{
    UI().SetAni({});
    Darken();
    UI().SetDimmedMask(*part.Target());
    while (UI().isActiveImgDimmedMask())
        co_await NextFrame();
}

Routine VersusLesson::Co_MakeSpecial(TutorialText text)
{
    // The block at 49 drops one row into 60, between 59 and 61, and so completes the line from 58
    // to 61.
    constexpr int MISSING = 49;
    co_await Co_Step(Move{.text = std::move(text),
                          .lit = {{ETileObjectAttr::BLOCK, {58, 59, LINE, 61, MISSING}}},
                          .hand = "swipe_down",
                          .from = MISSING,
                          .to = LINE});
}

// Belongs after Co_MakeSpecial: it lights and touches just LINE, the cell where the four came
// together.
Routine VersusLesson::Co_FireSpecial(TutorialText text)
{
    co_await Co_Step(Move{
        .text = std::move(text), .lit = {{ETileObjectAttr::BLOCK, {LINE}}}, .hand = "touch1", .from = LINE});
}

// ---- The practice

Routine PractisedLesson::Co_Praise(std::string_view text, int goal)
{
    Step(PRACTICE - 1);
    count = 0;
    ShowCount(goal);
    co_await Co_Tell(TutorialUI::Ani_Happy, text);
}

Routine PractisedLesson::Co_Practise(int goal)
{
    Step(PRACTICE);
    count = 0;
    maxCnt = goal;
    UI().Active(false);
    ReleaseBoard();
    Resume();
    ShowCount(goal);
    // Not awaited, so that the player's moves already count while the banner is up.
    StartRoutine(Co_ShowBanner(Locale("ROYAL_TRANING", Number()),
                               Locale(Format("ROYAL_TRANING_{0}", Number()), goal)));
    for (int shown = 0; count < goal; co_await NextFrame())
    {
        if (std::exchange(shown, count) != count)
            ShowCount(goal);
    }
    // The loop ends before it can show the last step: with a goal of 3 it stops at 2/3, and this
    // call writes 3/3.
    ShowCount(goal);

    HoldBoard();
    Step(PRACTICE + 1);
    co_await Co_Stable();
    co_await Co_ShowBanner(Locale("ROYAL_TRANING_COM"),
                           Locale(Format("ROYAL_TRANING_{0}COM", Number()), goal));
    UI().Active(true);
}

int PractisedLesson::Number() const
{
    return Row().id - TutorialManager::Blitz_InGame + 1;
}

void PractisedLesson::ShowCount(int goal) const
{
    // One move may count more than once, so min keeps 4 of 3 from being shown.
    TopBar().SetTutorialMission(
        Locale(Format("TUTO_ROYAL_COUNT_{0}", Number()), std::min(count, goal), goal));
}

// Takes its strings by value, since Co_Practise starts it without waiting and its temporaries
// would be gone.
Routine PractisedLesson::Co_ShowBanner(std::string title, std::string text)
{
    PopupManager::Instance().Show<PopupIGBlitzPause>(
        {}, {}, QELCommon::Hash(PopupIGBlitzPause::KEY_TRANING, title, PopupIGBlitzPause::KEY_TEXT, text));
    while (PopupManager::Instance().Has(typeid(PopupIGBlitzPause)))
        co_await NextFrame();
}
}
