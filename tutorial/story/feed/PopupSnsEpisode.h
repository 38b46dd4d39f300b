#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "server/statics/table/Rows.h"

namespace platform
{
class Picture;
class Skeleton;
}

namespace game
{
namespace ServerStatics
{
struct Episode;
struct EpisodeComment;
}
class PageCutscene;
class SnsEpisodeScrollVeiw;

// The friends' feed: a post for each episode, with comments that come as its stages are cleared. What is
// new in it plays when it is opened for that: an episode ends in its scene, a comment in its gift.
class PopupSnsEpisode final : public QelPopup
{
public:
    static constexpr std::string_view KEY_OPEN_EPISODE = "KEY_OPEN_EPISODE"; // True: an episode has a scene.
    static constexpr std::string_view KEY_ENABLE_REWARD = "KEY_ENABLE_REWARD"; // True: a comment has a gift.
    // The comment that has the gift.
    static constexpr std::string_view KEY_REWARD_SNS_ID = "KEY_REWARD_SNS_ID";
    // A stage, whose scene is played.
    static constexpr std::string_view KEY_TEST_EPISODE = "KEY_TEST_EPISODE";

    static void OpenPopup(const Closed& closed = {}, const HashtablePtr& param = {});

    ServerStatics::RowList<ServerStatics::Episode> epiDataList; // One for each row of the list.
    ServerStatics::RowList<ServerStatics::EpisodeComment> epiCommentList;

    SnsEpisodeScrollVeiw& scroll() const { return *_scroll; }
    // Each motion is played once; what has failed may be tried again.
    bool isOpenMotion = false;
    bool isRewardMotion = false;
    void ClaimReward();
    // That of the scene which is due, else the player's own.
    int EpisodeInFront() const;

    // Shows the whole picture of an episode, until it is tapped.
    void ShowFull(const ServerStatics::RowPtr<ServerStatics::Episode>& episode);
    // Plays the scene of the player's stage, if he hasn't seen it.
    void EnableCutscene() { EnableCutscene(false); }
    void FadeBg(bool isDark); // Darkens what a post's own dim doesn't reach.

    void PrevOpen() override;
    void PostOpen() override;
    void PrevClose() override;
    void OnButtonEvent(platform::Button& button) override;
    bool OnAndroidBackbutton() override;
    void OnDestroyed() override;

private:
    static platform::Task<> OpenWithArt(Closed closed, HashtablePtr param);
    void SetData();
    void EnableCutscene(bool isTest);
    void OnCompleteCutscene(int seenUpTo, const std::string& reward);
    void HideFull();
    platform::Routine Co_LoadEpisodeImage(ServerStatics::RowPtr<ServerStatics::Episode> episode);

    platform::Ref<platform::Object> OBJ_SnsList;
    platform::Ref<platform::Object> OBJ_FullView;
    platform::Ref<platform::Button> BTN_FullView;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_Episode;
    platform::Ref<platform::Picture> IMG_CharacterBG; // Shown where the episode has no moving character.
    platform::Ref<platform::Skeleton> ANI_Character;
    platform::Ref<SnsEpisodeScrollVeiw> _scroll;
    int rewardId = 0; // The comment whose gift is still to be claimed.
};
}
