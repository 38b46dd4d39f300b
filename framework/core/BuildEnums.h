#pragma once

namespace game
{
// How far a build is from the players.
enum class EDeploy
{
    DEV = 0,
    DEV_STABLE = 1,
    STAGE = 2,
    SERVICE = 3, // the one in the store
};

enum class EPlatformType
{
    Unknown = -1,
    Editor = 0,
    iOS = 1,
    Android = 2,
};
}
