// What is reported as a stat and in no other way.
#include "analytics/FacadeState.h"
#include "framework/core/log/SDebug.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "server/model/ServerModel.h"

namespace game::AnalyticsHelper
{
using platform::Format;
using std::to_string;

namespace
{
std::string FriendCount()
{
    return to_string(ServerModel::Instance().gamefriend_set().Count());
}

std::string CurrentStage()
{
    return to_string(ServerModel::Instance().currentStage());
}

// Takes the caller's __func__ as an argument, since used in here it would name this helper.
void LogTutorial(std::string_view function, std::string_view place)
{
    SDebug::Log(Format("<color=#ffff88>[AnalyticsHelper] {0} => {1}</color>", function, place));
}
}

// An empty value is dropped; "login" is queued as init_funnel/login.
void InitFunnel(std::string_view value)
{
    if (!QelExtensionMethod::IsNullOrEmpty(value))
        QueueStat(Format("init_funnel/{0}", value));
}

void ShopFunnelInit()
{
    QueueStat("shop_funnel/init");
}

// The product is part of the path: payment 12 gives shop_funnel/touch/12.
void ShopFunnelTouchProduct(int paymentId)
{
    QueueStat(Format("shop_funnel/touch/{0}", paymentId));
}

// Queued only if IsFirstRunToday holds, whereas Friends_Invite reports the friend count on each
// call.
void Friends_Count()
{
    if (IsFirstRunToday())
        QueueStat("dpfriend/count", {{"friends", FriendCount()}});
}

void Friends_Invite()
{
    QueueStat("dpfriend/share", {{"share", "1"}, {"friends", FriendCount()}});
}

// The path starts with sns: "abc" gives abc/heart/rsent if isReturn is set and abc/heart/sent
// otherwise.
void Send_Heart(std::string_view sns, bool isReturn)
{
    QueueStat(Format("{0}/heart/{1}", sns, isReturn ? "rsent" : "sent"));
}

void Request_Heart(std::string_view sns)
{
    QueueStat(Format("{0}/heart/request", sns));
}

// The level comes from the caller here; the welcome and rocket stats below read the current stage
// from the server model.
void MaxLevelEvent_StartLevel(int level)
{
    QueueStat("balloon/play", {{"lv", to_string(level)}});
}

void WelcomeEvent_Start()
{
    QueueStat("welcome/start", {{"lv", CurrentStage()}});
}

void WelcomeEvent_Alive()
{
    QueueStat("welcome/alive", {{"lv", CurrentStage()}});
}

void RocketEvent_Reward(int rocketsUsed)
{
    QueueStat("rocket/reward", {{"lv", CurrentStage()}, {"rocket", to_string(rocketsUsed)}});
}

void LuckyBox_Draw(int id, bool isCashDraw, int purchaseAmount, bool isChainDraw)
{
    int& draws = Untold::Current().luckyBoxOpenCount;
    // A draw outside a chain restarts the count at 1, so one such draw followed by two chained
    // ones gives 3.
    draws = isChainDraw ? draws + 1 : 1;
    QueueStat("lucky/draw",
              {{"id", to_string(id)}, {"tp", isCashDraw ? "1" : "0"}, {"cs", to_string(purchaseAmount)}});
}

void LuckyBox_End_Draw(int id)
{
    // Reads and clears the count in one step. Zero means there was no draw since the last call, so
    // a repeated call queues nothing.
    if (const int draws = std::exchange(Untold::Current().luckyBoxOpenCount, 0))
        QueueStat("lucky/chaindraw", {{"id", to_string(id)}, {"ct", to_string(draws)}});
}

void Event_Invite_View()
{
    QueueStat("event/invite/view");
}

void Event_Open_View()
{
    QueueStat("event/open/view");
}

void Event_Open_Clear(int step)
{
    QueueStat("event/open/clear", {{"st", to_string(step)}});
}

// Level 3 gives tutorial_ingame/3/init here, tutorial_ingame/3/2 for step 2,
// tutorial_ingame/3/skip/2 for a skip at that step and tutorial_ingame/3/complete at the end. The
// outgame stats follow the same pattern, without a skip.
void Tutorial_IngameInit(int level)
{
    LogTutorial(__func__, Format("Level {0}", level));
    QueueStat(Format("tutorial_ingame/{0}/init", level));
}

void Tutorial_Ingame(int level, int step)
{
    LogTutorial(__func__, Format("Level({0}), Step({1})", level, step));
    QueueStat(Format("tutorial_ingame/{0}/{1}", level, step));
}

void Tutorial_IngameSkip(int level, int step)
{
    LogTutorial(__func__, Format("Level({0}), Step({1})", level, step));
    QueueStat(Format("tutorial_ingame/{0}/skip/{1}", level, step));
}

void Tutorial_IngameComplete(int level)
{
    LogTutorial(__func__, Format("Level({0})", level));
    QueueStat(Format("tutorial_ingame/{0}/complete", level));
}

void Tutorial_OutgameInit(int level)
{
    LogTutorial(__func__, Format("Level {0}", level));
    QueueStat(Format("tutorial_outgame/{0}/init", level));
}

void Tutorial_Outgame(int level, int step)
{
    LogTutorial(__func__, Format("Level({0}), Step({1})", level, step));
    QueueStat(Format("tutorial_outgame/{0}/{1}", level, step));
}

void Tutorial_OutgameComplete(int level)
{
    LogTutorial(__func__, Format("Level({0})", level));
    QueueStat(Format("tutorial_outgame/{0}/complete", level));
}

// The flag picks the path, royal_funnel/r_results or royal_funnel/m_results; the variables are the
// same for both.
void RoyalFunnelQuickMatch(bool isCompleted, int grade, int rank, int roomGrade)
{
    QueueStat(Format("royal_funnel/{0}_results", isCompleted ? "r" : "m"),
              {{"grade", to_string(grade)}, {"rank", to_string(rank)}, {"room_grade", to_string(roomGrade)}});
}

// The room grade goes into the path here, not into the variables as in RoyalFunnelQuickMatch.
void RoyalClear(int roomGrade, int humans, int bots)
{
    QueueStat(Format("royal_clear/{0}", roomGrade),
              {{"user_num", to_string(humans)}, {"ai_num", to_string(bots)}});
}

void Royal_SinglePlay()
{
    QueueStat("royal/single_play");
}

void RoyalSkillInit()
{
    QueueStat("skill/init");
}

void RoyalSkillLimitMove()
{
    QueueStat("skill/limit_move");
}

void RoyalSkill(std::string_view value)
{
    QueueStat(Format("skill/use/{0}", value));
}

// The step selects the path and the score travels as "value": step 2 with 150 gives royal/test/2
// and "150".
void RoyalTest(int step, int score)
{
    QueueStat(Format("royal/test/{0}", step), {{"value", to_string(score)}});
}

void Review_Popup_View()
{
    QueueStat("review/popup/view");
}

void Review_Popup_Cancel()
{
    QueueStat("review/popup/click/cancel");
    // The click leaves at once, together with the stats queued before it and not yet sent, such as
    // the view of this popup.
    FlushBatchedCallsNow();
}

void Review_Popup_DoIt()
{
    QueueStat("review/popup/click/doit");
    FlushBatchedCallsNow();
}

// Shared by the three below, which differ in the first part: tier 1 and placement 2 give ad/s/1/2
// from AD_Open, ad/c/1/2 from AD_Show and ad/r/1/2 from AD_Reward.
void SendEvent_AD_Log(std::string_view from, int tier, int placement)
{
    QueueStat(Format("ad/{0}/{1}/{2}", from, tier, placement));
}

void AD_Open(int tier, int placement)
{
    SendEvent_AD_Log("s", tier, placement);
}

void AD_Show(int tier, int placement)
{
    SendEvent_AD_Log("c", tier, placement);
}

void AD_Reward(int tier, int placement)
{
    SendEvent_AD_Log("r", tier, placement);
    // Of the three ad stats just the reward is sent at once; the other two wait for a later flush.
    FlushBatchedCallsNow();
}
}
