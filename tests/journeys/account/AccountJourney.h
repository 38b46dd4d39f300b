#pragma once

#include "tests/player/Journey.h"

class AccountJourney : public Journey
{
protected:
    void StartOnHost()
    {
        server.StartPlayersWith([](standin::Player& books) { books.SkipTo(5); });
        phone.Start();
        player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
    }

    static std::string Alert(player::Player& who)
    {
        return who.WaitForPopup("PopupSimple").Reads("TXT_contents");
    }
};
