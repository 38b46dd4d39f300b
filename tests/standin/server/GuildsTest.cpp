/*
 * Plays the life of a guild through plain server calls: founding, joining, ranks, chat,
 * attendance, lucky bags, shop, weekly rewards, chest and shared pockets. The phone of ServerTest
 * is mostly the founder, and further callers join him from devices of their own. A test makes a
 * call, compares the error or the data in its answer, and looks into the books for what the server
 * has really stored. Waits and deadlines are reached by moving the clock with Pass, so the order
 * of calls and passes is part of each scenario.
 */
#include "tests/standin/server/ServerTest.h"

#include <list>

namespace
{
using Form = platform::HttpForm;

class GuildsTest : public ServerTest
{
protected:
    // Taken from the 1000 coins that Grow gives, so a founder goes on with 900.
    static constexpr int FEE = 100;

    // A player on a device of his own, who may join a guild.
    Caller& Arrive(const std::string& name)
    {
        Caller& caller = others.emplace_back(server.Url(), name);
        caller.SignIn("QEL_GUEST", name);
        Grow(caller);
        return caller;
    }
    // Sets the purse to 1000 whatever was in it, so it has to come before any coins are counted.
    // Stage 20 is well above the 10 that Found demands of new members.
    void Grow(Caller& caller)
    {
        // The books are kept by number, while a caller knows his id as text.
        server.ChangeBooks(std::stoll(caller.userId),
                           [](Player& player)
                           {
                               player.SkipTo(20);
                               player.coins = 1000;
                               player.profile.nickname = "Nick" + std::to_string(player.id);
                           });
    }
    Player BooksOf(const Caller& caller) const { return server.Books(std::stoll(caller.userId)); }

    // Type 1 lets people join at once; type 2 makes joining an application that somebody has to
    // accept.
    static JsonNode Found(Caller& caller, const std::string& name, bool isClosed = false)
    {
        return caller.Call("familymanagement/family/create", {{"name", name},
                                                              {"desc", "tea and puzzles"},
                                                              {"badge", "3"},
                                                              {"type", isClosed ? "2" : "1"},
                                                              {"req_user_stage", "10"}});
    }
    static JsonNode Manage(Caller& caller, const std::string& call, const JsonNode& guild, Form more = {})
    {
        // The form is taken by value, so the guild's id can be added without touching a form that
        // the test uses again.
        more.emplace_back("family_info_id", guild["id"].Text());
        return caller.Call("familymanagement/" + call, std::move(more));
    }
    // Asks for 30 messages without a starting point. The tests take entry 0 of the answer as the
    // latest event.
    static JsonNode Messages(Caller& caller, const JsonNode& guild)
    {
        return caller.Call("rtmessage/get/messages",
                           {{"fam_id", guild["id"].Text()}, {"message_count", "30"}, {"from", ""}});
    }
    // Sends back the message's own number and key, by which the server finds what is being
    // answered.
    static JsonNode Answer(Caller& caller, const JsonNode& guild, const JsonNode& message)
    {
        return caller.Call("rtmessage/response", {{"family_info_id", guild["id"].Text()},
                                                  {"m_id", message["m_id"].Text()},
                                                  {"message_key", message["message_key"].Text()}});
    }
    static std::string Flag(const JsonNode& data, const std::string& key)
    {
        // "none" keeps a flag that isn't listed apart from one that is listed with an empty value.
        // A test that expects the empty value therefore fails if the server leaves the flag out.
        for (const JsonNode& flag : data["user_flag_list"].Items())
            if (flag["key"].Text() == key)
                return flag["value"].Text();
        return "none";
    }

    // A list, because Arrive hands out references that must stay valid when more callers arrive; a
    // growing vector would move them.
    std::list<Caller> others;
};

TEST_F(GuildsTest, AGuildIsFoundedFoundAndJoined)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "곰돌이Club")["family_info"];
    EXPECT_EQ(guild["master_user_id"].Text(), phone.userId);
    EXPECT_EQ(Books().coins, 1000 - FEE);

    Caller& owl = Arrive("owl");
    EXPECT_EQ(ErrorOf(Found(owl, "곰돌이Club")), Refusal::NAME_IS_TAKEN);
    // The keyword lies in the middle of the name and has a small c, so the search must match parts
    // and ignore case.
    const JsonNode found = owl.Call("familyinfo/search/family", {{"keyword", "이club"}});
    EXPECT_EQ(found["family_filter_result"]["family_info_ids"].Text(), guild["id"].Text());
    // The founder fills one place of ten.
    EXPECT_EQ(found["family_info_set"][guild["id"].Text()]["left_member_cnt"].Int(), 9);

    Manage(owl, "join/family", guild);
    // The four calls travel as one batch and their data is read from one common answer.
    const JsonNode arrival =
        owl.Batch({{"familyinfo/get/my/family/infos"},
                   {"familyinfo/get/my/family/member"},
                   {"familyinfo/get/all/ranking", {{"family_info_id", guild["id"].Text()}}},
                   {"rtmessage/get/messages", {{"fam_id", guild["id"].Text()}, {"message_count", "30"}}}});
    EXPECT_EQ(arrival["family_info"]["name"].Text(), "곰돌이Club");
    ASSERT_EQ(arrival["family_member_info_list"].Size(), 2u);
    // The second in the list is the newcomer, who starts with type 3, below the type 2 that a
    // master can hand out.
    EXPECT_EQ(arrival["family_member_info_list"][1]["member_type"].Text(), "3");
    EXPECT_EQ(arrival["adventure_message_set"][0]["sender_id"].Text(), owl.userId);
    // The name is free this time, so the refusal can only come from owl's membership.
    EXPECT_EQ(ErrorOf(Found(owl, "another1")), Refusal::HAS_A_GUILD);
}

TEST_F(GuildsTest, AClosedGuildIsAskedAndItsLeadersDecide)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "quiet", true)["family_info"];
    Caller& owl = Arrive("owl");
    const Form message{{"fam_id", guild["id"].Text()}, {"message_count", "30"}, {"from", ""}};
    // Joining a closed guild makes no member yet; the flag remembers which guild the applicant
    // waits for.
    EXPECT_EQ(Flag(Manage(owl, "join/family", guild), "family_stand_by"), guild["id"].Text());
    const JsonNode arrival =
        owl.Batch({{"familyinfo/get/my/family/infos"}, {"rtmessage/get/messages", message}});
    // An applicant may ask for the messages without an error, but he gets none of them to read.
    EXPECT_EQ(ErrorOf(arrival), 0);
    EXPECT_EQ(arrival["adventure_message_set"].Size(), 0u);
    // A second application is refused while the first is undecided.
    EXPECT_EQ(ErrorOf(Manage(owl, "join/family", guild)), Refusal::ALREADY_RECEIVED);

    const JsonNode application = Messages(phone, guild)["adventure_message_set"][0];
    // A message's key is the sender's id and the time of creation, joined by a bar.
    EXPECT_EQ(application["message_key"].Text(), owl.userId + "|" + application["created"].Text());
    // One form serves both accepting and rejecting, so it names the applicant under both keys.
    const Form decision{{"new_member_user_id", owl.userId},
                        {"reject_user_id", owl.userId},
                        {"message_key", application["message_key"].Text()}};
    // The applicant can decide nothing about himself, not even his own rejection.
    EXPECT_EQ(ErrorOf(Manage(owl, "accept/join/member", guild, decision)), Refusal::NOT_HIS_RIGHT);
    EXPECT_EQ(ErrorOf(Manage(owl, "reject/join/member", guild, decision)), Refusal::NOT_HIS_RIGHT);
    EXPECT_EQ(ErrorOf(Manage(phone, "reject/join/member", guild, decision)), 0);
    // Rejection empties the flag, which frees owl to apply again further down. The application
    // itself is used up, so accepting it afterwards comes too late.
    EXPECT_EQ(Flag(owl.Call("userflag"), "family_stand_by"), "");
    EXPECT_EQ(ErrorOf(Manage(phone, "accept/join/member", guild, decision)), Refusal::TOO_LATE);

    Manage(owl, "join/family", guild);
    EXPECT_EQ(Manage(phone, "accept/join/member", guild, decision)["family_member_info_list"].Size(), 2u);
    EXPECT_EQ(owl.Call("familyinfo/get/my/family/infos")["family_info"]["id"].Text(), guild["id"].Text());
    const JsonNode messages = Messages(phone, guild);
    // Checks both directions: a message with number 5 must be completed, and one with another
    // number must not be.
    for (const auto& [key, one] : messages["adventure_message_set"].Members())
        EXPECT_EQ(one["completed"].Bool(), one["m_id"].Int() == 5) << one.ToText();
}

TEST_F(GuildsTest, AMasterWhoDeletesHisAccountAndNeverComesBackIsReplaced)
{
    Grow(phone);
    Change([](Player& player) { player.profile.nickname = "Hazel"; });
    const JsonNode guild = Found(phone, "orphans")["family_info"];
    Caller& owl = Arrive("owl");
    Manage(owl, "join/family", guild);
    phone.Call("yad/platform/add", {{"platform", "PLUMO"},
                                    {"platform_id", "mine"},
                                    {"platform_old", "QEL_GUEST"},
                                    {"platform_id_old", "guest"}});
    phone.Call("register/un", {{"platform_id", phone.pid}});
    // Asks the server anew at each use, as the master changes while the days pass.
    const auto master = [&]
    { return owl.Call("familyinfo/get/my/family/infos")["family_info"]["master_user_id"]; };
    // The account is gone, but its owner keeps the guild for seven days: after six he is still
    // master, after one more owl, the remaining member, takes over.
    Pass(6 * DAY);
    EXPECT_EQ(master().Text(), phone.userId);
    Pass(DAY);
    EXPECT_EQ(master().Text(), owl.userId);
    // After that the lost account is missing from the stage ranking as well.
    EXPECT_EQ(owl.Call("ranking/get/all/user/stage/ranking")["ranking_info_set"].Has(phone.userId), false);
}

TEST_F(GuildsTest, WhoHasLeftStillHasANameInTheChat)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "memories")["family_info"];
    Caller& owl = Arrive("owl");
    Manage(owl, "join/family", guild);
    Manage(owl, "leave/family", guild);
    // Phone stays in the guild and reads. The profiles that come with the messages are found by
    // user id, so owl's must be there although he is no longer a member.
    const auto read = [&](const char* name)
    { return Messages(phone, guild)["adventure_user_profile_set"][owl.userId][name].Text(); };
    // Grow made this nickname from the same id.
    EXPECT_EQ(read("nickname"), "Nick" + owl.userId);
    // Even when the account itself is deleted, the old messages still need a name for their
    // sender.
    owl.Call("register/un", {{"platform_id", owl.pid}});
    EXPECT_EQ(read("name"), "Nick" + owl.userId);
}

TEST_F(GuildsTest, RanksSayWhoMayDoWhat)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "ranks")["family_info"];
    Caller& owl = Arrive("owl");
    Caller& cat = Arrive("cat");
    for (Caller* caller : {&owl, &cat})
        Manage(*caller, "join/family", guild);
    // Gives back the error of the attempt, where 0 means that the rank was changed.
    const auto rank = [&](Caller& who, const Caller& whom, int type)
    {
        return ErrorOf(Manage(who, "change/member/type", guild,
                              {{"change_user_id", whom.userId}, {"member_type", std::to_string(type)}}));
    };
    const auto expel = [&](Caller& who, const Caller& whom)
    { return ErrorOf(Manage(who, "kickout/family/member", guild, {{"kicked_user_id", whom.userId}})); };

    EXPECT_EQ(expel(owl, cat), Refusal::NOT_HIS_RIGHT);
    // A plain member can't raise himself either.
    EXPECT_EQ(rank(owl, owl, 2), Refusal::NOT_HIS_RIGHT);
    // Type 1 is the master's own rank and can't be handed out this way, not even by him.
    EXPECT_EQ(rank(phone, owl, 1), Refusal::BAD_REQUEST);
    EXPECT_EQ(rank(phone, owl, 2), 0);
    // Owl already holds the one place for a sub-master that this guild has.
    EXPECT_EQ(rank(phone, cat, 2), Refusal::TOO_MANY_SUB_MASTERS);
    // Master and sub-master can't expel one another, but a sub-master can expel a plain member.
    EXPECT_EQ(expel(phone, owl), Refusal::NOT_HIS_RIGHT);
    EXPECT_EQ(expel(owl, phone), Refusal::NOT_HIS_RIGHT);
    EXPECT_EQ(expel(owl, cat), 0);
    // Guild 0 in the books means that he is in none.
    EXPECT_EQ(BooksOf(cat).guild, 0);
    EXPECT_EQ(ErrorOf(Manage(cat, "join/family", guild)), 0) << "he didn't go by himself";

    // Needs no guild id, as the server knows where the caller belongs. The sub-master inherits the
    // guild.
    phone.Call("familymanagement/leave/family");
    EXPECT_EQ(BooksOf(owl).membership.rank, Player::Membership::MASTER);
    EXPECT_EQ(ErrorOf(Manage(phone, "join/family", guild)), Refusal::TOO_SOON_TO_JOIN);
    // The flag only shows the wait to the game. Deleting it doesn't shorten the wait, which the
    // server reckons for itself.
    phone.Call("userflag/del", {{"key_list", "family_leave"}});
    EXPECT_EQ(ErrorOf(Manage(phone, "join/family", guild)), Refusal::TOO_SOON_TO_JOIN);
    // Ten minutes after leaving, the flag is empty and the same call succeeds.
    Pass(10 * MINUTE);
    EXPECT_EQ(Flag(phone.Call("userflag"), "family_leave"), "");
    EXPECT_EQ(ErrorOf(Manage(phone, "join/family", guild)), 0);
}

TEST_F(GuildsTest, ADayOfAttendanceFillsTheBagOfTheNext)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "early1")["family_info"];
    Caller& owl = Arrive("owl");
    Manage(owl, "join/family", guild);
    // Whoever founded or joined today can't attend before the next day.
    EXPECT_EQ(ErrorOf(phone.Call("familymanagement/attend")), Refusal::TOO_NEW_TO_ATTEND);
    Pass(DAY);
    // The coin field holds what was gained, not the purse, which had 900 coins before.
    EXPECT_EQ(phone.Call("familymanagement/attend")["adventure_user_attr"]["coin"].Int(), 10);
    EXPECT_EQ(ErrorOf(phone.Call("familymanagement/attend")), Refusal::ALREADY_RECEIVED);
    // Today's attendance doesn't count for today's bag. It shows up a day later, as 3 coins from
    // the one who attended.
    EXPECT_EQ(phone.Call("luckybag")["lucky_bag_family_info"]["count"].Int(), 0);
    Pass(DAY);
    EXPECT_EQ(phone.Call("luckybag")["lucky_bag_family_info"]["lucky_coin"].Int(), 3);
    // Owl is a plain member, and sharing isn't for him.
    EXPECT_EQ(ErrorOf(owl.Call("luckybag/share")), Refusal::NOT_HIS_RIGHT);
    EXPECT_TRUE(phone.Call("luckybag/share")["lucky_bag_family_info"].Has("shared"));
    EXPECT_EQ(ErrorOf(phone.Call("luckybag/share")), Refusal::ALREADY_RECEIVED);

    const JsonNode bag = Messages(owl, guild)["adventure_message_set"][0];
    const auto open = [&](Caller& caller) { return Answer(caller, guild, bag); };
    // Noted before anybody opens the bag, so that the difference is the bag's content alone.
    const int64_t coins = Books().coins;
    EXPECT_EQ(ErrorOf(open(owl)), Refusal::BAD_REQUEST) << "he wasn't there";
    EXPECT_EQ(open(phone)["adventure_message"]["message_key"].Text(), bag["message_key"].Text());
    // One person filled the bag, so all 3 coins go to him.
    EXPECT_EQ(Books().coins, coins + 3);
    EXPECT_EQ(ErrorOf(open(phone)), Refusal::ALREADY_RECEIVED);
}

TEST_F(GuildsTest, WhoLiftsTheGuildToItsNextLevelIsPaidByThat)
{
    Grow(phone);
    Found(phone, "higher");
    // Brings the guild close to the next level, so that the attendance of the next day carries it
    // over.
    phone.Call("familymanagement/inc/family/point/test", {{"inc_score", "195"}});
    Pass(DAY);
    const JsonNode data = phone.Call("familymanagement/attend");
    EXPECT_EQ(data["family_info"]["level"].Int(), 2);
    // The higher level already counts for the call that reached it: 12 coins, against 10 in the
    // attendance test above.
    EXPECT_EQ(data["adventure_user_attr"]["coin"].Int(), 12);
}

TEST_F(GuildsTest, ALuckyBagIsOnlyForThoseWhoHaveFilledIt)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "bags12")["family_info"];
    Caller& owl = Arrive("owl");
    Manage(owl, "join/family", guild);
    Pass(DAY);
    for (Caller* caller : {&phone, &owl})
        caller->Call("familymanagement/attend");
    // Cat joins after the others have attended, so he has no part in the bag of the next day.
    Caller& cat = Arrive("cat");
    Manage(cat, "join/family", guild);
    Pass(DAY);
    // This attendance fills a later bag, not the one that is shared now.
    cat.Call("familymanagement/attend");
    phone.Call("luckybag/share");
    const JsonNode bag = Messages(cat, guild)["adventure_message_set"][0];
    // Phone and owl filled it, so it can be opened twice.
    EXPECT_EQ(bag["limit_res_cnt"].Int(), 2);
    // One second short of a full day the bag is already closed. Lateness is told before the
    // missing share, which would be BAD_REQUEST.
    Pass(DAY - 1);
    EXPECT_EQ(ErrorOf(Answer(cat, guild, bag)), Refusal::TOO_LATE);
}

TEST_F(GuildsTest, TheBestOfAWeekArePraisedOnce)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "praise")["family_info"];
    Pass(DAY);
    phone.Call("familymanagement/attend");
    // The attendance comes first, since there must be a week in the books before its points can be
    // changed.
    Change([](Player& player) { player.membership.weeks.begin()->second.points = 1000; });
    constexpr int MONDAY = 1;
    // Passes at least one day, so that a test begun on a Monday still reaches the next one and the
    // week of the 1000 points is over.
    do
        Pass(DAY);
    while (platform::PhoneTime::Now().Calendar().DayOfWeek() != MONDAY);
    // Attends from Monday to Saturday. Six calls give six chances for praise, yet only one message
    // with number 1 may appear.
    for (int day = 0; day < 6; ++day, Pass(DAY))
        phone.Call("familymanagement/attend");
    const JsonNode messages = Messages(phone, guild)["adventure_message_set"];
    const auto isPraise = [](const auto& message) { return message.second["m_id"].Int() == 1; };
    EXPECT_EQ(std::ranges::count_if(messages.Members(), isPraise), 1);
}

TEST_F(GuildsTest, TwoAccountsOfOneDeviceHaveTheirOwnAnswers)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "sisters")["family_info"];
    // No name is given for the device, unlike in Arrive, so the sister signs in on the same one as
    // phone.
    Caller& sister = others.emplace_back(server.Url());
    sister.SignIn("QEL_GUEST", "sister");
    Grow(sister);
    Manage(sister, "join/family", guild);
    const JsonNode arrival = Messages(phone, guild)["adventure_message_set"][0];
    // The two accounts take turns in calling, so an answer remembered by device would show up
    // under the wrong one.
    phone.Call("familyinfo/get/my/family/infos");
    EXPECT_EQ(ErrorOf(Answer(phone, guild, arrival)), 0);
    const std::string key = arrival["message_key"].Text();
    EXPECT_TRUE(Messages(phone, guild)["adventure_response_history_set"].Has(key));
    sister.Call("familyinfo/get/my/family/infos");
    // The message is in the same guild chat for both, but the history holds only the reader's own
    // answers.
    EXPECT_FALSE(Messages(sister, guild)["adventure_response_history_set"].Has(key));
}

TEST_F(GuildsTest, HeartsAreAskedForAndSentOnce)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "hearts")["family_info"];
    Caller& owl = Arrive("owl");
    Manage(owl, "join/family", guild);
    const auto ask = [&](Caller& who, const Caller& as)
    {
        return who.Call("rtmessage/send/heart/message",
                        {{"sender_id", as.userId}, {"fam_id", guild["id"].Text()}});
    };
    // Gives the request a later time than owl's arrival, as it is read as entry 0 below.
    Pass(1);
    EXPECT_NE(Flag(ask(phone, phone), "last_heart_send"), "");
    EXPECT_EQ(ErrorOf(ask(phone, phone)), Refusal::ALREADY_RECEIVED);

    const JsonNode request = Messages(owl, guild)["adventure_message_set"][0];
    // Five members may answer one request.
    EXPECT_EQ(request["limit_res_cnt"].Int(), 5);
    const Form answer{{"family_info_id", guild["id"].Text()},
                      {"m_id", "14"},
                      {"message_key", request["message_key"].Text()}};
    // The form is right, as owl succeeds with it next; only the asker himself is refused.
    EXPECT_EQ(ErrorOf(phone.Call("rtmessage/response", answer)), Refusal::BAD_REQUEST) << "his own";
    const JsonNode thanks = owl.Call("rtmessage/response", answer);
    // The helper earns 5 coins, while the asker gets his goods by mail with the helper as sender.
    EXPECT_EQ(thanks["adventure_user_attr"]["coin"].Int(), 5);
    EXPECT_EQ(thanks["adventure_message_set"][0]["responses"].Int(), 1);
    EXPECT_EQ(ErrorOf(owl.Call("rtmessage/response", answer)), Refusal::ALREADY_RECEIVED);
    EXPECT_EQ(Books().mail.back().sender, std::stoll(owl.userId));
    // Goods are written as type:sub:count, so this is one piece of type 5.
    EXPECT_EQ(Books().mail.back().goods, "5:0:1");
}

TEST_F(GuildsTest, TheShopSellsOnlyWhatItsSlotsAllow)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "shoppers")["family_info"];
    Caller& owl = Arrive("owl");
    Manage(owl, "join/family", guild);
    const auto call = [&](Caller& who, const std::string& name, Form more = {})
    {
        more.emplace_back("family_info_id", guild["id"].Text());
        return who.Call("familyshop/" + name, std::move(more));
    };
    // Slot 1 never gives 10 %, nor slot 2 goods 5; a rate of 15 % and a fourth slot don't exist.
    for (const char* offer :
         {"1:10,2:10,3:10", "1:0,5:10,3:10", "1:0,2:15,3:10", "1:0,2:10", "1:0,2:10,3:10,1:0", "x"})
        EXPECT_EQ(ErrorOf(call(phone, "set/merchandise", {{"merchandises", offer}})), Refusal::BAD_REQUEST)
            << offer;
    // The place in the list is the slot, and each entry is goods:rate. Slot 2 holds goods 4 with
    // 10 % off, slot 3 holds goods 3 with 20 % off.
    const std::string offer = "1:0,4:10,3:20";
    // The refused offers have left nothing behind.
    EXPECT_EQ(call(phone, "get")["user_family_shop_data"]["merchandises"].Text(), "");
    call(phone, "set/merchandise", {{"merchandises", offer}});
    // Owl's offer is valid in itself, yet the answer is the one that phone has set.
    EXPECT_EQ(call(owl, "set/merchandise",
                   {{"merchandises", "1:0,2:10,3:10"}})["user_family_shop_data"]["merchandises"]
                  .Text(),
              offer)
        << "the first has drawn for all";

    const auto buy = [&](int goods, int slot)
    {
        return call(phone, "buy",
                    {{"family_shop_id", std::to_string(goods)}, {"slot_id", std::to_string(slot)}});
    };
    const int64_t coins = Books().coins;
    EXPECT_EQ(ErrorOf(buy(1, 1)), Refusal::TOO_FEW_POINTS);
    EXPECT_EQ(ErrorOf(buy(2, 2)), Refusal::TOO_LATE) << "other goods lie there";
    EXPECT_EQ(ErrorOf(buy(3, 3)), Refusal::NOT_HIS_RIGHT) << "a slot of the next level";
    EXPECT_EQ(buy(4, 2)["user_family_shop_data"]["bought_slot"].Text(), "2");
    // Goods 4 cost 30 coins, and the slot's 10 % take off 3.
    EXPECT_EQ(Books().coins, coins - 27);
    EXPECT_EQ(ErrorOf(buy(4, 2)), Refusal::ALREADY_RECEIVED);
    // A new day clears both the purchases and the offer, so the same goods no longer lie in slot
    // 2.
    Pass(DAY);
    EXPECT_EQ(call(phone, "get")["user_family_shop_data"]["bought_slot"].Text(), "");
    EXPECT_EQ(ErrorOf(buy(4, 2)), Refusal::TOO_LATE);
}

TEST_F(GuildsTest, ThePlaceOfLastWeekIsRewardedOnce)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "weekly")["family_info"];
    Caller& owl = Arrive("owl");
    Manage(owl, "join/family", guild);
    const auto earn = [&](Caller& caller, int points)
    {
        // Needs a week in the books, which is why both have attended before points are set.
        server.ChangeBooks(std::stoll(caller.userId),
                           [=](Player& player) { player.membership.weeks.begin()->second.points = points; });
    };
    for (Caller* caller : {&phone, &owl})
        caller->Call("familyinfo/get/all/weekly");
    // Each claims to be first. The server must go by the points: 900 make owl first with 30, and
    // 500 make phone second with 20.
    const auto reward = [&](Caller& caller, const char* type)
    { return Manage(caller, "reward/ranking", guild, {{"type", type}, {"rank", "1"}}); };
    Pass(DAY);
    for (Caller* caller : {&phone, &owl})
        caller->Call("familymanagement/attend");
    earn(phone, 500);
    earn(owl, 900);
    EXPECT_EQ(ErrorOf(reward(owl, "0")), Refusal::BAD_REQUEST) << "this week isn't over";
    // Seven days later it is the next week whatever day the test began on.
    Pass(7 * DAY);
    EXPECT_EQ(reward(owl, "1")["reward_list"][0]["item_ids"].Text(), "1:0:30");
    EXPECT_EQ(ErrorOf(reward(owl, "1")), Refusal::ALREADY_RECEIVED);
    EXPECT_EQ(reward(phone, "1")["reward_list"][0]["item_ids"].Text(), "1:0:20") << "whatever he says";
    EXPECT_EQ(ErrorOf(reward(phone, "3")), Refusal::BAD_REQUEST) << "he had no stars";
}

TEST_F(GuildsTest, TheChestTakesOnlyStarsThatWereEarned)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "chests")["family_info"];
    const auto call = [&](const std::string& name, Form more = {})
    {
        more.insert(more.end(), {{"family_info_id", guild["id"].Text()}, {"season", "1"}});
        return phone.Call("familytreasurebox/" + name, std::move(more));
    };
    EXPECT_EQ(call("all")["family_treasure_sum"]["star_sum"].Int(), 0);
    // The stages up to 20 were done before the guild was founded and give no stars for its chest.
    EXPECT_EQ(ErrorOf(call("inc", {{"inc_star", "1"}})), Refusal::BAD_REQUEST);
    // Going from 20 to 32 makes twelve stages with three stars each, so 36 are possible and 37 are
    // one too many.
    Change([](Player& player) { player.SkipTo(32); });
    EXPECT_EQ(ErrorOf(call("inc", {{"inc_star", "37"}})), Refusal::BAD_REQUEST);
    // The stars must be handed in before the first grade can be claimed.
    EXPECT_EQ(ErrorOf(call("reward", {{"grade", "1"}})), Refusal::NOT_HIS_RIGHT);
    EXPECT_EQ(call("inc", {{"inc_star", "36"}})["family_treasure_sum"]["star_sum"].Int(), 36);
    EXPECT_EQ(call("reward", {{"grade", "1"}})["reward_list"][0]["item_ids"].Text(), "1:0:20");
    EXPECT_EQ(ErrorOf(call("reward", {{"grade", "1"}})), Refusal::ALREADY_RECEIVED);
    EXPECT_EQ(ErrorOf(call("reward", {{"grade", "2"}})), Refusal::BAD_REQUEST);
}

TEST_F(GuildsTest, PointsThatWereBoughtBeforeAreThereInTheFirstGuild)
{
    Grow(phone);
    const std::string product = tables.Find("payment", "name", "PRODUCT_PICNIC")["id"].Text();
    phone.Call("payment/cash/item", {{"cash_item_id", product}, {"count", "1"}});
    // Points are credited even without a guild. Founding one must neither lose them nor add them
    // again.
    EXPECT_EQ(Books().contribution, 50);
    Found(phone, "savers");
    EXPECT_EQ(Books().contribution, 50);
}

TEST_F(GuildsTest, ABoughtPocketIsSharedToTheLastCoin)
{
    Grow(phone);
    const JsonNode guild = Found(phone, "pockets")["family_info"];
    // The number of receivers is JSON text inside the form's etc field.
    const auto share = [&](int receivers)
    {
        return phone.Call("aitem/use",
                          {{"items_count_set", R"({"14001": "1"})"},
                           {"etc", R"({"member_count": ")" + std::to_string(receivers) + "\"}"}});
    };
    EXPECT_EQ(ErrorOf(share(3)), Refusal::TOO_FEW_ITEMS);
    const std::string product = tables.Find("payment", "name", "GUILD_POCKET_1")["id"].Text();
    phone.Call("payment/cash/item", {{"cash_item_id", product}, {"count", "1"}});
    EXPECT_EQ(ErrorOf(share(2)), Refusal::BAD_REQUEST) << "too few for that pocket";
    // Three receivers suit the pocket, but phone is alone in the guild. The refused attempts don't
    // use the pocket up, as it is still there below.
    EXPECT_EQ(ErrorOf(share(3)), Refusal::NOBODY_TO_SHARE_WITH);
    for (const char* name : {"owl", "cat", "dog"})
        Manage(Arrive(name), "join/family", guild);
    Pass(1);
    // Five may be asked for though only three others are members; the pocket's limit then becomes
    // 3.
    EXPECT_EQ(ErrorOf(share(5)), 0);
    EXPECT_EQ(ErrorOf(share(5)), Refusal::TOO_FEW_ITEMS);

    Pass(6 * DAY);                         // for those who come at weekends
    // The pocket must still be found with 120 later messages behind it, although only 30 are asked
    // for.
    for (int said = 0; said < 120; ++said) // The guild is a lively one.
        phone.Call("rtmessage/send/heart/message/test",
                   {{"sender_id", phone.userId}, {"fam_id", guild["id"].Text()}});
    JsonNode pocket;
    const JsonNode messages = Messages(phone, guild);
    // Searched by its number, 31, since it is no longer the latest message.
    for (const auto& [key, message] : messages["adventure_message_set"].Members())
        if (message["m_id"].Int() == 31)
            pocket = message;
    EXPECT_EQ(pocket["value"].Text(), "3:14001:1");
    EXPECT_EQ(pocket["limit_res_cnt"].Int(), 3) << "nobody else is there";
    int64_t shared = 0;
    for (Caller& caller : others)
    {
        caller.Call("rtmessage/response", {{"family_info_id", guild["id"].Text()},
                                           {"m_id", "31"},
                                           {"message_key", pocket["message_key"].Text()}});
        // Joining costs nothing, so whatever is above Grow's 1000 came out of the pocket.
        EXPECT_GT(BooksOf(caller).coins, 1000) << caller.userId;
        shared += BooksOf(caller).coins - 1000;
    }
    // 110 doesn't divide by three. Equal shares of 36 would make 108 and lose two coins, so the
    // shares have to differ.
    EXPECT_EQ(shared, 110);
}
}
