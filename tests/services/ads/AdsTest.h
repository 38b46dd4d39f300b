/*
 * Sets up a player, tables and a recording server on which advertisement tests run. A test first
 * calls Start, which fills the tables before the manager is initialized, then Watch to open an ad
 * and Tell to report the kit's steps over the message bus. Whether a reward was earned lands in
 * results, shown rewards are counted in rewardPopups, and TakeCalls drains what the server was
 * sent. Time moves by frames, while the server's clock is set by hand.
 */
#pragma once

#include "framework/core/controllers/QelAppController.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/time/MessageBus.h"
#include "server/records/ports/RewardPopupPort.h"
#include "services/ads/AdManager.h"
#include "services/ads/mediation/AdKitPort.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

namespace game
{
using QELYAD::Ads::AdKitPort;
using QELYAD::Ads::EMoPubAdType;

// It always has an ad unless the test says otherwise, and tells nothing by itself.
struct QuietKit final : AdKitPort
{
    void Initialize(const Configuration&) override { isStarted = true; }
    bool IsInitialized() const override { return isStarted; }
    bool IsReady(EMoPubAdType, const std::string&) const override { return isReady; }
    // Keeps the unit's id in order of asking; the type is dropped, so tests tell requests apart by
    // the id.
    void Request(EMoPubAdType, const std::string& adUnitId) override { requests.push_back(adUnitId); }

    bool isStarted = false;
    bool isReady = true;
    std::vector<std::string> requests;
};

// A player who may see ads: one with popups in the shop, one with an action before a game, and an
// interstitial in the mail box. The kit is the test's own matter.
class AdsTest : public FreshStart, RewardPopupPort
{
protected:
    static constexpr AD_PLACEMENT SHOP = AD_PLACEMENT::POPUP_SHOP;
    static constexpr AD_PLACEMENT GAME = AD_PLACEMENT::POPUP_GAME_START_FREE_HEART;
    static constexpr AD_PLACEMENT MAIL = AD_PLACEMENT::POPUP_MAIL_COIN;

    AdsTest()
    {
        // The fixture itself is the port, so the deleter does nothing: a real one would delete an
        // object that the test framework owns.
        RewardPopupPort::Use({static_cast<RewardPopupPort*>(this), [](RewardPopupPort*) {}});
        PopupManager::Instance().Initialize();
        // The answer is read from rewardAnswer at the time of the call, so a test may change it
        // after construction. Other methods get an empty object.
        server.answer = [this](const FakeGameServer::Call& call)
        { return call.method == EServerMethod::ADS_WATCH_REWARD_AD ? rewardAnswer : "{}"; };
    }

    // Tables, model and server time must be in place before Initialize. Rows 1 and 2 share a type
    // and a placement, but row 1 has a percent of 0 and row 2 of 100.
    void Start()
    {
        const std::string open = "tier: 1, percent: 100, max_view_count: 2, view_cool_time: 60, enable: 1";
        FillTable("advertisement", "{id: 1, type: 1, placement: 6, tier: 1, percent: 0, enable: 1},"
                                   "{id: 2, type: 1, placement: 6, " +
                                       open +
                                       "},"
                                       "{id: 3, type: 2, placement: 4, ui_appear_cool_time: 30, " +
                                       open +
                                       "},"
                                       "{id: 4, type: 3, placement: 2, " +
                                       open + "}");
        FillTable("systems", R"({key: google_rewarded_video_ad_unit_ids, value: ",video"},
                                {key: google_interstitial_ad_unit_ids, value: between})");
        FillTable("age_gate", "{key: BASIS_AGE_KR, value: 14}");
        FillModel("stage_info: {current_stage: 30}, user_ad_info_set: {}, adventure_user_profile: {age: 14}, "
                  "payment_stats_monthly: {price: 0}");
        SetServerSeconds(0);
        ads.Initialize();
        Pass(0.5);
    }
    // The callback may come after this returns; then results has no new entry yet.
    void Watch(AD_PLACEMENT place)
    {
        ads.WatchAdvertisement(ads.GetAdByPlacement(place, true),
                               [this](bool earned) { results.push_back(earned); });
        Pass(0.2);
    }
    void Tell(AdKitPort::Step step, EMoPubAdType type = EMoPubAdType::REWARDED_VIDEO)
    {
        platform::MessageBus::Send(AdKitPort::Event{type, step, ""});
        Pass(0.5);
    }
    // Sixty frames make a second, and the fraction is cut off: 0.5 gives 30 frames, 0.2 gives 12,
    // and 0.01 gives none.
    void Pass(double seconds) { Frames(static_cast<int>(seconds * 60)); }
    // Counts from the start of 2026 and runs no frames, so waiting with Pass is a separate step.
    static void SetServerSeconds(double seconds)
    {
        SetLocalServerTime(platform::DateTime(2026, 1, 1) + platform::TimeSpan::FromSeconds(seconds));
    }
    // The calls since the last time: "1 s 6 1" for a log (type, event, place, tier), "pay 2" for a reward.
    std::vector<std::string> TakeCalls()
    {
        Pass(0.5);
        std::vector<std::string> texts;
        // The exchange empties the list, so a call is told once, by the first TakeCalls after it.
        for (const auto& call : std::exchange(server.calls, {}))
            texts.push_back(call.method == EServerMethod::LOGS_AD
                                ? call["type"] + " " + call["evt"] + " " + call["place"] + " " +
                                      call["tier"] + call["vars"]
                                : "pay " + call["ad_id"]);
        return texts;
    }

    FakeGameServer server;
    AdManager& ads = AdManager::Instance();
    std::string rewardAnswer = R"({"reward_list": [{"item_ids": "1:0:10"}]})";
    std::vector<bool> results;
    int rewardPopups = 0;

private:
    // Reached through the port; counts the reward instead of opening a popup.
    void Show(HashtablePtr) override { ++rewardPopups; }
};
}
