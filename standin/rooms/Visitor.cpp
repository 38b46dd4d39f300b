#include "standin/rooms/Visitor.h"

#include "realtime/frame/MsgPacketFormatter.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "standin/rooms/Rooms.h"

#include <algorithm>

using game::PacketMessageExtension::GetString;

namespace standin
{
// Frames of one event are told apart by the type that their payload names.
std::string Visitor::NameOf(const std::string& frame, bool isSaid)
{
    game::MsgPacket packet;
    try
    {
        packet = game::MsgPacketFormatter::Deserialize(frame).value_or(packet);
    }
    catch (const game::MsgPacketError&)
    {
        return "damaged";
    }
    std::string name = (isSaid ? "says " : "hears ") + packet.Event;
    for (const char* key : {"m_type", "type"})
        if (const std::string type = GetString(packet.Message.value_or(game::MsgMap()), key); !type.empty())
            return name + " " + type;
    return name;
}

std::vector<std::string> Visitor::Carry(std::string frame, bool isSaid)
{
    if (!_faults.AreWatching())
        return {std::move(frame)};
    Visit visit{.path = Rooms::SOCKET, .calls = {{.name = NameOf(frame, isSaid), .parameters = {}}}};
    const std::optional<Fault> fault = _faults.Take(visit);
    if (_faults.visits)
        _faults.visits->push_back(std::move(visit));
    if (!fault)
        return {std::move(frame)};
    switch (fault->kind)
    {
    case Fault::GARBAGE:
        return {frame.substr(0, frame.size() / 2)};
    case Fault::TWICE:
        return {frame, frame};
    case Fault::LATE:
        _held.push_back(
            {_now + static_cast<int64_t>(fault->seconds * Moment::SECOND), isSaid, std::move(frame)});
        return {};
    default:
        return {};
    }
}

std::vector<std::string> Visitor::Receive(std::string frame)
{
    return Carry(std::move(frame), true);
}

void Visitor::Send(std::string frame)
{
    for (std::string& arriving : Carry(std::move(frame), false))
        SendNow(std::move(arriving));
}

void Visitor::SendNow(std::string frame)
{
    if (const auto end = _end.lock())
        end->SendBinary(std::move(frame));
}

std::vector<std::string> Visitor::Advance(int64_t now)
{
    _now = now;
    std::vector<std::string> said;
    const auto isHeld = [now](const HeldFrame& held) { return now < held.until; };
    const auto due = std::ranges::stable_partition(_held, isHeld);
    for (HeldFrame& held : due)
    {
        if (held.isSaid)
            said.push_back(std::move(held.frame));
        else
            SendNow(std::move(held.frame));
    }
    _held.erase(due.begin(), due.end());
    return said;
}

void Visitor::Close()
{
    if (const auto end = _end.lock())
        end->Close();
}

bool Visitor::IsServed() const
{
    const auto end = _end.lock();
    return !end || end->IsTaken();
}
}
