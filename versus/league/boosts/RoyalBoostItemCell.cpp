/*
 * Paints one cell from a boost: BoostLook gives the tint, word and colour by grade, while the
 * picture and texts come from the boost itself.
 */
#include "versus/league/boosts/RoyalBoostItemCell.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "versus/league/boosts/BoostLook.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(RoyalBoostItemCell, IMG_BG, IMG_Boost, TXT_Grade, TXT_Name, TXT_Desc)

void RoyalBoostItemCell::ResetData(const RoyalBoost& boost)
{
    const BoostLook& look = BoostLook::Of(boost.grade);
    IMG_BG->SetColor(look.panelTint);
    // The enumerator's name is part of the path, so renaming a boost type also needs its picture
    // renamed.
    IMG_Boost->sprite =
        platform::Sprite::Load(platform::Format("Versus/Talents/{0}", platform::EnumName(boost.type)));
    TXT_Grade->text = std::string(look.word);
    TXT_Grade->style.Change([&](platform::TextStyle& style) { style.color = look.wordColor; });
    TXT_Name->text = Locale(boost.title);
    TXT_Desc->text = Locale(boost.desc, boost.value);
}
}
