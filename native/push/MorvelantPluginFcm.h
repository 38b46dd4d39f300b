#pragma once

#include "native/bridge/AndroidPlugin.h"
#include "native/push/QelAndroidFcmCall.h"

#include <memory>

namespace game
{
// A second way to pushed messages, through a plugin of the app's own. Android only.
// Given by the interface, not used by the game.
class MorvelantPluginFcm
{
public:
    MorvelantPluginFcm();

    void request(const QelAndroidFcmCall& call);

private:
    std::unique_ptr<AndroidPlugin> _instance;
};
}
