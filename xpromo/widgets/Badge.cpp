/*
 * Fills a home page button from a special offer, or puts it in its plain state when there is none.
 * SetInfo picks between the two, and both set the same four parts, so nothing of an earlier offer
 * stays behind. Apart from that, a routine started on enabling pops the speech bubble up and takes
 * it away again.
 */
#include "xpromo/widgets/Badge.h"

#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "xpromo/manager/Manager.h"
#include "xpromo/widgets/PromotionLabel.h"
#include "xpromo/widgets/PromotionTimer.h"
#include "xpromo/widgets/UrlPicture.h"

namespace game::CrossPromotion
{
FIELDS(Badge, speechbubble, speech, text, gameIcon, time_bg)

namespace
{
constexpr float SPEECH_SECONDS = 10; // A silence of the same length comes before.
constexpr float BUBBLE_POP_SECONDS = 0.3f;
}

void Badge::SetInfo(EVENT onButtonClicked, EVENT onTimerEnd, const RowPtr<SpecialOffer>& spOffer)
{
    OnButtonClicked = std::move(onButtonClicked);
    if (spOffer)
        ShowOffer(*spOffer, std::move(onTimerEnd));
    else
        ShowNormal();
}

void Badge::ShowOffer(const SpecialOffer& offer, EVENT onTimerEnd)
{
    speech->text = offer.speech_bubble;
    text->Show(offer.badge_label);
    gameIcon->SetImage(offer.app_icon);
    time_bg->Run(offer, std::move(onTimerEnd));
}

void Badge::ShowNormal()
{
    speech->text = Manager::Instance().GetUIText("SPEECH_BUBBLE_NORMAL");
    text->Hide();
    gameIcon->SetImage("");
    time_bg->Stop();
}

void Badge::Dispose()
{
    gameIcon->Dispose();
}

void Badge::OnButtonEvent(platform::Button& button)
{
    // The call may lead back to SetInfo, which replaces OnButtonClicked, so a copy is run.
    if (const EVENT clicked = OnButtonClicked)
        clicked();
}

void Badge::OnEnabled()
{
    StartRoutine(Co_ScaleAnimation());
}

platform::Routine Badge::Co_ScaleAnimation()
{
    platform::Object& bubble = speechbubble->GetObject();
    while (true)
    {
        bubble.SetScale(0);
        co_await platform::Seconds(SPEECH_SECONDS);
        // The pop isn't awaited, so its 0.3 seconds count within the 10 that follow.
        platform::Tween::Scale(bubble, 1, BUBBLE_POP_SECONDS).SetEase(platform::Ease::OUT_BACK);
        co_await platform::Seconds(SPEECH_SECONDS);
    }
}
}
