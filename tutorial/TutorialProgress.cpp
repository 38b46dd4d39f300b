#include "tutorial/TutorialProgress.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/text/StringHelper.h"
#include "platform/data/Numbers.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/Statics.h"
#include "server/statics/story/Tutorial.h"
#include "shell/rewards/GrantedRewards.h"
#include "tutorial/TutorialManager.h"

namespace game
{
using platform::JsonNode;
using ServerStatics::Tutorial;

namespace
{
using EUserFlag::TUTORIAL_CLEAR;
constexpr std::string_view WAITING = "TUTORIAL_UNCONFIRMED"; // Kept on the device.
constexpr char SPLIT = ',';
constexpr int LAST_STORED = 1000;

bool IsStored(int id)
{
    return id > 0 && id <= LAST_STORED;
}

std::vector<int> Ids(std::string_view text)
{
    std::vector<int> ids;
    for (const std::string_view part : StringHelper::Split(text, SPLIT))
    {
        if (const int id = platform::ParseNumber<int>(part).value_or(0); id > 0)
            ids.push_back(id);
    }
    return ids;
}

std::string Joined(const std::vector<int>& ids)
{
    std::string text;
    for (const int id : ids)
        text += (text.empty() ? "" : ",") + std::to_string(id);
    return text;
}

// Versus lessons claim their reward by a call of their own, and so does whatever the server's table adds
// after them.
bool HasOwnClaim(int id)
{
    return id >= TutorialManager::Blitz_InGame;
}
}

// ---- What he has been through

void TutorialProgress::Init()
{
    Clear();
    for (const int id : Ids(ServerModel::Instance().GetUserFlag(TUTORIAL_CLEAR)))
        Set(id, true);
    ReadWaiting();
}

bool TutorialProgress::IsClear(int id) const
{
    if (id <= LAST_STORED)
        return std::ranges::count(_clearList, id) > 0;
    const auto row = Statics::Instance().tutorial.Find(id);
    return row && row->sub_type < ServerModel::Instance().currentStage();
}

// A row that counts for nothing comes again each time.
bool TutorialProgress::IsDone(const Tutorial& row) const
{
    const std::vector<int> ids = Ids(row.clear_tutorial);
    return !ids.empty() && std::ranges::all_of(ids, [this](int id) { return IsClear(id); });
}

void TutorialProgress::Set(int id, bool isClear)
{
    if (!isClear)
        std::erase(_clearList, id);
    else if (IsStored(id) && !IsClear(id))
        _clearList.push_back(id);
}

std::string TutorialProgress::ToText() const
{
    return Joined(_clearList);
}

// The guide to versus games repeats lessons, which bring nothing then.
void TutorialProgress::Complete(const Tutorial& row)
{
    const bool isNew = !IsDone(row);
    for (const int id : Ids(row.clear_tutorial))
    {
        if (!IsStored(id) || IsClear(id))
            continue;
        Set(id, true);
        _isFlagNew = true;
    }
    if (isNew && row.HasReward() && std::ranges::count(_rewards, row.id) == 0)
        _rewards.push_back(row.id);
    royalTutoClear = isNew ? row.id : -1;
    KeepWaiting();
    SendWhatWaits();
}

// ---- What the server has not confirmed

void TutorialProgress::ReadWaiting()
{
    if (!LocalCacheHelper::LoadDataFromFile())
        return;
    const auto text = LocalCacheHelper::GetKey<std::string>(WAITING);
    const JsonNode waiting = JsonNode::TryParse(text).value_or(JsonNode());
    if (waiting["user"].Text() != PlayersOwnId())
        return;
    _rewards = Ids(waiting["rewards"].Text());
    for (const int id : Ids(waiting["cleared"].Text()))
    {
        if (IsClear(id))
            continue;
        Set(id, true);
        _isFlagNew = true;
    }
}

void TutorialProgress::KeepWaiting() const
{
    if (!HasWaiting())
    {
        LocalCacheHelper::RemoveKey<std::string>(WAITING);
        return;
    }
    JsonNode waiting = JsonNode::Object();
    waiting.Set("user", PlayersOwnId());
    waiting.Set("cleared", _isFlagNew ? ToText() : "");
    waiting.Set("rewards", Joined(_rewards));
    LocalCacheHelper::SetKey(WAITING, waiting.ToText());
}

// Versus lessons are paid by a call of their own.
void TutorialProgress::SendWhatWaits(AwaitedCallbacks answers)
{
    for (const int id : std::vector(_rewards))
    {
        if (HasOwnClaim(id))
            SendVersusReward(id, answers);
    }
    SendBatch(answers);
}

// If the server can't take it now, the lesson is stamped all the same, and its reward comes later.
void TutorialProgress::SendVersusReward(int id, AwaitedCallbacks& answers)
{
    const auto answered = [this, id, done = answers.Expect()](bool success)
    {
        if (success)
            RewardCame(id);
        done(success);
    };
    Server::Instance().royal_tutorial_complete(request::Unseen(answered), id);
}

void TutorialProgress::SendBatch(AwaitedCallbacks& answers)
{
    Server& server = Server::Instance();
    std::vector<int> rewards = _rewards;
    std::erase_if(rewards, HasOwnClaim);
    if (rewards.empty() && !_isFlagNew)
        return;
    const std::string cleared = _isFlagNew ? ToText() : "";
    const auto confirmed = [this, rewards, cleared, done = answers.Expect()](bool success)
    {
        done(success);
        if (!success)
            return;
        _isFlagNew &= cleared != ToText(); // The player may have finished another one meanwhile.
        std::ranges::for_each(rewards, [this](int id) { RewardCame(id); });
        KeepWaiting();
    };
    if (rewards.empty())
    {
        server.userflag_update(request::Unseen(confirmed), TUTORIAL_CLEAR, cleared);
        return;
    }
    JsonNode calls = JsonNode::Array();
    for (const int id : rewards)
        calls.Add(server.reward_tutorial({}, id, true));
    if (_isFlagNew)
        calls.Add(server.userflag_update({}, TUTORIAL_CLEAR, cleared, true));
    server.batch(request::Unseen(confirmed), calls);
}

// The reward was shown before it was paid, and must not be shown as that of something else.
void TutorialProgress::RewardCame(int id)
{
    std::erase(_rewards, id);
    TakeGranted();
    KeepWaiting();
}
}
