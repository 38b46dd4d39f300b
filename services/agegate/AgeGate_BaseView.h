#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace platform
{
class Button;
class Label;
}

namespace game
{
class AgeGate_BaseView : public QELBehaviour
{
public:
    virtual bool OnBackButton() { return false; } // True if it took the key.
};
}
