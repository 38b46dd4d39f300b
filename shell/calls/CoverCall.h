#pragma once

#include "server/api/calls/Arguments.h"

namespace platform
{
class Behaviour;
}

namespace game
{
// The way to make a call that costs the player something, or brings him something. It covers the screen
// and gives the callback for one call:
//
//     void PopupCart::OnBuy()
//     {
//         const auto ended = [this](bool success)
//         {
//             if (success)
//                 Close();
//         };
//         Server::Instance().apayment_package(CoverCall(*this, ended), _package->id, _shopType, 1);
//     }
//
// `ended` hears once how that went, unless the caller is gone; a call whose error ends in an alert has
// failed. The screen stays covered until `ended` returns, through all retries, so nobody taps Buy twice; but
// no longer than the page shows that has called.
// After a failure the caller is as it was before, and the player may try again.
//
// Whoever needs the screen covered for longer, as until bought goods have landed, takes a ScreenCover of
// his own inside `ended`.
request::Callback CoverCall(platform::Behaviour& caller, const request::Callback& ended, float dim = 0.5f);
}
