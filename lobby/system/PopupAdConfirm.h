#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "server/statics/shop/Advertisement.h"

namespace platform
{
class UiRect;
}

namespace game
{
class CommonButton;

// Offers an ad for a free heart, or for a game that costs none.
class PopupAdConfirm final : public QelPopup
{
public:
    // Given, one of the two: a ServerStatics::RowPtr<ServerStatics::Advertisement>.
    static constexpr std::string_view KEY_HEART_AD = "KEY_HEART_AD";
    static constexpr std::string_view KEY_GAME_AD = "KEY_GAME_AD";
    // Answers: true after a watched ad, false after a failed one, absent if none was tried.
    static constexpr std::string_view KEY_IS_SHOW_AD = "KEY_IS_SHOW_AD";

    // The player has asked not to be offered the free game again today.
    static bool IsGameAdDeclinedToday();

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;
    void OnWatch();

private:
    void Offer(std::string_view key, float height, CommonButton& watch);

    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Game_Check;
    platform::Ref<platform::Object> OBJ_Heart;
    platform::Ref<platform::Object> OBJ_Game;
    platform::Ref<platform::Object> IMG_Check;
    platform::Ref<CommonButton> BTN_Heart_OK;
    platform::Ref<CommonButton> BTN_Game_OK;
    platform::Ref<platform::UiRect> IMG_BG;

    ServerStatics::RowPtr<ServerStatics::Advertisement> _ad;
};
}
