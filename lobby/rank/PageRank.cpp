#include "lobby/rank/PageRank.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(PageRank)

void PageRank::OnCreated()
{
    Page::OnCreated();
    PageType = EPageType::RANKING;
}

void PageRank::OnFirstFrame()
{
    WhenTurnedTo([] { ShowTopUI(false); });
}
}
