#pragma once

#include <string>

namespace game
{
// The one instance of a plugin class on the app's Android side.
class AndroidPlugin
{
public:
    virtual ~AndroidPlugin() = default;

    virtual void sendMessageToNative(const std::string& json) = 0;
};
}
