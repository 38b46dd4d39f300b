#pragma once

#include "tests/player/Journey.h"
#include "tests/player/Sight.h"

// A player with just the goods that a test gives him.
class StageJourney : public Journey
{
protected:
    using Items = std::map<std::string, standin::Player::Item>;

    struct Goods
    {
        int stage = 6;
        int hearts = 3;
        int coins = 0;
        Items items{};
        int failures = 0;
    };

    // An error that the player is told of, and whose call never hears back; and one that nobody knows.
    static constexpr int TOLD_ERROR = 100;
    static constexpr int SILENT_ERROR = 4711;

    void StartWith(const Goods& goods)
    {
        server.StartPlayersWith(
            [goods](standin::Player& books)
            {
                books.SkipTo(goods.stage);
                books.hearts = goods.hearts;
                books.heartsChanged = books.created;
                books.coins = goods.coins;
                books.items = goods.items;
                // Else the first stages begin by themselves, and notices of new items bring some along.
                books.flags["TUTORIAL_CLEAR"] = "1,2,4,6,8,9,10";
                books.failures = goods.failures;
                books.profile.age = 30;
                books.profile.ageTold = books.created;
            });
        player.SignInAsGuest().ReachHome();
    }

    // Taps the button once for each way of being refused.
    void TapInVain(std::string_view button, const std::string& call)
    {
        for (const int code : {TOLD_ERROR, SILENT_ERROR})
        {
            server.Spoil({.kind = standin::Fault::ERROR_CODE, .call = call, .code = code});
            player.Tap(button);
            if (code == TOLD_ERROR)
                player.Tap("ButtonCenter");
            player.Wait(1);
        }
    }

    void AwaitBoard() { player.WaitForPopup("PopupGameMissionInfo").WaitForPopup("").Wait(5); }

    int64_t Owned(const std::string& item) const { return Books().items[item].count; }
};
