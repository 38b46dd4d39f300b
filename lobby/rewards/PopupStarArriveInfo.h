/*
 * Declares the popup that explains the star chest, along with the keys under which its opener
 * passes the parameters that it reads when it opens.
 */
#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
class Gauge;

// Explains the star chest.
class PopupStarArriveInfo final : public QelPopup
{
public:
    // Opener and popup share these keys, so a parameter missing from one side breaks the other.
    static constexpr std::string_view KEY_TITLE = "titleText";
    static constexpr std::string_view KEY_TEXT = "text";
    static constexpr std::string_view KEY_IS_ARRIVE = "isArrive"; // If true, the star is hidden.
    static constexpr std::string_view KEY_STARS = "stars";
    static constexpr std::string_view KEY_MAX_STAR = "maxStar"; // The stars that fill the gauge.

    // The callback runs when the popup closes and may be empty.
    static void OpenStarBoxInfo(const std::function<void()>& inYesCallback, const std::string& InText,
                                int stars, int maxStar);

    void PrevOpen() override;

private:
    void FillGauge();

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_Info;
    platform::Ref<platform::Object> IMG_Star;
    platform::Ref<Gauge> _gauge;
};
}
