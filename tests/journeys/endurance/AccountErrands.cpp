/*
 * Three errands in which a player links, leaves or exchanges his account while the game may be
 * disturbed at any step. Prepare and the beginning of Run note the ids of the games, Run does the
 * steps, and CheckBooks compares the server's books with those ids and with the coins due. Steps
 * go through Insist because a single try may fail; where the screen can't tell whether a step took
 * effect, a condition goes with it.
 */
#include "tests/journeys/endurance/Errand.h"

#include <gmock/gmock.h>

namespace
{
constexpr const char* ACCOUNT = "BTN_Account2";
constexpr const char* TITLE = "(5/18)";

class AccountErrand : public Errand
{
public:
    explicit AccountErrand(const std::string& folder) : Errand(folder)
    {
        for (const char* line : {"[QelAccount.Login]", "[QelAccount.YAD", "YAD::Connect", "Api failed",
                                 "Api Failed", "Failed to login Account"})
            phone.Expect(line);
    }

protected:
    void AskToLink() { player.Tap("BTN_Setting").Tap("BTN_LinkAccount").Tap("ButtonRight"); }
    // Up to what comes of it.
    void ChooseAccount(std::string_view outcome)
    {
        // Either may come first. Waiting for the accounts alone would fail when the host goes
        // straight on to the outcome.
        player.WaitUntil("the accounts", [&] { return player.Sees(ACCOUNT) || player.Sees(outcome); });
        if (!player.Sees(outcome)) // the host remembers an account that he has chosen before
            player.Tap(ACCOUNT).WaitFor(outcome);
    }
    void SignOut() { player.Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight").WaitFor("BTN_SNSLogin"); }
    void Restart()
    {
        phone.Quit();
        player.FindWayHome();
    }
};

// A guest takes a name, links an account, invites a friend, and comes back later.
class Linking final : public AccountErrand
{
public:
    using AccountErrand::AccountErrand;

    void Run() override
    {
        _guest = Books().id;
        // The server's books decide whether the name is taken, not the closing of the popup, since
        // an answer can get lost after the server has done its part.
        Insist([this] { TakeName(); }, [this] { return Books().profile.nickname == NAME; });
        Insist([this] { Link(); }, [this] { return IsLinked(); });
        Insist([this] { Invite(); }, [this] { return !Books().inviteRewards.empty(); });
        Restart();
    }
    void CheckBooks() const override
    {
        constexpr int INVITATION_COINS = 30;
        EXPECT_EQ(Books().id, _guest);
        // One reward exactly, however many tries the invitation took.
        EXPECT_EQ(Books().coins, COINS + INVITATION_COINS);
    }

private:
    static constexpr const char* NAME = "Clover";

    void TakeName()
    {
        player.Tap("BTN_Setting").Tap("BTN_ProfileEdit").Type("_inputFieldName", NAME).Tap("BTN_Save");
        player.WaitForPopup("");
    }
    void Link()
    {
        AskToLink();
        player.KeepToAccount(ACCOUNT);
        ChooseAccount(TITLE);
    }
    bool IsLinked()
    {
        // The button for signing out serves as the sign of a linked account. Opening the settings
        // can fail as well, so this look has an Insist of its own, and the try that gets through
        // sets the result.
        bool isLinked = false;
        Insist([&] { isLinked = player.Tap("BTN_Setting").WaitForPopup("PopupSetting").Sees("BTN_Logout"); });
        return isLinked;
    }
    void Invite()
    {
        player.Tap("RankButton").Tap("BTN_Friend/Off").Wait(1).Tap("BTN_InviteFriend").Tap("BTN_Invite");
        player.Tap("PopupCommonReward/BTN_OK");
    }

    int64_t _guest = 0;
};

// He signs out and in again, has his account deleted, and keeps it after all.
class Leaving final : public AccountErrand
{
public:
    using AccountErrand::AccountErrand;

    void Prepare() override
    {
        player.KeepToAccount(ACCOUNT);
        player.FindWayHome();
        // Read only when he is home, as the books are then those of the account that he signed in
        // with.
        _owner = Books().id;
    }
    void Run() override
    {
        Insist([this] { SignOut(); });
        Insist([this] { DeleteAccount(); });
        Restart();
    }
    void CheckBooks() const override
    {
        EXPECT_EQ(Books().id, _owner);
        // The restart after the deletion has to bring back the same account with its coins, not
        // begin a new one.
        EXPECT_EQ(Books().status, standin::Player::ACTIVE);
        EXPECT_EQ(Books().coins, COINS);
    }

private:
    void DeleteAccount()
    {
        player.Tap("BTN_Setting").Tap("BTN_UnRegister").Tap("ButtonRight").WaitFor("BTN_SNSLogin");
    }

    int64_t _owner = 0;
};

// A guest wants to link an account that has a game. He keeps his own at first, then goes on with the other
// one, and in the end comes back to his own.
class TwoGames final : public AccountErrand
{
public:
    using AccountErrand::AccountErrand;

    void Prepare() override
    {
        player.KeepToAccount(ACCOUNT);
        player.FindWayHome();
        _other = Books().id;
        // Has to come after the account's game has begun and before the guest's: only the guest
        // then starts with 70 coins, and the amounts tell the two games apart at the end.
        StartWith([](standin::Player& books) { books.coins = GUEST_COINS; });
        player.KeepToAccount("");
        SignOut();
        player.FindWayHome();
        _own = Books().id;
    }
    void Run() override
    {
        Insist([this] { KeepOwn(); });
        Restart();
        // Checked before the next step, which changes the game on purpose and would hide a wrong
        // one here.
        EXPECT_EQ(Books().id, _own);

        Insist([this] { GoOnWithOther(); }, [this] { return Books().id == _other; });
        Restart();
        EXPECT_EQ(Books().id, _other);

        player.KeepToAccount("");
        Insist([this] { SignOut(); }, [this] { return Books().id == _own; });
    }
    void CheckBooks() const override
    {
        EXPECT_EQ(Books().id, _own);
        EXPECT_EQ(Books().coins, GUEST_COINS);
        // Asked for by its id, because Books() by now gives the guest's game. It must still have
        // its own coins, with nothing carried over from the other.
        EXPECT_EQ(server.Books(_other).coins, COINS);
    }

private:
    static constexpr int GUEST_COINS = 70;
    static constexpr const char* QUESTION =
        "This account already has\na saved game. Load it\nin place of this one?";

    void KeepOwn()
    {
        AskToLink();
        ChooseAccount(QUESTION);
        // The left button declines and leads back to the settings; the right one, in
        // GoOnWithOther, loads the other game.
        player.Tap("ButtonLeft").WaitForPopup("PopupSetting");
    }
    void GoOnWithOther()
    {
        AskToLink();
        ChooseAccount(QUESTION);
        player.KeepToAccount(ACCOUNT);
        player.Tap("ButtonRight").WaitFor(TITLE);
    }

    int64_t _own = 0;
    int64_t _other = 0;
};
}

std::vector<Errand::Kind> Errand::WithAccounts()
{
    // The classes are unknown outside this file, so the other code gets at them only through these
    // kinds.
    return {Kind::Of<Linking>("Linking"), Kind::Of<Leaving>("Leaving"), Kind::Of<TwoGames>("TwoGames")};
}
