#pragma once

// The chest that a guild fills together. It isn't running.
namespace game::FamChestHelper
{
inline bool IsEnabledByFamChest()
{
    return false;
}
}
