#pragma once

#include "xpromo/statics/Statics.h"
#include "xpromo/widgets/UIMono.h"

#include <functional>

namespace platform
{
class Label;
class Picture;
}

namespace game::CrossPromotion
{
class PromotionLabel;
class PromotionTimer;
class UrlPicture;

// Leads from the home page to the promotions. Now and then it speaks up.
class Badge final : public UIMono
{
public:
    using EVENT = std::function<void()>;

    // With a special offer it shows that app, what the offer says, and how long it lasts.
    void SetInfo(EVENT onButtonClicked, EVENT onTimerEnd, const RowPtr<SpecialOffer>& spOffer);

    void OnButtonEvent(platform::Button& button) override;
    void OnEnabled() override;

    // ---- Given by the interface, not used by the game
    void Dispose();

private:
    void ShowOffer(const SpecialOffer& offer, EVENT onTimerEnd);
    void ShowNormal();
    platform::Routine Co_ScaleAnimation();

    platform::Ref<platform::Picture> speechbubble;
    platform::Ref<platform::Label> speech;
    platform::Ref<PromotionLabel> text;
    platform::Ref<UrlPicture> gameIcon;
    platform::Ref<PromotionTimer> time_bg;

    EVENT OnButtonClicked;
};
}
