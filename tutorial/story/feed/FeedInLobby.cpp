// What is new in the feed comes to the player with a letter, out of which the feed opens.
#include "framework/core/text/QELCommon.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/ScreenCover.h"
#include "server/model/ServerModel.h"
#include "server/records/stages/LastReplyReward.h"
#include "server/statics/story/EpisodeComment.h"
#include "server/statics/story/EpisodeCutscene.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "tutorial/story/feed/PopupSnsEpisode.h"
#include "tutorial/story/feed/SnsAlarmAnim.h"

namespace game
{
using QELCommon::Hash;
using namespace ServerStatics;

namespace
{
int OwnStageAtHome()
{
    return ServerModel::Instance().currentStage();
}

class FeedInLobby final : public LobbyFeature
{
    // Which gifts the player has had comes as he signs in, unless that call has failed.
    void Refresh(AwaitedCallbacks& answers) override
    {
        // The record serves as the sign that the gifts are known: while it is null, each refresh
        // asks for them again, and `answers` is given one more reply to expect.
        if (!ServerModel::Instance().last_reply_reward())
            EpisodeComment::LoadClaimed(answers.Expect());
    }
};

// Lasts until the letter has gone or a popup has opened, such as the feed itself, and covers the
// screen for that long. The letter's callback holds the parameters too, so they live until it is
// tapped, even if this routine has ended.
platform::Routine Co_Announce(HashtablePtr news, bool isNewEpisode)
{
    const ScreenCover cover(ScreenCover::UNSEEN);
    SnsAlarmAnim::Show([news] { PopupSnsEpisode::OpenPopup({}, news); }, isNewEpisode);
    while (SnsAlarmAnim::IsPlaying() && PopupManager::Instance().hasNoPopup())
        co_await platform::NextFrame();
}

class NewScene final : public Due
{
    // FindUnseen gives the stage of a scene, or -1 for none. The parameter KEY_OPEN_EPISODE later
    // sets isOpenMotion in the feed, which then puts that scene's episode in front.
    bool IsDue() const override { return EpisodeCutscene::FindUnseen(OwnStageAtHome()) != -1; }
    Routine Co_Show() override { return Co_Announce(Hash(PopupSnsEpisode::KEY_OPEN_EPISODE, true), true); }
};

class GiftOfComment final : public Due
{
    bool IsDue() const override { return EpisodeComment::GetRewardIdByStage(OwnStageAtHome()) != -1; }
    Routine Co_Show() override
    {
        // The comment is looked up again when the letter is shown, as it may have changed since
        // IsDue. Its number travels with the parameters: PrevOpen stores it as rewardId, and
        // ClaimReward sends it to the server.
        const int comment = EpisodeComment::GetRewardIdByStage(OwnStageAtHome());
        return Co_Announce(
            Hash(PopupSnsEpisode::KEY_ENABLE_REWARD, true, PopupSnsEpisode::KEY_REWARD_SNS_ID, comment),
            false);
    }
};

JOINS_LOBBY(FeedInLobby, {})
IS_DUE(NewScene, {.page = EPageType::HOME, .order = 30})
IS_DUE(GiftOfComment, {.page = EPageType::HOME, .order = 40})
}
}
