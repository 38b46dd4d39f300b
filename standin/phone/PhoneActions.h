#pragma once

#include "native/messages/EQelNativeAction.h"
#include "platform/data/JsonNode.h"

// What the phone does for each request. Both throw what goes wrong.
namespace standin::PhoneActions
{
// Does what the game doesn't wait for. False if the request is none of these.
bool Do(game::EQelNativeAction action, const platform::JsonNode& request);
// Does all else, and gives the answer's "data".
platform::JsonNode Answer(game::EQelNativeAction action, const platform::JsonNode& request);
}
