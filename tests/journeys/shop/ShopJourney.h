/*
 * Gives the shop's tests their common steps, and a check that holds the coins on the screen
 * against those in the books.
 */
#pragma once

#include "tests/player/Journey.h"

class ShopJourney : public Journey
{
protected:
    void OpenShop() { player.Tap("ShopButton").Wait(1); }
    void ScrollDown() { player.Scroll("PageShop/_scrollView", {0, 450}).Wait(1); }
    // Going on with it costs coins that he has to buy first.
    void LoseStageWithoutCoins()
    {
        // Comes before SignInAsGuest, because it shapes the books with which a player starts.
        server.StartPlayersWith(
            [](standin::Player& books)
            {
                books.SkipTo(6);
                books.coins = 0;
                books.items.clear();
            });
        player.SignInAsGuest().ReachHome().EnterStage().PlayUntilLost().Tap("BTN_Continue");
    }

    static float HeightOf(std::string_view words)
    {
        // at(0) throws when the words are not on the screen, so the test fails there instead of
        // going on with a wrong height.
        return player::Sight::AreaOf(*player::Sight::Find(words).at(0)).Center().y;
    }

    void ExpectCoins(int64_t coins)
    {
        // The label groups its digits: "1,250" becomes "1250" before it is compared.
        std::string shown = player.Reads("TXT_Cash");
        std::erase(shown, ',');
        EXPECT_EQ(shown, std::to_string(coins));
        EXPECT_EQ(Books().coins, coins);
    }
};
