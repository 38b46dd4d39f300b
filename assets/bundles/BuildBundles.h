#pragma once

#include "platform/time/Task.h"

// Used by whatever shows stages without start-up and content server.
namespace game::BuildBundles
{
// Copies the bundles that the cache lacks: from those that come with the game, else from the folder of
// the build that a content server would serve.
platform::Task<> CopyMissing();
// The same, running frames until it is done; not from inside a frame.
void CopyMissingNow();
}
