/*
 * Plays three apps that promote one another to the same player, and checks what the server lets
 * each of them do. Requests go through As, which sends the player's id along with the id of the
 * app that is speaking. Begin starts a promotion and finds its entry in the player's books, and
 * the tests then pass that entry's id to other apps. Rewards reads the outcome from the player's
 * mail. The last test covers the tables that an app fetches by version and language.
 */
#include "tests/standin/server/ServerTest.h"

using platform::HttpForm;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
constexpr int GAME = 1;
constexpr int PUFFLOAF = 21;
constexpr int SNAILWAY = 23;

class PromotionServerTest : public ServerTest
{
protected:
    // The same id that As sends as platform_id. Both must agree, since Begin and Rewards look into
    // the books of the phone's player.
    PromotionServerTest() { phone.SignIn("PLUMO", "600001"); }

    // What an app hears.
    JsonNode As(int app, const std::string& call, HttpForm parameters, const std::string& language = "en")
    {
        parameters.emplace_back("platform_id", "600001");
        parameters.emplace_back("app_id", std::to_string(app));
        // The language isn't among the parameters: it travels in the Host header, so that is set
        // by hand for each request.
        const std::string form = phone.Form(std::move(parameters));
        return JsonNode::Parse(phone
                                   .Fetch("/xpromo2entry/" + call + "/v1.json", &form,
                                          "Host: dev-" + language + ".promotion.example.com:8084")
                                   .body);
    }
    // The id of the player's part in it.
    std::string Begin(int app, const std::string& xpromo, const std::string& type = "1")
    {
        // The answer isn't looked at. Whether the promotion has begun is seen in the books, and an
        // empty text means that it hasn't.
        As(app, "requestUserPromos", {{"xpromo_ids", xpromo}, {"types", type}});
        for (const auto& [id, promotion] : Books().promotions)
            if (std::to_string(promotion.xpromo) == xpromo)
                return id;
        return "";
    }
    std::vector<std::string> Rewards() const
    {
        std::vector<std::string> goods;
        // Mail that belongs to no promotion has 0 here and is left out.
        for (const Player::Mail& mail : Books().mail)
            if (mail.promotion != 0)
                goods.push_back(mail.goods);
        return goods;
    }
};

TEST_F(PromotionServerTest, TheRewardComesOnceAndOnlyWhenThePromotedAppSaysSo)
{
    const std::string install = Begin(GAME, "101");
    // Beginning again finds the entry that is there, and doesn't open a second one that could be
    // rewarded too.
    EXPECT_EQ(Begin(GAME, "101"), install);
    // Neither the app that shows the promotion nor an unrelated one may complete it. Promotion 101
    // is for PUFFLOAF to complete, and its second report adds nothing.
    EXPECT_TRUE(As(GAME, "requestCompleteUserPromos", {{"user_promo_ids", install}}).Has("error"));
    EXPECT_TRUE(As(SNAILWAY, "requestCompleteUserPromos", {{"user_promo_ids", install}}).Has("error"));
    EXPECT_THAT(Rewards(), IsEmpty());
    As(PUFFLOAF, "requestCompleteUserPromos", {{"user_promo_ids", install}});
    As(PUFFLOAF, "requestCompleteUserPromos", {{"user_promo_ids", install}});
    EXPECT_THAT(Rewards(), ElementsAre("1:0:100"));

    const std::string offered = Begin(GAME, "121", "3");
    As(SNAILWAY, "requestCompleteUserPromos", {{"user_promo_ids", offered}});
    EXPECT_THAT(Rewards(), ElementsAre("1:0:100", "1:0:300"));
    const JsonNode mail = phone.Call("message/list", {{"reset_stat", "True"}})["message_set"];
    EXPECT_EQ(mail["3"]["xpromo_id"].Text(), "121") << mail.ToText();
}

TEST_F(PromotionServerTest, AnAppSeesOnlyItsOwnPromotionsAndChangesNoOthers)
{
    const std::string mine = Begin(GAME, "101");
    EXPECT_EQ(Begin(PUFFLOAF, "111"), "");
    const auto seenBy = [&](int app)
    { return As(app, "getAllUserPromo", {})["data"]["xpromo_set"]["user_promo_set"].Has(mine); };
    EXPECT_TRUE(seenBy(GAME));
    EXPECT_TRUE(seenBy(PUFFLOAF));
    EXPECT_FALSE(seenBy(SNAILWAY));
    // Values and types are sent each time, so that a refusal of the known calls can't be put down
    // to a missing parameter.
    for (const char* call :
         {"requestCancelUserPromos", "updateUserPromoVals", "updateUserPromoTypes", "unknown"})
        EXPECT_TRUE(
            As(SNAILWAY, call, {{"user_promo_ids", mine}, {"vals", "5"}, {"types", "4"}}).Has("error"))
            << call;
    EXPECT_TRUE(
        As(PUFFLOAF, "updateUserPromoVals", {{"user_promo_ids", mine}}).Has("error")); // No value is given.
}

TEST_F(PromotionServerTest, TablesComeInTheLanguageOfTheAddressAndOnlyWhenTheyAreNew)
{
    const auto tables = [this](const std::string& versions, const std::string& language)
    { return As(GAME, "getStatics", {{"static_versions", versions}}, language)["data"]; };
    // This names no table that the server has, so all ten come.
    const JsonNode english = tables("{\"0\":0}", "en");
    EXPECT_EQ(english.Size(), 10u);
    JsonNode versions = JsonNode::Object();
    for (const auto& [name, table] : english.Members())
        versions.Set(name, table["version"]);
    // With the versions just received nothing is new, and the answer is empty.
    EXPECT_EQ(tables(versions.ToText(), "en").Size(), 0u);

    // The English versions are sent for Korean tables. The texts differ by language and come
    // again, while a table without texts stays away.
    const JsonNode korean = tables(versions.ToText(), "ko");
    EXPECT_TRUE(korean.Has("ui_text"));
    EXPECT_FALSE(korean.Has("app"));
    Pass(7 * DAY);
    const JsonNode nextWeek = tables(versions.ToText(), "en");
    EXPECT_EQ(nextWeek.Size(), 1u);
    // The offer starts on a Monday, 5 January, and is the one table that changes as a week goes
    // by.
    EXPECT_EQ(nextWeek["special_offer"]["data"][0]["started"].Text(), "2026-01-05 00:00:00");
}
}
