#pragma once

#include "platform/data/JsonNode.h"
#include "server/statics/locale/ELocaleCode.h"

// The tables and texts that were built with the program, for whatever runs without a server.
// All of these throw where a file is missing or can't be read.
namespace game::PackagedStatics
{
// Fills Statics::Instance at once. No file of the device is read or written.
void Load(ELocaleCode language = ELocaleCode::ko);

// Both are as a server sends them.
platform::JsonNode Tables();
platform::JsonNode Texts(ELocaleCode language);
}
