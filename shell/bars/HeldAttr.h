#pragma once

#include "shell/bars/AttrHelper.h"

namespace game
{
// Part of what the player owns already and that still flies to his counter, which leaves it out until it has
// landed. What is left lands when this ends, however the flight does.
//
//     const auto tickets = std::make_shared<HeldAttr>(EAttrType::ContinueTicket, 3);
//     effect.onEachFinished = [tickets](int share) { tickets->Land(share); };
//     effect.onFinished = [tickets] { tickets->Land(); };
class HeldAttr
{
public:
    HeldAttr(AttrHelper::EAttrType type, int64_t count);
    ~HeldAttr() { Land(); }
    HeldAttr(const HeldAttr&) = delete;
    HeldAttr& operator=(const HeldAttr&) = delete;

    void Land(int64_t share);
    void Land() { Land(_left); }

private:
    platform::Ref<AttrHelper> _attrs; // None once the game ends.
    AttrHelper::EAttrType _type;
    int64_t _left;
};
}
