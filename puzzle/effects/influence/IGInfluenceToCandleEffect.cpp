/*
 * Puts out a whole group of candles in two steps: their own clips, then an effect on the cells.
 * FinishedInfluenceToCandleEffect hands the group on when the second step starts, not when it
 * ends. Several effects may be asked for the same group, so the first candle serves as its
 * identity and later effects for it end at once.
 */
#include "puzzle/effects/influence/IGInfluenceToCandleEffect.h"

#include "puzzle/effects/IGEffectController.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/records/Influence.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using Clip = ETileObjectAnimation;

Routine IGInfluenceToCandleEffect::Co_PlayEffect(std::vector<TileObject*> candles)
{
    // Set before the check and before any wait, so that another effect can already see which group
    // this one has. Requests for one group must therefore list the same candle first.
    _firstCandle = candles.empty() ? nullptr : candles.front();
    if (!_firstCandle || IsVanishingAlready())
        co_return;

    float duration = 0;
    for (TileObject* candle : candles)
    {
        candle->ChangeStateTo(ETileObjectState::DESTROYING);
        // This routine doesn't release the cells; it hands the candles on while they are still
        // busy.
        SharedBoard().SetTileAsBusy(candle->Index(), true);
        candle->Look().PlayTypeAnimation(Clip::OB_CANDLE_REMOVE);
        // The candles play the same clip, so the last length serves for the group.
        duration = candle->Look().TypeTimes().length;
    }
    co_await Seconds(duration);

    PlaySfx("sfx_action_candle");
    for (const TileObject* candle : candles)
        duration = DequeueAt(IGResources::FX_OBSTACLE_TYPE_CANDLE, candle->Index())
                       .Play(Clip::OB_CANDLE_EFFECT)
                       .length;
    // The list is moved away here, so whatever needs the candles has to come before.
    EngineExtension::CreateEntityData(FinishedInfluenceToCandleEffect{.TileObjects = std::move(candles)});
    co_await Seconds(duration);
}

// When the last candles go out in the same frame, each of them asks for the group.
bool IGInfluenceToCandleEffect::IsVanishingAlready() const
{
    const auto hasThisGroup = [this](IGBaseEffect& effect)
    {
        // The cast passes over effects of other kinds, and this effect may itself be among those
        // searched.
        const auto* other = dynamic_cast<IGInfluenceToCandleEffect*>(&effect);
        return other && other != this && other->_firstCandle == _firstCandle;
    };
    return !Effects().FindEffect(hasThisGroup).empty();
}
}
