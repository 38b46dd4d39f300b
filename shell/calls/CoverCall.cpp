/*
 * Builds the callback for one call and captures a copy of the screen cover in it, so that the
 * cover stays as long as the callback is held.
 */
#include "shell/calls/CoverCall.h"

#include "framework/ui/popups/ScreenCover.h"
#include "server/api/calls/Surely.h"
#include "shell/pages/Page.h"

namespace game
{
request::Callback CoverCall(platform::Behaviour& caller, const request::Callback& ended, float dim)
{
    const ScreenCover cover(dim);
    cover.ShowSignLater();
    if (auto* page = caller.GetObject().GetInParents<Page>())
        cover.LiftWithout(*page);
    const auto heard = platform::WhileAlive(&caller, [ended, cover](bool success) { ended(success); });
    return request::Surely(ended.HeardBy(heard));
}
}
