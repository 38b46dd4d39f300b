/*
 * Signs a player in with the host's first account, at a stage the server is told beforehand, and
 * reads the text of simple popups.
 */
#pragma once

#include "tests/player/Journey.h"

class AccountJourney : public Journey
{
protected:
    void StartOnHost(int stage = 5)
    {
        server.StartPlayersWith([stage](standin::Player& books) { books.SkipTo(stage); });
        phone.Start();
        player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
    }

    static std::string Alert(player::Player& who)
    {
        return who.WaitForPopup("PopupSimple").Reads("TXT_contents");
    }
};
