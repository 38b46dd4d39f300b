/*
 * Takes a new guest to a guild of his own and waits until its chat is joined, so that a derived
 * test can speak at once. FoundGuild has to run before anything that needs the guild.
 */
#pragma once

#include "realtime/channel/WebsocketClient.h"
#include "tests/player/Journey.h"

// For a player who has founded his guild, and looks at its chat.
class FounderJourney : public Journey
{
protected:
    static constexpr int STAGE = 31;

    void FoundGuild()
    {
        player.StartAsGuestAt(STAGE).Tap("FamButtom").Tap("BTN_Agree").Wait(3).FindWayHome();
        player.Tap("FamButtom").Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts");
        player.Type("_inputFamDec", "Nuts!").Tap("BTN_Create").WaitFor("BTN_FamInfo");
        AwaitChat();
    }
    void AwaitChat()
    {
        // Waits for a topic and not just for the connection, since words need a joined channel.
        player.WaitUntil("the chat",
                         [] { return game::WebsocketClient::Instance().CurrentTopicCount() > 0; });
        player.Wait(1);
    }
};
