#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/data/NamedEnum.h"
#include "platform/motion/Tween.h"

namespace platform
{
class Label;
}

namespace game
{
// A short word that rises and fades by itself, a longer one later. Any popup that opens ends it.
class PopupNoticeText final : public QelPopup
{
public:
    // Tells where it speaks from: a plain notice, a speech bubble, or a bubble that points at one of three
    // items.
    NAMED_MEMBER_ENUM(eToastType, int, DEFAUTL, POPUP_GAMESTART, BLITZ_RANK, IGITEM1 = 4001, IGITEM2,
                      IGITEM3);

    static constexpr float READY_TIME = 0.25f;
    static constexpr float SHOWING_TIME = 1.25f; // At least.
    static constexpr std::string_view KEY_TEXT = "Text";
    // Its place in the world. Without these it stands in the middle of the screen.
    static constexpr std::string_view KEY_POSX = "PosX";
    static constexpr std::string_view KEY_POSY = "PosY";
    static constexpr std::string_view KEY_TYPE = "type";
    // If true, it lies over all cameras.
    static constexpr std::string_view KEY_CAMEAR_OVERLAY = "KEY_CAMEAR_OVERLAY";

    // A plain one, in the middle of the screen or at a height in the world.
    static void Toast(const std::string& text);
    static void ToastAt(const std::string& text, float worldY);

    void PrevOpen() override;
    void PrevClose() override;

private:
    void PlaceBackground();
    void ShowLook();
    void KeepBubbleInPanel();
    void Animate();

    platform::Ref<platform::Object> BGDefault;
    platform::Ref<platform::Object> BGText;
    platform::Ref<platform::Object> Img_Tail;
    platform::Ref<platform::Label> _txt;
    platform::Tween _tween;
    eToastType _type = eToastType::DEFAUTL;
};
}
