#include "shell/calls/CoverCall.h"

#include "framework/ui/popups/ScreenCover.h"
#include "server/api/calls/Surely.h"

namespace game
{
request::Callback CoverCall(platform::Behaviour& caller, const request::Callback& ended, float dim)
{
    return request::Surely(
        [caller = platform::Ref(&caller), ended, cover = ScreenCover(dim)](bool success)
        {
            if (caller)
                ended(success);
        });
}
}
