#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/draw/pictures/Sprite.h"
#include "services/ads/AdManager.h"
#include "versus/league/RoyalChestItem.h"

namespace game
{
// Offers to skip the time in which a chest opens, for an ad or else for coins. Whoever has opened it
// sends what the player chose.
class PopupRoyalBoxUnlock final : public QelPopup
{
public:
    static constexpr std::string_view KEY_CHEST = "Chest";
    static constexpr std::string_view KEY_CHEST_TYPE = "ChestType";
    static constexpr std::string_view KEY_AD = "AD";
    static constexpr std::string_view KEY_COIN = "Coin"; // The price, where there is no ad.
    // ---- What it answers
    static constexpr std::string_view KEY_BUY = "Buy";
    static constexpr std::string_view KEY_IS_SHOW_AD = "IS_SHOW_AD"; // He has seen it to its end.

    void PrevOpen() override;
    void LastOpen() override;
    void PressDimmedExit() override {}
    void OnButtonEvent(platform::Button& button) override;

private:
    void UpdateTimer();
    void OnWatch();

    platform::Ref<platform::Button> BTN_Normal;
    platform::Ref<platform::Button> BTN_AD;
    platform::Ref<platform::Label> TXT_Price;
    platform::Ref<platform::Label> TXT_Time;
    platform::Ref<platform::Picture> IMG_Box;
    std::vector<platform::Sprite> spriteBox; // One for each type of chest.

    RoyalChestItem::ChestPtr ChestData;
    RoyalChestItem::EType ChestType = RoyalChestItem::EType::silver;
    AdManager::Row _ad;
};
}
