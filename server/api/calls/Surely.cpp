/*
 * Wraps a callback so that it hears false if every copy of the wrapper goes away uncalled.
 */
#include "server/api/calls/Surely.h"

#include "platform/scene/Global.h"
#include "platform/time/MainThread.h"

namespace game::request
{
namespace
{
struct Owed
{
    ~Owed()
    {
        if (callback)
            platform::MainThread::Post([unheard = std::move(callback)] { unheard(false); });
    }

    Callback callback;
};
}

Callback Surely(const Callback& callback)
{
    const auto owed = std::make_shared<Owed>();
    if (callback)
        owed->callback = platform::WithinSession(callback);
    // The exchange empties Owed before the callback runs, so neither a second call nor the
    // destructor tells it again.
    return callback.HeardBy([owed](bool success) { std::exchange(owed->callback, {})(success); });
}
}
