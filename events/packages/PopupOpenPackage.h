#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/data/NamedEnum.h"
#include "server/statics/shop/Payment.h"

namespace platform
{
class Button;
class Label;
class Skeleton;
class UiRect;
}

namespace game
{
class OpenPackageScrollVeiw;

// The offer of three packages, each on a page of its own, and all of them together as long as none is sold.
class PopupOpenPackage final : public QelPopup
{
public:
    NAMED_MEMBER_ENUM(EOpenPackageType, int, Silver, GOLD, PLAT);
    using Product = ServerStatics::RowPtr<ServerStatics::Payment>;
    static constexpr std::string_view KEY_FROM = "From"; // Who has opened it, for the reports.

    void PrevOpen() override;
    void PostOpen() override;
    void Exit() override;
    void OnButtonEvent(platform::Button& button) override;
    void OnLateFrame() override;

    Product ProductOf(EOpenPackageType tier) const { return _products.at(static_cast<size_t>(tier)); }
    void SetShowTab();                              // Shows the first that can still be bought.
    void SetCompletePackage(EOpenPackageType tier); // Called when the package is sold.

private:
    bool FindProducts();
    void InitComponent();
    void SetTab(EOpenPackageType shown);
    void SetCompleteUI();
    void StartBox();
    void ShowContents(bool isShown);
    void Follow(std::string_view bone, platform::UiRect& picture, platform::Vec2 gap, float scale) const;

    platform::Ref<platform::Button> BTN_Buy; // Buys all three.
    platform::Ref<platform::Button> BTN_Warring;
    std::vector<platform::Ref<platform::Button>> BTN_Off; // The tabs that aren't chosen, by tier.
    std::vector<platform::Ref<platform::UiRect>> BTN_On;  // The chosen tabs.
    std::vector<platform::Ref<platform::Object>> OBJ_Tab; // The tabs' pages.
    std::vector<platform::Ref<OpenPackageScrollVeiw>> _scrollView;
    platform::Ref<platform::Object> OBJ_Package;
    platform::Ref<platform::Object> OBJ_AllComplete;
    platform::Ref<platform::Object> OBJ_Top;
    platform::Ref<platform::UiRect> OBJ_InfoText;
    platform::Ref<platform::UiRect> IMG_Bottom;
    platform::Ref<platform::Label> TXT_OpenDay;
    platform::Ref<platform::Label> TXT_Price;
    platform::Ref<platform::Label> TXT_CompleteInfo;
    platform::Ref<platform::Object> TXT_Warring;
    platform::Ref<platform::Skeleton> ANI_Box;
    platform::Ref<platform::Skeleton> ANI_Character;

    std::vector<Product> _products; // Indexed by tier; none for one that isn't sold here.
    Product allPackagePayment;
    std::vector<EOpenPackageType> _enablePackageType; // Tiers that are not sold yet.
};
}
