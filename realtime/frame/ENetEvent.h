#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// What a frame is about. It travels by its name.
NAMED_ENUM(ENetEvent, int,
           none, // The first four are never sent.
           connected, disconnected, error,
           phx_reply,       // Answers a request.
           phx_join,        // Joins a topic, without a payload.
           phx_leave,       // Leaves a topic, without a payload.
           presence_diff,   // Who has come to a topic, and who has left it.
           presence_state,  // Who is on a topic.
           shout,           // What a room or a guild tells all of its members; see WSShout.
           last_chat,       // The history of a guild's chat.
           create_game,     // Asks the guild's topic for a friendly game, and tells of one.
           battle,          // One player's action against another.
           heartbeat,       // Keeps the connection open.
           user_status,     // {"state": "loaded"}
           set_game_status, // {"value": "STARTING"}: the owner starts his friendly game
           new_game_status, // How a friendly game stands.
           chat,            // An emoji in a room.
           phx_error,       // The server's side of a topic has failed.
           phx_close        // The server's side of a topic has ended.
);
}
