// What taps do.
#include "framework/ui/popups/ScreenCover.h"
#include "platform/device/Browser.h"
#include "platform/ui/Button.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"
#include "xpromo/popup/PopupCrossPromotion.h"

namespace game::CrossPromotion
{
namespace
{
constexpr float PATIENCE = 5; // Seconds, for a server that may not answer at all.
}

void PopupCrossPromotion::OnButtonEvent(platform::Button& button)
{
    // The help button opens and shuts the bubble; a tap on the bubble only shuts it.
    platform::Object& bubble = helpClose->GetObject();
    if (&button == help.Get())
        bubble.SetActive(!bubble.IsActiveSelf());
    else if (&button == helpClose.Get())
        bubble.SetActive(false);
    else if (&button == close.Get())
        Close();
}

void PopupCrossPromotion::Close()
{
    Dispose();
    if (OnClose)
        OnClose();
}

void PopupCrossPromotion::LeaveFor(int appId)
{
    // The app's id is passed by value, so nothing of the popup is needed once it has closed.
    Close();
    Manager::Instance().GoToApp(appId);
}

std::function<void(bool success)> PopupCrossPromotion::WhenAnswered(std::function<void()> next)
{
    // Shared by the routine and the returned callback. An answer that comes after the wait has
    // ended still finds its signal, and the callback holds no pointer to the popup.
    const auto answer = std::make_shared<platform::Signal>();
    StartRoutine(Co_Await(answer, std::move(next)));
    return [answer](bool) { answer->Raise(); };
}

// Both arguments are taken by value, since the routine goes on long after its caller has returned.
platform::Routine PopupCrossPromotion::Co_Await(std::shared_ptr<platform::Signal> answer,
                                                std::function<void()> next)
{
    ScreenCover cover(ScreenCover::DIMMED);
    co_await answer->Wait(PATIENCE);
    // Lifted before going on, because the next step may close the popup or open something else.
    cover.Lift();
    next();
}

void PopupCrossPromotion::OnCellSelected(int idx)
{
    // The offer takes place 0 and shifts the rest: with it, cell 3 shows _infoList[2], without it
    // _infoList[3].
    if (idx == 0 && _spOffer)
        SelectOffer();
    else
        SelectPromotion(*_infoList.at(_spOffer ? idx - 1 : idx));
}

// Whoever already takes part in the promotion goes on with it as a special offer.
void PopupCrossPromotion::SelectOffer()
{
    Manager& manager = Manager::Instance();
    const int promotion = _spOffer->related_xpromo_id;
    // An id of 0 or less means that the offer belongs to no promotion; then there is nothing to
    // ask of the server.
    const UserPromoPtr mine = promotion > 0 ? manager.GetUserPromo(promotion) : nullptr;
    const auto next = [this] { OnSpecialOfferRequestDone(); };
    if (mine && mine->GetStatus() == Status::progressing && mine->GetRequestType() == RequestType::Normal)
        manager.UpdateUserPromoTypes(WhenAnswered(next), {mine->id});
    else if (promotion > 0 && !mine && manager.GetXpromo(promotion))
        manager.RequestUserPromo(WhenAnswered(next), std::to_string(promotion), RequestType::SpOffer,
                                 Path::TreasurePopup_SpecialOffer);
    else
        next();
}

void PopupCrossPromotion::OnSpecialOfferRequestDone()
{
    // Asked again because the offer's timer may have rebuilt the list during the wait.
    if (!_spOffer)
        return;
    // Without a link the popup closes and the app is opened; with one the popup stays behind the
    // browser.
    if (Util::IsNullOrEmpty(_spOffer->link_url))
        LeaveFor(_spOffer->dest_app_id);
    else
        platform::Browser::Current().Open(_spOffer->link_url);
}

void PopupCrossPromotion::SelectPromotion(const Xpromo& promotion)
{
    Manager& manager = Manager::Instance();
    // Copied now, as the list that holds the promotion may be rebuilt before the answer comes.
    const int targetAppId = promotion.dest_app_id;
    // A plain link needs no part in a promotion, and leaves the popup open.
    if (promotion.GetRequiredKey() == RequiredKey::app_link)
        return manager.GoToApp(targetAppId);

    const UserPromoPtr mine = manager.GetUserPromo(promotion.id);
    // A canceled promotion does not count here, so within its dates it is requested again.
    const bool takesPart =
        mine && (mine->GetStatus() == Status::progressing || mine->GetStatus() == Status::complete);
    if (takesPart || !promotion.IsAvailableDate(TimeManager::GetUtcNow()))
        return LeaveFor(targetAppId);
    manager.RequestUserPromo(WhenAnswered([this, targetAppId] { LeaveFor(targetAppId); }),
                             std::to_string(promotion.id), RequestType::Normal, Path::TreasurePopup_Normal);
}
}
