/*
 * Shows the boost held for the next match, or an empty card, and lets the player pay for a draw.
 * The view keeps no boost of its own: UpdateView paints whatever NextBoost sends. A click picks
 * chip or coins and passes the draw to RoyalBoostController, whose success comes back through
 * NextBoost, so the click's own answer has only the button and a failure to deal with. The price
 * is read from the server's settings and read again when they change.
 */
#include "versus/league/boosts/RoyalBoostView.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/data/Format.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/MessageBus.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/model/components/EServerModelUpdateEventKey.h"
#include "server/statics/Statics.h"
#include "server/statics/service/Systems.h"
#include "shell/bars/AttrHelper.h"
#include "shell/calls/CoverCall.h"
#include "shell/lobby/Lobby.h"
#include "versus/league/boosts/BoostLook.h"
#include "versus/league/boosts/PopupRoyalBoostGuide.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/ports/LessonPort.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(RoyalBoostView, OBJ_Lock, OBJ_Open, IMG_Bg, SKEL_BoostIcon, TXT_BoostGrade, TXT_BoostTitle,
       TXT_BoostDesc, IMG_BoostIcon, TXT_BoostDesc2, TXT_Coin, BTN_BoostDraw, BTN_ItemHelp, _animator)

void RoyalBoostView::OnFirstFrame()
{
    ShowCost();
    using Key = EServerModelUpdateEventKey;
    platform::MessageBus::Of<Key>().Subscribe(*this,
                                              [this](Key key)
                                              {
                                                  // The price is one of the server's settings, so new
                                                  // ones can change it while the card is on the
                                                  // screen.
                                                  if (key == Key::statics)
                                                      ShowCost();
                                              });
    BTN_BoostDraw->OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { OnClickDraw(); });
    BTN_ItemHelp->Clicks().Subscribe(*this, [](platform::Button*)
                                     { PopupManager::Instance().ShowUnlessOpen<PopupRoyalBoostGuide>(); });
    RoyalBoostController& boosts = RoyalBoostController::GetController();
    boosts.NextBoost.Subscribe(*this, [this](const auto& boost) { UpdateView(boost); });
    // Loading a boost sends nothing through NextBoost, so the first picture has to be taken from
    // CurrentBoost.
    UpdateView(boosts.CurrentBoost);
}

void RoyalBoostView::ShowCost()
{
    // The setting describes a whole reward, of which only the count is used, both for the label
    // and for the check in OnClickDraw.
    boostCost = RewardData(ServerStatics::Systems::GetValue("royal_boost_cost")).reward_count;
    TXT_Coin->text = std::to_string(boostCost);
}

void RoyalBoostView::UpdateView(const std::optional<RoyalBoost>& boost)
{
    // The lock is looked up only here, so it changes with the next update of the boost and not by
    // itself.
    const bool isUnlocked = LessonPort::Current().CheckTutorial();
    OBJ_Lock->SetActive(!isUnlocked);
    OBJ_Open->SetActive(isUnlocked);
    // Two sets of parts take turns: these three and the skeleton show with a boost, the plain icon
    // and the second description without one.
    for (const auto& part : {TXT_BoostGrade, TXT_BoostTitle, TXT_BoostDesc})
        part->GetObject().SetActive(boost.has_value());
    SKEL_BoostIcon->GetObject().SetActive(boost.has_value());
    IMG_BoostIcon->GetObject().SetActive(!boost);
    TXT_BoostDesc2->GetObject().SetActive(!boost);
    if (boost)
        ShowBoost(*boost);
    else
        UpdateViewEmpty();
}

void RoyalBoostView::ShowBoost(const RoyalBoost& boost)
{
    const BoostLook& look = BoostLook::Of(boost.grade);
    IMG_Bg->SetColor(look.panelTint);
    look.Name(*TXT_BoostGrade);
    TXT_BoostTitle->text = Locale(boost.title, boost.value);
    TXT_BoostDesc->text = Locale(boost.desc, boost.value);

    SKEL_BoostIcon->SetSkin(platform::EnumName(boost.type));
    // Relies on the grades standing in rising order in the enum: Unique and Legend make an
    // entrance before they idle, Common and Rare idle at once.
    if (boost.grade >= RoyalBoost::EBoostGrade::Unique)
    {
        SKEL_BoostIcon->Play("on_start", false);
        SKEL_BoostIcon->Queue("on_idle", true);
    }
    else
        SKEL_BoostIcon->Play("on_idle", true);
    if (Lobby::IsAt(EPageType::BLITZ)) // It is also kept up to date while he looks at another page.
        SoundManager::Instance().Play(look.sound);
    // The grade's number picks the clip, from RoyalBoostView_start1 for Common to
    // RoyalBoostView_start4 for Legend, so reordering the enum would mix up the clips.
    _animator->Play(platform::Format("RoyalBoostView_start{0}", static_cast<int>(boost.grade)));
}

void RoyalBoostView::UpdateViewEmpty()
{
    // An empty card borrows the tint of Common, which also wipes out that of the boost shown
    // before.
    IMG_Bg->SetColor(BoostLook::Of(RoyalBoost::EBoostGrade::Common).panelTint);
    _animator->Play("RoyalBoostView_idle1");
}

void RoyalBoostView::OnClickDraw()
{
    using EAttrType = AttrHelper::EAttrType;
    using ECostType = RoyalBoostController::ECostType;
    const AttrHelper& goods = *AttrHelper::Instance();
    // A chip goes before coins: with at least one, the coins are not checked at all, and the draw
    // is paid with ECostType::Chip.
    const bool hasChip = goods.GetAttr(EAttrType::RoyalBoostChip) > 0;
    if (!hasChip && goods.GetAttr(EAttrType::Cash) < boostCost)
        return PopupNoticeText::Toast(Locale("E_INVALID_COIN_VAL"));
    const auto drawn = [this](bool success)
    {
        // Needed after success and failure alike. On success the card has already been repainted,
        // since the controller sends NextBoost before it answers.
        BTN_BoostDraw->Rest();
        // A notice or an alert has told why, unless the table has no row for it.
        if (!success && !Statics::Instance().error_msgs.Find(ServerModel::Instance().latestErrorCode()))
            PopupNoticeText::Toast(Locale("ROYAL_BOOST_FAILED"));
    };
    RoyalBoostController::GetController().DrawRandomBoost(hasChip ? ECostType::Chip : ECostType::Coin,
                                                          CoverCall(*this, drawn));
}
}
