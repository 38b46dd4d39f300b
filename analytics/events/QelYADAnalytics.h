#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/data/OrderedMap.h"

#include <set>
#include <span>
#include <string>

namespace game
{
// One analytics event. Those that are sent before the kit is ready wait, and leave with the first
// that finds it ready.
class QelYADAnalytics
{
public:
    // A family of two letters, an object of three and an action of three.
    NAMED_MEMBER_ENUM(EventName, int, UNKNOWN, PCSHPOPN, PCSHPSEL, PCSHPBUY, PCOFROPN, PCOFRSEL, PCOFRBUY,
                      RTAPPINT, RTAPPLGN, RTAPPWRD, RTAPPPLY, RTAPPEND, IGPLYWIN, IGPLYFAL, IGPLYCAN,
                      SCMSGWKU, SCMSGEVT, SCMSGIVT, SCMSGSTG, SCMSGGIV, SCMSGGHT, SCMSGRHT, SCMSGTHT,
                      SCMSGPST);
    NAMED_MEMBER_ENUM(ParamsName, int, unknown, from, uid, pid, cohort, price, itempck, evnt, lastdate,
                      paidcash, season, lv, cash, country, created, loginpastdays, leftturn, igplaytm,
                      playingseason, playinglv, useditems);
    using Parameter = std::pair<std::string, std::string>; // The form that the kit takes.

    explicit QelYADAnalytics(EventName eventName);

    // Until one is enabled, all are.
    void SetEnableParameter(ParamsName name) { _enableParams.insert(name); }
    void SetEnableParameters(std::span<const ParamsName> names);
    // Set again, a name keeps its place.
    void SetParameter(ParamsName name, std::string_view value);
    void SetParameter(ParamsName name, Parameter unfiltered) { _params.Set(name, std::move(unfiltered)); }
    // An event without `uid` goes nowhere.
    void SendLog() const;

    static bool IsInitializedFirebaseAnalytics();
    static bool& LogEnable();
    static void Log(std::string_view text);

    // ---- The kit's standard events. They don't wait: while it isn't ready they are lost.
    using Text = const std::string&;
    static void SendLogin(Text method);

    // ---- Given by the interface, not used by the game
    static void SendJoinGroup(Text groupId);
    static void SendPresentOffer(Text itemId, Text itemName, Text itemCategory);
    static void SendSearch(Text searchTerm);
    static void SendSelectContent(Text contentType, Text itemId);
    static void SendShare(Text contentType, Text itemId);
    static void SendSignUp(Text method);
    static void SendEarnVirtualCurrency(Text itemName, Text currencyName, Text value);
    static void SendSpendVirtualCurrency(Text itemName, Text currencyName, Text value);
    static void SendTutorialBegin();
    static void SendTutorialComplete();
    static void SendLevelUp(Text character, Text level);
    static void SendPostScore(Text character, Text level, Text score);
    static void SendUnlockAchievement(Text achievementId);

private:
    EventName _eventName;
    platform::OrderedMap<ParamsName, Parameter> _params;
    std::set<ParamsName> _enableParams;
};
}
