/*
 * Named values of the age gate; a regulation's name becomes part of table keys.
 */
#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
NAMED_ENUM(ERegulation, int, None, KR, GDPR, COPPA, ETC);
NAMED_ENUM(EUserState, int, Unasked, Passed, Unsuccessful);
NAMED_ENUM(EAgeInputStyle, int, None, Age, BirthDay);
NAMED_ENUM(EScreenStyle, int, Portrait, Landscape);
}
