#pragma once

#include "framework/ui/objects/Singleton.h"
#include "platform/time/Subject.h"
#include "server/records/ports/DisplayedAttrPort.h"

#include <array>
#include <deque>

namespace game
{
// The numbers that counters show. The server's answers set them at once. Rewards that fly hold a counter
// back, and raise it again as they land; a CoinFlight does so for coins.
//
//     attrs.ChangeAttr(EAttrType::ContinueTicket, -3);
//     effect.onEachFinished = [&](int share) { attrs.ChangeAttr(EAttrType::ContinueTicket, share); };
//     effect.onFinished = [&] { attrs.SettleAttr(EAttrType::ContinueTicket, ticketsOfTheModel); };
//
// Until start-up has called Initialize, all are 0 and stay so. Each start-up begins with 0 again, for the
// next player may own nothing of what the last one had.
class AttrHelper final : public Singleton<AttrHelper>
{
public:
    using EAttrType = DisplayedAttrPort::EAttrType;

    void Initialize();

    // None is ever below 0. Changes that wait are still applied afterwards.
    void SetAttr(EAttrType type, int64_t value);
    // Each frame applies one change of each type.
    void ChangeAttr(EAttrType type, int64_t change);
    // Drops the changes that wait, where SetAttr would have them come on top.
    void SettleAttr(EAttrType type, int64_t value);
    // `instant` counts the changes that wait.
    int64_t GetAttr(EAttrType type, bool instant = false) const;
    const platform::Stream<int64_t>* GetAttrStream(EAttrType type) const; // begins with the present value

    // "1,500", and no more digits than a counter has room for.
    static std::string AttrRenderValue(EAttrType type, int64_t value);

    void OnLateFrame() override;

private:
    static constexpr size_t COUNT = static_cast<size_t>(EAttrType::RoyalBoostChip) + 1;

    bool Holds(EAttrType type) const { return _isInitialized && static_cast<size_t>(type) < COUNT; }

    std::array<platform::Value<int64_t>, COUNT> _store;
    std::array<std::deque<int64_t>, COUNT> _willChangeValue;
    bool _isInitialized = false;
};
}
