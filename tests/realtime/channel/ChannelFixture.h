/*
 * Turns a realtime client's callbacks into short lines of text, so that a test can compare a whole
 * run of events at once. Each line is the topic, a word for the event and at times one detail; it
 * is stored first and then handed to a hook, through which a test can act from inside the
 * callback. The fixture fills in the player and serializes packets, which tests feed to the one
 * shared client or send through a socket.
 */
#pragma once

#include "realtime/channel/WebsocketClient.h"
#include "realtime/frame/MsgPacketFormatter.h"
#include "tests/server/ModelFixture.h"

namespace game
{
// Writes down what it hears.
class NotingListener : public IWebsocketEvent
{
public:
    using Texts = std::vector<std::string>;

    // Empties the list too, so the next check sees only what came afterwards. The message count
    // stays.
    Texts Take() { return std::exchange(notes, {}); }

    Texts notes;
    int messages = 0;
    std::function<void(const std::string& note)> react = [](const auto&) {};

    void OnJoin(const std::string& topic, const WSPresenceUserData& member) override
    {
        Note(topic, "join", member.user_id);
    }
    void OnJoinSuccess(const std::string& topic) override { Note(topic, "joined"); }
    void OnJoinFailed(const std::string& topic) override { Note(topic, "refused"); }
    void OnLeave(const std::string& topic, const WSPresenceUserData& member) override
    {
        Note(topic, "leave", member.user_id);
    }
    void OnShout(const std::string& topic, const WSShout& shout) override
    {
        Note(topic, "shout", std::to_string(shout.index()));
    }
    void OnPresenceState(const std::string& topic, const std::vector<WSPresenceUserData>& members) override
    {
        // The ids are joined without a separator: members 8 and 9 on "room" give "room state 89".
        std::string ids;
        for (const WSPresenceUserData& member : members)
            ids += member.user_id;
        Note(topic, "state", ids);
    }
    void OnConnected() override { Note("connected"); }
    void OnError(const std::string& message) override { Note("error"); }
    void OnDisconnected() override { Note("disconnected"); }
    void OnLastChat(const std::string& topic, const WSLastChatData& history) override
    {
        Note(topic, "history", std::to_string(history.list.size()));
    }
    void OnGameCreated(const std::string& topic, const WSCreateGameData& game) override
    {
        Note(topic, "game", game.game_id);
    }
    void OnBattle(const std::string& topic, const WSBattleData& action) override
    {
        Note(topic, action.type, action.user_id);
    }
    // Counted apart, so that ignored messages can be told from missing ones without adding a note.
    void OnMessageReceived() override { ++messages; }
    void OnNewGameStatus(const std::string& topic, const WSShoutFriendlyStatusUpdate& status) override
    {
        Note(topic, "status", status.status);
    }

private:
    // Note("room", "join", "8") stores "room join 8". It is stored before the hook runs, so it
    // stays even if the hook throws.
    template <class... Words>
    void Note(std::string note, const Words&... words)
    {
        ((note += " " + std::string(words)), ...);
        notes.push_back(note);
        react(note);
    }
};

// The player is 7, called Me.
class ChannelFixture : public ModelFixture
{
protected:
    ChannelFixture() { FillModel("user_info: {id: 7}, adventure_user_profile: {nickname: Me}"); }

    static std::string Frame(const std::string& topic, ENetEvent event, std::optional<MsgMap> payload = {})
    {
        MsgPacket packet;
        packet.Topic = topic;
        packet.Event = platform::EnumName(event);
        packet.Message = std::move(payload);
        return MsgPacketFormatter::Serialize(packet);
    }

    WebsocketClient& client = WebsocketClient::Instance();
};
}
