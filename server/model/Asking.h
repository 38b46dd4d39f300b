#pragma once

#include "server/api/calls/Arguments.h"
#include "server/model/components/EServerModelUpdateEventKey.h"

#include <string>
#include <vector>

namespace game
{
// Asks the server for a record that is Known only then:
//
//     Ask({{Key::o_seven_attend}, event->strStart()},
//         [](auto answered) { Server::Instance().aopen(answered, "10002"); }, callback);
//
// The call fails unseen. Who asks while it is under way hears the same answer. With a good one the record is
// known, also if the server has nothing to tell of it.
//
// royal_chest_set, top_league_map_list and adventure_user_profile are asked for so, too, but read as empty
// until they have come.
struct Question
{
    std::vector<EServerModelUpdateEventKey>
        records; // They come with one answer. The first names the question.
    // What they belong to, such as the season of an event. What was known of an earlier one is forgotten, so
    // that no old picture passes for the new.
    std::string period = {};
};
using AskingCall = std::function<void(const request::Callback& answered)>;
void Ask(const Question& question, const AskingCall& call, request::Callback heard = {});
}
