/*
 * Plays the errands about items, stages, hearts and shops, and checks afterwards that the server's
 * books add up to the coin. Each Run wraps its steps in Insist, mostly with a condition read from
 * the books, so that a purchase whose answer was lost isn't made again. Where a repeated step
 * really costs something again, the errand counts it. CheckBooks then works out what must be left
 * from the starting values and these counts.
 */
#include "puzzle/model/state/IGDataResult.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "standin/store/Store.h"
#include "tests/journeys/endurance/Errand.h"
#include "tests/player/Sight.h"

#include <gmock/gmock.h>

namespace
{
using player::BoardSense::Aim;
using Result = game::IGData::Result;
using game::ServerDatas::AdventureItem;
using game::ServerStatics::Systems;

// From the first start on: he buys an item, takes it into a stage, and clears that.
class FirstVictory final : public Errand
{
public:
    // With no chests or attendance boxes waiting, the coins at the end come from the errand's own
    // steps.
    explicit FirstVictory(const std::string& folder) : Errand(folder) { StartWith(LeaveNoGifts); }

    // Nothing is done ahead, so that the very first start is part of Run and may go wrong as well.
    void Prepare() override {}
    void Run() override
    {
        player.FindWayHome();
        // The item in the books decides, not the popup at the end of the step. If the purchase
        // went through and the popup didn't come, he doesn't pay a second time.
        Insist([this] { player.Tap("BTN_Stage").Tap(SLOT).Tap("BTN_Normal").WaitForPopup("PopupGameStart"); },
               [this] { return Owned(ITEM) > 0; });
        // One game that has reached the board is enough, even if the try breaks off later. Another
        // would use up another item, and CheckBooks expects exactly one to be gone.
        Insist([this] { PlayStage(); }, [this] { return _games > 0; });
        // The game's own count of the gift has to match the server's; if it doesn't, he starts the
        // game again.
        StartAgainUntil([this] { return AdventureItem::CountOf(GIFT) == Owned(std::to_string(GIFT)); });
    }
    void CheckBooks() const override
    {
        constexpr int PACK_PRICE = 60;
        constexpr int PACK_SIZE = 3;
        constexpr int CLEAR_COINS = 5;
        // The flag counts as 0 or 1. After a win the stage is 8, with 200 - 60 + 5 = 145 coins and
        // 5 hearts; otherwise it stays 7, with 140 coins and 4 hearts.
        EXPECT_EQ(Books().stage, STAGE + _hasCleared);
        EXPECT_EQ(Books().coins, COINS - PACK_PRICE + _hasCleared * CLEAR_COINS);
        EXPECT_EQ(Owned(ITEM), PACK_SIZE - 1);
        EXPECT_EQ(Books().hearts, HEARTS - !_hasCleared);
    }

private:
    static constexpr const char* ITEM = "3001";
    static constexpr int GIFT = 3002; // of the next lesson
    static constexpr std::string_view SLOT = "OBJ_ItemElement_0/BTN_Select";

    void PlayStage()
    {
        player.Tap("BTN_Stage").Tap(SLOT).Tap("BTN_MainStart");
        player.WaitUntil("the board", player::BoardSense::IsShown);
        // Counted as soon as the board is there, since Run asks for this number to decide whether
        // to try again.
        ++_games;
        player.Play(Aim::WIN);
        _hasCleared = player::Sight::TopPopup() != "PopupGameContinue";
    }

    int _games = 0;
    bool _hasCleared = false;
};

// He uses an item on the board, runs out of moves, buys a ticket, goes on for it, loses after all, and waits
// for new hearts.
class Defeat final : public Errand
{
public:
    explicit Defeat(const std::string& folder) : Errand(folder)
    {
        StartWith([](standin::Player& books) { books.items[ITEM].count = STOCK; });
    }

    void Run() override
    {
        // Without a condition he has to get through the whole game. Each new try may cost a heart,
        // an item and a ticket again, which is why PlayStage counts all three.
        Insist([this] { PlayStage(); });
        EXPECT_EQ(Books().hearts, HEARTS - _games);
        // Time for a full set, however many games he needed.
        clock->Advance(HEARTS * Systems::GetValue(game::ESystem::HEART_CHARGE_TIMER, 0.0));
        Insist([this] { player.Wait(1).FindWayHome(); });
    }
    void CheckBooks() const override
    {
        constexpr int TICKET_PRICE = 20;
        // One extra turn leaves 200 - 20 = 180 coins, two leave 160.
        EXPECT_EQ(Books().coins, COINS - _extraTurns * TICKET_PRICE);
        EXPECT_EQ(Books().hearts, HEARTS);
        EXPECT_EQ(Owned(ITEM), STOCK - _blows);
        EXPECT_EQ(Owned(TICKET), 0);
    }

private:
    static constexpr const char* ITEM = "4001";
    static constexpr const char* TICKET = "5101";
    // Enough for one blow in each of the three tries that Insist allows.
    static constexpr int STOCK = 3;

    void PlayStage()
    {
        player.EnterStage().WaitUntil("the board", player::BoardSense::IsShown);
        ++_games;
        player.AwaitTurn().Tap("IGItemElement_1/BTN_Select").Wait(1).TapAt({360, 500});
        player.WaitUntil("the item's blow", [] { return Result::Score > 0; });
        // The blow counts only after the score has moved, when the item has done its work on the
        // board.
        ++_blows;
        player.PlayUntilLost();
        // A ticket left over from a try that broke off is used first. Buying another would leave
        // one in the books, where CheckBooks expects none.
        if (Owned(TICKET) == 0)
            player.Tap("BTN_Continue").Tap("OBJ_Item1/BTN_Buy").WaitForPopup("PopupGameContinue");
        player.Tap("BTN_Continue").AwaitTurn();
        ++_extraTurns;
        player.PlayUntilLost().GiveUp();
    }

    int _games = 0;
    int _blows = 0;
    int _extraTurns = 0; // each for a ticket
};

// He takes all that waits for him, and buys in the store.
class Shopping final : public Errand
{
public:
    using Errand::Errand;

    void Run() override
    {
        Insist([this] { player.Tap("BTN_Mail").Tap("Side/BTN_Mail").Tap("PopupReward/BTN_OK"); },
               [this] { return Books().mail.empty(); });
        Insist([this] { player.Tap("BTN_Chest").WaitFor("TXT_Screen"); },
               [this] { return Books().chestsOpened > 0; });
        // Looking at the ranks leaves nothing in the books to ask for, so getting through the taps
        // is the goal.
        Insist([this] { player.Tap("RankButton").Wait(2).Tap("BTN_Fam/Off").Wait(2); });
        Insist([this] { RedeemCoupon(); }, [this] { return !Books().couponsUsed.empty(); });
        Insist([this] { BuyStarterPack(); }, [this] { return !Books().purchases["1"].empty(); });
    }
    void CheckBooks() const override
    {
        constexpr int MAIL_COINS = 100;
        constexpr int CHEST_COINS = 50;
        constexpr int COUPON_COINS = 100;
        constexpr int PRODUCT_COINS = 700;
        // 200 + 100 + 50 + 100 + 700 = 1150 coins. A reward that came twice or got lost changes
        // the sum.
        EXPECT_EQ(Books().coins, COINS + MAIL_COINS + CHEST_COINS + COUPON_COINS + PRODUCT_COINS);
        // However often he had to tap, the store may have taken one order.
        EXPECT_EQ(standin::StoreSettings::Load().orders, 1);
    }

private:
    void RedeemCoupon()
    {
        player.Tap("BTN_Setting").Tap("BTN_Coupon").Type("IF_coupon", "WELCOME").Tap("BTN_center");
        player.Tap("PopupReward/BTN_OK");
    }
    void BuyStarterPack()
    {
        player.Tap("ShopButton").Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreBuy");
        player.Tap("PopupPaymentSucess/BTN_OK");
    }
};

// Without hearts: he takes the coins of the day and of an ad, and buys a full set.
class Refill final : public Errand
{
public:
    explicit Refill(const std::string& folder) : Errand(folder)
    {
        ComeAtNoon();
        // The jump to stage 10 replaces the usual stage 7, and with no hearts at the start the
        // full set is his to buy.
        StartWith(
            [](standin::Player& books)
            {
                constexpr int WITH_ADS = 10;
                constexpr int ADULT = 30;
                books.SkipTo(WITH_ADS);
                books.profile.age = ADULT;
                books.profile.ageTold = books.created;
                books.hearts = 0;
            });
    }

    void Run() override
    {
        Insist([this] { InShop("BTN_Get").Tap("PopupReward/BTN_OK"); },
               [this] { return Books().dailyRewardTaken != 0; });
        Insist([this] { WatchAd(); }, [this] { return !Books().adViews.empty(); });
        // He is done when the books show five hearts, so a refill that was paid but not answered
        // isn't bought again.
        Insist([this] { player.Tap("BTN_HeartPlus").Tap("BTN_Normal").WaitFor("PopupNoticeText"); },
               [this] { return Books().hearts == HEARTS; });
    }
    void CheckBooks() const override
    {
        constexpr int DAILY_COINS = 10;
        constexpr int AD_COINS = 10;
        constexpr int PRICE = 50;
        // 200 + 10 + 10 - 50 = 170 coins.
        EXPECT_EQ(Books().coins, COINS + DAILY_COINS + AD_COINS - PRICE);
    }

private:
    // One whose reward the server has refused was watched in vain, and the next takes its time.
    void WatchAd()
    {
        constexpr double COOL_TIME = 600;
        // The ten minutes pass before each try, the first one too, so a repeated try finds the ad
        // ready again.
        player.LeaveFor(COOL_TIME).ReachHome();
        InShop("BTN_AdGet").Tap("BTN_AdDone").Tap("PopupReward/BTN_OK");
    }
    player::Player& InShop(std::string_view button)
    {
        player.Tap("ShopButton").Wait(1);
        // He scrolls at most three times and then taps in any case, so a button that isn't there
        // makes the tap fail, and with it the try.
        for (int pulls = 0; pulls < 3 && !player.CanTap(button); ++pulls)
            player.Scroll("PageShop/_scrollView", {0, 450}).Wait(1);
        return player.Tap(button);
    }
};
}

std::vector<Errand::Kind> Errand::WithGoods()
{
    return {Kind::Of<FirstVictory>("FirstVictory"), Kind::Of<Defeat>("Defeat"),
            Kind::Of<Shopping>("Shopping"), Kind::Of<Refill>("Refill")};
}
