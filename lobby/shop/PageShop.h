#pragma once

#include "framework/core/time/ServerTime.h"
#include "server/statics/shop/Advertisement.h"
#include "server/statics/shop/Payment.h"
#include "shell/pages/Page.h"

namespace game
{
class ShopScrollView;

// The lobby's page of what can be bought: a short list at first, all of it on request.
class PageShop final : public Page
{
public:
    static constexpr std::string_view KEY_SIMPLE = "KEY_SIMPLE";   // Shows the short list.
    static constexpr std::string_view KEY_LOCAETE = "KEY_LOCAETE"; // The market id to scroll to, or -1.
    static constexpr float SCROLL_RECT_HEIGHT = 1040;

    void SetPageScene(const HashtablePtr& inParam);
    // Replaces the short list, and shows what that left out.
    void ShowAll();
    // Builds the list anew, as long as it is now. Shows that product, or else the place where he is.
    void Rebuild(const std::string& marketItemId = {});
    void SetShopAdData();
    void Refresh(); // Shows what has begun or ended since he turned to it.
    bool IsSimple() const { return _isSimple; }
    bool IsAlarm() const override; // The coins of the day wait.
    void OnSelected() override;
    // Shows the bubble about guild points at that cell's mark. The same index again closes it.
    void OnHelpSwitch(const platform::UiRect* inList, int inIndex);

    void OnCreated() override;
    void OnFirstFrame() override;

    ServerStatics::RowList<ServerStatics::Payment> paymentCellList; // A blank stands for the free coins.
    ServerStatics::RowPtr<ServerStatics::Advertisement> advertisement;
    ServerTime freeCoinShowTime;
    int selectedIndex = -1;

private:
    void FitScreen();
    void SetItem(bool inIsSimple);
    bool ListsSoldOut() const;

    platform::Ref<platform::UiRect> IMG_TitleRibbonL;
    platform::Ref<platform::UiRect> IMG_TitleRibbonR;
    platform::Ref<platform::Object> IMG_HelpBG;
    platform::Ref<platform::Object> TXT_Help;
    platform::Ref<ShopScrollView> _scrollView;
    bool _isSimple = false;
    bool _isAdLoadData = false; // The ad on offer has changed since the list was built.
};
}
