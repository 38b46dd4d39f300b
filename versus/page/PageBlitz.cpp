/*
 * Shows the lobby's page of matches and keeps it up to date. The first frame reads the unlock
 * stage and subscribes to page turns, model updates and buttons; from then on each turn to the
 * page refreshes everything it shows. League data comes from the server model if it is there and
 * is requested otherwise, while the chests are requested at each turn. Aftermath is asked before
 * chests, badge or score change, because a finished match may still have to play its gains from
 * the old state.
 */
#include "versus/page/PageBlitz.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/MessageBus.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/model/components/EServerModelUpdateEventKey.h"
#include "server/records/rankings/RoyalRankingInfo.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/LockCover.h"
#include "versus/league/PopupRoyalTalent.h"
#include "versus/league/RoyalChestView.h"
#include "versus/league/RoyalTalentController.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/league/boosts/RoyalBoostView.h"
#include "versus/league/grades/PopupRoyalGradeGuide.h"
#include "versus/match/Aftermath.h"
#include "versus/match/PlayersOwn.h"
#include "versus/page/ArenaArt.h"
#include "versus/page/guide/PopupRoyalGuide.h"
#include "versus/ports/LessonPort.h"

namespace game
{
using platform::Button;
using ProjectExtensions::Locale;

FIELDS(PageBlitz, IMG_CloseBG, IMG_Badge, IMG_InGameBG, IMG_FriendLock, IMG_PracticeLock, IMG_TalentIcon,
       IMG_TalentDesc, TXT_RoyalUnlock, TXT_Grade, TXT_QuickMatch, BTN_GradeHelp, BTN_OfflineMode,
       BTN_FriendMatch, BTN_QuickMatch, BTN_Talent, BTN_Help, Ani_TalentAlarm, _animatorBadge, BoostView,
       ChestView, SPR_TalentIcon)

PageBlitz* PageBlitz::Instance()
{
    // Also null if the page in that place is of another class.
    Lobby* lobby = Lobby::Instance();
    return lobby ? dynamic_cast<PageBlitz*>(&lobby->PageOf(EPageType::BLITZ)) : nullptr;
}

void PageBlitz::OnCreated()
{
    Page::OnCreated();
    PageType = EPageType::BLITZ;
    // Hidden until a tap on the locked talents shows it for a second.
    IMG_TalentDesc->SetActive(false);
}

void PageBlitz::OnFirstFrame()
{
    // The member's own value is the fallback. This has to come before the text below and before
    // HasTalents is asked, as both use the stage.
    UNLOCK_STAGE = ServerStatics::Systems::GetValue(ESystem::SKILL_UNLOCK_LEVEL, UNLOCK_STAGE);
    TXT_RoyalUnlock->text = Locale("ROYAL_TALENT_UNLOCK", UNLOCK_STAGE);
    RoyalTalentController::GetController();
    WhenTurnedTo([this] { OnWillPageChange(); });
    const auto turned = [this](int page)
    {
        // Any turn to another page drops the quick start; a turn to this one leaves it as it is.
        if (page != PageIndex(PageType))
            Aftermath::Instance().IsQucikStart = false;
    };
    Lobby::Instance()->WillPageChange().Subscribe(*this, turned);
    platform::MessageBus::Of<EServerModelUpdateEventKey>().Subscribe(
        *this,
        [this](EServerModelUpdateEventKey key)
        {
            // The grade and the alarm follow the model also while the page stays open, for
            // instance when the answer to LoadLeague arrives or talents change.
            if (key == EServerModelUpdateEventKey::royal_ranking_info)
                SetGradeUI();
            if (key == EServerModelUpdateEventKey::talent_set)
                SetTalentAlarm();
        });
    ConnectButtons();
    ShowWays();
}

void PageBlitz::CheckPageUnLock()
{
    const bool isLocked = !LockCover::IsUnlocked(ESystem::BLITZ_UNLOCK_LEVEL);
    // Sets the cover both ways, so a call after the level has been reached takes it away.
    IMG_CloseBG->GetObject().SetActive(isLocked);
    if (isLocked)
        IMG_CloseBG->Show(ESystem::BLITZ_UNLOCK_LEVEL);
}

// ---- Its look

// The bundle of its picture ends with the episode to which it belongs.
void PageBlitz::OnEnabled()
{
    Page::OnEnabled();
    ShowArena();
}

void PageBlitz::ShowArena()
{
    const float width = isScreenWidthChanged ? GetFullScreenSize().x : EPISODE_IMAGE_WIDTH;
    // The height grows with the width, so the picture keeps its proportions: at 1.5 times the
    // width it is 1.5 times as high.
    IMG_InGameBG->GetRect().SetSize({width, width / EPISODE_IMAGE_WIDTH * EPISODE_IMAGE_HEIGHT});
    // Without a sprite the present picture stays. As this runs each time the page is enabled, the
    // arena appears once its bundle is there.
    if (const auto arena = LoadArena<platform::Sprite>())
        IMG_InGameBG->sprite = arena;
}

void PageBlitz::ShowWays()
{
    // Before the lessons are done the quick match button stays open but offers them instead.
    // Practice needs the lessons only, a friendly match a guild as well.
    const bool hasLearnt = LessonPort::Current().CheckTutorial();
    TXT_QuickMatch->text = Locale(hasLearnt ? "ROYAL_QUICK_MATCH" : "ROYAL_LESSONS");
    IMG_FriendLock->SetActive(!hasLearnt || !PlayerHasGuild());
    IMG_PracticeLock->SetActive(!hasLearnt);
}

void PageBlitz::OnWillPageChange()
{
    // A match that is still to fill them starts from what they show.
    const auto hasChests = [this](bool success)
    {
        if (success && !Aftermath::Instance().isMatchForChest)
            ChestView->UpdateView();
    };
    ShowTopUI(true);
    ShowWays();
    // The answer is bound to the life of the chest view, which it updates. The rest of the page
    // does not wait for it.
    if (ChestView)
        RoyalChestView::RequestRoyalChestData(platform::WhileAlive(ChestView.Get(), hasChests));
    ShowBoost();
    // A record with an empty grade counts as not loaded, so the league is requested again at the
    // next turn to the page.
    const auto league = ServerModel::Instance().royal_ranking_info();
    if (league && !league->grade().empty())
        SetGradeUI();
    else
        LoadLeague();
    SetTalentAlarm();
}

void PageBlitz::LoadLeague()
{
    const auto loaded = [this](bool success)
    {
        // Runs after a failure too, so that the badge has a picture. The dash must come
        // afterwards, since SetGradeUI writes a score into the same label.
        SetGradeUI();
        if (success)
            return;
        TXT_Grade->text = "-";
        // By the time the call fails the player may have turned to another page, where the message
        // would be out of place.
        if (Lobby::IsAt(PageType))
            Tell(Locale("ROYAL_LEAGUE_FAILED"));
    };
    Server::Instance().royalranking(request::Leavable(platform::WhileAlive(this, loaded))
                                        .AwaitedWhile([] { return Lobby::IsAt(EPageType::BLITZ); }));
}

// Until his new points have flown in, it shows the badge and the score to which they fly.
void PageBlitz::SetGradeUI()
{
    const int grade = PlayersOwnLeagueGrade();
    const Aftermath& aftermath = Aftermath::Instance();
    // With new points on their way the badge is left untouched, so the old grade does not give way
    // too early.
    if (!aftermath.HasNewPoints())
        IMG_Badge->sprite = ServerDatas::RoyalRankingInfo::GetRoyalIcon(std::max(1, grade));
    // seenScore is read only when there are new points, so HasNewPoints must imply that it is set.
    const int score = aftermath.HasNewPoints() ? *aftermath.seenScore : PlayersOwnLeagueScore();
    TXT_Grade->text = std::to_string(grade > 0 ? score : 0);
}

void PageBlitz::ShowBoost()
{
    if (BoostView)
        BoostView->UpdateView(RoyalBoostController::GetController().CurrentBoost);
}

// ---- Talents

bool PageBlitz::HasTalents() const
{
    // The stage itself counts: with an unlock stage of 100, a player at stage 100 has talents and
    // one at 99 has not.
    return ServerModel::Instance().currentStage() >= UNLOCK_STAGE;
}

void PageBlitz::SetTalentAlarm()
{
    const RoyalTalentModel& talents = *RoyalTalentController::GetController().Model;
    // The current stage is still to be won, so a player at stage 101 has cleared 100.
    const int cleared = ServerModel::Instance().currentStage() - 1;
    // Levels that are not known yet raise no alarm. Once they are, it shows as long as their total
    // is below what the cleared stages allow.
    Ani_TalentAlarm->SetActive(HasTalents() && talents.IsKnown() &&
                               talents.GetTotalLevel() < talents.GetLevelLimit(cleared));
    // Needs both sprites, as at() throws if the second is missing.
    IMG_TalentIcon->sprite = SPR_TalentIcon.at(HasTalents() ? 1 : 0);
}

void PageBlitz::ShowTalents()
{
    // The popup's callback works out the alarm anew, as levels bought there may have used up the
    // limit. It does nothing once the page is gone.
    PopupManager::Instance().ShowUnlessOpen<PopupRoyalTalent>(
        platform::WhileAlive(this, [this](const HashtablePtr&) { SetTalentAlarm(); }));
}

void PageBlitz::OnClickTalent()
{
    if (HasTalents())
        return ShowTalents();
    // Taps while the hint is visible are ignored. Otherwise each would start a timer of its own,
    // and an earlier one would hide the hint too soon for a later tap.
    if (IMG_TalentDesc->IsActiveSelf())
        return;
    IMG_TalentDesc->SetActive(true);
    platform::Timers::After(1, *this, [this] { IMG_TalentDesc->SetActive(false); });
}

// ---- Buttons

void PageBlitz::ConnectButtons()
{
    constexpr float ONE_MATCH = 1; // Further taps within so many seconds do nothing.
    // Only the two ways into a match against people are throttled here. Talents and both help
    // buttons open their popups through ShowUnlessOpen, so that repeated taps do not stack them.
    BTN_QuickMatch->Clicks().ThrottleFirst(ONE_MATCH).Subscribe(*this,
                                                                [this](Button*) { OnClickQuickMatch(); });
    BTN_FriendMatch->Clicks().ThrottleFirst(ONE_MATCH).Subscribe(*this,
                                                                 [this](Button*) { OnClickFriendMatch(); });
    BTN_OfflineMode->Clicks().Subscribe(*this, [this](Button*) { OnClickOfflineMode(); });
    BTN_Talent->Clicks().Subscribe(*this, [this](Button*) { OnClickTalent(); });
    BTN_Help->Clicks().Subscribe(*this,
                                 [](Button*) { PopupManager::Instance().ShowUnlessOpen<PopupRoyalGuide>(); });
    BTN_GradeHelp->Clicks().Subscribe(*this, [](Button*)
                                      { PopupManager::Instance().ShowUnlessOpen<PopupRoyalGradeGuide>(); });
}
}
