// The coins that the player has seen counted.
#include "platform/ui/Label.h"
#include "shell/bars/AttrHelper.h"
#include "shell/bars/GoodsTopUI.h"

namespace game
{
using EAttrType = AttrHelper::EAttrType;

int64_t GoodsTopUI::UncountedCoins() const
{
    return AttrHelper::Instance()->GetAttr(EAttrType::Cash, true) - _countedCoins;
}

void GoodsTopUI::CountCoins()
{
    _countedCoins = AttrHelper::Instance()->GetAttr(EAttrType::Cash, true);
    ShowCoins();
}

// A popup's bar tells of all coins at once.
void GoodsTopUI::ShowCoins()
{
    const int64_t uncounted = _isOfPopup ? 0 : std::max<int64_t>(UncountedCoins(), 0);
    const int64_t coins = AttrHelper::Instance()->GetAttr(EAttrType::Cash) - uncounted;
    TXT_Cash->text = AttrHelper::AttrRenderValue(EAttrType::Cash, coins);
}
}
