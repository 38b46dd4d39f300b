/*
 * Takes a player through the life of a guild, once as its founder and once as a member, and checks
 * what it cost him. Both errands share a base that puts him at stage 20 and gets him past the
 * rules before anything goes wrong. Run goes step by step through Insist, and each step begins at
 * the home page. The order matters for the founder: the guild has to exist before guests, ranks,
 * shop and attendance, and leaving it comes last.
 */
#include "tests/journeys/endurance/Errand.h"

#include <gmock/gmock.h>

namespace
{
constexpr int POINTS_A_DAY = 10;

class GuildErrand : public Errand
{
public:
    explicit GuildErrand(const std::string& folder) : Errand(folder)
    {
        StartWith(
            [](standin::Player& books)
            {
                books.SkipTo(WITH_GUILDS);
                // The opened chests are worked out from the stars in the books at this moment, so
                // the jump to stage 20 has to come first.
                LeaveNoGifts(books);
                books.contribution = POINTS;
                books.flags["TUTORIAL_CLEAR"] = "210,211,212,213"; // he may play against others
            });
    }
    // He knows the rules of guilds.
    void Prepare() override
    {
        player.FindWayHome().Tap("FamButtom").Tap("BTN_Agree").WaitForPopup("PopupImageGuide").FindWayHome();
    }

protected:
    static constexpr int WITH_GUILDS = 20;
    static constexpr int POINTS = 1000;

    player::Player& OpenGuild() { return player.Tap("FamButtom").Wait(2); }
    // A whole day passes while the game is closed, so he comes back to a new start on the next
    // day.
    void Sleep()
    {
        phone.Quit();
        clock->Advance(24 * 3600);
        player.FindWayHome();
    }
    void Attend()
    {
        OpenGuild().Tap("MyTeamTab/Off").Tap("BTN_Attend").WaitForPopup("PopupFamilyAttendConfirm");
    }
};

// He founds a guild, decides who comes in, gives them ranks, buys in its shop, and leaves it.
class Founder final : public GuildErrand
{
public:
    using GuildErrand::GuildErrand;

    void Run() override
    {
        constexpr double UNTIL_GUESTS_CAME = 250;
        Insist([this] { Found(); }, [this] { return Books().guild != 0; });
        Insist([this] { CallForMatch(); });
        // The guests need time to knock; without the wait there would be nobody to answer below.
        player.Wait(UNTIL_GUESTS_CAME);
        // Each answer is a step of its own, so a failure at the third guest doesn't repeat the
        // first two.
        for (const char* answer : {"BTN_Accep", "BTN_Accep", "BTN_Refuse"})
            Insist([&] { OpenGuild().Tap(answer).Wait(2); });
        Insist([this] { OpenGuild().Tap("Welcome").Wait(2); }, [this] { return !Books().answered.empty(); });
        // Promotion comes before the expulsion in the next step, which starts from the same kind
        // of entry on the card.
        Insist([this] { OpenCard().Tap("Member").Wait(0.5).Tap("BTN_UpGrade").Wait(2); });
        Insist([this] { OpenCard().Tap("Member").Wait(0.5).Tap("BTN_Benish").Wait(2); });
        Insist([this] { Edit(); });
        Insist([this] { Buy(); }, [this] { return !Books().guildShopping.slots.empty(); });
        // Read after the shopping, so that whatever this did to the contribution stays out of the
        // comparison.
        const int64_t points = Books().contribution;
        Sleep();
        Insist([this] { Attend(); }, [&] { return Books().contribution > points; });
        // The condition above accepts any gain, this line just one: from 500 he must come to 510,
        // and attendance booked twice would make it 520.
        EXPECT_EQ(Books().contribution, points + POINTS_A_DAY);
        Sleep();
        Insist([this] { ShareBag(); });
        Insist([this] { Leave(); }, [this] { return Books().guild == 0; });
    }
    void CheckBooks() const override
    {
        constexpr int FEE = 100;
        // 200 - 100 = 100 coins. Founding may be tried several times, but the fee is due once.
        EXPECT_EQ(Books().coins, COINS - FEE);
        // One slot, even if the purchase had to be repeated.
        EXPECT_EQ(Books().guildShopping.slots.size(), 1);
    }

private:
    void Found()
    {
        OpenGuild().Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts").Type("_inputFamDec", "Nuts!");
        if (player.Reads("Type/Value") != "On request") // The form keeps what he chose the last time.
            player.Tap("Type/After");
        player.Tap("BTN_Create").WaitFor("BTN_FamInfo");
    }
    // Nobody comes.
    void CallForMatch()
    {
        OpenGuild().Tap("BlitzButton").Tap("BTN_FriendMatch").WaitForPopup("PopupBlitzReady");
        player.Tap("BTN_Emoticon").Tap("EmojiKey").WaitFor("IMG_Emoji").Tap("BTN_CloseEmoji");
        player.Tap("BTN_Exit").WaitForPopup("");
    }
    // The way to the guild's card that promoting, expelling, editing and leaving have in common.
    player::Player& OpenCard()
    {
        return OpenGuild().Tap("BTN_FamInfo").WaitForPopup("PopupFamilyInfo").Wait(1);
    }
    void ShareBag()
    {
        OpenGuild().Tap("MyTeamTab/Off").Tap("BTN_LuckyBag").WaitForPopup("PopupLuckybag");
        if (player.CanTap("BTN_Luckybag")) // else it has gone through the last time
            player.Tap("BTN_Luckybag").WaitForPopup("");
    }
    // Leaving takes a second tap in the popup that asks back; the guild number in the books then
    // tells Run whether it worked.
    void Leave() { OpenCard().Tap("BTN_Leave").WaitForPopup("PopupSimple").Tap("ButtonRight").Wait(3); }
    void Edit()
    {
        OpenCard().Tap("BTN_Edit").WaitForPopup("PopupFamilyEdit").Type("_inputFamDec", "Overrated.");
        player.Tap("BTN_Save").WaitForPopup("PopupFamilyInfo");
    }
    void Buy()
    {
        OpenGuild()
            .Tap("MyTeamTab/Off")
            .Tap("BTN_FamShop")
            .WaitForPopup("PopupFamShop")
            .Tap("BTN_Buy")
            .Wait(3);
    }
};

// He joins one, and asks for hearts.
class Member final : public GuildErrand
{
public:
    using GuildErrand::GuildErrand;

    void Run() override
    {
        Insist([this] { Join(); }, [this] { return Books().guild != 0; });
        // The request is done once the books have noted it, whatever the page shows.
        Insist([this] { OpenGuild().Tap("BTN_HeartRequest").Wait(2); },
               [this] { return Books().heartsAsked != 0; });
    }
    // Neither joining nor asking for hearts costs anything, so all 200 coins must still be there.
    void CheckBooks() const override { EXPECT_EQ(Books().coins, COINS); }

private:
    void Join()
    {
        OpenGuild().Tap("SearchTab/Off").Type("_inputName", "AcornClub").Tap("BTN_Search").Tap("BTN_Join");
        // The guild's card has a button of the same name as the search result, so the tap names
        // its parent as well.
        player.WaitForPopup("PopupFamilyInfo").Wait(1).Tap("Background/BTN_Join").WaitFor("BTN_FamInfo");
    }
};
}

std::vector<Errand::Kind> Errand::WithGuilds()
{
    return {Kind::Of<Founder>("Founder"), Kind::Of<Member>("Member")};
}
