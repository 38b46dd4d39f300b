/*
 * Reads the text of a setting as a number, converting it anew at each call.
 */
#include "xpromo/statics/Systems.h"

#include "xpromo/helpers/Util.h"

namespace game::CrossPromotion::Static
{
int Systems::intValue() const
{
    return Util::IntValue(value);
}

float Systems::floatValue() const
{
    return Util::FloatValue(value);
}

double Systems::doubleValue() const
{
    return Util::DoubleValue(value);
}
}
