/*
 * Decides whether a promotion from one app to another is open to a player. PostParse turns the key
 * and the tiers into the forms that IsAvailable reads, so it has to run before any check. Which
 * version rule counts depends on whether the running game is the source or the target of the
 * promotion.
 */
#include "xpromo/statics/Xpromo.h"

#include "xpromo/helpers/DateWindow.h"
#include "xpromo/manager/Manager.h"
#include "xpromo/statics/Words.h"

#include <algorithm>

namespace game::CrossPromotion
{
namespace
{
bool ClientCompares(int expected, std::string_view version)
{
    // The result has to equal the row's number exactly.
    return expected == Manager::CompareVersion(Manager::Instance().ClientVersion(), version);
}
}

RowPtr<Xpromo> Xpromo::CreateEmptyXpromo(const Xpromo& reference)
{
    auto empty = std::make_shared<Xpromo>(reference);
    empty->id = 0;
    empty->started = empty->ended = platform::DateTime::MIN.ToText();
    empty->google_c_ver = empty->ios_c_ver = empty->dest_google_c_ver = empty->dest_ios_c_ver = "";
    empty->google_chk = empty->ios_chk = empty->dest_google_chk = empty->dest_ios_chk = 0;
    empty->tiers.clear();
    // PostParse isn't run on the copy, so what it derived from the reference has to be reset by
    // hand.
    empty->_tiers.clear();
    empty->_requiredKey = RequiredKey::NONE;
    return empty;
}

void Xpromo::PostParse()
{
    // An unknown name becomes NONE, which fits only those who ask for no particular key.
    _requiredKey = platform::EnumValue<RequiredKey>(rqre_key).value_or(RequiredKey::NONE);
    _tiers = PlainWords(tiers);
}

bool Xpromo::IsAvailable(int srcAppId, int destAppId, RequiredKey requiredKey, platform::DateTime now,
                         const std::vector<std::string>& playerTiers) const
{
    if (!Enabled() || srcAppId != src_app_id || destAppId != dest_app_id ||
        (requiredKey != RequiredKey::NONE && requiredKey != _requiredKey) || !IsAvailableDate(now) ||
        !IsAvailableTiers(playerTiers))
        return false;
    // A game that is neither the source nor the target gets false, even if all else fits.
    const int myAppId = Manager::Instance().MyAppId();
    if (myAppId == src_app_id)
        return IsAvailableSrcVersion();
    return myAppId == dest_app_id && IsAvailableDestVersion();
}

bool Xpromo::IsAvailableDate(platform::DateTime now) const
{
    return IsBetween(now, started, ended);
}

bool Xpromo::IsAvailableTiers(const std::vector<std::string>& playerTiers) const
{
    // Without tiers the promotion is for everyone; otherwise one match is enough, so "A, B" fits a
    // player with the tier "b".
    return _tiers.empty() || std::ranges::any_of(playerTiers, [this](const std::string& tier)
                                                 { return _tiers.contains(PlainWord(tier)); });
}

bool Xpromo::IsAvailableSrcVersion() const
{
    return Manager::Instance().IsIos() ? ClientCompares(ios_chk, ios_c_ver)
                                       : ClientCompares(google_chk, google_c_ver);
}

bool Xpromo::IsAvailableDestVersion() const
{
    return Manager::Instance().IsIos() ? ClientCompares(dest_ios_chk, dest_ios_c_ver)
                                       : ClientCompares(dest_google_chk, dest_google_c_ver);
}
}
