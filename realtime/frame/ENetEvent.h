#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// What a frame is about. It travels by its name.
NAMED_ENUM(ENetEvent, int,
           none, // never sent, nor the next three
           connected, disconnected, error,
           phx_reply,       // to a request
           phx_join,        // a topic, no payload
           phx_leave,       // likewise
           presence_diff,   // who has come to a topic, and who has left it
           presence_state,  // all who are there
           shout,           // of a room or a guild to all of its members, see WSShout
           last_chat,       // the history of a guild's chat
           create_game,     // asks the guild's topic for a friendly game, and tells of one
           battle,          // one player's action against another
           heartbeat,       // keeps the connection open
           user_status,     // {"state": "loaded"}
           set_game_status, // {"value": "STARTING"}: the owner starts his friendly game
           new_game_status, // of a friendly game
           chat,            // an emoji in a room
           phx_error,       // the server's side of a topic has failed
           phx_close        // the server's side of a topic has ended
);
}
