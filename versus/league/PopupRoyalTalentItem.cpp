/*
 * Shows one talent and plays its part in a purchase. Two animations run side by side, the skeleton
 * of the talent and the animator of the card around it, and the methods set one or both.
 * SetSkeletonDataAsset must come first, because it stores the animator and the popup that the
 * others use. In a purchase the popup calls SetSelected, UpgradeTalent and ShowRaised in that
 * order.
 */
#include "versus/league/PopupRoyalTalentItem.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/data/Numbers.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "versus/league/PopupRoyalTalent.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupRoyalTalentItem, IMG_DescriptionBubble, IMG_Selected, TXT_Name, TXT_Description, TXT_Level,
       TXT_Up, _skelTaent)

namespace
{
constexpr std::string_view TalentDimmed = "dimmed"; // At rest.
constexpr std::string_view TalentOff = "off";       // The draw has reached it.
constexpr std::string_view TalentIdle = "on_idle";
constexpr std::string_view TalentStart = "on_start";
constexpr std::string_view CARD_AT_REST = "PopupRoyalTalentItem_idle1";
constexpr std::string_view CARD_SELECTED = "PopupRoyalTalentItem_idle2";
constexpr std::string_view CARD_LEVEL_UP = "PopupRoyalTalentItem_LevelUp";
}

void PopupRoyalTalentItem::SetSkeletonDataAsset(RoyalTalent::ETalentType inType, PopupRoyalTalent& inPopup)
{
    _popup = &inPopup;
    _animator = GetObject().Get<platform::Animator>();
    // The skin is found by the name of the enum value, so renaming a type means renaming its skin
    // too.
    _skelTaent->SetSkin(platform::EnumName(inType));
    _skelTaent->Play(TalentDimmed, false);
}

void PopupRoyalTalentItem::UpdateView(const RoyalTalent& inTalent, float inPromised)
{
    _animator->Play(CARD_AT_REST);
    TXT_Level->text = std::to_string(inTalent.level);
    TXT_Name->text = Locale(inTalent.name);
    TXT_Description->text = Locale(inTalent.desc, inPromised);
    TalentType = inTalent.type;
}

void PopupRoyalTalentItem::SetSelected(bool inValue)
{
    _skelTaent->Play(inValue ? TalentOff : TalentDimmed, false);
    IMG_DescriptionBubble->SetActive(false);
    if (inValue)
        SoundManager::Instance().Play("sfx_talent_buy");
    _animator->Play(inValue ? CARD_SELECTED : CARD_AT_REST);
}

bool PopupRoyalTalentItem::IsSelected() const
{
    // There is no flag for this: SetSelected doesn't touch the image, so the answer follows the
    // card's animation and may lag behind the call.
    return IMG_Selected->IsActiveSelf();
}

void PopupRoyalTalentItem::ShowRaised()
{
    // Must come first, since it plays the dimmed animation. The other way round the talent would
    // end up dimmed.
    SetSelected(false);
    _skelTaent->Play(TalentIdle, true);
}

float PopupRoyalTalentItem::UpgradeTalent(int inUpgrade)
{
    _skelTaent->Play(TalentStart, false);
    _animator->Play(CARD_LEVEL_UP);
    // Counts on from the label, because the model doesn't have the new level yet. "7" raised by 2
    // becomes "9", and TXT_Up shows the gain, "LV.2". Text that is no number counts as 0.
    const int level = platform::ParseNumber<int>(TXT_Level->text->c_str()).value_or(0);
    TXT_Level->text = std::to_string(level + inUpgrade);
    TXT_Up->text = "LV." + std::to_string(inUpgrade);
    return _skelTaent->Length(TalentStart);
}

void PopupRoyalTalentItem::OnPointerClick(const platform::PointerEvent& event)
{
    // The popup closes the other cards and leaves this one alone, so the bubble's state can still
    // be read and turned round below. The open state loops its animation, the closed one doesn't.
    _popup->HideItemDesc(TalentType);
    const bool shows = !IMG_DescriptionBubble->IsActiveSelf();
    IMG_DescriptionBubble->SetActive(shows);
    _skelTaent->Play(shows ? TalentIdle : TalentDimmed, shows);
}
}
