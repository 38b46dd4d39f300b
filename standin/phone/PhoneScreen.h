#pragma once

#include "platform/scene/Behaviour.h"

namespace standin
{
// A screen of the phone in front of the game, which doesn't hear the back key meanwhile.
class PhoneScreen : public platform::Behaviour
{
public:
    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

protected:
    virtual void OnBack() = 0;
};
}
