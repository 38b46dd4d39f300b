/*
 * Picks a sprite by badge number and fits the picture to its size.
 */
#include "xpromo/widgets/PromotionLabel.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"

namespace game::CrossPromotion
{
FIELDS(PromotionLabel, m_LabelSprite)

void PromotionLabel::Show(int badge_label)
{
    // With five sprites, 0 to 4 pass, while 5 and Hide's -1 don't.
    const bool isKnown = badge_label >= 0 && badge_label < std::ssize(m_LabelSprite);
    GetObject().SetActive(isKnown);
    if (!isKnown)
        return;
    auto* picture = GetComponent<platform::Picture>();
    picture->sprite = m_LabelSprite[badge_label];
    picture->SetNativeSize();
}
}
