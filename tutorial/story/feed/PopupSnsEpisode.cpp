/*
 * Shows the story feed as a popup: a list of posts, the whole picture of one post, the scenes of
 * the story and the gift for a comment. Opening first fetches the bundle with the pictures, then
 * PrevOpen reads the parameters and fills the list. Two flags carry what is due, isOpenMotion for
 * a scene and isRewardMotion with rewardId for a gift, and a failed server call sets them again.
 * The lobby behind is hidden once the feed has opened, and has to come back both on closing and on
 * destruction.
 */
#include "tutorial/story/feed/PopupSnsEpisode.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/story/Episode.h"
#include "server/statics/story/EpisodeComment.h"
#include "server/statics/story/EpisodeCutscene.h"
#include "shell/calls/CoverCall.h"
#include "shell/lobby/Lobby.h"
#include "shell/rewards/PopupCommonReward.h"
#include "shell/rewards/PopupStarArriveReward.h"
#include "tutorial/story/feed/FeedArt.h"
#include "tutorial/story/feed/SnsEpisodeScrollVeiw.h"
#include "tutorial/story/scene/PageCutscene.h"

namespace game
{
using platform::Sprite;
using platform::Texture;
using QELCommon::Hash;
using TransformExtention::SetActive;
using namespace ServerStatics;

FIELDS(PopupSnsEpisode, OBJ_SnsList, OBJ_FullView, BTN_FullView, BTN_Close, IMG_BG, IMG_Episode,
       IMG_CharacterBG, ANI_Character, _scroll)
TEMPLATE(PopupSnsEpisode, "Prefab/Popup/PopupSnsEpisode/PopupSnsEpisode")

namespace
{
// The feed hides the lobby, which then needn't be drawn. While the scene changes, that is the lobby's own
// business.
void ShowLobbyBehindFeed(bool isShown)
{
    Lobby* lobby = Lobby::Instance();
    // The feed can also be destroyed by a change of scene, when the lobby may be missing or busy.
    // Nothing is switched then.
    if (lobby && !lobby->IsProgressChange() && lobby->CurrSceneType() == EScene::LOBBY)
        lobby->SetVisibleLobby(isShown);
}
}

void PopupSnsEpisode::OpenPopup(const Closed& closed, const HashtablePtr& param)
{
    OpenWithArt(closed, param);
}

// The frame that opens it doesn't wait for the file of its pictures.
platform::Task<> PopupSnsEpisode::OpenWithArt(Closed closed, HashtablePtr param)
{
    const ScreenCover cover(ScreenCover::UNSEEN);
    co_await AssetBundleManager::Instance().GetAssetBundleAsync(FeedArt::BundlePath());
    PopupManager::Instance().ShowUnlessOpen<PopupSnsEpisode>(closed, param);
}

// The flags have to be read before the list is reset: the list gets this popup, and EpisodeInFront
// depends on isOpenMotion. The data has to be there by then as well. The last call starts a scene
// only if the parameters name one under KEY_TEST_EPISODE.
void PopupSnsEpisode::PrevOpen()
{
    QelPopup::PrevOpen();
    isOpenMotion = GetParam<bool>(KEY_OPEN_EPISODE);
    isRewardMotion = GetParam<bool>(KEY_ENABLE_REWARD);
    rewardId = GetParam<int>(KEY_REWARD_SNS_ID);
    HideFull();
    SetData();
    _scroll->Reset(*this);
    EnableCutscene(true);
}

// Until now the lobby has shone through.
void PopupSnsEpisode::PostOpen()
{
    ShowLobbyBehindFeed(false);
}

void PopupSnsEpisode::SetData()
{
    epiDataList = Episode::GetEnabledAllEPisode();
    epiCommentList = EpisodeComment::GetEnabledAllEPiCommnet();
}

// The lobby comes back before the closing begins, so that there is something to see behind the
// feed as it goes.
void PopupSnsEpisode::PrevClose()
{
    ShowLobbyBehindFeed(true);
    QelPopup::PrevClose();
}

// Popups can also go without having been closed.
void PopupSnsEpisode::OnDestroyed()
{
    ShowLobbyBehindFeed(true);
    // The bundle is let go here and not in PrevClose, because the posts are still on the screen
    // while the feed closes.
    AssetBundleManager::Instance().RemoveAssetBundle(FeedArt::BundlePath());
}

void PopupSnsEpisode::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get())
        Close();
    else if (&button == BTN_FullView.Get())
        HideFull();
}

// The key does one thing at a time. During a scene it is swallowed, with the whole picture open it
// leads back to the list, and otherwise the base class decides.
bool PopupSnsEpisode::OnAndroidBackbutton()
{
    if (PageCutscene::IsCutsceneEnable())
        return true;
    if (!OBJ_FullView->IsActive() || !TakesBackKey())
        return QelPopup::OnAndroidBackbutton();
    HideFull();
    return true;
}

// The result is an episode, found by a stage. At stage 120 with an unseen scene of stage 100, it
// is the episode of stage 100; once isOpenMotion is off, or when nothing is unseen, it is that of
// stage 120.
int PopupSnsEpisode::EpisodeInFront() const
{
    const int own = ServerModel::Instance().currentStage();
    const int scene = isOpenMotion ? EpisodeCutscene::FindUnseen(own) : -1;
    return Episode::GetEpisodeIDByStage(scene == -1 ? own : scene);
}

void PopupSnsEpisode::FadeBg(bool isDark)
{
    platform::Tween::Fade(IMG_BG->GetObject(), isDark ? 0.6f : 0.f, 1);
}

// ---- The scene

void PopupSnsEpisode::EnableCutscene(bool isTest)
{
    const int own = ServerModel::Instance().currentStage();
    const int due = EpisodeCutscene::FindUnseen(own);
    if (isTest ? !HasParam(KEY_TEST_EPISODE) : due == -1)
        return;
    auto& page = platform::Instantiate<PageCutscene>(PageCutscene::PATH, &GetObject());
    // Subscribes before the scene is set up, so that one which ends during InitializeCutscene is
    // heard, too. For a scene due at stage 100 seenUpTo is 100, even if the player is at 120; a
    // test reports his own stage. If the scene is still due at its end, nothing is reported and
    // the flag is set again.
    page.OnCompleteCutscene().Subscribe(*this,
                                        [this, seenUpTo = isTest ? own : due](PageCutscene* ended)
                                        {
                                            if (ended->IsStillDue)
                                                isOpenMotion = true;
                                            else
                                                OnCompleteCutscene(seenUpTo, ended->NeedHeartReward);
                                        });
    page.InitializeCutscene(isTest ? GetParam<int>(KEY_TEST_EPISODE) : due);
}

// Stores on the server how far the scenes have been seen, and decides afterwards. On success the
// feed closes, at once or, if there is a reward, when the popup that shows it has been closed. On
// failure it stays open. The closing is bound to the life of the feed, as the reward's popup may
// outlast it.
void PopupSnsEpisode::OnCompleteCutscene(int seenUpTo, const std::string& reward)
{
    const auto closeFeed = platform::WhileAlive(this, [this](const HashtablePtr&) { Close(); });
    const auto ended = [this, reward, closeFeed](bool success)
    {
        if (!success)
            isOpenMotion = true; // The scene is still due.
        else if (reward.empty())
            Close();
        else
            PopupCommonReward::Show({.reward = reward, .desc = ProjectExtensions::Locale("POPUP_QUIB_STAR")},
                                    closeFeed);
    };
    Server::Instance().userflag_update(request::Leavable(CoverCall(*this, ended)),
                                       std::string(EUserFlag::USER_SHOW_CUTSCENE_STAGE),
                                       std::to_string(seenUpTo));
}

// ---- The gift of a comment

// The comment's number goes with the call, so that nothing claims it twice, and comes back if that fails.
void PopupSnsEpisode::ClaimReward()
{
    isRewardMotion = false;
    // With rewardId 7, the first call takes 7 and leaves 0, and a second one before the answer
    // finds 0 and returns. If the claim fails, the 7 is put back together with the flag, so the
    // player can try again.
    const int id = std::exchange(rewardId, 0);
    if (id == 0)
        return;
    const auto ended = [this, id](bool success)
    {
        if (!success)
        {
            rewardId = id;
            isRewardMotion = true;
            return;
        }
        // The feed closes along with the popup of the gift, provided that it still exists by then.
        const auto closed = platform::WhileAlive(this, [this](const HashtablePtr&) { Close(); });
        PopupManager::Instance().Show<PopupStarArriveReward>(
            {}, closed, Hash(PopupStarArriveReward::KEY_REWARD_TYPE, ERewardBoxType::SNS), false);
    };
    Server::Instance().murlefeed_reply_reward(CoverCall(*this, ended), id);
}

// ---- The whole picture

void PopupSnsEpisode::ShowFull(const RowPtr<Episode>& episode)
{
    StartRoutine(Co_LoadEpisodeImage(episode));
}

void PopupSnsEpisode::HideFull()
{
    OBJ_SnsList->SetActive(true);
    OBJ_FullView->SetActive(false);
    // The home page still shows the picture of the player's own episode.
    const Texture shown = IMG_Episode->sprite->Texture();
    // There may be no picture yet, as PrevOpen calls this before one has been shown. The
    // comparison finds the home page's picture by the player's stage; unloading that one would
    // take it away from the lobby as well.
    if (shown && shown != Episode::GetEpisodeBgImage(nullptr, ServerModel::Instance().currentStage()))
        shown.Unload();
    // Has to follow the unloading, or the widget would go on pointing at a texture that is gone.
    // The texture is read from this sprite above, so it can't be emptied sooner.
    IMG_Episode->sprite = Sprite();
}

// The episode is held by value, since the caller's reference may end while the picture loads. The
// list stays in view until everything is set, and the two views are exchanged last, so the player
// doesn't see a half-filled page.
platform::Routine PopupSnsEpisode::Co_LoadEpisodeImage(RowPtr<Episode> episode)
{
    const ScreenCover cover(ScreenCover::UNSEEN);
    const Texture background = Episode::GetEpisodeBgImage(episode, -1);
    if (background)
        co_await background.Preload();
    const auto figure = Episode::GetEpisodeCharacterSk(episode, -1);
    // A moving figure goes before a still one. With a skeleton, the still picture isn't even
    // looked up and its widget is hidden; without one, the skeleton's widget is hidden and its
    // data set to null, so that no figure of an earlier post is kept.
    const Texture still = figure ? Texture() : Episode::GetEpisodeCharacterImage(episode, -1);

    IMG_Episode->sprite = background ? Sprite::Whole(background) : Sprite();
    IMG_CharacterBG->sprite = still ? Sprite::Whole(still) : Sprite();
    SetActive(IMG_CharacterBG.Get(), static_cast<bool>(still));
    SetActive(ANI_Character.Get(), figure != nullptr);
    ANI_Character->SetData(figure);
    if (figure)
        ANI_Character->Play("idle", true);
    OBJ_SnsList->SetActive(false);
    OBJ_FullView->SetActive(true);
}
}
