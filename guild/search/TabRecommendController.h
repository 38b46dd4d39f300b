#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace game
{
class RecommendScrollView;

// Guilds that a player without one may like.
class TabRecommendController final : public QelUI
{
public:
    void UpdateUI(); // Called after every change of membership.

private:
    platform::Ref<RecommendScrollView> _scrollView;
    platform::Ref<platform::Object> OBJ_Empty;
};
}
