#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// Published on the message bus for each key that an answer has carried, once all of the answer is in the
// model.
enum class EServerModelUpdateEventKey : int
{
#define KEY(key) key,
#include "server/model/components/Components.def"
};

// Its names are the keys.
const platform::EnumTable& EnumTableOf(EServerModelUpdateEventKey);
}
