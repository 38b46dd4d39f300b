#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "versus/league/RoyalBoost.h"

#include <optional>
#include <string>

namespace game
{
// The card of the present boost on the versus page. It isn't there yet.
class RoyalBoostView final : public QelUI
{
public:
    void UpdateView(const std::optional<RoyalBoost>& boost) {}
    std::string GetDataAsset() const { return {}; } // the skeleton of its icon; empty for none
};
}
