/*
 * Lets a player pay to go on with a stage or give it up, and answers through KEY_CONTINUE.
 * PrevOpen works out the price and whether this continue is free, and the bonus picture and the
 * payment rest on both. OnContinue leads to Pay or to BuyTickets, and a payment that succeeds
 * leads to GoOn. Exit gives up, but warns a player with a winning streak first. Both ways end in
 * ClosePopup, where _isDecided lets the first answer stand and Co_Close plays the figure out
 * before closing.
 */
#include "lobby/stage/end/PopupGameContinue.h"

#include "events/streak/WinningHelper.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/stage/StagePopups.h"
#include "lobby/stage/buying/PopupBuyContinueItem.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/hud/missions/GameMissionFragment.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/Sounds.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/player/UserFailStatus.h"
#include "server/statics/shop/EItemType.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/calls/CoverCall.h"
#include "versus/match/BlitzManager.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;
using Result = IGData::Result;

FIELDS(PopupGameContinue, Goals, TXT_Left, OBJ_Missing, TXT_Comment, TXT_Comment2, gauge_line_passed,
       IMG_CloseButton, IMG_HelpButton, IMG_MainBG, IMG_InnerBG, IMG_GaugeBG, IMG_GaugeCover, IMG_Ribbon,
       IMG_ContinueReward, OBJ_ContinueIconWithBlockRoot, IMG_ContinueRewardBlock, OBJ_ContinueIconRoot,
       OBJ_ContinueIcon, Spine_WinningIcon, OBJ_GaugeLine, OBJ_PlusIcon, IMG_Gauge, OBJ_Ticket, TXT_Ticket,
       TXT_Ticket_Move, OBJ_FreeContinue, BTN_Continue, BTN_Close, BTN_Help, IMG_Help, _baseAnimator,
       _ticketAnimator, Spine_character)
TEMPLATE(PopupGameContinue, "Prefab/Popup/PopupGameContinue")

namespace
{
constexpr int HIGHEST_PRICE = 4;
constexpr int FIRST_PRICE_WITH_BONUS = 2;
constexpr int NEARLY_CLEARED = 9; // The number of things that are left.

// A player who was close is told how close.
std::string CaptionOf(const TileObjectMapData& missing)
{
    // The counts of the goals are added up: 4 and 5 left make 9, which is still named in the
    // caption, while 10 gets the general text.
    int left = 0;
    for (const TileObjectMapData::ObjectData& goal : missing.Data)
        left += goal.Count;
    return left <= NEARLY_CLEARED ? Locale("GAME_CONTINUE_ONLY", left) : Locale("GAME_CONTINUE_LEFT");
}

// Null when no continue package has a price of 0. ShowOffer then asks for tickets, even if the
// server grants a free chance.
StagePopups::Package FreePackage()
{
    const auto packages = StagePopups::PackagesOf(StagePopups::Category::GAME_CONTINUE);
    const auto free = std::ranges::find_if(packages, [](const auto& package) { return package->cash == 0; });
    return free == packages.end() ? nullptr : *free;
}
}

// ---- What it shows

void PopupGameContinue::PrevOpen()
{
    QelPopup::PrevOpen();
    if (!HasParam(KEY_MISSION_RESULT))
        return Close();
    const auto missing = GetParam<std::shared_ptr<TileObjectMapData>>(KEY_MISSION_RESULT);
    // The parameter can be there and still hold a null pointer; the goals are then hidden and the
    // caption is left alone.
    Goals->SetActive(missing && !missing->Data.empty());
    OBJ_Missing->UpdateMission(missing.get(), false);
    if (missing)
        TXT_Left->text = CaptionOf(*missing);
    TXT_Comment->text = Locale("GAME_CONTINUE_DESC1");
    // TicketSpent counts paid continues, not tickets. With 0 of them the price is 1, with 1 it is
    // 2, and from 3 on it stays at 4.
    ticketCount = std::clamp(Result::TicketSpent + 1, 0, HIGHEST_PRICE);
    // The test scene skips ShowOffer, so neither the player's status nor a package is looked up
    // there.
    if (EScene::IsTestIGScene())
        IsFreeContinue = true;
    else
        ShowOffer();
    StopStageMusic(BlitzManager::Instance().IsPlaying());
    // Comes after ShowOffer, which decides IsFreeContinue.
    OBJ_Ticket->SetActive(!IsFreeContinue);
    OBJ_FreeContinue->SetActive(IsFreeContinue);
}

void PopupGameContinue::PostOpen()
{
    Spine_character->GetObject().SetActive(true);
    Spine_character->Play("start", false);
    Spine_character->Queue("idle", true);
}

void PopupGameContinue::ShowOffer()
{
    GoodsTopUI::AddTo(*this, {.coin = true, .continueTicket = true});
    const auto status = ServerModel::Instance().user_fail_status();
    // The server sends the chance as text. This has to be settled before ShowBonus, which reads
    // IsFreeContinue.
    IsFreeContinue = status && status->free_chance() == "true" && FreePackage();
    ShowGauge(status ? QelExtensionMethod::ToInt(status->fail()) : 0);
    ShowBonus();
    ShowStreak();
    ShowDifficulty();
    TXT_Ticket->text = Format("-{0}", ticketCount);
    TXT_Ticket_Move->text = *TXT_Ticket->text;
}

void PopupGameContinue::ShowGauge(int fails)
{
    // The cast comes before the division: 5 failures fill 0.25 of the gauge, where whole numbers
    // would give 0 until the 20th.
    IMG_Gauge->SetFillAmount(std::clamp(static_cast<float>(fails) / MAX_GAUGE_COUNT, 0.0f, 1.0f));
    // Marks count from 1, and the last is 19, because the 20th failure is the end of the gauge.
    // With 5 failures marks 1 to 5 are passed.
    for (int passed = 1; passed <= std::min(fails, MAX_GAUGE_COUNT - 1); ++passed)
    {
        // A mark that isn't in the prefab is skipped.
        if (const Object* line = OBJ_GaugeLine->Find(Format("Image{0}", passed)))
            line->Get<Picture>()->sprite = gauge_line_passed;
        if (Object* icon = OBJ_PlusIcon->Find(Format("IMG_PlusIcon{0}", passed)))
            icon->SetActive(false);
    }
}

// Special blocks come along by how often he has paid, so a free continue brings those of the last paid one.
void PopupGameContinue::ShowBonus()
{
    // After two paid continues a free one counts as price 2 and shows the first picture, while a
    // paid one would cost 3 and show the second. After a single paid one, a free continue has no
    // bonus.
    const int price = IsFreeContinue ? std::min(Result::TicketSpent.Get(), HIGHEST_PRICE) : ticketCount;
    const bool hasBonus = price >= FIRST_PRICE_WITH_BONUS;
    OBJ_ContinueIconWithBlockRoot->SetActive(hasBonus);
    OBJ_ContinueIconRoot->SetActive(!hasBonus);
    OBJ_ContinueIcon->SetActive(!hasBonus);
    if (!hasBonus)
        return;
    // Its light has a picture, too.
    for (Picture* picture : IMG_ContinueRewardBlock->GetObject().GetAllInChildren<Picture>(true))
    {
        // The index runs from 0 to 2 for prices 2 to 4. A list with fewer than three pictures
        // makes at() throw at the higher prices.
        picture->sprite = IMG_ContinueReward.at(price - FIRST_PRICE_WITH_BONUS);
        picture->SetNativeSize();
    }
}

void PopupGameContinue::ShowStreak()
{
    // Capped because the number becomes part of the animation's name. Without a streak the second
    // comment and the icon are left untouched.
    const int wins = std::min(WinningHelper::GetWinCnt(), WinningHelper::MAX_WIN_COUNT);
    if (wins < 1)
        return;
    TXT_Comment2->text = Locale("GAME_CONTINUE_DESC2");
    Spine_WinningIcon->SetStart(Format("idle{0}", wins), true);
    Spine_WinningIcon->Initialize();
}

void PopupGameContinue::ShowDifficulty()
{
    // Parts are found by their path below _bg and used without a test, so a part renamed in the
    // prefab must be renamed here too.
    const auto apply = [this](std::string_view part, const DifficultySkin& skin)
    { ApplySkin(*_bg->Find(part)->Get<Picture>(), skin); };
    apply("Panel", IMG_MainBG);
    apply("Ribbon", IMG_Ribbon);
    apply("BTN_exit", IMG_CloseButton);
    ApplyScenery(*_bg->Find("Well")->Get<Picture>(), IMG_InnerBG, IGData::StageData()->StageNum);
    apply("OBJ_Gauge", IMG_GaugeBG);
    apply("OBJ_Gauge/BTN_Help", IMG_HelpButton);
    apply("OBJ_Gauge/IMG_GaugeCover", IMG_GaugeCover);
}

// ---- Going on

void PopupGameContinue::OnButtonEvent(Button& button)
{
    // The help button toggles the explanation, and a press on another button hides it.
    IMG_Help->SetActive(&button == BTN_Help.Get() && !IMG_Help->IsActiveSelf());
    // The buttons can still be pressed while the figure leaves, so an answer already given blocks
    // a second one.
    if (&button == BTN_Continue.Get() && !_isDecided)
        OnContinue();
}

void PopupGameContinue::OnContinue()
{
    // In this scene going on costs nothing and asks no server.
    if (EScene::IsIGMTScene())
        return GoOn();
    // Locked until the server answers or the ticket window closes, so that a second tap can't pay
    // again.
    BTN_Continue->takesInput = false;
    // With a price of 3 and 2 tickets in hand, the ticket window opens instead of the payment.
    if (IsFreeContinue || StagePopups::Shown(AttrHelper::EAttrType::ContinueTicket) >= ticketCount)
        Pay();
    else
        BuyTickets();
}

void PopupGameContinue::BuyTickets()
{
    constexpr float UNTIL_SECOND_TAP = 0.6f;
    // This popup may be gone when the window closes, so it is held by a Ref and tested. Tickets
    // that were bought don't continue the game by themselves: the player presses the button again.
    const auto closed = [self = Ref(this)](const HashtablePtr& result)
    {
        if (self)
        {
            self->BTN_Continue->takesInput = true;
            // Who closes that window by a double tap doesn't mean the close mark below it.
            auto& rest = QelExtensionMethod::GetOrAddComponent<CanvasGroup>(self->BTN_Close->GetObject());
            // The lock sits on a CanvasGroup, apart from the button's own takesInput, which
            // Co_WarnOfStreak switches. So neither of the two lifts the other's lock.
            rest.takesInput = false;
            Timers::After(UNTIL_SECOND_TAP, rest, [&rest] { rest.takesInput = true; });
        }
        if (result->IsTrue(KEY_RESULT))
        {
            PopupNoticeText::Toast(Locale("POPUP_BUY_ITEM_SUCCESS", Locale("EXTEND_TURN_TICKET"),
                                          result->Read<int>(PopupBuyContinueItem::KEY_COUNT).value_or(0)));
        }
    };
    PopupManager::Instance().Show<PopupBuyContinueItem>(
        {}, closed,
        QELCommon::Hash(PopupBuyContinueItem::KEY_FROM, "GameContinue", PopupBuyContinueItem::KEY_PRICE,
                        ticketCount));
}

void PopupGameContinue::Pay()
{
    const auto ended = [this](bool success)
    {
        // After a success the button stays locked while the popup leaves; after a failure the
        // player may try again.
        BTN_Continue->takesInput = !success;
        if (!success)
            return;
        if (!IsFreeContinue)
        {
            _ticketAnimator->Play("PopupGameContinue_OBJ_Ticket");
            // Raised by one whatever the price was, as the next price is worked out from it. A
            // free continue leaves it alone, so the price doesn't rise.
            Result::TicketSpent += 1;
        }
        GoOn();
    };
    const request::Callback answered = CoverCall(*this, ended);
    if (!IsFreeContinue)
    {
        JsonNode tickets;
        // Item type and amount both go as text; at a price of 3 the amount is "3".
        tickets.Set(std::to_string(EItemType::EXTEND_TURN_TICKET), std::to_string(ticketCount));
        Server::Instance().aitem_use(answered, IGData::Stage::GetShownNumber(), Server::SEASON_OF_STAGE_ITEMS,
                                     tickets, {});
    }
    else if (const StagePopups::Package free = FreePackage())
        Server::Instance().apayment_package(answered, free->id, "PopupGameContinue", 1);
}

void PopupGameContinue::GoOn()
{
    // Counts free continues too, unlike TicketSpent, and is raised before the listeners run, so
    // they find the new number.
    Result::ContinueCount += 1;
    for (const auto& listener : OnSelectContinue)
        listener();
    // Set before closing, because IsFollowed reads it to tell whether the offer to try again comes
    // next.
    SetParam(KEY_CONTINUE, true);
    ClosePopup(IsWinningStreak);
}

// ---- Giving up

// The first press closes the explanation that lies over it.
bool PopupGameContinue::OnAndroidBackbutton()
{
    if (!TakesBackKey() || !IMG_Help->IsActiveSelf())
        return QelPopup::OnAndroidBackbutton();
    IMG_Help->SetActive(false);
    return true;
}

void PopupGameContinue::Exit()
{
    IMG_Help->SetActive(false);
    // The close button is locked while the warning plays, and a press in that time is dropped.
    if (_isDecided || !BTN_Close->IsUsable())
        return;
    if (WinningHelper::GetWinCnt() < 1)
        return GiveUp(false);
    // exchange returns the old value: the first press finds false, sets true and starts the
    // warning; the second finds true and goes on to give up.
    if (!std::exchange(IsWinningStreak, true))
    {
        StartRoutine(Co_WarnOfStreak());
        return;
    }
    const auto ended = [this, cover = ScreenCover(ScreenCover::DIMMED)]
    {
        // An answer may have been given while WinComplete was still under way.
        if (_isDecided)
            return;
        PlaySound("sfx_game_over");
        GiveUp(true);
    };
    WinningHelper::WinComplete(platform::WhileAlive(this, ended));
}

Routine PopupGameContinue::Co_WarnOfStreak()
{
    // ShowBonus hides this root when there is a bonus, so the warning has to turn it on again.
    OBJ_ContinueIconRoot->SetActive(true);
    Spine_WinningIcon->GetObject().SetActive(true);
    // Keeps the second press from coming before the warning has been played to its end.
    BTN_Close->takesInput = false;
    _baseAnimator->Play("PopupGameContinue_change");
    co_await _baseAnimator->Finished();
    // The popup may have closed during the wait; its parts are then left alone.
    if (isClosed())
        co_return;
    OBJ_ContinueIcon->SetActive(false);
    BTN_Close->takesInput = true;
    _baseAnimator->Play("PopupGameContinue_idle2");
}

void PopupGameContinue::GiveUp(bool isWinning)
{
    SetParam(KEY_CONTINUE, false);
    ClosePopup(isWinning);
}

// The buttons are still there while the figure leaves, but the answer stands.
void PopupGameContinue::ClosePopup(bool isWinning)
{
    // Only the first call finds false here, so the closing routine is started once.
    if (!std::exchange(_isDecided, true))
        StartRoutine(Co_Close(isWinning));
}

Routine PopupGameContinue::Co_Close(bool isWinning)
{
    Spine_character->Play("close", false);
    co_await Seconds(Spine_character->Length("close"));
    Spine_character->GetObject().SetActive(false);
    // IsWinningStreak is cleared here, which is why the caller's value travels along as isWinning
    // and can still be read below.
    IsFreeContinue = IsWinningStreak = false;
    Close();
    if (isWinning)
        _baseAnimator->Play("Close2");
}
}
