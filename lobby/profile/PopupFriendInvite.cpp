/*
 * Runs the invitation popup: a sorted list of friends, a row of reward steps and a daily limit.
 * Opening loads the steps and limits, then the marks kept on the device and by the server, and
 * only then draws and claims. UpdateView finds the first step without its reward, and
 * ClaimEarnedReward claims it once the server's count reaches its grade. The status is then
 * fetched again, and the redraw stamps the step. The rows report their invitations through
 * MarkInvited, DidInviteFriend and ThrowErrorInviteFriend.
 */
#include "lobby/profile/PopupFriendInvite.h"

#include "account/AccountManager.h"
#include "assets/sound/SoundManager.h"
#include "events/EventController.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "framework/core/time/ServerTime.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "lobby/profile/FriendInviteScrollView.h"
#include "lobby/profile/InviteRewardItem.h"
#include "platform/data/Collation.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/friends/AdventureInvitedFriend.h"
#include "server/records/friends/InviteRewardId.h"
#include "server/records/player/UserData.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "shell/rewards/GrantedRewards.h"
#include "shell/rewards/NewGifts.h"

namespace game
{
using namespace QelExtensionMethod;
using platform::Ref;
using ProjectExtensions::Locale;
using QelAccount::FriendPtr;
using enum InviteRewardItem::EAnim;
using EState = InviteRewardItem::EState;

FIELDS(PopupFriendInvite, InviteRewardItemId, RewardItems, _scrollView, BTN_Close, TXT_Invitable, OBJ_Empty)
TEMPLATE(PopupFriendInvite, "Prefab/Popup/PopupFriendInvite/PopupFriendInvite")

namespace
{
constexpr Setting<std::string> DAILY_INFO{"DAILY_FRIEND_INVITE_INFO"};
constexpr Setting<std::string> INVITED_LIST{"INVITED_FRIEND_LIST"}; // "id:milliseconds,..."
constexpr int64_t MILLISECONDS_PER_SECOND = 1000;
constexpr int64_t MILLISECONDS_PER_DAY = 86'400'000;
constexpr float STAMP_TIME = 0.3f;

int64_t Now()
{
    return static_cast<int64_t>(ServerTime::Now().UnixMilliseconds());
}

int LimitOf(std::string_view key, int whenEmpty)
{
    const std::string value = ServerStatics::Systems::GetValue(key);
    // Only an empty setting falls back to the default. A "0" is a real limit of zero.
    return IsNullOrEmpty(value) ? whenEmpty : ToInt(value);
}

int InviteCount()
{
    const auto data = ServerModel::Instance().user_data();
    return data ? ToInt(data->invite_count()) : 0;
}

void TakeRewards()
{
    // This only hands the gifts over. CO_ShowRewardPopup tells the player of them after the stamp.
    for (const std::string& reward : TakeGrantedTexts())
        NewGifts::Add({.reward = reward, .desc = Locale("POPUP_REWARD_FRIEND_INVITE")});
}

bool IsRewarded(int rewardId)
{
    // The granted ids are texts, so the number is turned into one for the comparison.
    return std::ranges::any_of(ServerModel::Instance().invite_reward_id_list(), [&](const auto& granted)
                               { return granted->id() == std::to_string(rewardId); });
}
}

std::shared_ptr<const ServerStatics::Events> PopupFriendInvite::GetEventData()
{
    return EventController::Running(EVENT_ID);
}

void PopupFriendInvite::PrevOpen()
{
    QelPopup::PrevOpen();
    // Has to come first: LoadInvitedFriendList needs the number of days that is read here, and the
    // drawing needs the steps.
    LoadStaticData();
    LoadLocalDailyInfo();
    LoadInvitedFriendList();
    // Follows the loading of the marks, because it fills the list at once and the order depends on
    // them.
    _scrollView->Inject(*this);
    OBJ_Empty->SetActive(InvitableFriends().empty());
    ShowCount();
    // Needs the count and the current step, which ShowCount has just set.
    ClaimEarnedReward();
}

void PopupFriendInvite::PrevClose()
{
    // The marks live in memory while the popup is open and are written here. The daily count is
    // written with each invitation instead.
    UserConfig::Instance().SetKey(INVITED_LIST, EncodingInvitedFriendList());
    QelPopup::PrevClose();
}

void PopupFriendInvite::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get())
        Close();
}

const QelAccount::FriendList& PopupFriendInvite::InvitableFriends()
{
    // The friends are fetched and filtered once for this popup. The sorting below runs on each
    // call, since a mark may have been added in between.
    if (!invitableFriendList)
    {
        invitableFriendList = AccountManager::Instance().NoAppFriendsEnumerator();
        std::erase_if(*invitableFriendList, [](const FriendPtr& info) { return !info->AllowedMessage(); });
    }
    const platform::Collation comesBefore;
    std::ranges::stable_sort(*invitableFriendList,
                             [&](const FriendPtr& a, const FriendPtr& b)
                             {
                                 // If only b is invited this returns true and a goes first. If
                                 // only a is, it returns false.
                                 if (IsInvitedFriend(a->Id()) != IsInvitedFriend(b->Id()))
                                     return IsInvitedFriend(b->Id());
                                 return comesBefore(a->Nickname(), b->Nickname());
                             });
    return *invitableFriendList;
}

void PopupFriendInvite::MarkInvited(const QelAccount::IFriendInfo& inFriend)
{
    // Overwrites an earlier time, so the days are counted from the latest mark.
    invitedFriendSet[inFriend.Id()] = Now();
}

void PopupFriendInvite::DidInviteFriend(const QelAccount::IFriendInfo& inFriend)
{
    PopupNoticeText::Toast(Locale("FRIEND_INVITE_MESSAGE_SENDED"));
    ++dailyInviteInfo.Count;
    SaveLocalDailyInfo();
    // The tap has marked him already. This moves the time on to when the message went out.
    MarkInvited(inFriend);
    ShowCount();
    ClaimEarnedReward();
}

void PopupFriendInvite::ThrowErrorInviteFriend(const QelAccount::IFriendInfo& inFriend)
{
    // A failed invitation keeps its mark but doesn't raise the daily count, so it uses up none of
    // the day's limit.
    MarkInvited(inFriend);
    UpdateView();
}

// A step whose row is missing isn't shown.
void PopupFriendInvite::LoadStaticData()
{
    for (size_t place = 0; place < RewardItems.size(); ++place)
    {
        InviteRewardItem& step = *RewardItems[place];
        // Each step takes the id at its own place, and at() throws if there are fewer ids than
        // steps.
        step.SetRewardData(Statics::Instance().event_reward.Find(InviteRewardItemId.at(place)));
        step.GetObject().SetActive(step.StaticData() != nullptr);
    }
    // From here on every step has its row, which UpdateStep, UpdateView and ClaimEarnedReward read
    // without a check.
    std::erase_if(RewardItems, [](const Ref<InviteRewardItem>& step) { return !step->StaticData(); });
    // The last step's grade serves as the maximum, so the steps have to be in rising order.
    MaxRewardInvitableCount = RewardItems.empty() ? DEFAULT_LIMIT : RewardItems.back()->StaticData()->grade;
    INVITE_DAY_OFFSET = LimitOf(ESystem::INVITE_FRIEND_INTERVAL, DEFAULT_LIMIT);
    DailyInvitableLimit = LimitOf(ESystem::DAILY_INVITABLE_FRIEND_LIMIT, DEFAULT_LIMIT);
}

void PopupFriendInvite::LoadLocalDailyInfo()
{
    dailyInviteInfo = DailyInviteInfo::Deserialize(UserConfig::Instance().GetKey(DAILY_INFO));
}

void PopupFriendInvite::SaveLocalDailyInfo() const
{
    UserConfig::Instance().SetKey(DAILY_INFO, dailyInviteInfo.Serialize());
}

void PopupFriendInvite::LoadInvitedFriendList()
{
    // The constant makes this a 64-bit product. The default of 30 days is 2,592,000,000
    // milliseconds, more than a 32-bit int can hold.
    const int64_t oldest = Now() - INVITE_DAY_OFFSET * MILLISECONDS_PER_DAY;
    const auto take = [&](std::string_view line, const std::string& id, int64_t time)
    {
        // A mark exactly as old as the limit has already expired. One up to a day ahead is kept,
        // which allows for clocks that differ a little.
        if (time <= oldest || time > Now() + MILLISECONDS_PER_DAY) // A phone that was ahead wrote that.
            return;
        AddOrAssign(invitedFriendSet, id, time, std::less<>());
        platform::Log::Warning(platform::Format(line, id, time));
    };

    const std::string stored = UserConfig::Instance().GetKey(INVITED_LIST);
    // An entry that doesn't split into exactly two parts is skipped, which also covers an empty
    // setting.
    for (const std::string_view entry : StringHelper::Split(stored, ','))
        if (const std::vector<std::string_view> parts = StringHelper::Split(entry, ':'); parts.size() == 2)
            take("From UserConfig: {0} : {1}", std::string(parts[0]), ToLong(parts[1]));
    // The server's times are in seconds and the set's in milliseconds: 1,700,000,000 becomes
    // 1,700,000,000,000.
    for (const auto& [id, record] : ServerModel::Instance().adventure_invited_friend_set())
        take("From Server : {0} : {1}", id, ToLong(record->invited()) * MILLISECONDS_PER_SECOND);
}

std::string PopupFriendInvite::EncodingInvitedFriendList() const
{
    std::vector<std::string> entries;
    entries.reserve(invitedFriendSet.size());
    // Marks that were too old never entered the set at loading, so writing it back also drops them
    // from the stored text.
    for (const auto& [id, time] : invitedFriendSet)
        entries.push_back(platform::Format("{0}:{1}", id, time));
    return Join(entries, ",");
}

// The model tells whether it was granted. A claim that has failed is made again with the next invitation or
// opening.
void PopupFriendInvite::ClaimEarnedReward()
{
    // One claim runs at a time, and only for a step that is reached: a grade of 5 waits at a count
    // of 4 and is claimed at 5.
    if (_isClaiming || !RefWillRewardItem || RefWillRewardItem->StaticData()->grade > PrevInviteCount)
        return;
    _isClaiming = true;
    const auto show = platform::WhileAlive(this,
                                           [this](bool)
                                           {
                                               // Released only after the new status has come. Any
                                               // sooner, the model might not yet list the reward,
                                               // and the same step could be claimed again.
                                               _isClaiming = false;
                                               // Redraws without claiming, so if the next step is
                                               // earned too, it waits for the next invitation or
                                               // opening.
                                               ShowCount();
                                           });
    const auto claimed = [self = Ref(this), show](bool success)
    {
        // The rewards are taken even if the popup has gone by now. Only the new status depends on
        // it.
        if (success)
            TakeRewards();
        if (self)
            Server::Instance().friend_invite_campaign_status(request::Unseen(show));
    };
    Server::Instance().friend_invite_campaign(request::Surely(claimed), RefWillRewardItem->StaticData()->id);
}

void PopupFriendInvite::ShowCount()
{
    PrevInviteCount = InviteCount();
    UpdateView();
}

void PopupFriendInvite::UpdateView()
{
    // The shown count stays between 0 and the maximum: 35 invitations with a maximum of 30 read
    // "30/30".
    TXT_Invitable->text = platform::Format(
        "{0}/{1}", std::max(0, std::min(PrevInviteCount, MaxRewardInvitableCount)), MaxRewardInvitableCount);
    // Remembered before the reset, as UpdateStep compares against it to tell a change from a plain
    // redraw.
    const InviteRewardItem* previous = RefWillRewardItem.Get();
    // Has to be empty before the loop, in which the first step without a reward takes the place.
    RefWillRewardItem = nullptr;
    for (const Ref<InviteRewardItem>& step : RewardItems)
        UpdateStep(*step, previous);
    // Sorts the friends again, so that those newly marked move behind the others.
    _scrollView->Reset();
}

// `previous` was the current step until now.
void PopupFriendInvite::UpdateStep(InviteRewardItem& step, const InviteRewardItem* previous)
{
    // If the second of three steps was current and is now granted, the first rests as stamped, the
    // second plays its stamp and the third starts as the current one. On opening there is no
    // previous step, so each goes straight to its resting clip.
    if (IsRewarded(step.StaticData()->id))
    {
        step.SetState(EState::Rewarded);
        step.PlayAnim(previous == &step ? InviteRewardItem_Complete : InviteRewardItem_idle3);
        if (previous == &step)
        {
            SoundManager::Instance().Play("sfx_stamp");
            // Started only on the change from current to rewarded, so later redraws don't tell of
            // the gifts again.
            StartRoutine(CO_ShowRewardPopup());
        }
    }
    else if (!RefWillRewardItem)
    {
        step.SetState(EState::Current);
        // The start clip plays only when the place moves on from another step. A redraw of the
        // same step keeps it in its idle clip.
        step.PlayAnim(previous && previous != &step ? InviteRewardItem_Start : InviteRewardItem_idle2);
        RefWillRewardItem = &step;
    }
    else if (step.State() == EState::None)
        step.PlayAnim(InviteRewardItem_idle1);
    // A step that has never been current still has the state None here and shows neither
    // background.
    step.UpdateView();
}

platform::Routine PopupFriendInvite::CO_ShowRewardPopup()
{
    // Leaves the stamp's clip and sound 0.3 seconds before the gifts are told.
    co_await platform::Seconds(STAMP_TIME);
    NewGifts::Tell();
}
}
