/*
 * Sets up the home page and keeps two small things on it up to date: the star chest, which is
 * shown and hidden along with the page, and the cross-promotion badge. The badge is refreshed on
 * the first frame, on an observer event, and through a callback that it is given itself. Scenery
 * and arrival animations work on the same fields, but are started from elsewhere.
 */
#include "lobby/home/PageAdventureManager.h"

#include "account/AccountManager.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/home/SideHomeUI.h"
#include "lobby/home/StageButton.h"
#include "lobby/rewards/ChestStarView.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "xpromo/manager/Manager.h"
#include "xpromo/widgets/Badge.h"

namespace game
{
FIELDS(PageAdventureManager, IMG_Episode, IMG_CharacterBG, ANI_Character, IMG_Flash, _placeName, TXT_Episode,
       TXT_Place, IMG_BottomShadow, Fragment_UI, IG_Blur, TS_ButtonMotion, _XPromoBadge, chestStar,
       _sideHomeUI, _stageButton)

void PageAdventureManager::OnCreated()
{
    Page::OnCreated();
    PageType = EPageType::HOME;
    const float width = GetFullScreenSize().x;
    // Fills the width of the screen and keeps the image's proportions: an image twice as high as
    // wide becomes 1080 by 2160 on a screen 1080 wide.
    IMG_Episode->GetRect().SetSize({width, width / EPISODE_IMAGE_WIDTH * EPISODE_IMAGE_HEIGHT});
    ObserverManager::it().AddEventListener(*this, EObserverEventKey::SET_XPROMO_BADGE_UI);
}

void PageAdventureManager::OnFirstFrame()
{
    WhenTurnedTo([] { ShowTopUI(true); });
    RefreshXPromoBadge();
    // Gives later comparisons a starting value.
    prevIsAlarm = IsAlarm();
}

platform::Vec2 PageAdventureManager::GetEpisodeSize() const
{
    return IMG_Episode->Size();
}

// The star chest hangs beside the page, and goes with it.
void PageAdventureManager::SetVisible(bool isVisible)
{
    Page::SetVisible(isVisible);
    TransformExtention::SetActive(chestStar.Get(), isVisible);
}

bool PageAdventureManager::IsAlarm() const
{
    return chestStar && chestStar->IsAlarm();
}

void PageAdventureManager::ReceiveEvent(EObserverEventKey key, const Hashtable& parameters)
{
    if (key != EObserverEventKey::SET_XPROMO_BADGE_UI)
        return;
    // A true "SET" only asks for a refresh, so the badge can still stay hidden, as for a guest.
    // Anything else hides it at once.
    if (parameters.IsTrue("SET"))
        RefreshXPromoBadge();
    else
        _XPromoBadge->GetObject().SetActive(false);
}

void PageAdventureManager::RefreshXPromoBadge()
{
    // The manager must be initialized before its Instance is asked for an offer below, which the
    // early return ensures.
    const bool isShown = CrossPromotion::Manager::IsInitialized() && !AccountManager::Instance().IsGuest();
    _XPromoBadge->GetObject().SetActive(isShown);
    if (!isShown)
        return;
    _XPromoBadge->SetInfo([] { PopupManager::Instance().ShowXPromoPopup(); },
                          [this] { RefreshXPromoBadge(); },
                          CrossPromotion::Manager::Instance().GetValidSpecialOffer());
}
}
