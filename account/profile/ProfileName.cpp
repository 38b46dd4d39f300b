/*
 * Shows a name on one of two labels, chosen by its script, and colours it by the nickname item
 * worn. SetUI runs the steps in order: SetText picks the label, SetColor fills the gradient, and
 * only then are the text and the gradient given to the chosen label. The outline is set on both
 * labels, so it is right whichever is chosen later.
 */
#include "account/profile/ProfileName.h"

#include "account/profile/EquipedCustomItem.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/text/UIGradient.h"
#include "platform/data/Text.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

#include <algorithm>

namespace game
{
using platform::Color;

FIELDS(ProfileName, TXT_UserNameEng, TXT_UserNameKor)

namespace
{
constexpr int GOLDEN_NAME_ITEM = 12002;
constexpr Color GOLD = Color::Of255(250, 194, 44);
constexpr Color WHITE;
constexpr Color GOLDEN_EDGE = Color::Of255(110, 40, 8);
constexpr float SHINE_AT = 0.406f;

// Gold would fade on the player's own ribbons, which are golden, too. Names that their template gives an
// outline keep that.
void SetEdge(platform::TextStyle& style, bool isGolden)
{
    constexpr float WIDTH = 3;
    // An outline in another colour belongs to the template. One in GOLDEN_EDGE was set here
    // before, so it may be changed: when a golden row is used again for a plain name, its width
    // goes from 3 back to 0.
    if (style.outlineWidth > 0 && style.outline != GOLDEN_EDGE)
        return;
    style.outline = GOLDEN_EDGE;
    style.outlineWidth = isGolden ? WIDTH : 0;
}
}

void ProfileName::SetUI(const ProfileHelper::Profile& inProfile, int inCnt)
{
    const ProfileHelper::Profile profile = ProfileHelper::Freshest(inProfile);
    const std::string text = ProfileHelper::Name(profile, inCnt);
    SetText(text);
    SetColor(ProfileHelper::Equipment(profile));

    TXT_UserName->text = text;
    UIGradient& colors = *TXT_UserName->Get<UIGradient>();
    colors.SetGradient(_gradient);
    colors.GradientType = UIGradient::Type::Horizontal;
    TXT_UserName->Get<UITextAnim>()->SetAnim(_speed);
}

void ProfileName::SetText(std::string_view text)
{
    // One Korean letter is enough, so a mixed name goes to the Korean label.
    const bool isKorean = std::ranges::any_of(platform::ToUtf16(text), QELCommon::IsKorean);
    TXT_UserNameKor->GetObject().SetActive(isKorean);
    TXT_UserNameEng->GetObject().SetActive(!isKorean);
    TXT_UserName = isKorean ? TXT_UserNameKor : TXT_UserNameEng;
}

void ProfileName::SetColor(const EquipedCustomItem& items)
{
    // A count above 0 is enough for any item of this kind, and the id 12002 is enough without one.
    const bool isGolden =
        items.eqNickName.reward_count > 0 || items.eqNickName.reward_sub == GOLDEN_NAME_ITEM;
    if (isGolden)
        _gradient.keys = {{0, GOLD}, {SHINE_AT, WHITE}, {1, GOLD}};
    else
        _gradient.keys = {{0, WHITE}};
    for (const auto& label : {TXT_UserNameEng, TXT_UserNameKor})
        label->style.Change([isGolden](platform::TextStyle& style) { SetEdge(style, isGolden); });
}

float ProfileName::rectWidth() const
{
    // Before the first SetText no label is chosen, and the Korean one is measured instead.
    return (TXT_UserName ? TXT_UserName : TXT_UserNameKor)->Size().x;
}

float ProfileName::rectHeight() const
{
    return (TXT_UserName ? TXT_UserName : TXT_UserNameKor)->Size().y;
}

void ProfileName::SetLocalPos(float x, float y)
{
    GetObject().SetPosition({x, y, 0});
}
}
