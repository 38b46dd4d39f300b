#pragma once

#include "framework/ui/objects/Singleton.h"
#include "platform/time/Subject.h"
#include "server/records/ports/DisplayedAttrPort.h"

#include <array>
#include <deque>

namespace game
{
// The numbers that counters show: what the player owns, as the server's answers tell it, less what a HeldAttr
// still holds back for a flight.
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
    // `instant` counts the changes that wait, and what is held back.
    int64_t GetAttr(EAttrType type, bool instant = false) const;
    const platform::Stream<int64_t>* GetAttrStream(EAttrType type) const; // Begins with the present value.

    // Holds back so much more, or less if `count` is below 0. For HeldAttr.
    void HoldBack(EAttrType type, int64_t count);
    // Holds back nothing any more, as the player has been told.
    void LetGo(EAttrType type);

    // "1,500", and no more digits than a counter has room for.
    static std::string AttrRenderValue(EAttrType type, int64_t value);

    void OnLateFrame() override;

    // ---- Given by the interface, not used by the game
    // Each frame applies one change of each type.
    void ChangeAttr(EAttrType type, int64_t change);

private:
    static constexpr size_t COUNT = static_cast<size_t>(EAttrType::RoyalBoostChip) + 1;

    struct Attr
    {
        int64_t owned = 0;
        int64_t heldBack = 0;
        std::deque<int64_t> willChangeValue;
        platform::Value<int64_t> shown;

        void Own(int64_t count);
        void HoldBack(int64_t count);
    };

    bool Has(EAttrType type) const { return _isInitialized && static_cast<size_t>(type) < COUNT; }
    Attr& Of(EAttrType type) { return _store[static_cast<size_t>(type)]; }
    const Attr& Of(EAttrType type) const { return _store[static_cast<size_t>(type)]; }

    std::array<Attr, COUNT> _store;
    bool _isInitialized = false;
};
}
