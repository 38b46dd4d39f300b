#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/scene/Global.h"
#include "platform/time/Subject.h"

#include <string>

namespace game
{
// The keyboard of emojis below the lobby, which the guild's chat and waiting rooms share. It isn't there yet,
// so nobody picks one.
class EmojiIME
{
public:
    static EmojiIME& Instance()
    {
        static platform::Global<EmojiIME> instance;
        return *instance;
    }

    void OpenIME(bool isForPopup) {}
    void CloseIME() {}
    const platform::Stream<std::string>& OnSelectEmoji() const { return _picked; }

private:
    platform::Subject<std::string> _picked;
};
}
