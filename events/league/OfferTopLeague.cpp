/*
 * Opens the league's popup for the running season or the one being paid, and hides the icon when
 * the league has ended or the group can't be loaded.
 */
#include "events/league/OfferTopLeague.h"

#include "events/league/PopupTopLeague.h"
#include "events/league/TopLeagueHelper.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferTopLeague, ANI_Box)

void OfferTopLeague::OnCreated()
{
    EventIcon::OnCreated();
    IdleByChance(*ANI_Box);
}

void OfferTopLeague::OnFrame()
{
    if (TopLeagueHelper::IsEndTopLeague())
        GetObject().SetActive(false);
}

void OfferTopLeague::OnButtonEvent(platform::Button&)
{
    // The reward's season is chosen only while the league itself isn't open to the player.
    const bool isPaid = !TopLeagueHelper::IsTopLeague(EEventID::TOP_LEAGUE) &&
                        TopLeagueHelper::IsTopLeague(EEventID::TOP_LEAGUE_REWARD);
    PopupTopLeague::ShowSeason(isPaid ? TopLeagueHelper::GetRewardSeason() : TopLeagueHelper::Season(),
                               platform::WhileAlive(this, [this] { GetObject().SetActive(false); }));
}
}
