#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/JsonNode.h"

#include <string>
#include <string_view>

// The one place through which the game reports what the player does: as stats to the game server, as
// analytics events and as attribution events. Nobody waits for an answer. A stat whose answer is lost is sent
// once more, and so may arrive twice.
namespace game::AnalyticsHelper
{
// The last completed purchase: the store fills it, and its report empties it.
struct Receipt
{
    std::string IAPOrderId;
    std::string IAPData; // What the store has signed.
    std::string IAPSignature;
    double IAPTime = 0; // In milliseconds since 1970.

    JSON_FIELDS(IAPOrderId, IAPData, IAPSignature, IAPTime)
};

void Initialize();         // Attribution events are dropped before this.
bool IsFirstRunToday();    // Known from SendAppLaunch on.
const std::string& ADID(); // The device's advertising id; empty until it has come.
Receipt& LastReceipt();

// ---- Stats wait in a queue until one of the two flushes
void AddBatchCall(platform::JsonNode entry);
// Moves the stats, with the counts of what was opened, into an array that the caller sends as a batch.
void FlushBatchedCalls(platform::JsonNode& outCalls);
// Sends the stats as a batch of their own. The counts stay.
void FlushBatchedCallsNow();

// ---- Start-up
void InitFunnel(std::string_view value); // How far the player has come in his first start.
void SNSLoginTry();
void SNSLoginComplete();
void SendGameServerLogin();
void SendAppLaunch();
void SendDownloadStart();
void SendDownloadEnd();
void SendIntroStart();
void SendIntroEnd();
void SendLobbyOpened();

// ---- Stages. The ends of those of the top league are not reported.
void SendIngameStarted();
void SendIngameFinished();
void SendIngameClear(int playedLevel, int tryingCount); // Goes by the model, which has moved on by then.
void SendIngameFailure(int playedLevel);
void SendIngameCancelled(int playedLevel);

// ---- Shop and offers
void SendShopOpened(std::string_view from);
void SendShopSelected(int paymentId);
// Also counts the purchase in the model, unless the server's own count has come with the credit.
void SendShopPaid(int paymentId, bool isCounted = false);
void SendOfferOpened(std::string_view from);
void SendOfferSelected(int paymentId);
void SendOfferPaid(int paymentId);
void ShopFunnelInit();
void ShopFunnelTouchProduct(int paymentId);

// ---- Friends
void Friends_Count(); // Reported at the first start of a day only.
void SendInvitingMessage(std::string_view friendId);

// ---- Tutorials
void Tutorial_IngameInit(int level);
void Tutorial_Ingame(int level, int step);
void Tutorial_IngameSkip(int level, int step);
void Tutorial_IngameComplete(int level);
void Tutorial_OutgameInit(int level);
void Tutorial_Outgame(int level, int step);
void Tutorial_OutgameComplete(int level);

// ---- Versus games
void RoyalFunnel(std::string_view value, std::string_view type = {});
void RoyalFunnelQuickMatch(bool isCompleted, int grade, int rank, int roomGrade);
void RoyalClear(int roomGrade, int humans, int bots);
void Royal_SinglePlay();
void RoyalSkillInit();
void RoyalSkillLimitMove();

// ---- The popup that asks for a review. Its two buttons flush.
void Review_Popup_View();
void Review_Popup_Cancel();
void Review_Popup_DoIt();

// ---- Given by the interface, not used by the game
bool IsInitialized();
void UI_Open(const std::string& id);
void UI_Notice_Banner_Open(const std::string& id);
void Friends_Invite();
void Send_Heart(std::string_view sns, bool isReturn);
void Request_Heart(std::string_view sns);
inline void Send_HeartMessage(std::string_view friendId) {}
inline void Send_RequestHeartMessage(std::string_view friendId) {}
void MaxLevelEvent_StartLevel(int level);
void WelcomeEvent_Start();
void WelcomeEvent_Alive();
void RocketEvent_Reward(int rocketsUsed);
void LuckyBox_Draw(int id, bool isCashDraw, int purchaseAmount, bool isChainDraw);
void LuckyBox_End_Draw(int id);
void Event_Invite_View();
void Event_Open_View();
void Event_Open_Clear(int step);
void RoyalSkill(std::string_view value);
void RoyalTest(int step, int score);
void SendEvent_AD_Log(std::string_view from, int tier, int placement);
void AD_Open(int tier, int placement);
void AD_Show(int tier, int placement);
void AD_Reward(int tier, int placement); // Flushes.
}
