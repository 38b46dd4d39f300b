#pragma once

#include "puzzle/model/store/IComponentData.h"

#include <cstdint>

namespace game
{
// Buttons and items.

struct ClickPauseButton : IComponentData
{
};

struct ClickQuitButton : IComponentData
{
    bool IsRetry = false;
};

struct ClickItemUI : IComponentData
{
    int ItemId = 0;
};

// The cell that a waiting item was aimed at.
struct RequestUseItem : IComponentData
{
    int Index = 0;
};

struct HideItemGuideUI : IComponentData
{
};

// Stored until an item strikes. The board takes no touches meanwhile, for a move could rob it of its target.
struct ItemOnItsWay : IComponentData
{
};

// Hints and shuffles.

struct StopHint : IComponentData
{
};

struct RequestShuffle : IComponentData
{
};

struct ShowShuffleUI : IComponentData
{
    bool UseSkill = false;
};

struct HideShuffleUI : IComponentData
{
};

// Ends every edge that is shown, of matches and of hints.
struct RequestHideHintEdgeEffect : IComponentData
{
};
}
