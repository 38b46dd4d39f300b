// What the developer menu's buttons do.
#include "devtools/menu/DevEditor.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "lobby/profile/PopupFriendInvite.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/data/Preferences.h"
#include "platform/device/Log.h"
#include "platform/ui/DropDown.h"
#include "platform/ui/TextField.h"
#include "server/api/Server.h"
#include "server/api/ServerAppPort.h"
#include "server/model/ServerModel.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/story/Episode.h"
#include "server/statics/story/EpisodeCutscene.h"
#include "server/statics/story/Tutorial.h"
#include "services/ads/AdManager.h"
#include "shell/calls/CoverCall.h"
#include "shell/features/LobbyFeature.h"
#include "shell/ports/StageButtonPort.h"
#include "shell/system/PopupRealTimeMaintenance.h"
#include "tutorial/TutorialManager.h"
#include "versus/ports/LessonPort.h"

namespace game
{
using platform::JsonNode;
using platform::Log;
using ProjectExtensions::Locale;
using QELYAD::Ads::EMoPubAdType;
using QELYAD::Ads::EResult;
using ServerStatics::Episode;
using ServerStatics::EpisodeCutscene;

// ---- Stages

void DevEditor::GotoStage()
{
    // A typed 0 or -5 leads to stage 1.
    const int stage = std::max(QelExtensionMethod::ToInt(*ifStageId->text), 1);
    const auto ended = [this](bool)
    {
        // This and the steps after it run whether or not the call succeeded. PassNotices reads the
        // current stage from the server model, so it waits for the answer instead of running
        // beside the call.
        PassNotices();
        // There may be no lobby scene by the time of the answer; the panel is closed all the same.
        if (LobbyScene* lobby = LobbyScene::Instance())
        {
            lobby->OnMoveScreen(EPageType::HOME);
            lobby->ChangeScene(EScene::LOBBY, {}, {}, {}, true);
        }
        Close();
    };
    Server::Instance().stage_info_set(CoverCall(*this, ended), stage, Episode::GetEpisodeIDByStage(stage),
                                      true);
}

// Who leaps over notices of new items and scenes of the story counts as having been through them.
void DevEditor::PassNotices()
{
    // Looks at the stage before the current one: a player now at 21 has just finished 20. If an
    // unseen scene is found (-1 means none), "20" is stored as the last stage whose scene was
    // shown.
    if (const int before = ServerModel::Instance().currentStage() - 1;
        EpisodeCutscene::FindUnseen(before) != -1)
        Server::Instance().userflag_update({}, EUserFlag::USER_SHOW_CUTSCENE_STAGE, std::to_string(before));
    TutorialManager& tutorials = TutorialManager::Instance();
    const auto missed = tutorials.MissedGifts();
    for (const auto& row : missed)
        tutorials.RemoveAtClearList(row->id, true);
    // The text is built after the loop, so that one call carries the changes of all rows. Nothing
    // is sent if no row was missed.
    if (!missed.empty())
        Server::Instance().userflag_update({}, EUserFlag::TUTORIAL_CLEAR, tutorials.GetClearToString());
}

void DevEditor::ClearStage(int stars)
{
    // The number is taken once and passed on, so that the stars and the later move belong to the
    // same stage even if the model changes in between.
    const int stage = ServerModel::Instance().currentStage();
    const auto cleared = [this, stage](bool success)
    {
        // Clearing takes two calls, one after the other: the stars of this stage first, then the
        // move to the next. If the first fails, the player isn't moved and the panel stays open.
        if (success)
            MoveBehind(stage);
    };
    Server::Instance().stage_attr_set(CoverCall(*this, cleared), stage,
                                      JsonNode::Object().Set("star_cnt", std::to_string(stars)));
}

// The stage button's board was read at the player's arrival.
void DevEditor::MoveBehind(int stage)
{
    const auto ended = [this](bool)
    {
        // Goes by the call's end and not by its success, so the button is brought back to the
        // player's stage in both cases.
        StageButtonPort::Current().ReturnToOwnStage();
        Close();
    };
    Server::Instance().stage_info_set(CoverCall(*this, ended), stage + 1,
                                      Episode::GetEpisodeIDByStage(stage + 1), true);
}

void DevEditor::ClearWinningStreak() const
{
    Log::Error("[DevEditor] winningstreak_del API가 삭제되었습니다.");
    // No server call is made here. The tester gets a log entry and a toast, and the panel stays
    // open.
    PopupNoticeText::Toast(Locale("DEV_NO_STREAK_CALL"));
}

// ---- What is remembered

void DevEditor::ClearLocalCache()
{
    // This empties the whole store of preferences and not just what the menu has written. The
    // icons are refreshed afterwards.
    platform::Preferences::Current().DeleteAll();
    LobbyFeature::RefreshIcon(ESideUIType::ALL);
    Close();
}

void DevEditor::InitTutorial()
{
    Server& server = Server::Instance();
    const auto ended = [](bool) { ServerAppPort::Current().GotoTitle(); };
    // The three calls have no callbacks of their own. They go out as one batch, so that a single
    // cover and a single answer serve them all, and the title is entered only after that, on
    // success or failure.
    server.batch(CoverCall(*this, ended),
                 JsonNode::Array({server.reward_delete({}, "tutorial", true),
                                  server.userflag_del({}, {std::string(EUserFlag::TUTORIAL_CLEAR)}, true),
                                  server.royal_tutorial_reset({}, true)}));
    // Closes at once, while the batch still runs; its callback captures nothing of the panel.
    Close();
}

void DevEditor::CompleteVersusTutorial() const
{
    const std::string stored = ServerModel::Instance().GetUserFlag(EUserFlag::TUTORIAL_CLEAR);
    std::vector<std::string> ids;
    const auto add = [&ids](std::string_view id)
    {
        // Skips empty pieces and repeated ids and keeps the order: a stored "3,,3,7" gives 3 and
        // 7, and then come those lessons that aren't there yet.
        if (!id.empty() && std::ranges::find(ids, id) == ids.end())
            ids.emplace_back(id);
    };
    std::ranges::for_each(StringHelper::Split(stored, ','), add);
    // Both ends are included.
    for (int lesson = LessonPort::FIRST; lesson <= LessonPort::LAST; ++lesson)
    {
        add(std::to_string(lesson));
        TutorialManager::Instance().RemoveAtClearList(lesson, true); // The game asks him, not the server.
    }
    // The text sent holds the ids stored before as well as the lessons, so tutorials already done
    // are not dropped from it.
    Server::Instance().userflag_update({}, EUserFlag::TUTORIAL_CLEAR, QelExtensionMethod::Join(ids, ","));
}

// ---- Ads

void DevEditor::ShowRewardVideo()
{
    const auto ended = [this](EResult result)
    {
        Log::Info("[DevEditor] - RewardVideo Callback Rewarded!");
        PopupSimple::Alert(Locale("DEV_REWARD_VIDEO_DONE", platform::EnumName(result)));
        Close();
    };
    // The numbers are the same as in this type's row of TEST_ADS in the plugin test, as are those
    // of the interstitial below.
    AdManager::Instance().ShowAd(EMoPubAdType::REWARDED_VIDEO, 1, 1, ended);
}

void DevEditor::ShowInterstitial()
{
    const auto ended = [this](EResult result)
    {
        Log::Info("[DevEditor] - Interstitial Callback");
        // The callback runs for any result, and the alert names the one that came.
        PopupSimple::Alert(Locale("DEV_INTERSTITIAL_DONE", platform::EnumName(result)));
        Close();
    };
    AdManager::Instance().ShowAd(EMoPubAdType::INTERSTITIAL_AD, 2, 2, ended);
}

void DevEditor::ClearAds()
{
    Server& server = Server::Instance();
    const auto ended = [this](bool)
    {
        // The local waiting times are dropped only when the batch has ended, whatever its success,
        // and the panel closes with them.
        AdManager::Instance().ClearCoolTime();
        Close();
    };
    server.batch(CoverCall(*this, ended),
                 JsonNode::Array({server.ads_get_ad_info({}, true), server.ads_del_user_ad_info({}, true)}));
}

// ---- Popups

void DevEditor::ShowInvitations()
{
    // The popup waits for the campaign's status, while the panel closes at once. A failed call
    // opens the popup too.
    const auto ended = [](bool) { PopupManager::Instance().Show<PopupFriendInvite>(); };
    Server::Instance().friend_invite_campaign_status(CoverCall(*this, ended));
    Close();
}

void DevEditor::PlayCutscene() const
{
    const int chosen = Control<platform::DropDown>("OBJ_Cutscene/DROP_Cutscene").chosen;
    // The list is fetched anew and has to match the one FillCutscenes made the options from. The
    // range test turns away a negative choice as well as an index beyond the list; std::ssize is
    // signed, so a negative index compares as expected.
    const std::vector<EpisodeCutscene::Condition> scenes = EpisodeCutscene::GetConditions();
    if (chosen >= 0 && chosen < std::ssize(scenes))
        PopupManager::Instance().Show("PopupSnsEpisode", {}, {},
                                      QELCommon::Hash("KEY_TEST_EPISODE", scenes[chosen].first));
}

void DevEditor::ShowMaintenance(std::string_view textKey)
{
    PopupRealTimeMaintenance::Tell(Locale(textKey));
}

// ---- Games against others

void DevEditor::SetVersusGames(int games)
{
    // The flag holds text, so the buttons store "1", "3" or "5".
    Server::Instance().userflag_update({}, EUserFlag::ROYAL_TEST_CNT, std::to_string(games));
}
}
