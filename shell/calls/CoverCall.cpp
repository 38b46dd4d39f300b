#include "shell/calls/CoverCall.h"

#include "framework/ui/popups/SimpleLoading.h"
#include "server/api/calls/Surely.h"

namespace game
{
request::Callback CoverCall(platform::Behaviour& caller, const request::Callback& ended, float dim)
{
    SimpleLoading::Show(dim);
    return request::Surely(
        [caller = platform::Ref(&caller), ended](bool success)
        {
            if (!success || !caller)
                SimpleLoading::Hide();
            if (caller)
                ended(success);
        });
}
}
