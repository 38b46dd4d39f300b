/*
 * Sends what a player does with guilds to the server and tells the caller by a callback how it
 * ended. The answers fill ServerModel, and GuildState keeps what is worked out from them: the
 * recommended and found guilds, a pending expulsion and the time of the last batch.
 * RequestFamilyInfoBatch loads the page and is skipped while that time is fresh, so whatever puts
 * its data out of date has to call ForgetLastBatch first. Leaving and being expelled share
 * ForgetGuild and the stream of OnLeaveFamily.
 */
#include "guild/model/FamilyInfoUtil.h"

#include "account/profile/PlayersOwn.h"
#include "assets/webimage/UrlImageLoader.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "guild/model/FamilyHelper.h"
#include "guild/model/GuildSettings.h"
#include "guild/model/GuildState.h"
#include "native/reminders/PushNotificationController.h"
#include "platform/data/Text.h"
#include "platform/scene/Global.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Surely.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/model/cache/ServerModelCacheController.h"
#include "server/records/guild/FamilyFilterResult.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "shell/bars/AttrHelper.h"
#include "shell/due/Due.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/Page.h"

namespace game::FamilyInfoUtil
{
using platform::JsonNode;
using ProjectExtensions::Locale;
using request::Leavable;
using request::Surely;
using request::Unseen;

namespace
{
// Answers the callback with false itself, so a caller has to stop without calling it again. An id
// of 0 still passes; only negative ones count as unknown.
bool IsKnownGuild(const FamilyInfo& family, const Callback& callback)
{
    if (family.FamilyInfoId() >= 0)
        return true;
    PopupSimple::Alert(Locale("FAMILY_NO_INFO"));
    callback(false);
    return false;
}

// Carries false as well, when leaving has failed; an expulsion sends true.
platform::Global<platform::Subject<bool>> guildLeaves;
}

const platform::Stream<bool>& OnLeaveFamily()
{
    return *guildLeaves;
}

// ---- Founding and changing

namespace
{
// The key of what speaks against it; empty if nothing does.
std::string_view ObstacleToFounding(const std::string& name, const std::string& desc)
{
    // Counted in UTF-16 units, so a character beyond the basic plane, like many emoji, takes two.
    // A name of 16 units passes, one of 17 does not.
    constexpr size_t NAME_LENGTH = 16;
    constexpr size_t DESC_LENGTH = 40;
    if (platform::Utf16Length(name) > NAME_LENGTH)
        return "TOAST_TEXT_FAMILY_NAME_MAX";
    if (platform::Utf16Length(desc) > DESC_LENGTH)
        return "TOAST_TEXT_FAMILY_DESC_MAX";
    const int fee = ServerStatics::Systems::GetValue(ESystem::FAMILY_CREATE_FEE_CASH, FOUNDING_FEE);
    return AttrHelper::Instance()->GetAttr(AttrHelper::EAttrType::Cash) < fee ? "TOAST_TEXT_FAMILY_NEED_CASH"
                                                                              : "";
}
}

void CreateFamilyInfo(const std::string& name, const GuildSettings& settings, const Callback& callback)
{
    constexpr float BELOW_MIDDLE = 344;
    if (const std::string_view obstacle = ObstacleToFounding(name, settings.desc); !obstacle.empty())
    {
        // Measured from the middle of the screen: at a height of 1280 it is 640 - 344 = 296.
        PopupNoticeText::ToastAt(Locale(obstacle), Page::GetFullScreenSize().y / 2 - BELOW_MIDDLE);
        return callback(false);
    }
    // After a refusal, too: another guild may have let him in since he looked.
    const auto founded = [callback](bool success)
    {
        // Both have to work: a refused founding stays false for the caller even if the batch
        // loads.
        const auto loaded = [callback, success](bool isLoaded) { callback(success && isLoaded); };
        // Without this the last batch could still be fresh, and the request below would answer
        // true with the state from before.
        ForgetLastBatch();
        RequestFamilyInfoBatch(*ServerModel::Instance().family_info(), loaded);
    };
    Server::Instance().familymanagement_family_create(Surely(founded), name, settings.desc, settings.badge,
                                                      static_cast<int>(settings.type), settings.reqStage);
}

void UpdateFamilyInfo(const GuildSettings& settings, const Callback& callback)
{
    // The guild is always the player's own, from the model. The settings go out as they are, so a
    // caller has to check their limits before.
    const int64_t id = ServerModel::Instance().family_info()->FamilyInfoId();
    Server::Instance().familymanagement_family_update(Surely(callback), id, settings.desc,
                                                      static_cast<int>(settings.type), settings.badge,
                                                      settings.reqStage);
}

// ---- Coming and going

namespace
{
// Collects the calls of the guild page for one batch; the true at the end makes them yield an
// entry for it. JoinFamily and RequestFamilyInfoBatch share the list, so both load the same.
JsonNode GuildPageCalls(int64_t familyId)
{
    constexpr int MESSAGES = 30;
    Server& server = Server::Instance();
    return JsonNode::Array({server.familyinfo_get_my_family_infos({}, true),
                            server.familyinfo_get_my_family_member({}, true),
                            server.familyinfo_get_all_ranking({}, familyId, true),
                            server.rtmessage_get_messages({}, familyId, MESSAGES, "", true)});
}
}

void JoinFamily(int64_t familyId, const Callback& callback, bool isPrivate)
{
    const auto loaded = [callback](bool success)
    {
        // Runs whether or not the batch loaded, because the join call itself has succeeded by
        // then.
        PushNotificationController::OpensTomorrow(PushNotificationController::FAM_ATTEND_TIME);
        // A false can mean just that the batch failed after a successful join call, which is why
        // PopupFamilyInfo::OnJoin also asks PlayerHasGuild.
        callback(success);
    };
    const auto joined = [familyId, callback, isPrivate, loaded](bool success)
    {
        if (!success)
            return callback(false);
        JsonNode calls = GuildPageCalls(familyId);
        if (isPrivate)
            calls.Add(Server::Instance().userflag({}, true));
        Server::Instance().batch(Leavable(loaded), calls);
    };
    Server::Instance().familymanagement_join_family(Surely(joined), familyId);
}

void JoinFamily(const FamilyInfo& family, const Callback& callback)
{
    JoinFamily(family.FamilyInfoId(), callback, family.JoinType() == FamilyInfo::EFamilyJoinType::PRIVATE);
}

namespace
{
// The guilds of the newest search or recommendation. Some may be unknown.
std::vector<RecordPtr<FamilyInfo>> FilteredGuilds()
{
    const ServerModel& model = ServerModel::Instance();
    std::vector<RecordPtr<FamilyInfo>> guilds;
    const std::string ids = model.family_filter_result()->family_info_ids();
    for (const std::string_view id : StringHelper::Split(ids, ','))
    {
        // Going through a number brings the id into the plain form of the keys: 0012 is looked up
        // as 12.
        const auto guild = model.family_info_set().Find(std::to_string(QelExtensionMethod::ToLong(id)));
        if (guild)
            guilds.push_back(guild);
    }
    return guilds;
}

void SetRecommendFamilyList()
{
    auto& guilds = GuildState::Current().recommended;
    guilds = FilteredGuilds();
    // Ranks by level, then by exp within it, both falling. As numbers, 12 comes before 9; as texts
    // it would not.
    const auto rank = [](const auto& guild)
    { return std::pair(QelExtensionMethod::ToInt(guild->level()), QelExtensionMethod::ToInt(guild->exp())); };
    std::ranges::stable_sort(guilds, std::greater(), rank);
}

void ForgetGuild()
{
    const ServerModel& model = ServerModel::Instance();
    model.family_member_info_list().ClearFromServer();
    model.adventure_message_set().ClearFromServer();
    model.family_info()->SetEmpty();
    GuildState::Current().me = nullptr;
    // Set to now, not reset: LeaveFamily fetches the recommendations itself, and a page opened
    // right after needs no batch of its own. AfterExpulsion does want one and therefore calls
    // ForgetLastBatch afterwards.
    GuildState::Current().lastBatch = platform::RunningTime::Now();
}
}

void LeaveFamily(const Callback& callback)
{
    const auto recommended = [callback](bool success)
    {
        if (success)
            SetRecommendFamilyList();
        callback(true); // He has left, whatever became of the recommendations.
    };
    const auto left = [callback, recommended](bool success)
    {
        // Sent before ForgetGuild, so a listener that runs at once still finds what is about to be
        // cleared.
        guildLeaves->Send(success);
        if (!success)
            return callback(false);
        ForgetGuild();
        Server& server = Server::Instance();
        server.batch(Unseen(recommended), JsonNode::Array({server.familyinfo_recommend_family({}, true),
                                                           server.userflag({}, true)}));
    };
    Server::Instance().familymanagement_leave_family(Surely(left));
}

// ---- Among the members

void Attend(const FamilyInfo& family, const Callback& callback)
{
    if (IsKnownGuild(family, callback))
        Server::Instance().familymanagement_attend(Surely(callback));
}

void MessageResponse(const FamilyInfo& family, int messageKind, const std::string& messageKey,
                     const Callback& callback)
{
    if (IsKnownGuild(family, callback))
        Server::Instance().rtmessage_response(Surely(callback), family.FamilyInfoId(), messageKind,
                                              messageKey);
}

void RewardRanking(const FamilyInfo& family, int, const Callback& callback)
{
    if (IsKnownGuild(family, callback))
        callback(false);
}

void GetAllJoinWaitMember(const FamilyInfo& family, const Callback& callback)
{
    if (!IsKnownGuild(family, callback))
        return;
    // Anyone but the master is stopped here with an alert and a false, without asking the server.
    if (family.master_user_id() != PlayersOwnId())
    {
        PopupSimple::Alert(Locale("FAMILY_MASTER_ONLY"));
        return callback(false);
    }
    Server::Instance().familyinfo_get_all_join_wait_member(Leavable(callback), family.FamilyInfoId());
}

void GetAllFamilyMember(const FamilyInfo& family, const Callback& callback)
{
    // The guild passed in is only checked; the request below takes no id and brings the members of
    // the player's own.
    if (!IsKnownGuild(family, callback))
        return;
    const auto answered = [callback](bool success)
    {
        // Starts loading the pictures without waiting for them: the callback follows at once, and
        // a missing photo does not make it false.
        for (const auto& member : ServerModel::Instance().family_member_info_list())
        {
            // The photos have to be at hand when the lists open.
            const auto profile = ServerDatas::AdventureUserProfile::GetUserDataById(member->user_id());
            if (profile && !profile->img_url().empty())
                UrlImageLoader::Instance().GetImage(profile->img_url(), nullptr, {});
        }
        callback(success);
    };
    Server::Instance().familyinfo_get_my_family_member(Leavable(answered));
}

void GetAllRanking(const FamilyInfo& family, const Callback& callback)
{
    if (IsKnownGuild(family, callback))
        Server::Instance().familyinfo_get_all_ranking(Leavable(callback), family.FamilyInfoId());
}

// ---- Other guilds

void GetFamilyInfo(int64_t familyId, const Callback& callback)
{
    // The answer only adds to the members that are known: those who have left since would stay.
    auto& members = ServerModel::Instance().family_member_info_set();
    // Gathered first and removed afterwards, since erasing from the set while the loop walks it
    // could invalidate the loop's iterator.
    std::vector<std::string> known;
    for (const auto& [key, member] : members)
    {
        if (member->FamilyInfoId() == familyId)
            known.push_back(key);
    }
    for (const std::string& key : known)
        members.RemoveByServer(key);
    // The flags tell whether he may join it: its leaders may have refused him by now.
    Server& server = Server::Instance();
    server.batch(Leavable(callback),
                 JsonNode::Array({server.familyinfo_get({}, familyId, true), server.userflag({}, true)}));
}

void GetOtherFamily(int64_t familyId, const Callback& callback)
{
    GetFamilyInfo(familyId, callback);
}

void SearchFamily(const std::string& keyword, const Callback& callback)
{
    const auto answered = [callback](bool success)
    {
        // After a failed search, the guilds of an older one would be taken for its result.
        GuildState::Current().found = success ? FilteredGuilds() : std::vector<RecordPtr<FamilyInfo>>();
        // A search and the recommendations share one filter result, so after a search the page has
        // to fetch its recommendations again.
        ForgetLastBatch();
        callback(success);
    };
    Server::Instance().familyinfo_search_family(Leavable(answered), keyword);
}

// ---- The page's batch

namespace
{
void LoadMemberProfiles(const Callback& callback)
{
    std::vector<std::string> ids;
    for (const auto& member : ServerModel::Instance().family_member_info_list())
        ids.push_back(member->user_id());
    // The guild can be shown without them, too.
    const auto loaded = [callback](bool) { callback(true); };
    if (ids.empty())
        return loaded(true);
    ServerModelCacheController::GetController().LoadProfileInfo(loaded, ids);
}

class Expulsion final : public Due
{
    bool IsDue() const override { return !GuildState::Current().expelledFrom.empty(); }
    Routine Co_Show() override
    {
        // Emptying the name makes IsDue false again, so the alert comes once for an expulsion.
        const std::string guild = std::exchange(GuildState::Current().expelledFrom, {});
        PopupSimple::Alert({Locale("FAMILY_SENT_AWAY", guild), EAlertPicture::News});
        co_return;
    }
};
IS_DUE(Expulsion, {.order = 4})

// His guild's leaders have sent him away since the last time. He sees what a player without a guild does.
void AfterExpulsion(const std::string& guild, const Callback& callback)
{
    if (meMemberInfo()) // Who has left by himself is no member any more, and knows it.
    {
        // On its page they belong to the guild, and sell what only its members can use. Elsewhere he may be
        // about to begin a stage, and has paid for it.
        if (Lobby::IsAt(EPageType::FAMILY))
            PopupManager::Instance().Clear();
        GuildState::Current().expelledFrom = guild;
        Due::AskAgain();
    }
    guildLeaves->Send(true);
    ForgetGuild();
    // ForgetGuild has just marked the batch as fresh. Unless that is undone, the request below
    // would answer true without having fetched any recommendations.
    ForgetLastBatch();
    // He is out, whatever becomes of the recommendations.
    const auto loaded = [callback](bool) { callback(true); };
    // The emptied record has no guild any more, so this second round takes the branch of the
    // recommendations and does not come back here.
    RequestFamilyInfoBatch(*ServerModel::Instance().family_info(), loaded);
}
}

// Answers true at once while the last batch is fresh, and false while guilds are closed to the
// player.
void RequestFamilyInfoBatch(const FamilyInfo& family, const Callback& callback)
{
    if (!FamilyHelper::IsOpen())
        return callback(false);
    if (Page::IsFresh(GuildState::Current().lastBatch))
        return callback(true);
    // Set before the answer is there, so that a second call in the meantime does not send the same
    // batch again.
    GuildState::Current().lastBatch = platform::RunningTime::Now();

    // Taken before the request, as is the name, because the answer may change the record behind
    // family. Comparing then and now tells the cases apart: a guild before and none after is an
    // expulsion, a guild at both times loads the profiles, and none before gives the
    // recommendations.
    const bool hasFamily = family.hasFamily();
    const auto answered = [hasFamily, name = family.name(), callback](bool success)
    {
        if (!success)
        {
            ForgetLastBatch(); // Otherwise the next one would answer true without any data.
            return callback(false);
        }
        if (hasFamily && !PlayerHasGuild())
            return AfterExpulsion(name, callback);
        if (hasFamily)
            return LoadMemberProfiles(callback);
        SetRecommendFamilyList();
        callback(true);
    };
    Server& server = Server::Instance();
    server.batch(Unseen(answered), hasFamily
                                       ? GuildPageCalls(family.FamilyInfoId())
                                       : JsonNode::Array({server.familyinfo_recommend_family({}, true)}));
}

void ForgetLastBatch()
{
    // No time at all counts as not fresh, so the next RequestFamilyInfoBatch asks the server.
    GuildState::Current().lastBatch.reset();
}
}
