// The friends' feed: what it gives to whoever follows their story. The scenes that a player has seen are a
// flag of his, which the game sets.
#include "server/statics/events/EventReward.h"
#include "server/statics/story/EpisodeComment.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::EpisodeComment;
using game::ServerStatics::EventReward;

constexpr int WELCOME_GIFT = 9002;
constexpr int COMMENT_GIFTS = 9003; // Given one after the other, again and again.

// The comments with gifts, in the order in which a player reaches them.
std::vector<EpisodeComment> Comments(const Call& call)
{
    auto comments = call.tables.Rows<EpisodeComment>("episode_comment");
    std::erase_if(comments, [](const EpisodeComment& row)
                  { return row.type != static_cast<int>(EpisodeComment::ECommentType::COMMENT); });
    return comments;
}

std::string Gift(const Call& call, int kind, size_t number)
{
    auto gifts = call.tables.Rows<EventReward>("event_reward");
    std::erase_if(gifts, [kind](const EventReward& row) { return row.event_id != kind; });
    Require(!gifts.empty(), "event_reward has no gifts of the story");
    return gifts[number % gifts.size()].reward_items1;
}

void ShowLatestGift(Call& call)
{
    int latest = 0;
    for (const EpisodeComment& comment : Comments(call))
        if (comment.stage <= call.Me().storyGiftsUpTo)
            latest = comment.id;
    call.Answer("last_reply_reward", Record({{"id", latest}}));
}

// The friends ask for his name, and welcome him the first time.
void Welcome(Call& call)
{
    Rename(call);
    if (std::exchange(call.Me().isFriendOfStory, true))
        return;
    call.Reward(Gift(call, WELCOME_GIFT, 0));
    ShowGoods(call);
}

void PayForComment(Call& call)
{
    Player& me = call.Me();
    const auto comments = Comments(call);
    const auto comment = std::ranges::find(comments, call.Number("reward_id"), &EpisodeComment::id);
    Require(comment != comments.end() && comment->stage <= me.stage, "he hasn't reached that comment");
    Require(comment->stage > me.storyGiftsUpTo, "he has had its gift", Refusal::ALREADY_RECEIVED);
    me.storyGiftsUpTo = comment->stage;
    call.Reward(Gift(call, COMMENT_GIFTS, comment - comments.begin()));
    ShowGoods(call);
    ShowLatestGift(call);
}

// Developers want them all again.
void ForgetGifts(Call& call)
{
    call.Me().storyGiftsUpTo = 0;
    ShowLatestGift(call);
}

const Handlers STORY{
    {MURLEFEED_INIT, Welcome},
    {MURLEFEED_REPLY_REWARD, PayForComment},
    {MURLEFEED_HISTORY, ShowLatestGift},
    {MURLEFEED_DEL_REWARD_HISTORY, ForgetGifts},
};
}
}
