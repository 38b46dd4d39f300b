// The ways into a match.
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/ScreenCover.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/page/PageFamilyManager.h"
#include "platform/ui/Button.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/service/Systems.h"
#include "shell/lobby/Lobby.h"
#include "shell/system/PopupRealTimeMaintenance.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/PlayersOwn.h"
#include "versus/match/SearchCover.h"
#include "versus/match/offline/OfflineSocket.h"
#include "versus/match/rules/BlitzConfig.h"
#include "versus/page/PageBlitz.h"
#include "versus/ports/LessonPort.h"

namespace game
{
using platform::Routine;
using ProjectExtensions::Locale;
using QELCommon::Hash;

namespace
{
constexpr int PRACTICE_BOTS = 10;

// True, and says so, while the service is switched off.
bool IsInMaintenance(std::string_view service, std::string_view text)
{
    if (ServerStatics::Systems::GetValue(service) != "0")
        return false;
    PopupManager::Instance().Show<PopupRealTimeMaintenance>(
        {}, {}, Hash(PopupRealTimeMaintenance::KEY_TEXT_CONTENTS, Locale(text)));
    return true;
}
}

void PageBlitz::OnClickQuickMatch()
{
    prevScore = PlayersOwnLeagueScore();
    BlitzManager::Instance().Clear();
    if (IsInMaintenance(WebsocketClient::KEY_QUICK_GAME_ENABLE, "POPUP_REALTIME_CHECK_QUICKMATCH_DESC"))
        return;
    if (!CheckTutorial())
        return LessonPort::Current().ShowLessons();
    EnterQuickMatch();
}

// A new player's first matches are rooms of bots: he learns there what the real ones ask of him.
void PageBlitz::EnterQuickMatch()
{
    BlitzManager& match = BlitzManager::Instance();
    const int tests =
        QelExtensionMethod::ToInt(ServerModel::Instance().GetUserFlag(EUserFlag::ROYAL_TEST_CNT));
    if (tests >= BlitzConfig::ROYAL_TEST_CNT)
    {
        match.StartRoutine(match.CO_StartQuickStart()); // it goes on when the player leaves this page
        return;
    }
    SearchCover::Show(Locale("ROYAL_READY_FOR_QUICKMATCH"));
    match.StartOfflineMode(BlitzManager::Offline_RoyalTest, OfflineSocket::TOTAL_BOT_NUMBER);
    match.Offline()->StartOfflineRoyalTest();
}

void PageBlitz::OnClickFriendMatch()
{
    BlitzManager::Instance().Clear();
    if (IsInMaintenance(WebsocketClient::KEY_FAMILY_GAME_ENABLE, "POPUP_REALTIME_CHECK_FRIENDLYMATCH_DESC") ||
        IsInMaintenance(WebsocketClient::KEY_FAMILY_CHAT_ENALBE, "POPUP_REALTIME_CHECK_CHATTING_DESC"))
        return;
    if (!CheckTutorial())
        return Tell(Locale("TOAST_TEXT_TUTORIAL_PLZ"));
    const auto guild = ServerModel::Instance().family_info();
    if (!guild || !guild->hasFamily())
        return Tell(Locale("CANNOT_PLAY_FRIENDLY_ROYAL_WITHOUT_FAMILY"));

    PopupManager::Instance().Clear();
    SearchCover::Show(Locale("ROYAL_READY_FOR_FRIENDLY"));
    Server::Instance().royalranking(request::Surely(
        [page = platform::Ref(this)](bool)
        {
            if (page)
                page->StartRoutine(page->CO_SendFriendMatch());
        }));
}

// The match begins with the message that comes back through the guild's chat.
Routine PageBlitz::CO_SendFriendMatch()
{
    constexpr int PATIENCE = 6; // seconds
    constexpr float ANSWER_PATIENCE = 5;
    // Who comes straight from the guild's page keeps its line, which that page would cut as he arrives here.
    if (PageFamilyManager* guildPage = PageFamilyManager::Instance())
        guildPage->SetPrevFamilyPage(false);
    FamilyChatManager& chat = FamilyChatManager::Instance();
    StartRoutine(chat.Connect());
    for (int waited = 0; waited < PATIENCE; ++waited)
    {
        if (WebsocketClient::Instance().IsConnected() && WebsocketClient::Instance().CurrentTopicCount() > 0)
        {
            chat.SendCreateFriendlyRoyal();
            co_await platform::Seconds(ANSWER_PATIENCE);
            co_return SearchCover::Hide(); // the waiting room has done so, if it has come
        }
        co_await platform::Seconds(1);
    }
    SearchCover::Hide();
    BlitzManager::Instance().Disconnect(true);
    PopupSimple::Alert(Locale("CANNOT_PLAY_FRIENDLY_ROYAL_WITHOUT_CONNECTION"), {},
                       [](const HashtablePtr&) { BlitzManager::Instance().Clear(); });
}

void PageBlitz::OnClickOfflineMode()
{
    BlitzManager::Instance().Clear();
    if (!CheckTutorial())
        return Tell(Locale("TOAST_TEXT_TUTORIAL_PLZ"));
    StartRoutine(Co_Practice());
}

// No game can begin while the points of the last one still fly.
Routine PageBlitz::Co_Practice()
{
    const ScreenCover cover(ScreenCover::UNSEEN);
    co_await platform::Until([] { return !Lobby::Instance()->IsProgressChange(); });
    BlitzManager::Instance().StartPractice(PRACTICE_BOTS);
}

void PageBlitz::Tell(const std::string& text) const
{
    constexpr float ABOVE_BUTTON = 20;
    const float y = BTN_FriendMatch->GetObject().WorldPosition().y + ABOVE_BUTTON;
    PopupNoticeText::ToastAt(text, y);
}
}
