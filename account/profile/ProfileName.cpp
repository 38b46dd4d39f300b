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
constexpr float SHINE_AT = 0.406f;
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
    const bool isKorean = std::ranges::any_of(platform::ToUtf16(text), QELCommon::IsKorean);
    TXT_UserNameKor->GetObject().SetActive(isKorean);
    TXT_UserNameEng->GetObject().SetActive(!isKorean);
    TXT_UserName = isKorean ? TXT_UserNameKor : TXT_UserNameEng;
}

void ProfileName::SetColor(const EquipedCustomItem& items)
{
    if (items.eqNickName.reward_count > 0 || items.eqNickName.reward_sub == GOLDEN_NAME_ITEM)
        _gradient.keys = {{0, GOLD}, {SHINE_AT, WHITE}, {1, GOLD}};
    else
        _gradient.keys = {{0, WHITE}};
}

float ProfileName::rectWidth() const
{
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
