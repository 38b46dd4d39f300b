#include "standin/rooms/Visitor.h"

#include "standin/rooms/Rooms.h"

namespace standin
{
bool Visitor::Carries(std::string& frame)
{
    const std::optional<Fault> fault = _faults.Take({.path = Rooms::SOCKET});
    if (fault && fault->kind == Fault::GARBAGE)
        frame.resize(frame.size() / 2);
    return !fault || fault->kind == Fault::GARBAGE;
}

void Visitor::Send(std::string frame)
{
    const auto end = _end.lock();
    if (end && Carries(frame))
        end->SendBinary(std::move(frame));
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
