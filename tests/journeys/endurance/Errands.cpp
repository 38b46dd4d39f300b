#include "platform/data/Format.h"
#include "tests/journeys/endurance/Errand.h"
#include "tests/player/Sight.h"

#include <gmock/gmock.h>

using player::BoardSense::Aim;
using testing::AnyOf;

Errand::Errand(const std::string& folder) : Evening(folder)
{
    // What the game logs of a request that has failed.
    for (const char* line : {"FootPrint.Print", "Failed to init process", "ServerStatusChecker.Init",
                             "episode2", "UpdateLocale", "Failed to initialize YAD"})
        phone.Expect(line);
    server.KeepVisits();
    StartWith({});
}

void Errand::StartWith(const std::map<std::string, standin::Player::Item>& items)
{
    server.StartPlayersWith(
        [items](standin::Player& books)
        {
            books.SkipTo(STAGE);
            books.coins = COINS;
            books.items = items;
        });
}

void Errand::CheckCounters()
{
    EXPECT_EQ(player.Reads("TXT_Cash"), platform::Format("{0:#,##0}", Books().coins));
    if (player.Sees("TXT_Heart")) // unless they are endless
        EXPECT_EQ(player.Reads("TXT_Heart"), std::to_string(Books().hearts));
    EXPECT_THAT(player.Reads("BTN_Stage"), testing::EndsWith(" " + std::to_string(Books().stage)));
    EXPECT_THAT(phone.TakeComplaints(), testing::IsEmpty());
}

namespace
{
// From the first start on: he buys an item, takes it into a stage, and clears that.
class VictoryErrand final : public Errand
{
public:
    using Errand::Errand;

    void Prepare() override {}
    void Run() override
    {
        player.FindWayHome();
        player.Attempt(
            [this] { player.Tap("BTN_Stage").Tap(SLOT).Tap("BTN_Normal").WaitForPopup("PopupGameStart"); });
        player.Attempt([this] { PlayStage(); });
    }
    void CheckBooks() const override
    {
        constexpr int PACK_PRICE = 60;
        constexpr int PACK_SIZE = 3;
        constexpr int CLEAR_COINS = 5;
        const int packs = Owned(ITEM) > 0;
        EXPECT_EQ(Books().stage, STAGE + _hasCleared);
        EXPECT_EQ(Books().coins, COINS - packs * PACK_PRICE + _hasCleared * CLEAR_COINS);
        EXPECT_EQ(Owned(ITEM), packs * (PACK_SIZE - _hasPlayed));
        EXPECT_EQ(Books().hearts, HEARTS - (_hasPlayed && !_hasCleared));
    }

private:
    static constexpr const char* ITEM = "3001";
    static constexpr std::string_view SLOT = "OBJ_ItemElement_0/BTN_Select";

    void PlayStage()
    {
        player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
        if (Owned(ITEM) > 0)
            player.Tap(SLOT);
        player.Tap("BTN_MainStart").WaitUntil("the board", player::BoardSense::IsShown);
        _hasPlayed = true;
        player.Play(Aim::WIN);
        _hasCleared = player::Sight::TopPopup() != "PopupGameContinue";
    }

    bool _hasPlayed = false;
    bool _hasCleared = false;
};

// He uses an item on the board, runs out of moves, goes on for a ticket, and leaves after all.
class DefeatErrand final : public Errand
{
public:
    explicit DefeatErrand(const std::string& folder) : Errand(folder)
    {
        StartWith({{ITEM, {.count = STOCK}}, {TICKET, {.count = STOCK}}});
    }

    void Run() override
    {
        player.Attempt(
            [this]
            {
                player.EnterStage().WaitUntil("the board", player::BoardSense::IsShown);
                _hasPlayed = true;
                player.AwaitTurn().Tap("IGItemElement_1/BTN_Select").Wait(1).TapAt({360, 500}).Wait(3);
                player.PlayUntilLost().Tap("BTN_Continue").AwaitTurn();
                _hasContinued = true;
            });
    }
    void CheckBooks() const override
    {
        EXPECT_EQ(Books().coins, COINS);
        EXPECT_EQ(Books().hearts, HEARTS - _hasPlayed);
        EXPECT_THAT(Owned(ITEM), AnyOf(STOCK - _hasPlayed, STOCK));
        EXPECT_EQ(Owned(TICKET), STOCK - _hasContinued);
    }

private:
    static constexpr const char* ITEM = "4001";
    static constexpr const char* TICKET = "5101";
    static constexpr int STOCK = 3;

    bool _hasPlayed = false;
    bool _hasContinued = false;
};

// He takes all that waits for him, and buys in the store.
class ShoppingErrand final : public Errand
{
public:
    using Errand::Errand;

    void Run() override
    {
        player.Attempt([this] { player.Tap("BTN_Mail").Tap("Side/BTN_Mail").Tap("PopupReward/BTN_OK"); });
        player.Attempt([this] { player.Tap("BTN_Chest").WaitFor("TXT_Screen"); });
        player.Attempt([this] { player.Tap("RankButton").Wait(2); });
        player.Attempt(
            [this]
            {
                player.Tap("BTN_Setting")
                    .Tap("BTN_Coupon")
                    .Type("IF_coupon", "WELCOME")
                    .Tap("BTN_center")
                    .Tap("PopupReward/BTN_OK");
            });
        player.Attempt(
            [this]
            {
                player.Tap("ShopButton")
                    .Tap("BasicPackage/BTN_Buy")
                    .Tap("BTN_StoreBuy")
                    .Tap("PopupPaymentSucess/BTN_OK");
            });
    }
    void CheckBooks() const override
    {
        constexpr int MAIL_COINS = 100;
        constexpr int CHEST_COINS = 50;
        constexpr int COUPON_COINS = 100;
        constexpr int PRODUCT_COINS = 700;
        const standin::Player books = Books();
        const bool hasBought = books.purchases.contains("1") && !books.purchases.at("1").empty();
        EXPECT_LE(books.chestsOpened, 1);
        EXPECT_EQ(books.coins, COINS + books.mail.empty() * MAIL_COINS + books.chestsOpened * CHEST_COINS +
                                   std::ssize(books.couponsUsed) * COUPON_COINS + hasBought * PRODUCT_COINS);
    }
};
}

std::unique_ptr<Errand> Shopping(const std::string& folder)
{
    return std::make_unique<ShoppingErrand>(folder);
}

std::unique_ptr<Errand> FirstVictory(const std::string& folder)
{
    return std::make_unique<VictoryErrand>(folder);
}

std::unique_ptr<Errand> Defeat(const std::string& folder)
{
    return std::make_unique<DefeatErrand>(folder);
}
