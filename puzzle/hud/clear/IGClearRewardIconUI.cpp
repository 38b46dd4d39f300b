/*
 * Shows one reward with its picture, count and bonus on whichever optional widgets are present.
 * SetDisplay keeps the values for the getters and then fills the widgets, with ShowIcon serving a
 * UI picture and a sprite renderer alike. IconPosition tells where the picture stands, so a second
 * icon can be put in the same place.
 */
#include "puzzle/hud/clear/IGClearRewardIconUI.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/Effector.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"

namespace game
{
FIELDS(IGClearRewardIconUI::TexStorage, Id, Icon)
FIELDS(IGClearRewardIconUI, _imgIcon, _sprIcon, _txtCount, _txtBonus, _rtBonusBg, _texStorages)

void IGClearRewardIconUI::SetDisplay(std::string id, int count, int bonusPercent)
{
    constexpr float BONUS_PADDING = 30;
    _id = std::move(id);
    _count = count;
    _bonusPercent = bonusPercent;
    Effector().Rebind();

    if (const auto found = std::ranges::find(_texStorages, _id, &TexStorage::Id); found != _texStorages.end())
        ShowIcon(found->Icon);
    if (_txtCount)
        _txtCount->text = std::to_string(count);
    if (bonusPercent == 0 || !_txtBonus || !_rtBonusBg)
        return;
    _txtBonus->text =
        platform::Format("{0} {1}%", ProjectExtensions::Locale("POPUP_INGAME_REWARD_BONUS"), bonusPercent);
    // The width depends on the text just set: 90 becomes 120.
    _rtBonusBg->SetSize(0, _txtBonus->PreferredWidth() + BONUS_PADDING);
}

void IGClearRewardIconUI::ShowIcon(const platform::Sprite& icon)
{
    if (_imgIcon)
    {
        _imgIcon->sprite = icon;
        _imgIcon->SetNativeSize();
    }
    if (_sprIcon)
        _sprIcon->SetSprite(icon);
}

platform::Vec3 IGClearRewardIconUI::IconPosition() const
{
    // A picture without a sprite does not count; the sprite renderer is next, and the icon's own
    // object is the last resort.
    if (_imgIcon && *_imgIcon->sprite)
        return _imgIcon->GetObject().WorldPosition();
    return (_sprIcon ? _sprIcon->GetObject() : GetObject()).WorldPosition();
}
}
