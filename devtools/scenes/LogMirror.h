#pragma once

#include "platform/scene/Behaviour.h"

namespace game
{
// Shows every message of the log on the screen of the API test editor.
class LogMirror final : public platform::Behaviour
{
public:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    int _listener = 0;
};
}
