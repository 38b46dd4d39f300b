/*
 * Fills a page of the guild guide from its number, which picks the sprite as well as the keys of
 * the title and the text.
 */
#include "tutorial/popups/GuideImageItem.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/LivingPicture.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::Format;
using ProjectExtensions::Locale;

FIELDS(GuideImageItem, IMG_Guide, TXT_Info, TXT_Gudie)
TEMPLATE(GuideImageItem, "Prefab/Popup/PopupImageGuide/GuideImageItem")

void GuideImageItem::SetUI(int number)
{
    // Without a sprite of that number, the page keeps the picture that its template has.
    if (const auto picture = platform::Sprite::Load(Format("Images/FamTutoGuide/F_{0}", number)))
        IMG_Guide->sprite = picture;
    // LivingPicture takes the picture that is there when it is added.
    IMG_Guide->GetObject().Add<LivingPicture>();
    // Page 3 takes FAM_GUIDE_3 here and FAM_GUIDE_TITLE_3 for its title.
    TXT_Info->text = Locale(Format("FAM_GUIDE_{0}", number));
    TXT_Gudie->text = Locale(Format("FAM_GUIDE_TITLE_{0}", number));
}
}
