#pragma once

#include "server/api/calls/Callback.h"
#include "shell/shop/OwedOrder.h"

namespace game
{
namespace ServerStatics
{
struct Payment;
}

// Brings the player what he has paid for. The lobby asks for it at each arrival, as for all else that has to
// come, and he reads of it on the next page that he looks at.
namespace Delivery
{
// Is sent on the message bus when an order has come by itself, for popups that count or sell what it brings.
struct Arrival
{
    int productId;
};

// For who waits for it. He is told of a failure, and may leave it at that: then it comes by itself. Once it
// is no longer awaited, nobody hears, and he reads of it as of all that comes by itself.
void Bring(const OwedOrder& order, const request::Callback& heard);

// Called when the store has confirmed an order. Its buyer may have signed out; `heard` is none if he no
// longer waits.
void BringPaid(const OwedOrder& order, std::string_view buyer, const request::Callback& heard);

bool IsOffer(const ServerStatics::Payment& product); // An event's package. It may also dress his profile.
}
}
