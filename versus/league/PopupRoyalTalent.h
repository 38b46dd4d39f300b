#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/draw/pictures/Sprite.h"
#include "versus/league/RoyalTalentController.h"

#include <map>

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
class GoodsTopUI;
class PopupRoyalTalentItem;

// The talents that help in games against others. The player buys levels, and chance says of which talent.
class PopupRoyalTalent final : public QelPopup
{
public:
    using ETalentType = RoyalTalent::ETalentType;

    void PrevOpen() override;
    void PostOpen() override;
    void OnButtonEvent(platform::Button& button) override;

    void HideItemDesc(ETalentType inTalentType); // Hides the descriptions of all others.

private:
    void LoadTalents(); // He sees what he has before he buys more.
    void UpdateAll();
    void UpdateTalents();
    void UpdateTalentViews();
    void UpdateTalentLevel();
    void UpdateButtonsView();
    PopupRoyalTalentItem& InstantiateTalent();
    PopupRoyalTalentItem* GetTalentItemView(ETalentType inType) const;

    void OnClickGetTalentButton(const platform::Button& inButton);
    void OnClickGetMultipleTalentsButton(const platform::Button& inButton);
    void LeadToStage();
    void ShowNotice(const std::string& text, const platform::Button& button) const;

    platform::Routine Co_ShowUpgradeEffect();
    platform::Routine Co_UpgradeTalent();
    platform::Routine Co_UpgradeMultipleTalents();
    bool CanGrow(ETalentType type, int drawn = 0) const; // There is room for one more level than those drawn.
    RoyalTalentModel::Answered WhenPaid();               // Covers the screen until then.

    RoyalTalentModel& Model() const { return *Controller->Model; }

    platform::Ref<platform::Object> OBJ_Talents;
    platform::Ref<platform::Button> BTN_GetTalent;
    platform::Ref<platform::Button> BTN_GetTalent_Small; // Stands beside the next one.
    platform::Ref<platform::Button> BTN_GetTenTalents;   // Buys all levels that he may buy.
    platform::Ref<platform::Button> BTN_DevReset;
    platform::Ref<platform::Object> IMG_BG; // Holds the price.
    platform::Ref<platform::Label> TXT_Talent;
    platform::Ref<platform::Label> TXT_Enable; // The stage to clear, in place of the price.
    platform::Ref<platform::Label> TXT_GetTalentCost;
    platform::Ref<platform::Label> TXT_GetTalentCost1;
    platform::Ref<platform::Label> TXT_GetTenTalentsCost;
    platform::Ref<platform::Label> TXT_UpgradableCount;
    platform::Ref<platform::Label> TXT_Level;
    std::vector<platform::Sprite> _btnBG; // For buying, and for going to clear a stage.

    RoyalTalentController* Controller = nullptr;
    std::map<ETalentType, platform::Ref<PopupRoyalTalentItem>> talentViews;
    platform::Ref<GoodsTopUI> _goodsTopUI;
    ScreenCover _firstLook;
};
}
