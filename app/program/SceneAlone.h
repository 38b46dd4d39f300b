#pragma once

namespace game
{
struct Options;

// Starts the program in place of Launch: with a scene of testers, or else one stage from the packaged tables,
// without title, server or lobby. Throws std::invalid_argument if there is no such scene or stage, as in the
// build of the store.
void OpenSceneAlone(const Options& options);
}
