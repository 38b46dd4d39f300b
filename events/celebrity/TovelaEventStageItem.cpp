/*
 * Draws one stage of the celebrity popup and handles its two buttons. The popup hands over a grade
 * through SetUI, and does so again after a claim; the look follows from the grade's state and from
 * whether the player has reached its stage. A claim goes through the shared reward popup, whose
 * end makes the owner refresh the cells. A film is fetched in a coroutine and then opened by the
 * owner, so SetUI must come before any press.
 */
#include "events/celebrity/TovelaEventStageItem.h"

#include "events/celebrity/FilmShelf.h"
#include "events/celebrity/PopupTovelaEventStage.h"
#include "events/celebrity/TovelaPlayer.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/statics/events/EEventID.h"
#include "shell/rewards/PopupCommonReward.h"

namespace game
{
using platform::Color;
using platform::Format;
using platform::Label;
using ProjectExtensions::Locale;

FIELDS(TovelaEventStageItem, IMG_BG, IMG_Light, IMG_Lock, IMG_Icon, IMG_Item, IMG_Rewarded, IMG_Arrow,
       TXT_Stage, TXT_IconDesc, BTN_Show, BTN_Reward, OBJ_Item, OBJ_IGItem, TXT_Cnt, TXT_Heart, TXT_Btn,
       SPR_BG, SPR_Lock, SPR_Arrow, SPR_Icon, SPR_Btn, Color_Stage, Color_Btn)

namespace
{
void SetOutline(Label& label, const Color& color)
{
    // The style is changed as a copy, so it has to be written back to take effect.
    platform::TextStyle style = label.style;
    style.outline = style.shadow = color;
    label.style = style;
}

std::string NamesOf(const std::string& goods)
{
    std::string names;
    // Rewards without a name are left out and bring no stray comma: the names "A", "" and "B" give
    // "A, B".
    for (const RewardData& reward : RewardData::ParseItemIDs(goods, false))
        if (const std::string name = reward.name(); !name.empty())
            names += (names.empty() ? "" : ", ") + name;
    return names;
}
}

void TovelaEventStageItem::SetUI(PopupTovelaEventStage& owner, int number, const Grade& grade)
{
    popup = &owner;
    _number = number;
    _grade = grade;
    TXT_Stage->text = Format("STAGE {0}", grade.stage);
    // With the player at 120 and nothing claimed, stage 50 is Claimable, 70 and 100 are Reached
    // without the claimed mark, and 150 is Locked. So of the reached stages only the next one can
    // be claimed.
    const bool isReached = ServerModel::Instance().currentStage() >= grade.stage;
    if (!isReached)
        SetLook(ELook::Locked);
    else
        SetLook(grade.state == EState::Next ? ELook::Claimable : ELook::Reached);
    IMG_Rewarded->SetActive(isReached && grade.state == EState::Claimed);
    TXT_IconDesc->text = isReached ? Locale(Format("TEXT_TOVELA_STAGE_EVENT_DESC_{0}", number))
                                   : Locale("TEXT_TOVELA_STAGE_EVENT_DESC_UNLOCK", number);
    ShowGift();
}

void TovelaEventStageItem::SetLook(ELook look)
{
    const bool isLocked = look == ELook::Locked;
    const bool isClaimable = look == ELook::Claimable;
    // A bool serves as the index: true picks entry 1. So the lists of two need both entries and
    // SPR_Lock needs three in the order of ELook, as at() throws on a missing one.
    IMG_BG->sprite = SPR_BG.at(isClaimable);
    IMG_Arrow->sprite = SPR_Arrow.at(isClaimable);
    IMG_Lock->sprite = SPR_Lock.at(static_cast<size_t>(look));
    IMG_Icon->sprite = SPR_Icon.at(isLocked);
    BTN_Show->GetObject().Get<platform::Picture>()->sprite = SPR_Btn.at(isLocked);
    SetOutline(*TXT_Stage, Color_Stage.at(isClaimable));
    SetOutline(*TXT_Btn, Color_Btn.at(isLocked));
    IMG_Light->SetActive(isClaimable);
    BTN_Reward->GetObject().SetActive(isClaimable);
}

void TovelaEventStageItem::ShowGift()
{
    constexpr int HEARTS = 1;
    constexpr int ITEMS = 2;
    constexpr int STAGE_ITEMS = 3;
    constexpr int COINS = 4;
    // The gift's picture and count go by the cell's number, not by the items in _grade, so other
    // rewards need a change here too.
    OBJ_Item->SetActive(_number == ITEMS);
    OBJ_IGItem->SetActive(_number == STAGE_ITEMS);
    IMG_Item->GetObject().SetActive(_number == HEARTS || _number == COINS);
    IMG_Item->sprite = platform::Sprite::Load(_number == COINS ? "Images/RewardIcon/Coin"
                                                               : "Images/RewardIcon/Heart_infinity");
    TXT_Heart->GetObject().SetActive(_number == HEARTS);
    TXT_Heart->text = Locale("TOVELA_HEART_TIME");
    TXT_Cnt->GetObject().SetActive(_number != HEARTS);
    TXT_Cnt->text = _number == COINS ? "x200" : "x1";
    if (_number == COINS)
        IMG_Arrow->GetObject().SetActive(false); // Nothing comes after the last stage.
}

void TovelaEventStageItem::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Reward.Get())
        OnClickReward();
    else if (&button == BTN_Show.Get())
        OnShow();
}

void TovelaEventStageItem::OnClickReward()
{
    // Holds the popup by Ref, since it may be gone when the reward popup closes.
    const auto closed = [popup = popup](const HashtablePtr&)
    {
        if (popup)
            popup->Rewarded();
    };
    // Takes the stage by value, so the claim doesn't depend on this cell.
    const auto claim = [stage = _grade.stage](const request::Callback& ended)
    { Server::Instance().aopen_reward(ended, int{EEventID::TOVELA_STAGE}, stage); };
    PopupCommonReward::Show({.reward = _grade.items,
                             .desc = Locale("POPUP_TOVELA_STAGE1", NamesOf(_grade.items)),
                             .claim = claim},
                            closed);
}

// ---- The film

void TovelaEventStageItem::OnShow()
{
    // The film asks only for the stage to be reached; its reward needn't be claimed.
    if (ServerModel::Instance().currentStage() < _grade.stage)
        PopupNoticeText::Toast(Locale("TOAST_TOVELA_STAGE_LIMIT", _grade.stage));
    else if (!tovelaPlayer)
        StartRoutine(Co_ShowFilm());
}

platform::Routine TovelaEventStageItem::Co_ShowFilm()
{
    // The film is named by the cell's number, not by its stage: the second cell loads
    // tovela_event_link_2.mp4.
    const std::string url = QELCommon::CdnRootPath() + Format("/Video/tovela_event_link_{0}.mp4", _number);
    const std::string file = co_await FilmShelf::Fetch(url);
    // The player is checked again below, because two quick presses can both get past OnShow before
    // the first film has come.
    if (file.empty())
        PopupNoticeText::Toast(Locale("TOVELA_NO_FILM"));
    else if (!tovelaPlayer)
        tovelaPlayer = &popup->OpenPlayer(file);
}
}
