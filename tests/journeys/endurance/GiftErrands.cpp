/*
 * Collects what the game gives away, in events, daily boxes and the friends' feed, and checks that
 * each gift arrived exactly once. The steps go through Insist, and their conditions read the
 * claims in the server's books, so a reward that was booked but not shown isn't claimed again.
 * Gifts also buys a package, Boxes opens a whole set, and Feed restarts the game for each gift.
 */
#include "tests/journeys/endurance/Errand.h"
#include "tests/player/Sight.h"

#include <gmock/gmock.h>

namespace
{
// On a day in March he takes what the events have for him, and buys a package.
class Gifts final : public Errand
{
public:
    explicit Gifts(const std::string& folder) : Errand(folder)
    {
        constexpr int DAYS_TO_MARCH_4 = 62;
        clock->Advance(DAYS_TO_MARCH_4 * 24 * 3600.0);
        // Stage 16 replaces the usual 7, and lies beyond stage 15, whose reward he claims below.
        StartWith([](standin::Player& books) { books.SkipTo(WITH_ALL_EVENTS); });
    }

    void Run() override
    {
        Insist([this] { Claim("OfferEventAttend", "PopupEventAttend"); },
               [this] { return Level("10002") == 1; });
        Insist(
            [this]
            {
                player.Tap("OfferTovelaEventStage").WaitForPopup("PopupTovelaEventStage").Tap("BTN_Reward");
                // No icon is given, because the button just tapped has already brought him to the
                // reward.
                Claim("", "PopupTovelaEventStage");
            },
            [this] { return Level("10003") == FIRST_CELEBRITY_STAGE; });
        Insist([this] { BuyPackage(); }, [this] { return !Books().purchases["21"].empty(); });
    }
    void CheckBooks() const override
    {
        constexpr int DAY_COINS = 20;
        constexpr int PACKAGE_COINS = 300;
        // 200 + 20 + 300 = 520 coins.
        EXPECT_EQ(Books().coins, COINS + DAY_COINS + PACKAGE_COINS);
        // The books begin without items, so all three come from this errand.
        EXPECT_EQ(Owned("4001"), 3);
    }

private:
    static constexpr int WITH_ALL_EVENTS = 16;
    static constexpr int FIRST_CELEBRITY_STAGE = 15;

    int64_t Level(const std::string& event) const { return Books().eventClaims[event].level; }
    void Claim(std::string_view icon, std::string_view popup)
    {
        if (!icon.empty())
            player.Tap(icon);
        player.WaitForPopup("PopupCommonReward").Tap("BTN_Claim").WaitForPopup(popup);
    }
    void BuyPackage()
    {
        player.Tap("OfferOpenPackage").WaitForPopup("PopupOpenPackage").Tap("OBJ_SilverTab/BTN_Buy");
        player.Tap("BTN_StoreBuy").WaitForPopup("PopupPaymentSucess").Tap("BTN_OK").Wait(1);
    }
};

// He opens the boxes of the day.
class Boxes final : public Errand
{
public:
    using Errand::Errand;

    void Run() override
    {
        // The set number moves from 1 to 2 when the last box is open, and that ends the errand.
        Insist([this] { OpenAll(); }, [this] { return Books().attendance.set > 1; });
    }
    void CheckBooks() const override
    {
        EXPECT_EQ(Books().attendance.set, 2);
        // The second set has begun, and none of its boxes may be open yet.
        EXPECT_EQ(Books().attendance.opened, 0);
    }

private:
    void OpenAll()
    {
        player.Tap("OfferAttend").WaitForPopup("PopupAttendance");
        // The books are asked before each box instead of counting taps, so a new try goes on with
        // the boxes that are left.
        while (Books().attendance.set == 1)
        {
            player.Tap("PopupAttendance/BTN_Box").Wait(2.5);
            // This popup may or may not follow a box. It has to be closed before the page with the
            // boxes is on top again.
            if (player::Sight::TopPopup() == "PopupStarArriveReward")
                player.WaitFor("TXT_Screen").Tap("PopupStarArriveReward/BTN_Close").Wait(3);
            player.WaitForPopup("PopupAttendance");
        }
    }
};

// The friends' feed has two gifts for him, one at each arrival.
class Feed final : public Errand
{
public:
    explicit Feed(const std::string& folder) : Errand(folder)
    {
        StartWith([](standin::Player& books) { books.storyGiftsUpTo = SEEN; });
    }

    // The usual way home would already be an arrival, and could fetch a gift before Run begins.
    void Prepare() override {}
    void Run() override
    {
        // The first arrival has to move the mark beyond 3, the second has to bring it to his
        // stage, 7. Each step makes at least one arrival, even if the mark is there already.
        Insist([this] { Arrive(); }, [this] { return Books().storyGiftsUpTo > SEEN; });
        Insist([this] { Arrive(); }, [this] { return Books().storyGiftsUpTo == STAGE; });
    }
    void CheckBooks() const override
    {
        constexpr int GIFT_COINS = 10;
        // 200 + 10 = 210 coins; the other gift is the item below.
        EXPECT_EQ(Books().coins, COINS + GIFT_COINS);
        EXPECT_EQ(Owned("3001"), 1);
    }

private:
    static constexpr int SEEN = 3;

    void Arrive()
    {
        // The game has to be closed first, so that the way home leads through a new start.
        phone.Quit();
        player.FindWayHome();
    }
};
}

std::vector<Errand::Kind> Errand::WithGifts()
{
    return {Kind::Of<Gifts>("Gifts"), Kind::Of<Boxes>("Boxes"), Kind::Of<Feed>("Feed")};
}
