#pragma once

#include "server/statics/shop/Payment.h"

#include <functional>

namespace platform
{
class Behaviour;
}

namespace game::Purchase
{
// Leads from the store's sheet over the server's credit to the thanks, with the screen covered meanwhile.
// `thanked` runs when those have been closed, if the seller is still there. A product that he has paid for
// and not got is delivered in place of a new one.
void Begin(platform::Behaviour& seller, const ServerStatics::RowPtr<ServerStatics::Payment>& product,
           const std::function<void()>& thanked = {});

std::string PriceText(int price); // "1,200"
}
