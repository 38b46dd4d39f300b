/*
 * Fills a row of the mailbox from one mail and counts down to its expiry. ResetData chooses the
 * mail's kind, then SetUI sets pictures, button and goods, SetExpireDate the deadline, and the
 * text comes last. The order matters: SetUI may replace _messageData and fills _messageItem and
 * _rewardListInPopup, from which SetDesc and GoodsName make the text. OnFrame has the popup remove
 * the mail once its time is up.
 */
#include "lobby/mail/MailItemCell.h"

#include "account/profile/ProfilePhoto.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/mail/EMessageType.h"
#include "server/records/mail/Message.h"
#include "server/statics/Statics.h"
#include "xpromo/manager/Manager.h"

namespace game
{
using namespace QelExtensionMethod;
using platform::Sprite;
using platform::TimeSpan;
using ProjectExtensions::Locale;
using ServerDatas::AdventureUserProfile;
using Kind = ServerStatics::Message;

FIELDS(MailItemCell, IMG_Background, IMG_Icon, IMG_ExpireBG, IMG_SmallIcon, TXT_Main, TXT_Count,
       TXT_ExpireTime, TXT_BtnMail, BTN_Mail, OBJ_Profile, IMG_BtnMail, _profile, btnSrpites, bgSprites,
       iconSprites, OnClickMail)

namespace
{
// The position of a name is the index of its picture in iconSprites, so both have to keep the same
// order.
constexpr std::array<std::string_view, 4> ICON_NAMES{"icon_gift", "heart_icon", "tv_icon", "icon_notice"};
constexpr int LONGEST_NAME = 10;
constexpr int LONGEST_LIST = 70; // In it, a no-break blank counts as two letters.
constexpr platform::Vec3 BUTTON_PLACE{201, 0, 0};
constexpr platform::Vec3 BUTTON_PLACE_BELOW_EXPIRY{201, -8, 0};

// None for an action that this version doesn't know.
std::optional<std::string_view> LabelKey(std::string_view action)
{
    if (action == Kind::BA_ACCEPT || action == Kind::BA_ACCEPT_POPUP)
        return "BT_RECIVE";
    if (action == Kind::BA_AD_WATCH)
        return "TEXT_SHOW";
    if (action == Kind::BA_FAMILY_MOVE)
        return "TEXT_MOVE";
    if (action == Kind::BA_UPDATE)
        return "BT_UPDATE";
    // SetUI takes this as the sign to show the update row instead.
    return std::nullopt;
}

const Sprite& SlotOrFirst(const std::vector<Sprite>& sprites, int slot)
{
    // A slot that is negative, too large or without a picture falls back to the first: of three
    // pictures, slot 3 gives slot 0. The list must not be empty, or at() throws.
    return sprites.at(slot > 0 && slot < std::ssize(sprites) && sprites[slot] != Sprite() ? slot : 0);
}

std::string AmountText(const RewardData& reward)
{
    // A count of 5 reads "x5"; an item without a count shows how long it lasts.
    return reward.IsInfiniteItem() ? reward.limitTime() : "x" + std::to_string(reward.reward_count);
}

// For a mail whose type has no row: a gift icon and a button that accepts.
ServerStatics::RowPtr<Kind> PlainKind()
{
    const auto kind = std::make_shared<Kind>();
    kind->icon_img = ICON_NAMES.front();
    kind->btn = Kind::BA_ACCEPT;
    return kind;
}
}

void MailItemCell::ResetData(PopupMail& popup, int index)
{
    _popup = &popup;
    _message = popup.msgCommonList.at(index);
    // Rows are used again, and SetUI and SetDesc fill these two just in some cases. Without
    // clearing, the former mail's amount or popup text would stay.
    _messageItem.Clear();
    _popupText.clear();

    const CrossPromotion::Manager& promotions = CrossPromotion::Manager::Instance();
    const auto promotion = promotions.GetXpromo(ToInt(_message->xpromo_id));
    const auto kind = Statics::Instance().message.Find(_message->m_type());
    // The found row is also kept in "kind", since _messageData is replaced when there is none and
    // the choice of text below depends on that.
    _messageData = kind ? kind : PlainKind();
    SetUI();
    SetExpireDate();
    // A promotion's text goes before that of the kind. A mail of unknown type shows its own text
    // as it came.
    if (promotion)
        TXT_Main->text = promotions.GetXPromoContents(std::to_string(promotion->id));
    else if (kind)
        SetDesc();
    else
        TXT_Main->text = _message->msg_text;
}

bool MailItemCell::IsHeart() const
{
    return _message->m_type() == static_cast<int>(EMessageType::FAMILY_HEART);
}

void MailItemCell::SetUI()
{
    const std::optional<std::string_view> label = LabelKey(_messageData->btn);
    // An action without a label swaps the whole row, so pictures, text, expiry and the button's
    // action all follow the update message. If that row is missing too, the label still asks for
    // the update.
    if (const auto update = label ? nullptr : Statics::Instance().message.Find(UPDATE_MESSAGE_TYPE))
        _messageData = update;
    TXT_BtnMail->text = Locale(label.value_or("BT_UPDATE"));
    IMG_BtnMail->sprite = SlotOrFirst(btnSrpites, _messageData->btn_img);
    IMG_Background->sprite = SlotOrFirst(bgSprites, _messageData->bg_img);
    OBJ_Profile->SetActive(IsHeart());
    IMG_Icon->GetObject().SetActive(!IsHeart());
    if (IsHeart())
        SetProfileMessage();
    else
        SetMessage();
}

void MailItemCell::SetProfileMessage()
{
    const bool isMember =
        std::ranges::any_of(ServerModel::Instance().family_member_info_list(),
                            [&](const auto& member) { return member->user_id() == _message->sender(); });
    // The sender may have left the guild since; the photo then gets no user.
    _profile->SetUI(isMember ? AdventureUserProfile::GetUserDataById(_message->sender()) : nullptr);
    IMG_SmallIcon->sprite = IconOfKind();
    // What a heart brings is told by its kind's row, not by the mail.
    _rewardListInPopup = RewardData::ParseItemIDs(_messageData->item_ids, false);
}

void MailItemCell::SetMessage()
{
    const bool bringsGoods = !IsNullOrEmpty(_message->item_ids);
    // Goods named in the mail itself go before those of its kind.
    _rewardListInPopup =
        RewardData::ParseItemIDs(bringsGoods ? _message->item_ids : _messageData->item_ids, true);
    // Just a single thing from the mail itself gives the row its picture and amount. With several,
    // or with goods from the kind, the kind's icon is shown.
    const bool bringsOneThing = bringsGoods && _rewardListInPopup.size() == 1;
    if (bringsOneThing)
        _messageItem = _rewardListInPopup.front();
    // This has to come before the amount, because IconOfKind may set _messageItem.
    IMG_Icon->sprite = bringsOneThing ? _messageItem.GetSpriteImage() : IconOfKind();
    TXT_Count->text = _messageItem.isNoData() ? "" : AmountText(_messageItem);
}

std::string MailItemCell::GoodsName() const
{
    // For one thing the name is enough, as SetDesc passes its count separately. Several are listed
    // with their amounts, as in "A x5, B x2".
    if (!_messageItem.isNoData())
        return _messageItem.name();
    constexpr const char* NO_BREAK = "\u00A0"; // Keeps the amount on the line of what it counts.
    std::string names;
    for (const RewardData& goods : _rewardListInPopup)
        names += (names.empty() ? "" : ", ") + goods.name() + NO_BREAK + AmountText(goods);
    return names;
}

// What names no icon is a reward, and becomes the mail's.
Sprite MailItemCell::IconOfKind()
{
    // "tv_icon" is found at index 2 and takes the third picture.
    if (const auto named = std::ranges::find(ICON_NAMES, _messageData->icon_img); named != ICON_NAMES.end())
        return iconSprites.at(named - ICON_NAMES.begin());
    _messageItem = RewardData(_messageData->icon_img);
    return _messageItem.GetSpriteImage();
}

std::string MailItemCell::SenderName() const
{
    // Without a sender's id the name written in the mail is used, and may be empty.
    if (IsNullOrEmpty(_message->sender()))
        return IsNullOrEmpty(_message->sender_name) ? "" : _message->sender_name;
    return ProfileHelper::Name(AdventureUserProfile::GetUserDataById(_message->sender()), LONGEST_NAME);
}

void MailItemCell::SetDesc()
{
    const std::string title = IsNullOrEmpty(_message->title) ? "" : _message->title + "\n";
    const std::string text = IsNullOrEmpty(_message->msg_text) ? "" : _message->msg_text;
    // Words sent with the mail replace those of the table. The popup then gets no text of its own.
    if (!title.empty() || !text.empty())
    {
        TXT_Main->text = title + text;
        return;
    }
    const std::string goods = GoodsName();
    // The texts of hearts take the sender's name, the others the goods and their count.
    const auto say = [&](const std::string& key, const std::string& brings)
    { return IsHeart() ? Locale(key, SenderName()) : Locale(key, brings, _messageItem.strCount()); };
    // The row has room for a shortened list; the popup below gets the full one.
    TXT_Main->text = say(_messageData->msg, ToShortStr(goods, LONGEST_LIST, "..."));
    const bool isItem = _message->m_type() == static_cast<int>(EMessageType::ITEM);
    if (!IsHeart() && !isItem && !IsNullOrEmpty(_messageData->popup_msg))
        _popupText = say(_messageData->popup_msg, goods);
}

void MailItemCell::SetExpireDate()
{
    // Counted in days; anything below 1 means that the mail doesn't expire.
    const bool expires = _messageData->expiry_date >= 1;
    IMG_ExpireBG->SetActive(expires);
    BTN_Mail->SetPosition(expires ? BUTTON_PLACE_BELOW_EXPIRY : BUTTON_PLACE);
    // A deadline left from the row's former mail would make OnFrame remove this one.
    _expireTime.reset();
    if (!expires)
        return;
    // The mail's time is in milliseconds. With an expiry of 7 the deadline is 7 days, or
    // 604,800,000 milliseconds, after it.
    _expireTime = ServerTime::FromUnixMilliseconds(ToDouble(_message->tm())) +
                  TimeSpan::FromDays(_messageData->expiry_date);
    TXT_ExpireTime->text = TimeManager::GetTimeString(*_expireTime - ServerTime::Now());
}

void MailItemCell::OnFrame()
{
    if (!_expireTime || !_popup)
        return;
    const TimeSpan left = *_expireTime - ServerTime::Now();
    TXT_ExpireTime->text = TimeManager::GetTimeString(left);
    // At exactly zero the mail still stays; it goes once the time is below zero.
    if (left.TotalSeconds() >= 0)
        return;
    // Cleared before the removal, so that the next frame doesn't ask for it again. Clearing
    // afterwards could also wipe a new deadline, should the removal fill this row with another
    // mail.
    _expireTime.reset();
    _popup->RemoveMessage({_message->id()}, true);
}
}
