#include "standin/rooms/Topic.h"

#include "realtime/frame/MsgPacketFormatter.h"
#include "standin/rooms/Rooms.h"

#include <algorithm>

using namespace game;

namespace standin
{
namespace
{
constexpr int64_t TIME_TO_COME = 10 * Moment::SECOND;

// All members, with all that is told of them.
MsgMap Present(const std::vector<Topic::Member>& members)
{
    MsgMap present;
    for (const Topic::Member& member : members)
    {
        MsgValue& entry = present[member.id];
        if (!entry.AsMap())
            entry = Payload({{"metas", MsgList()}});
        entry.AsMap()->Find("metas")->AsList()->push_back(Payload({{"user_name", member.name},
                                                                   {"user_img", member.picture},
                                                                   {"user_grade", member.grade},
                                                                   {"online_at", member.since},
                                                                   {"phx_ref", member.reference}}));
    }
    return present;
}
}

Topic::Topic(Rooms& allRooms, std::string topicName)
    : name(std::move(topicName)), rooms(allRooms), openedAt(allRooms.books.now.time), toldAt(openedAt)
{
}

int64_t Topic::Now() const
{
    return rooms.books.now.time;
}

bool Topic::IsDeserted() const
{
    return std::ranges::none_of(_members, [](const Member& member) { return member.visitor != nullptr; }) &&
           Now() >= openedAt + TIME_TO_COME;
}

std::vector<Topic::Member>::const_iterator Topic::Find(const Visitor& visitor) const
{
    return std::ranges::find(_members, &visitor, [](const Member& member) { return member.visitor.get(); });
}

void Topic::Join(const std::shared_ptr<Visitor>& visitor, const Player& player)
{
    const bool isNew = !Has(*visitor);
    if (isNew)
        Admit(player);
    Tell(*visitor, ENetEvent::phx_reply,
         Payload({{"status", "ok"}, {"response", Payload({{"reply", "joined game channel"}})}}));
    if (!_members.empty())
        Tell(*visitor, ENetEvent::presence_state, Present(_members));
    if (isNew)
    {
        Member member = AsMember(player);
        member.visitor = visitor;
        Add(std::move(member));
    }
    Greet(*visitor);
}

Topic::Member Topic::AsMember(const Player& player) const
{
    return {.id = std::to_string(player.id),
            .name = player.ShownName(),
            .picture = player.profile.showsPicture ? player.profile.picture : "",
            .grade = rooms.books.LeagueGrade(player),
            .score = player.leagueScore,
            .since = Now()};
}

void Topic::Leave(const Visitor& visitor)
{
    if (const auto member = Find(visitor); member != _members.end())
        Remove(member);
}

void Topic::Hear(const Visitor& visitor, ENetEvent event, const MsgMap& payload)
{
    const auto member = Find(visitor);
    Require(member != _members.end(), "he hasn't joined it");
    HearMember(*member, event, payload);
}

void Topic::Add(Member member)
{
    member.reference = std::to_string(++_references);
    _members.push_back(member);
    TellAll(ENetEvent::presence_diff, Payload({{"joins", Present({member})}, {"leaves", MsgMap()}}));
}

void Topic::Remove(std::vector<Member>::const_iterator member)
{
    const Member gone = *member;
    _members.erase(member);
    TellAll(ENetEvent::presence_diff, Payload({{"joins", MsgMap()}, {"leaves", Present({gone})}}));
    PartFrom(gone);
}

void Topic::TellAll(ENetEvent event, MsgMap payload)
{
    toldAt = Now();
    const std::string frame = Rooms::Frame(name, event, std::move(payload));
    for (const Member& member : _members)
        if (member.visitor)
            member.visitor->Send(frame);
}

void Topic::Tell(Visitor& visitor, ENetEvent event, MsgMap payload) const
{
    visitor.Send(Rooms::Frame(name, event, std::move(payload)));
}
}
