#include "shell/bars/AttrHelper.h"

#include "platform/data/Format.h"

#include <numeric>

namespace game
{
namespace
{
struct Counters final : DisplayedAttrPort
{
    void SetAttr(EAttrType type, int64_t value) override
    {
        if (AttrHelper* attrs = AttrHelper::Instance())
            attrs->SetAttr(type, value);
    }
};
}

ANSWERS(DisplayedAttrPort, Counters)

void AttrHelper::Initialize()
{
    _isInitialized = true;
    for (const EAttrType type : platform::EnumValues<EAttrType>())
        SettleAttr(type, 0);
}

void AttrHelper::SetAttr(EAttrType type, int64_t value)
{
    if (Holds(type))
        _store[static_cast<size_t>(type)].Set(std::max<int64_t>(value, 0));
}

void AttrHelper::ChangeAttr(EAttrType type, int64_t change)
{
    if (Holds(type) && change != 0)
        _willChangeValue[static_cast<size_t>(type)].push_back(change);
}

void AttrHelper::SettleAttr(EAttrType type, int64_t value)
{
    if (!Holds(type))
        return;
    _willChangeValue[static_cast<size_t>(type)].clear();
    SetAttr(type, value);
}

int64_t AttrHelper::GetAttr(EAttrType type, bool instant) const
{
    if (!Holds(type))
        return 0;
    const int64_t value = _store[static_cast<size_t>(type)].Get();
    const std::deque<int64_t>& changes = _willChangeValue[static_cast<size_t>(type)];
    return instant ? std::accumulate(changes.begin(), changes.end(), value) : value;
}

const platform::Stream<int64_t>* AttrHelper::GetAttrStream(EAttrType type) const
{
    return Holds(type) ? &_store[static_cast<size_t>(type)] : nullptr;
}

void AttrHelper::OnLateFrame()
{
    for (size_t type = 0; type < COUNT; ++type)
    {
        std::deque<int64_t>& changes = _willChangeValue[type];
        if (changes.empty())
            continue;
        const int64_t value = _store[type].Get() + changes.front();
        changes.pop_front();
        SetAttr(static_cast<EAttrType>(type), value);
    }
}

std::string AttrHelper::AttrRenderValue(EAttrType type, int64_t value)
{
    constexpr int64_t MOST_MONEY = 999'999;
    constexpr int64_t MOST_PIECES = 99;
    switch (type)
    {
    case EAttrType::Cash:
    case EAttrType::ContrbutePoint:
        return platform::Format("{0:#,##0}", std::clamp<int64_t>(value, 0, MOST_MONEY));
    case EAttrType::Heart:
    case EAttrType::ContinueTicket:
    case EAttrType::RoyalBoostChip:
        return std::to_string(std::clamp<int64_t>(value, 0, MOST_PIECES));
    }
    return std::to_string(value);
}
}
