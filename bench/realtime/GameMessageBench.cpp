/*
 * Times the way of one message from its serialized form to a subscriber. RunningGame builds and
 * serializes a packet once, before the loop, so only the client's Receive is measured. Room is the
 * subscriber: it adds up the players it hears of, and the sum is checked after the last iteration.
 */
#include "platform/data/Format.h"
#include "platform/scene/World.h"
#include "realtime/channel/WebsocketClient.h"
#include "realtime/frame/MsgPacketFormatter.h"

#include <benchmark/benchmark.h>

namespace game
{
namespace
{
constexpr int PLAYERS = 20;

struct Room : IWebsocketEvent
{
    void OnShout(const std::string& topic, const WSShout& shout) override
    {
        const auto* game = std::get_if<WSBlitzGameData>(&shout);
        // A shout of another type adds 0, so a message read as the wrong type shows up in the
        // final check.
        players += game ? static_cast<int64_t>(game->GetUsers().size()) : 0;
    }
    int64_t players = 0;
};

// As a server sends it twice a second.
std::string RunningGame()
{
    constexpr int64_t NOW = 1'615'388'400'000;
    MsgList users;
    // Each user differs from the others: the ids run from "10000" to "100019", the scores from 250
    // to 269.
    for (int place = 0; place < PLAYERS; ++place)
        users.push_back(Payload({{"id", platform::Format("1000{0}", place)},
                                 {"grade", 5},
                                 {"score", 250 + place},
                                 {"until_tm", NOW + 60'000 + place},
                                 {"state", "playing"},
                                 {"state_tm", NOW}}));
    MsgPacket packet;
    packet.Topic = "quick:5:0:1615388400";
    packet.Event = "shout";
    packet.Message = Payload({{"m_type", WSBlitzGameData::TYPE_MESSAGE_RUNNING},
                              {"tick", 120},
                              {"tm", NOW},
                              {"name", "room"},
                              {"body", "running"},
                              {"users", users}});
    return MsgPacketFormatter::Serialize(packet);
}

// The aim is 0.1 ms.
void HearRunningGame(benchmark::State& state)
{
    const platform::World world;
    WebsocketClient& client = WebsocketClient::Instance();
    Room room;
    client.SubscribeWebsocketEvent(room);
    // The same topic as in RunningGame's packet; the two have to change together.
    client.JoinTopic("quick:5:0:1615388400");
    const std::string message = RunningGame();
    for (auto _ : state)
        client.Receive(message);
    // Each message must bring all 20 players exactly once: 1000 iterations make 20,000.
    if (room.players != PLAYERS * static_cast<int64_t>(state.iterations()))
        state.SkipWithError("players were lost on the way");
}
BENCHMARK(HearRunningGame)->Unit(benchmark::kMicrosecond);
}
}
