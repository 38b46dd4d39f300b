#pragma once

namespace game
{
struct Options;

// In place of Launch: one stage from the packaged tables, without title, server or lobby. Throws
// std::invalid_argument if there is no such stage.
void OpenStageAlone(const Options& options);
}
