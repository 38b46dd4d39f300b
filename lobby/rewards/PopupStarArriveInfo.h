#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
class Gauge;

// Explains the star chest. Parameters: "titleText", "text", "isArrive", which hides the star, and for
// the gauge "stars" and "maxStar".
class PopupStarArriveInfo final : public QelPopup
{
public:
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
