// The ways into a match.
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/ScreenCover.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/ports/GuildPagePort.h"
#include "platform/ui/Button.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/service/Systems.h"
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

namespace
{
constexpr int PRACTICE_BOTS = 10;

// True, and says so, while the service is switched off.
bool IsInMaintenance(std::string_view service, std::string_view text)
{
    if (ServerStatics::Systems::GetValue(service) != "0")
        return false;
    PopupRealTimeMaintenance::Tell(Locale(text));
    return true;
}

bool IsInChat()
{
    const WebsocketClient& client = WebsocketClient::Instance();
    return client.IsConnected() && client.CurrentTopicCount() > 0;
}

// The server can be reached, but doesn't let him into his guild's chat.
bool IsShutOut()
{
    return WebsocketClient::Instance().IsConnected() && !IsInChat();
}
}

void PageBlitz::OnClickQuickMatch()
{
    BlitzManager::Instance().Clear();
    if (IsInMaintenance(WebsocketClient::KEY_QUICK_GAME_ENABLE, "POPUP_REALTIME_CHECK_QUICKMATCH_DESC"))
        return;
    if (!LessonPort::Current().CheckTutorial())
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
        match.StartRoutine(match.CO_StartQuickStart()); // It goes on when the player leaves this page.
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
    if (!LessonPort::Current().CheckTutorial())
        return Tell(Locale("TOAST_TEXT_TUTORIAL_PLZ"));
    if (!PlayerHasGuild())
        return Tell(Locale("CANNOT_PLAY_FRIENDLY_ROYAL_WITHOUT_FAMILY"));

    PopupManager::Instance().Clear();
    StartRoutine(CO_SendFriendMatch());
}

// The match begins with the message that comes back through the guild's chat. Who turns the page meanwhile
// has changed his mind.
Routine PageBlitz::CO_SendFriendMatch()
{
    constexpr double PATIENCE = 6; // seconds
    constexpr double ANSWER_PATIENCE = 5;
    ScreenCover cover(ScreenCover::DIMMED);
    cover.Tell(Locale("ROYAL_READY_FOR_FRIENDLY"));
    AwaitedCallbacks refreshed; // Without an answer about his league he plays all the same.
    Server::Instance().royalranking(request::Unseen(refreshed.Expect()));
    co_await refreshed.Wait(ANSWER_PATIENCE);

    FamilyChatManager& chat = FamilyChatManager::Instance();
    const auto line = chat.HoldLine();
    co_await platform::Until(IsInChat, PATIENCE);
    bool hasRoom = false; // If he loses it again, the match tells him.
    if (IsInChat())
    {
        chat.SendCreateFriendlyRoyal();
        const auto isDecided = [&hasRoom]
        {
            const BlitzManager& match = BlitzManager::Instance();
            const bool isLost = hasRoom && !match.IsOnline();
            hasRoom |= match.IsOnline();
            return match.IsWaiting() || isLost;
        };
        co_await platform::Until(isDecided, ANSWER_PATIENCE);
    }
    if (hasRoom)
        co_return;
    if (IsShutOut()) // He hears it here if his guild has sent him away.
    {
        AwaitedCallbacks loaded;
        GuildPagePort::Current().LoadFamilyData(loaded.Expect());
        co_await loaded.Wait(ANSWER_PATIENCE);
    }
    cover.Lift();
    BlitzManager::Instance().Disconnect(true);
    if (!PlayerHasGuild())
        co_return;
    PopupSimple::Alert(Locale("CANNOT_PLAY_FRIENDLY_ROYAL_WITHOUT_CONNECTION"), {},
                       [](const HashtablePtr&) { BlitzManager::Instance().Clear(); });
}

void PageBlitz::OnClickOfflineMode()
{
    BlitzManager::Instance().Clear();
    if (!LessonPort::Current().CheckTutorial())
        return Tell(Locale("TOAST_TEXT_TUTORIAL_PLZ"));
    BlitzManager::Instance().StartPractice(PRACTICE_BOTS);
}

void PageBlitz::Tell(const std::string& text) const
{
    constexpr float ABOVE_BUTTON = 20;
    const float y = BTN_FriendMatch->GetObject().WorldPosition().y + ABOVE_BUTTON;
    PopupNoticeText::ToastAt(text, y);
}
}
