/*
 * Checks the player's own records: goods, profiles, stage progress, rewards, mail, chests, quests
 * and grades. Most tests decode lenient JSON, into the model or a single record, and then ask for
 * a derived value. Others install a port or an observer that writes down what it is told, so that
 * the order of events can be compared too. Items and quests expire by the server's clock, which
 * their tests start or set themselves.
 */
#include "framework/core/news/ObserverManager.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/mail/Message.h"
#include "server/records/player/AdventureItem.h"
#include "server/records/ports/DisplayedAttrPort.h"
#include "server/records/ports/RewardPopupPort.h"
#include "server/records/rankings/RoyalRankingInfo.h"
#include "server/records/rewards/Reward.h"
#include "server/records/rewards/UserStarBox.h"
#include "server/records/stages/StageInfo.h"
#include "server/records/versus/RoyalChest.h"
#include "server/records/versus/RoyalQuest.h"
#include "tests/server/ModelFixture.h"

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace game::ServerDatas
{
namespace
{
using PlayerRecordsTest = ModelFixture;

TEST_F(PlayerRecordsTest, GoodsAreShownAsTheyComeIn)
{
    struct Display : DisplayedAttrPort
    {
        void SetAttr(EAttrType type, int64_t value) override
        {
            shown += Format("{0}={1} ", static_cast<int>(type), value);
        }
        std::string shown;
    };
    const auto display = std::make_shared<Display>();
    DisplayedAttrPort::Use(display);
    // The expected text also fixes the order of the calls. The cash of user_attr isn't shown, nor
    // is item 4001, though CountOf finds its 9.
    FillModel(R"(adventure_user_attr: {coin: 30, cash: 200}, user_attr: {cash: 1},
                 adventure_item_set: {5101: {item_id: 5101, count: 2}, 4001: {item_id: 4001, count: 9}, 9001: {item_id: 9001}})");
    EXPECT_EQ(display->shown, "1=200 0=0 2=30 3=2 4=0 ");
    EXPECT_EQ(AdventureItem::CountOf(4001), 9);
    EXPECT_EQ(AdventureItem::CountOf(4002), 0);
}

TEST_F(PlayerRecordsTest, AnUnlimitedItemLastsUntilItsTimeOnTheServersClock)
{
    // Expiry is in milliseconds: 60000 leaves 1 s at second 59 and nothing at 60. The 1e300 is far
    // beyond a 64-bit integer and must still read as a time to come.
    FillModel("adventure_item_set: {8001: {expire_at: 60000}, 8002: {expire_at: 1e300}, 4001: {count: 1}}");
    EXPECT_FALSE(AdventureItem::TryGetItemById(4001)); // The clock doesn't run yet.
    model().timeSimulator().SetServerTime(ServerTime::FromUnixSeconds(59));
    EXPECT_EQ(AdventureItem::TryGetItemById(8001)->GetRemainTime(), TimeSpan::FromSeconds(1));
    model().timeSimulator().SetServerTime(ServerTime::FromUnixSeconds(60));
    EXPECT_FALSE(AdventureItem::TryGetItemById(8001));
    EXPECT_TRUE(AdventureItem::TryGetItemById(8002));
}

TEST_F(PlayerRecordsTest, WhatDressesAProfileIsListedAsRewards)
{
    FillModel(R"(adventure_item_set: {a: {item_id: 12002, count: 1}, b: {item_id: 10002, count: 3},
                                      c: {item_id: 11002, count: 0}, d: {item_id: 4001, count: 1}})");
    // Entries are sorted by id, not by key, and each counts 1 even if three are owned. Items with
    // a count of 0 are left out, as are those that don't dress a profile, such as 4001.
    EXPECT_EQ(AdventureItem::GetCustomItemIds(), "3:10002:1,3:12002:1");
    EXPECT_EQ(Decode<AdventureUserProfile>(R"({custom_ids: "12002,9002"})")->GetCustomItemIds(),
              "3:9002:1,3:12002:1");
    EXPECT_EQ(Decode<AdventureUserProfile>("{custom_ids: none}")->GetCustomItemIds(), std::nullopt);
}

TEST_F(PlayerRecordsTest, AProfileIsFoundByItsUserOrStoodInFor)
{
    FillModel(R"(user_info: {id: 7}, adventure_user_profile: {nickname: Me},
                 adventure_user_profile_set: {8: {id: 8, nickname: Bo, img_url: bo}})");
    // User 7 is the player himself, so his profile comes from the single record rather than the
    // set.
    EXPECT_EQ(AdventureUserProfile::GetUserDataById("7")->nickname(), "Me");
    const auto hidden = AdventureUserProfile::GetUserDataById("8")->PrivateProfile();
    // Joined, the three texts show that the nickname survives while the picture and id are
    // blanked.
    EXPECT_EQ(hidden->nickname() + hidden->img_url() + hidden->Id(), "Bo");

    // An unknown user gets a substitute that bears his id but isn't added to the set.
    const auto missing = AdventureUserProfile::GetUserDataById("42");
    EXPECT_TRUE(AdventureUserProfile::IsNoneUserProfile(missing));
    EXPECT_EQ(missing->Id(), "42");
    EXPECT_EQ(model().adventure_user_profile_set().Count(), 1u);
    EXPECT_EQ(AdventureUserProfile::PaserToAdventureUserProfile("5", "null", "", "")->nickname(),
              "GUEST_NAME");
}

TEST_F(PlayerRecordsTest, ObserversGetTheNewProgressWhileTheModelHoldsTheOld)
{
    struct Observer final : IHashReceiver
    {
        void ReceiveEvent(EObserverEventKey, const Hashtable& news) override
        {
            if (const auto* info = news.Find<RecordPtr<StageInfo>>("stage_info"))
            {
                // The event goes out before the model takes the new record, so both stages can be
                // read here. The setter after it accounts for the one entry in changes.
                heard += Format("{0} after {1};", (*info)->current_stage(), model().currentStage());
                (*info)->set_season("2"); // It knows its owner already.
            }
            else
                heard += "box " + (*news.Find<RecordPtr<UserStarBox>>("user_star_box"))->reward_turn_cnt();
        }
        std::string heard;
    } observer;
    ReachStage(4);
    ObserverManager::it().AddEventListener(observer, EObserverEventKey::SERVER_UPDATE_STAGE_INFO);
    ObserverManager::it().AddEventListener(observer, EObserverEventKey::SERVER_UPDATE_USER_STAR_BOX);
    FillModel(
        R"(stage_info: {current_stage: 5, star1_cnt: 10, star2_cnt: 5, star3_cnt: 2, star4_cnt: 100, star5_cnt: 1000,
                              etc_star1_cnt: 1, etc_star2_cnt: none, etc_star3_cnt: 3},
                 user_star_box: {reward_turn_cnt: 2})");
    EXPECT_EQ(observer.heard, "5 after 4;box 2");
    EXPECT_THAT(changes, ElementsAre("stage_info"));
    // Each count is weighted by its stars: 10 + 10 + 6 + 400 + 5000 is 5426. The etc counts add 1
    // + 0 + 9, the unreadable one being 0.
    EXPECT_EQ(model().stage_info()->totalStarCount(), 5436);
}

TEST_F(PlayerRecordsTest, ARewardKnowsItsFirstEntry)
{
    // Entries have three parts, type, id and count, and are separated by commas. The reward takes
    // its values from the first, and an entry of two parts leaves it UNKNOWN.
    for (const auto& [text, read] : {std::pair{"3:8002:2", "ITEM 8002 2 True"},
                                     {"1:0:100,3:3001:2", "COIN 0 100 True"},
                                     {"3:8002", "UNKNOWN 0 0 False"},
                                     {"none", "UNKNOWN 0 0 False"}})
    {
        const auto reward = Decode<Reward>(Format(R"({{item_ids: "{0}"}})", text));
        EXPECT_EQ(Format("{0} {1} {2} {3}", reward->type, reward->subType, reward->count, reward->isParsed),
                  read);
    }
}

TEST_F(PlayerRecordsTest, GrantedRewardsAreShownInTurnAndSilentlyForgotten)
{
    struct Popups : RewardPopupPort
    {
        void Show(HashtablePtr parameters) override { Note("show", *parameters); }
        void Reserve(HashtablePtr parameters) override { Note("reserve", *parameters); }
        void Note(const char* how, const Hashtable& parameters)
        {
            const auto& rewards = *parameters.Find<std::vector<RewardData>>(KEY_REWARD_DATA);
            opened.push_back(Format("{0} {1} {2}", how, *parameters.Find<std::string>(KEY_REWARD_TITLE),
                                    RewardData::GetRewardDataString(rewards)));
        }
        Texts opened;
    };
    const auto popups = std::make_shared<Popups>();
    RewardPopupPort::Use(popups);
    FillModel(R"(reward_list: [{item_ids: "1:0:5,5:0:0"}, {item_ids: "3:4001:1"}])");
    EXPECT_EQ(RewardData::GetRewardDataToServer(9).size(), 3u);

    // The first reward is shown and the next reserved behind it. Then the list is emptied without
    // publishing a change.
    Reward::ShopPopupReward("Gift");
    EXPECT_THAT(popups->opened, ElementsAre("show Gift 1:0:5,5:0:0", "reserve Gift 3:4001:1"));
    EXPECT_EQ(model().reward_list().Count(), 0u);
    EXPECT_THAT(changes, IsEmpty());
}

TEST_F(PlayerRecordsTest, AMailIsEncodedWithItsRewardAndTheTextsThatItHas)
{
    const auto mail = Decode<Message>(
        R"({id: 1, sender: 8, tm: 5, m_type: 9005, data: d, user_event_gift_id: 4, msg_text: Hi, title: none,
                                          item_ids: "3:3001:2", sender_name: Bo, xpromo_id: 3})");
    EXPECT_TRUE(mail->isEventType());
    EXPECT_EQ(mail->sender_name, "Bo");
    // The title none, sender_name and xpromo_id are left out, and the other members are written in
    // a fixed order, not the one received.
    EXPECT_EQ(mail->EncodeAsJson().ToText(),
              Text(R"({id: "1", sender: "8", tm: "5", m_type: "9005", item_ids: "3:3001:2",
                                                      msg_text: Hi, user_event_gift_id: "4", data: d})"));

    const auto gift = Decode<Message>("{item_ids: event_gifts}");
    EXPECT_TRUE(gift->isEventGiftReward());
    // The reward is encoded from its parsed form, not from the text received, so item_ids
    // disappears once the type is UNKNOWN.
    EXPECT_EQ(gift->EncodeAsJson()["item_ids"].Text(), "0:0:0");
    gift->rewardType = ERewardType::UNKNOWN;
    EXPECT_FALSE(gift->EncodeAsJson().Has("item_ids"));

    EXPECT_EQ(Message::CreateFamilyJoinMessage()->id(), "mFamJoin_1767268800000_");
}

TEST_F(PlayerRecordsTest, AChestKeepsWhatItCouldLastRead)
{
    const auto chest = Decode<RoyalChest>("{count: 2, rewarded: 60, ready: TRUE}");
    // None of these values can be read, and each field keeps its earlier one instead of falling to
    // 0 or false.
    chest->DecodeFromJson(Json("{count: x, rewarded: 1.5, ready: yes}"));
    EXPECT_EQ(chest->Count(), 2);
    EXPECT_EQ(chest->Rewarded(), ServerTime::FromUnixSeconds(60));
    EXPECT_EQ(chest->Initialized(), ServerTime::UNIX_EPOCH);
    EXPECT_TRUE(chest->Ready());
}

TEST_F(PlayerRecordsTest, TheRulesOfChestsAreReadOnceButForThePrice)
{
    using Rules = RoyalChest::Static;
    using enum RoyalChest::EType;
    // Each hour begun costs 3 without a setting. 61 minutes are two hours, hence 6, or 10 at the
    // price of 5.
    for (const auto& [minutes, cost] : {std::pair{0, 0}, {1, 3}, {60, 3}, {61, 6}})
        EXPECT_EQ(Rules::RoyalChestTimeCost(minutes), cost);
    SetSystem("royal_chest_time_cost", "5");
    EXPECT_EQ(Rules::RoyalChestTimeCost(61), 10);
    EXPECT_EQ(Rules::RoyalChestTime(gold), 3);
    // The counts must be set before the first call, which fixes them: the later change to 1:1:1
    // has no effect. Silver takes the first place and gold the second, while platinum, missing
    // here, falls back to 3.
    SetSystem("royal_chest_count", "5:7");
    EXPECT_EQ(Rules::RoyalChestCount(gold), 7);
    EXPECT_EQ(Rules::RoyalChestCount(platinum), 3);
    SetSystem("royal_chest_count", "1:1:1");
    EXPECT_EQ(Rules::RoyalChestCount(silver), 5);
}

TEST_F(PlayerRecordsTest, AQuestCanBeClaimedWhenDoneAndEndsAtThreeOfItsDay)
{
    using enum RoyalQuest::ERewardState;
    RunServerClock();
    FillModel(R"(royal_quest_set: {1: {count: 3, max_count: 3, reward: false, created: 158400},
                                   2: {count: 2, max_count: 3, reward: false, created: 1767268800},
                                   3: {count: 3, max_count: 3, reward: "False"}})");
    // A quest is Available once its count reaches the maximum and reward is false. The text False
    // in quest 3 isn't taken for that and gives Claimed.
    EXPECT_EQ(RoyalQuest::GetData(1)->RewardState(), Available);
    EXPECT_EQ(RoyalQuest::GetData(2)->RewardState(), Disable);
    EXPECT_EQ(RoyalQuest::GetData(3)->RewardState(), Claimed);
    // The end is 15:00 UTC on the UTC date of creation. For quest 2 the clock stands at 12:00 UTC
    // on that date, so three hours are left.
    EXPECT_EQ(RoyalQuest::GetData(1)->ExpiredDateTime().Utc(), DateTime(1970, 1, 2, 15));
    EXPECT_TRUE(RoyalQuest::GetData(1)->IsExpired());
    EXPECT_FALSE(RoyalQuest::GetData(2)->IsExpired());
}

TEST_F(PlayerRecordsTest, AGradeIsReadByNameOrNumber)
{
    using enum ERoyalGrade;
    // Names must match in case, so egold1 gives None.
    for (const auto& [text, grade] : {std::pair{"7", eGold1}, {"eCrownGold", eCrownGold}, {"egold1", None}})
        EXPECT_EQ(Decode<RoyalRankingInfo>(Format("{{grade: {0}}}", text))->GetGrade(), grade) << text;
}
}
}
