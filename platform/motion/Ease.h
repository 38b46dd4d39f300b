#pragma once

#include "platform/data/NamedEnum.h"

namespace platform
{
// How a change runs between its two ends. Files name the value ("OUT_BACK"); UNSET is OUT_QUAD.
NAMED_ENUM(Ease, uint8_t, UNSET, LINEAR,            //
           IN_SINE, OUT_SINE, IN_OUT_SINE,          //
           IN_QUAD, OUT_QUAD, IN_OUT_QUAD,          //
           IN_CUBIC, OUT_CUBIC, IN_OUT_CUBIC,       //
           IN_QUART, OUT_QUART, IN_OUT_QUART,       //
           IN_QUINT, OUT_QUINT, IN_OUT_QUINT,       //
           IN_EXPO, OUT_EXPO, IN_OUT_EXPO,          //
           IN_CIRC, OUT_CIRC, IN_OUT_CIRC,          //
           IN_ELASTIC, OUT_ELASTIC, IN_OUT_ELASTIC, //
           IN_BACK, OUT_BACK, IN_OUT_BACK,          //
           IN_BOUNCE, OUT_BOUNCE, IN_OUT_BOUNCE,    //
           HOLD);                                   // Stays at the start and jumps at the end.

// The share of the change for a share of the time; both run from 0 to 1.
float Eased(Ease ease, float share);
}
