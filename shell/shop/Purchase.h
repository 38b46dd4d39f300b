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
// `thanked` runs when those have been closed, if the seller is still there.
void Begin(platform::Behaviour& seller, const ServerStatics::RowPtr<ServerStatics::Payment>& product,
           const std::function<void()>& thanked = {});
// Orders that were paid and never credited, each with its thanks. One that fails is kept unseen for the next
// time. `Begin` too delivers such an order of its product, in place of a new one.
void DeliverOwed(platform::Behaviour& seller);

std::string PriceText(int price); // "1,200"
}
