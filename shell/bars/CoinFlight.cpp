/*
 * Takes a sum out of the Cash attribute when a flight starts and gives it back share by share as
 * coins land, at most what the attribute still lacks of the owned total.
 */
#include "shell/bars/CoinFlight.h"

#include "shell/bars/AttrHelper.h"
#include "shell/bars/GoodsTopUI.h"

namespace game
{
using EAttrType = AttrHelper::EAttrType;

CoinFlight::CoinFlight(GoodsTopUI& counter, int64_t count) : _counter(&counter), _left(count)
{
    counter.CountCoins();
    counter.AwaitCoins(count);
    AttrHelper::Instance()->ChangeAttr(EAttrType::Cash, -count);
}

void CoinFlight::Land(int64_t share)
{
    _left -= share;
    AttrHelper* attrs = AttrHelper::Instance();
    if (!attrs)
        return; // the game ends
    if (_counter)
        _counter->AwaitCoins(-share);
    // An answer may have counted them already.
    const int64_t missing = GoodsTopUI::OwnedCoins() - attrs->GetAttr(EAttrType::Cash, true);
    // With a share of 30 and only 10 still missing, 10 is added.
    attrs->ChangeAttr(EAttrType::Cash, std::min(share, missing));
}

void CoinFlight::End()
{
    Land(_left);
    if (AttrHelper* attrs = AttrHelper::Instance())
        attrs->SettleAttr(EAttrType::Cash, GoodsTopUI::OwnedCoins());
}
}
