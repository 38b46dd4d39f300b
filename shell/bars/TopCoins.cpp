// The coins that the player has seen counted.
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/records/player/AdventureUserAttr.h"
#include "shell/bars/AttrHelper.h"
#include "shell/bars/GoodsTopUI.h"

namespace game
{
using EAttrType = AttrHelper::EAttrType;

int64_t GoodsTopUI::OwnedCoins()
{
    const auto goods = ServerModel::Instance().adventure_user_attr();
    return goods ? goods->cash() : 0;
}

int64_t GoodsTopUI::UncountedCoins() const
{
    return OwnedCoins() - _countedCoins;
}

void GoodsTopUI::CountCoins()
{
    _countedCoins = OwnedCoins();
    ShowCoins();
}

void GoodsTopUI::AwaitCoins(int64_t count)
{
    _flyingCoins += count;
    ShowCoins();
}

void GoodsTopUI::ShowCoins()
{
    const int64_t coins = AttrHelper::Instance()->GetAttr(EAttrType::Cash);
    TXT_Cash->text = AttrHelper::AttrRenderValue(
        EAttrType::Cash, IsClone() ? coins : std::min(coins, _countedCoins - _flyingCoins));
}
}
