/*
 * Lets scripted players join the server's rooms over a WebSocket while the test moves the clock. A
 * Guest signs in over HTTP, fetches a token, connects with it and records every frame he receives;
 * questions about the game are answered by searching that record. RoomsTest owns the guests and
 * drives them: Invite creates and connects one, Settle waits until the server has caught up, and
 * Play advances time in small steps. Frames arrive only while one of these is running.
 */
#pragma once

#include "platform/net/Url.h"
#include "platform/net/WebSocket.h"
#include "realtime/frame/ENetEvent.h"
#include "realtime/frame/MsgPacketFormatter.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "tests/platform/StepUntil.h"
#include "tests/standin/server/ServerTest.h"

#include <list>
#include <set>

// A player who talks to the rooms by frames alone, and keeps all that he hears.
class Guest
{
public:
    using ENetEvent = game::ENetEvent;
    using MsgMap = game::MsgMap;

    Guest(const std::string& serverUrl, const std::string& name) : phone(serverUrl, name)
    {
        phone.SignIn("QEL_GUEST", name);
        // The same token opens the socket and pays for the search in FindGame, so it is fetched
        // once, after the sign-in it depends on.
        key = phone.Call("royal/token")["royal_token"]["token"].Text();
    }

    void Connect()
    {
        // Cuts off "http" and the last character, so the URL has to end in a single slash. Of 22
        // characters the middle 17 remain, behind "ws"; with https the "s" stays and makes it
        // "wss".
        socket.emplace("ws" + phone.url.substr(4, phone.url.size() - 5) + "/msg/socket?token=" + key);
        // Subscribed before connecting, so that no early frame is missed. The callback keeps this
        // pointer, so a connected guest must stay where he is in memory.
        socket->Events().Subscribe(
            [this](const platform::SocketEvent& event)
            {
                if (event.kind == platform::SocketEvent::Kind::BINARY)
                    heard.push_back(game::MsgPacketFormatter::Deserialize(event.data).value());
                else if (event.kind == platform::SocketEvent::Kind::CLOSED)
                    ++closings;
            });
        socket->Connect();
    }

    // The topic of a quick game.
    std::string FindGame()
    {
        const std::string form = platform::EncodeForm({{"token", key}});
        return platform::JsonNode::TryParse(phone.Fetch("api/v1/game/quickjoin", &form).body)
            .value_or(platform::JsonNode())["selected"]
            .Text();
    }

    // Needs Connect first, as the socket is empty until then. It doesn't wait for an answer.
    void Say(const std::string& topic, ENetEvent event, MsgMap payload = {})
    {
        game::MsgPacket packet;
        packet.Topic = topic;
        packet.Event = platform::EnumName(event);
        packet.Message = std::move(payload);
        socket->SendBinary(game::MsgPacketFormatter::Serialize(packet));
    }

    // The messages of that event, by the value of that member of their payload.
    std::vector<MsgMap> Heard(ENetEvent event, std::string_view member = {},
                              std::string_view value = {}) const
    {
        // Keeps the order of arrival, so back() is the latest message. Without a member every
        // message of the event matches.
        std::vector<MsgMap> found;
        for (const game::MsgPacket& packet : heard)
            if (packet.Event == platform::EnumName(event) &&
                (member.empty() || game::PacketMessageExtension::GetString(*packet.Message, member) == value))
                found.push_back(*packet.Message);
        return found;
    }
    int CountShouts(std::string_view type) const
    {
        return static_cast<int>(Heard(ENetEvent::shout, "m_type", type).size());
    }
    // Whom he believes to be there.
    std::set<std::string> Others() const
    {
        std::set<std::string> ids;
        for (const MsgMap& all : Heard(ENetEvent::presence_state))
            for (const auto& [id, entry] : all)
                ids.insert(id);
        // The changes are applied in order on top of the full lists. Leaves go before joins, so
        // who is in both remains: from {1, 2}, leaves {2} and joins {2, 3} give {1, 2, 3}.
        for (const MsgMap& change : Heard(ENetEvent::presence_diff))
        {
            for (const auto& [id, entry] : *change.Find("leaves")->AsMap())
                ids.erase(id);
            for (const auto& [id, entry] : *change.Find("joins")->AsMap())
                ids.insert(id);
        }
        ids.erase(phone.userId);
        return ids;
    }

    Caller phone;
    std::string key;
    std::optional<platform::WebSocket> socket;
    // Nothing here empties it, so counts cover the guest's whole life and not just the last Play.
    std::vector<game::MsgPacket> heard;
    int closings = 0;
};

class RoomsTest : public ServerTest
{
protected:
    using ENetEvent = game::ENetEvent;

    // The setting is shared by the whole process, so the destructor has to take it back for the
    // tests that follow.
    RoomsTest() { platform::NetRules::SetDevelopment(true); }
    ~RoomsTest() override { platform::NetRules::SetDevelopment(false); }

    Guest& Invite(const std::string& name, const std::function<void(standin::Player&)>& change = {})
    {
        Guest& guest = guests.emplace_back(server.Url(), name);
        // The books are changed before the guest connects, so the rooms can't meet him with the
        // old ones.
        if (change)
            server.ChangeBooks(std::stoll(guest.phone.userId), change);
        guest.Connect();
        EXPECT_TRUE(RunUntil([&] { return guest.socket->IsOpen(); }));
        return guest;
    }

    // Everything that was said so far has been heard and answered. No time passes meanwhile.
    void Settle()
    {
        for (Guest& guest : guests)
        {
            // Counted before asking, so that replies from earlier don't end the wait at once.
            const size_t replies = guest.Heard(ENetEvent::phx_reply, "status", "ok").size();
            guest.Say("phoenix", ENetEvent::heartbeat);
            RunUntil(
                [&]
                {
                    // On a closed socket no reply will come, and waiting for one would be in vain.
                    return !guest.socket->IsOpen() ||
                           guest.Heard(ENetEvent::phx_reply, "status", "ok").size() > replies;
                });
        }
        EXPECT_TRUE(RunUntil([&] { return !server.IsAnswering(); }));
        Frames(1, 0);
    }
    void Play(double seconds)
    {
        constexpr double STEP = 0.05;
        Settle();
        // Rounded rather than cut off, because 0.05 has no exact binary form; 9.5 seconds are 190
        // steps.
        for (int step = 0; step < std::lround(seconds / STEP); ++step)
        {
            Pass(STEP);
            // The server finishes what fell due in this step before the clock moves on, so that
            // events don't pile up.
            RunUntil([&] { return !server.IsAnswering(); });
            Frames(1, 0);
            // 400 steps are 20 seconds. A Play(60) thus sends three more heartbeats after the one
            // at its start.
            if (step % 400 == 399)
                Settle();
        }
    }

    template <class Condition>
    bool RunUntil(Condition condition)
    {
        return StepUntil(condition, [this] { Frames(1, 0); });
    }

    // A list, because Invite hands out references and the sockets' callbacks point to the guests;
    // a growing vector would move them.
    std::list<Guest> guests;
};
