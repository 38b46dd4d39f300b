/*
 * Holds the current model of the player and ties it to its clock, its heart timer and other parts
 * of the game. Instance makes the model on first use; the constructor creates the simulators and
 * then subscribes to the update events, some of which ReceiveEvent passes on to the friends, the
 * ad tier and the heart timer. Dispose retires a model without destroying it, and the next
 * Instance makes another. Further methods read single facts out of the records, or change the
 * stars and log that change.
 */
#include "server/model/ServerModel.h"

#include "account/friends/FriendManager.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/time/MessageBus.h"
#include "platform/time/PhoneTime.h"
#include "server/model/ports/AdTierPort.h"
#include "server/model/time/HeartSimulator.h"
#include "server/model/time/TimeSimulator.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/identity/UserInfo.h"
#include "server/records/identity/YadPlatform.h"
#include "server/records/player/AdventureUserAttr.h"
#include "server/records/player/UserFlag.h"
#include "server/records/stages/StageInfo.h"

using namespace platform;

namespace game
{
using Key = EServerModelUpdateEventKey;

namespace
{
struct Models
{
    std::unique_ptr<ServerModel> current;
    std::vector<std::unique_ptr<ServerModel>> disposed; // The transport may still point to them.
};
// It outlives the player's session, for the transport and the error reports point to it; the session empties
// it.
Global<Models> models;
}

// ---- Its life

ServerModel& ServerModel::Instance()
{
    if (!models->current)
        models->current.reset(new ServerModel());
    return *models->current;
}

ServerModel::ServerModel()
{
    // The simulators must exist before the subscription, since ReceiveEvent uses the heart timer
    // without a check.
    ServerModel::Initialze();
    _serverModelUpdateReceiver = MessageBus::Of<Key>().Subscribe([this](Key key) { ReceiveEvent(key); });
}

ServerModel::~ServerModel()
{
    _serverModelUpdateReceiver.End();
}

void ServerModel::Initialze()
{
    // A running step may still own the old timer, so replacing the pointer alone might not end it.
    if (_heartSimulator)
        _heartSimulator->Stop();
    _timeSimulator = std::make_unique<TimeSimulator>(*this);
    _heartSimulator = std::make_shared<HeartSimulator>(*this);
}

void ServerModel::Clear()
{
    // Relies on Initialze having run, as neither pointer is checked.
    _timeSimulator->Stop();
    _heartSimulator->Stop();
    QelServerModel::Clear();
    friend_set_by_user_id.Clear();
    _dirtyFriendSet = false;
}

void ServerModel::Dispose()
{
    // Ended first, so that the retired model, which stays in memory, reacts to no more events.
    // Moving the pointer out below leaves current empty, which makes the next Instance create a
    // model.
    _serverModelUpdateReceiver.End();
    Clear();
    if (models->current.get() == this)
        models->disposed.push_back(std::move(models->current));
}

void ServerModel::ReceiveEvent(Key key)
{
    if (key == Key::friend_set)
        FriendManager::Instance().SetFriends();
    else if (key == Key::server_platform_info_set)
        FriendManager::Instance().SetServerPlatformInfos();
    else if (key == Key::payment_stats_monthly)
        AdTierPort::Current().RefreshUserTier();
    else if (key == Key::user_attr)
        _heartSimulator->CallSimulateUpdater();
}

// ---- Clocks

ServerTime ServerModel::serverTime() const
{
    return _timeSimulator->serverTime();
}

double ServerModel::GetUnixTimeStamp() const
{
    return PhoneTime::Now().UnixSeconds();
}

// ---- The player

std::optional<std::string> ServerModel::user_id() const
{
    // Read from the user_info record, not from what SetUserId has kept; an empty id counts as
    // none.
    const std::string& id = user_info()->id();
    return id.empty() ? std::nullopt : std::optional(id);
}

int ServerModel::currentStage() const
{
    return stage_info()->DirtyFlag() ? stage_info()->current_stage() : -1;
}

int ServerModel::currentEpisode() const
{
    return stage_info()->DirtyFlag() ? stage_info()->current_episode() : -1;
}

bool ServerModel::IsNPU() const
{
    // A count that is no number reads as 0 and so as never paid.
    return QelExtensionMethod::ToInt(adventure_user_attr()->pay_count()) == 0;
}

std::string ServerModel::GetUserFlag(std::string_view key) const
{
    for (const auto& flag : user_flag_list())
        if (flag->key() == key)
            return flag->value();
    return {};
}

int ServerModel::latestErrorCode() const
{
    return error() ? QelExtensionMethod::ToInt(error()->code) : NOERROR;
}

std::optional<std::string> ServerModel::latestErrorMessage() const
{
    return error() ? std::optional(error()->msg) : std::nullopt;
}

void ServerModel::UpdateAddtionalGoodsActionLog(int inActionId, int inId, int inSub, int64_t inCountDiff)
{
    if (inId != GoodsActionLog::STAR)
    {
        Log::Error(Format("Invalid goods id[{0}].", inId));
        return;
    }
    const auto attr = adventure_user_attr();
    // With 5 stars, a difference of -3 leaves 2, and the action log gets resultCount 2 and
    // countDiff -3. A difference of -7 would leave -2, so it is reported as an error and nothing
    // changes.
    const int64_t result = attr->star() + inCountDiff;
    if (result < 0)
    {
        Log::Error(
            Format("action_id: {0}, item_id: {1}, sub: {2}, count: {3}, count_diff: {4}, prev_count:{5}",
                   inActionId, inId, inSub, result, inCountDiff, attr->star()));
        return;
    }
    attr->set_star(result);
    AddGoodsActionLog({.actionId = inActionId,
                       .id = inId,
                       .subId = inSub,
                       .resultCount = result,
                       .countDiff = inCountDiff});
    // The count is set before this, so listeners read the new one.
    MessageBus::Send(Key::adventure_user_attr);
    SaveAsFile();
}

// ---- For start-up and the account

std::shared_ptr<const IQelAppServerModel_UserInfo> ServerModel::UserInfo() const
{
    return user_info();
}

std::shared_ptr<const IQelAppServerModel_UserProfile> ServerModel::UserProfile() const
{
    return adventure_user_profile();
}

OrderedMap<std::string, ServerModel::YadPlatformView> ServerModel::YadPlatformsEnumerator() const
{
    OrderedMap<std::string, YadPlatformView> links;
    for (const auto& [platformId, link] : yad_platform_set())
        links.Set(platformId, link);
    return links;
}

void ServerModel::ClearServerPlatformInfoSet()
{
    yad_platform_list().Clear();
}

ServerModel::YadPlatformView ServerModel::GetYadPlatform(std::string_view platform,
                                                         std::string_view platformId) const
{
    const auto link = yad_platform_set().Find(platformId);
    // The id alone finds the link; one that belongs to another platform counts as none.
    return link && EqualsNoCase(link->Platform(), platform) ? link : nullptr;
}
}
