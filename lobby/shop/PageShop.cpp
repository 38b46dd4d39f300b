#include "lobby/shop/PageShop.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(PageShop)

void PageShop::OnCreated()
{
    Page::OnCreated();
    PageType = EPageType::SHOP;
}

void PageShop::OnFirstFrame()
{
    WhenTurnedTo([] { ShowTopUI(true); });
}
}
