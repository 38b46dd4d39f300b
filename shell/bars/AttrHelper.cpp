/*
 * Keeps the owned number of each attribute and publishes it less what is held back. Numbers set
 * through Counters replace the owned one, while queued changes are added to it by OnLateFrame.
 * Both ways end in Own, the one place that writes `shown`.
 */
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
        // With no helper alive the number is dropped.
        if (AttrHelper* attrs = AttrHelper::Instance())
            attrs->SetAttr(type, value);
    }
};
}

ANSWERS(DisplayedAttrPort, Counters)

void AttrHelper::Initialize()
{
    _isInitialized = true;
    for (Attr& attr : _store)
    {
        attr.willChangeValue.clear();
        attr.heldBack = 0;
        attr.Own(0);
    }
}

void AttrHelper::Attr::Own(int64_t count)
{
    owned = std::max<int64_t>(count, 0);
    // Owned 100 with 30 held back shows 70. With 150 held back it shows 0, while `owned` stays
    // 100.
    shown.Set(std::max<int64_t>(owned - heldBack, 0));
}

void AttrHelper::Attr::HoldBack(int64_t count)
{
    heldBack = std::max<int64_t>(count, 0); // Pieces still land after LetGo.
    // The same number again, only to work out `shown` anew.
    Own(owned);
}

void AttrHelper::SetAttr(EAttrType type, int64_t value)
{
    if (Has(type))
        Of(type).Own(value);
}

void AttrHelper::ChangeAttr(EAttrType type, int64_t change)
{
    if (Has(type) && change != 0)
        Of(type).willChangeValue.push_back(change);
}

void AttrHelper::HoldBack(EAttrType type, int64_t count)
{
    if (Has(type))
        Of(type).HoldBack(Of(type).heldBack + count);
}

void AttrHelper::LetGo(EAttrType type)
{
    if (Has(type))
        Of(type).HoldBack(0);
}

int64_t AttrHelper::GetAttr(EAttrType type, bool instant) const
{
    if (!Has(type))
        return 0;
    const Attr& attr = Of(type);
    // With 100 owned and +5 and -20 waiting, `instant` gives 85.
    return instant ? std::accumulate(attr.willChangeValue.begin(), attr.willChangeValue.end(), attr.owned)
                   : attr.shown.Get();
}

const platform::Stream<int64_t>* AttrHelper::GetAttrStream(EAttrType type) const
{
    // Null before Initialize and for a type out of range; AttrStateRenderer::Bind then shows a
    // plain 0.
    return Has(type) ? &Of(type).shown : nullptr;
}

void AttrHelper::OnLateFrame()
{
    for (Attr& attr : _store)
    {
        if (attr.willChangeValue.empty())
            continue;
        const int64_t change = attr.willChangeValue.front();
        attr.willChangeValue.pop_front();
        // With 100 owned and +5 and +3 waiting, this frame gives 105 and the next one 108.
        attr.Own(attr.owned + change);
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
        // Only the text is capped: 1,234,567 is shown as 999,999, and the stored number stays.
        return platform::Format("{0:#,##0}", std::clamp<int64_t>(value, 0, MOST_MONEY));
    case EAttrType::Heart:
    case EAttrType::ContinueTicket:
    case EAttrType::RoyalBoostChip:
        return std::to_string(std::clamp<int64_t>(value, 0, MOST_PIECES));
    }
    return std::to_string(value);
}
}
