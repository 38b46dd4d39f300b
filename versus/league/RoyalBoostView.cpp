/*
 * Shows the boost drawn for the next quick match, or an invitation to draw one, and sells the
 * draw. The price is read once, on the first frame, before the button can be used. A tap is
 * checked against the player's goods here, then passed to the controller. When that succeeds, the
 * card is filled again from the controller's CurrentBoost.
 */
#include "versus/league/RoyalBoostView.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/statics/service/Systems.h"
#include "shell/bars/AttrHelper.h"
#include "shell/calls/CoverCall.h"
#include "versus/league/RoyalBoostController.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(RoyalBoostView, IMG_Bg, IMG_BoostIcon, TXT_BoostTitle, TXT_BoostDesc, TXT_BoostDesc2, TXT_Coin,
       BTN_BoostDraw, SPR_Icon)

namespace
{
struct BoostStyle
{
    platform::Color color;
    const char* sound;
};

BoostStyle StyleOf(RoyalBoost::EBoostGrade grade)
{
    using enum RoyalBoost::EBoostGrade;
    switch (grade)
    {
    case Rare:
        return {{0.75f, 0.89f, 1.00f, 1}, "sfx_royal_boost_nr"};
    case Unique:
        return {{0.89f, 0.78f, 1.00f, 1}, "sfx_royal_boost_u"};
    case Legend:
        return {{1.00f, 0.89f, 0.54f, 1}, "sfx_royal_boost_l"};
    // No boost ends up here as well and gets plain white. Its sound isn't heard then, as
    // UpdateView returns before playing it.
    default:
        return {{1.00f, 1.00f, 1.00f, 1}, "sfx_royal_boost_nr"};
    }
}
}

void RoyalBoostView::OnFirstFrame()
{
    // The price is written in the form of a reward, of which just the amount is used.
    boostCost = RewardData(ServerStatics::Systems::GetValue("royal_boost_cost")).reward_count;
    TXT_Coin->text = std::to_string(boostCost);
    BTN_BoostDraw->Clicks().Subscribe(*this, [this](platform::Button*) { OnClickDraw(); });
    UpdateView(RoyalBoostController::GetController().CurrentBoost);
}

void RoyalBoostView::UpdateView(const std::optional<RoyalBoost>& boost)
{
    TXT_BoostTitle->GetObject().SetActive(boost.has_value());
    TXT_BoostDesc->GetObject().SetActive(boost.has_value());
    TXT_BoostDesc2->GetObject().SetActive(!boost);
    const BoostStyle style = StyleOf(boost ? boost->grade : RoyalBoost::EBoostGrade::None);
    IMG_Bg->SetColor(style.color);
    // Slot 0 belongs to the empty card, so a type's own number is its slot: type 2 takes the third
    // picture. A new type needs its picture at that place, or at() throws.
    IMG_BoostIcon->sprite = SPR_Icon.at(boost ? static_cast<size_t>(boost->type) : 0);
    // The titles are hidden by now, so their old text may stay. The sound and the opening
    // animation are for a boost that is there.
    if (!boost)
        return;
    TXT_BoostTitle->text = Locale(boost->title, boost->value);
    TXT_BoostDesc->text = Locale(boost->desc, boost->value);
    SoundManager::Instance().Play(style.sound);
    GetObject().Get<platform::Animator>()->Play("RoyalBoostView_start");
}

void RoyalBoostView::OnClickDraw()
{
    using EAttrType = AttrHelper::EAttrType;
    using ECostType = RoyalBoostController::ECostType;
    const AttrHelper& goods = *AttrHelper::Instance();
    // A chip is spent before coins. With one chip and no coins the draw goes ahead, and the price
    // matters just when there is no chip.
    const bool hasChip = goods.GetAttr(EAttrType::RoyalBoostChip) > 0;
    if (!hasChip && goods.GetAttr(EAttrType::Cash) < boostCost)
    {
        PopupManager::Instance().Show<PopupNoticeText>(
            {}, {}, QELCommon::Hash(PopupNoticeText::KEY_TEXT, Locale("E_INVALID_COIN_VAL")));
        return;
    }
    // After a failure the card stays as it was, with the former boost or none.
    const auto drawn = [this](bool success)
    {
        if (success)
            UpdateView(RoyalBoostController::GetController().CurrentBoost);
    };
    RoyalBoostController::GetController().DrawRandomBoost(hasChip ? ECostType::Chip : ECostType::Coin,
                                                          CoverCall(*this, drawn));
}
}
