/*
 * Builds analytics events from the server model, the preferences and the last stage result, and
 * sends them through QelYADAnalytics. A Send method picks the event name; a Create method checks
 * that it belongs to the family, enables that family's parameters and fills them. What the model
 * can't tell, such as the place a shop was opened from or the cash before a purchase, has to be
 * put into the shared lastEvents beforehand. The user's id, creation time and login days are kept
 * in the preferences, so events before a login can still carry them.
 */
#include "analytics/events/Brisvel4Analytics.h"

#include "analytics/ports/AdCohortPort.h"
#include "analytics/ports/StageResultPort.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "native/MorvelantNativeExtension.h"
#include "platform/data/Format.h"
#include "platform/data/Preferences.h"
#include "platform/scene/Global.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/UserInfo.h"
#include "server/records/player/UserAttr.h"
#include "server/records/stages/StageInfo.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/Payment.h"

#include <array>

namespace game
{
using platform::DateTime;
using platform::Preferences;
using EventName = QelYADAnalytics::EventName;
using enum QelYADAnalytics::ParamsName;

namespace
{
// The user's id is appended to both keys, so accounts on one device keep separate login histories.
constexpr std::string_view PAST_DAYS_KEY = "QelYADAnalytics.LoginPastDays.userId=";
constexpr std::string_view PAST_LOGIN_KEY = "QelYADAnalytics.PastLoginDateTime.userId=";

// Every family allows the first list, and three of them one more.
constexpr std::array USUAL_PARAMS{uid, cohort, lastdate, paidcash, season,
                                  lv,  cash,   country,  created,  loginpastdays};
constexpr std::array PAYMENT_PARAMS{from, price, itempck, evnt, pid};
constexpr std::array INGAME_PARAMS{igplaytm, leftturn, playingseason, playinglv};
constexpr std::array SOCIAL_PARAMS{igplaytm, leftturn, playingseason, playinglv, from, evnt};

struct LastEvents
{
    int64_t previousCash = 0; // The cash when a product was last chosen.
    std::string from;
    std::string socialFrom;
    platform::OrderedMap<int, int> ingameUsedItems; // How many of each.
};
platform::SessionGlobal<LastEvents> lastEvents;
platform::Global<std::set<EventName>>
    // Each goes out once a run, whoever has signed in.
    sentRetentionEventDatas;

// Compares positions in the EventName enum, so each family must stay in one unbroken run there,
// between the names that the callers pass. A name that is inserted within the run is accepted
// without any change here.
void RequireFamily(EventName name, EventName first, EventName last, std::string_view function)
{
    if (name < first || name > last)
        throw std::invalid_argument(platform::Format(
            "<color=#ffff00>[Brisvel3Login::{0}] Invailed Log: </color>{1}", function, name));
}

std::string ModelUserId()
{
    return ServerModel::Instance().user_info()->id();
}

// Gives seconds since 1970, and remembers them for the time before the next login.
std::string CreatedSeconds()
{
    Preferences& preferences = Preferences::Current();
    // Before a login the model has no id, so the text saved by an earlier call is given.
    if (ModelUserId().empty())
        return preferences.Text(Brisvel4Analytics::CREATED_KEY);
    const auto time = DateTime::Parse(ServerModel::Instance().user_info()->created());
    // A creation time that doesn't parse counts as 1970, which gives 0 and not an empty text, so
    // SetAccount still sets the parameter.
    std::string seconds = platform::NumberText(time.value_or(DateTime::UNIX_EPOCH).UnixSeconds());
    preferences.Set(Brisvel4Analytics::CREATED_KEY, seconds);
    return seconds;
}

std::string UsedItemsText()
{
    platform::JsonNode counts;
    for (const auto& [id, count] : lastEvents->ingameUsedItems)
        counts.Set(std::to_string(id), std::to_string(count));
    return counts.IsNone() ? "" : counts.ToText();
}
}

Brisvel4Analytics& Brisvel4Analytics::SetParam(ParamsName name, std::string_view value)
{
    SetParameter(name, value);
    return *this;
}

Brisvel4Analytics& Brisvel4Analytics::SetEnableParam(ParamsName name)
{
    SetEnableParameter(name);
    return *this;
}

Brisvel4Analytics& Brisvel4Analytics::SetEnableParams(std::span<const ParamsName> names)
{
    SetEnableParameters(names);
    return *this;
}

Brisvel4Analytics& Brisvel4Analytics::SetUnlessEmpty(ParamsName name, std::string_view value)
{
    return value.empty() ? *this : SetParam(name, value);
}

Brisvel4Analytics& Brisvel4Analytics::SetAccount()
{
    const auto attr = ServerModel::Instance().user_attr();
    SetUnlessEmpty(uid, GetUserId());
    if (!ModelUserId().empty())
        SetParam(cohort, AdCohortPort::Current().AdTierNow());
    // Divides by 1000 and cuts the fraction off: 1700000000999 becomes 1700000000. Without a last
    // payment the parameter is left out.
    if (!attr->last_paid().empty())
        SetParam(lastdate,
                 platform::NumberText(std::trunc(QelExtensionMethod::ToDouble(attr->last_paid()) / 1000)));
    SetUnlessEmpty(paidcash, attr->pay_total()).SetParam(cash, attr->cash());

    const auto* device = MorvelantNativeExtension::Instance().DeviceData();
    return SetParam(country, device ? device->Country() : "").SetUnlessEmpty(created, CreatedSeconds());
}

Brisvel4Analytics& Brisvel4Analytics::SetLoginPastDays()
{
    // A negative number means that the days are unknown. The parameter is then left out, since 0
    // stands for a login on the same day.
    const int days = GetLoginPastDays();
    return days < 0 ? *this : SetParam(loginpastdays, days);
}

Brisvel4Analytics& Brisvel4Analytics::SetProgress()
{
    return SetParam(season, currentSeason)
        .SetParam(lv, ServerModel::Instance().stage_info()->current_stage());
}

Brisvel4Analytics Brisvel4Analytics::CreateFamilyLog(EventName name,
                                                     std::span<const ParamsName> beyondTheUsual)
{
    // The parameters are enabled before SetAccount, because SetParameter checks the list at the
    // moment a value is set.
    return CreateLog(name).SetEnableParams(USUAL_PARAMS).SetEnableParams(beyondTheUsual).SetAccount();
}

Brisvel4Analytics Brisvel4Analytics::CreatePaymentLog(EventName name)
{
    RequireFamily(name, EventName::PCSHPOPN, EventName::PCOFRBUY, __func__);
    return CreateFamilyLog(name, PAYMENT_PARAMS).SetLoginPastDays().SetProgress();
}

Brisvel4Analytics Brisvel4Analytics::CreateRetentionLog(EventName name)
{
    RequireFamily(name, EventName::RTAPPINT, EventName::RTAPPEND, __func__);
    // The name is used up when the event is created. A repeat gets no parameters, so SendLog finds
    // no uid and doesn't queue it.
    if (!sentRetentionEventDatas->insert(name).second)
        return CreateLog(name);
    return CreateFamilyLog(name, {}).SetLoginPastDays().SetProgress();
}

Brisvel4Analytics Brisvel4Analytics::CreateIngameLog(EventName name)
{
    RequireFamily(name, EventName::IGPLYWIN, EventName::IGPLYCAN, __func__);
    const StageResultPort::Result result = StageResultPort::Current().LastResult();
    return CreateFamilyLog(name, INGAME_PARAMS)
        .SetLoginPastDays()
        .SetParam(leftturn, result.remainTurn)
        .SetParam(igplaytm, static_cast<int64_t>(result.playTime))
        .SetParam(playingseason, static_cast<int>(EIngameMode::STAGE))
        .SetParam(playinglv, result.stageNumber)
        .SetUnlessEmpty(useditems, UsedItemsText())
        .SetProgress();
}

Brisvel4Analytics Brisvel4Analytics::CreateSocialLog(EventName name)
{
    RequireFamily(name, EventName::SCMSGWKU, EventName::SCMSGPST, __func__);
    // This family leaves season and lv unset, and its `from` comes from UpdateSocialFrom, not
    // UpdateFrom.
    return CreateFamilyLog(name, SOCIAL_PARAMS)
        .SetUnlessEmpty(from, lastEvents->socialFrom)
        .SetLoginPastDays();
}

void Brisvel4Analytics::SendProduct(EventName name, int paymentId, bool isPaid)
{
    // Choosing a product notes the cash for the purchase that may follow, even if the table has no
    // row for the product.
    if (!isPaid)
        UpdateCurrentCash();
    const auto row = Statics::Instance().payment.Find(paymentId);
    if (!row)
        return;
    Brisvel4Analytics event = CreatePaymentLog(name);
    event.SetUnlessEmpty(from, lastEvents->from).SetParam(pid, row->id).SetParam(price, row->price);
    event.SetParam(itempck, row->item_package_id).SetParam(evnt, row->event_id);
    // CreatePaymentLog has filled in the model's present cash, so this must come after it. With 50
    // in the model at the choice and 150 when the payment is reported, the event carries 50.
    if (isPaid)
        event.SetParam(cash, lastEvents->previousCash);
    event.SendLog();
}

void Brisvel4Analytics::SendShopOpened()
{
    CreatePaymentLog(EventName::PCSHPOPN).SetUnlessEmpty(from, lastEvents->from).SendLog();
}

void Brisvel4Analytics::SendShopSelected(int paymentId)
{
    SendProduct(EventName::PCSHPSEL, paymentId, false);
}

void Brisvel4Analytics::SendShopPaid(int paymentId)
{
    SendProduct(EventName::PCSHPBUY, paymentId, true);
}

void Brisvel4Analytics::SendOfferOpened()
{
    CreatePaymentLog(EventName::PCOFROPN).SetUnlessEmpty(from, lastEvents->from).SendLog();
}

void Brisvel4Analytics::SendOfferSelected(int paymentId)
{
    SendProduct(EventName::PCOFRSEL, paymentId, false);
}

void Brisvel4Analytics::SendOfferPaid(int paymentId)
{
    SendProduct(EventName::PCOFRBUY, paymentId, true);
}

void Brisvel4Analytics::SendAppInitialized()
{
    ClearUsedIngameItems();
    CreateRetentionLog(EventName::RTAPPINT).SendLog();
}

void Brisvel4Analytics::SendGameServerLogin()
{
    // The days must be brought up to date first: otherwise the event would carry the gap before
    // the previous login.
    UpdateLoginPastDays();
    CreateRetentionLog(EventName::RTAPPLGN).SendLog();
}

void Brisvel4Analytics::SendIngameEnd(EventName name, EIngameMode mode, int stage)
{
    // These replace the mode and stage number that CreateIngameLog filled in; a name that is set
    // twice keeps only the later value.
    CreateIngameLog(name)
        .SetParam(playingseason, static_cast<int>(mode))
        .SetParam(playinglv, stage)
        .SendLog();
}

void Brisvel4Analytics::SendIngameClear(EIngameMode mode, int stage)
{
    SendIngameEnd(EventName::IGPLYWIN, mode, stage);
}

void Brisvel4Analytics::SendIngameFailure(EIngameMode mode, int stage)
{
    SendIngameEnd(EventName::IGPLYFAL, mode, stage);
    ClearUsedIngameItems();
}

void Brisvel4Analytics::SendIngameCancelled(EIngameMode mode, int stage)
{
    SendIngameEnd(EventName::IGPLYCAN, mode, stage);
    ClearUsedIngameItems();
}

void Brisvel4Analytics::UpdateFrom(std::string_view place)
{
    // The place stays for the payment events that follow, until another call replaces it. An empty
    // one leaves `from` out.
    lastEvents->from = place;
}

void Brisvel4Analytics::UpdateSocialFrom(std::string_view place)
{
    lastEvents->socialFrom = place;
}

void Brisvel4Analytics::UpdateCurrentCash()
{
    lastEvents->previousCash = ServerModel::Instance().user_attr()->cash();
}

void Brisvel4Analytics::AddUsedIngameItem(int itemId)
{
    ++lastEvents->ingameUsedItems[itemId];
}

void Brisvel4Analytics::ClearUsedIngameItems()
{
    lastEvents->ingameUsedItems.Clear();
}

void Brisvel4Analytics::UpdateLoginPastDays()
{
    Preferences& preferences = Preferences::Current();
    const std::string userId = GetUserId();
    const std::string loginKey = std::string(PAST_LOGIN_KEY) + userId;
    const DateTime now = ServerTime::Now().Calendar();
    // Counts calendar days: 23:00 to 01:00 the next day gives 1, a second login on the same day 0,
    // and a time that went back also 0. A user's first login on the device stores no count, so
    // GetLoginPastDays gives -1. The old time has to be read before the new one overwrites it
    // below.
    if (const auto last = DateTime::Parse(preferences.Text(loginKey)))
        preferences.Set(std::string(PAST_DAYS_KEY) + userId, std::max(0, (now.Date() - last->Date()).Days()));
    preferences.Set(loginKey, now.ToText());
    preferences.Save();
}

std::string Brisvel4Analytics::GetUserId()
{
    // The id is saved whenever the model has one, so the preferences can answer later, when nobody
    // is signed in.
    if (const std::string id = ModelUserId(); !id.empty())
        Preferences::Current().Set(USER_ID_KEY, id);
    return Preferences::Current().Text(USER_ID_KEY);
}

int Brisvel4Analytics::GetLoginPastDays()
{
    const std::string userId = GetUserId();
    return userId.empty() ? -1 : Preferences::Current().Int(std::string(PAST_DAYS_KEY) + userId, -1);
}
}
