#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/pictures/Sprite.h"

#include <vector>

namespace game::CrossPromotion
{
// Says in the Picture beside it what kind of offer it is.
class PromotionLabel final : public QELBehaviour
{
public:
    void Show(int badge_label); // Hidden for a number that has no picture.
    void Hide() { Show(-1); }

private:
    std::vector<platform::Sprite> m_LabelSprite; // Normal, update, event, fever time, pre-order.
};
}
