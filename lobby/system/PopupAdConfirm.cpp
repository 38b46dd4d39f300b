/*
 * Shows one of two offers, for a heart or for a game, and plays its ad on request. PrevOpen
 * chooses the layout by the parameter given, and Offer keeps the ad's row for OnWatch. An earned
 * reward closes the popup with KEY_IS_SHOW_AD set, while a failure leaves it open. Refusing the
 * game for today stores the date in UserConfig, where IsGameAdDeclinedToday finds it.
 */
#include "lobby/system/PopupAdConfirm.h"

#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/controls/CommonButton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/PhoneTime.h"
#include "platform/ui/Button.h"
#include "platform/ui/UiRect.h"
#include "services/ads/AdManager.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupAdConfirm, BTN_Close, BTN_Game_Check, OBJ_Heart, OBJ_Game, IMG_Check, BTN_Heart_OK, BTN_Game_OK,
       IMG_BG)
TEMPLATE(PopupAdConfirm, "Prefab/Popup/PopupAdConfirm")

namespace
{
constexpr Setting<std::string> DECLINED_ON{"HEART_WATCH_FREE"};
constexpr float WIDTH = 560;
constexpr float HEART_HEIGHT = 670;
constexpr float GAME_HEIGHT = 705;

// He wants no more of it today, and that day is his own.
std::string Today()
{
    // Used for both storing and comparing, so after a change of format a refusal stored earlier no
    // longer counts.
    return platform::PhoneTime::Now().Calendar().ToText("yyyyMd");
}
}

bool PopupAdConfirm::IsGameAdDeclinedToday()
{
    // The refusal needs no clearing, as it stops matching when the date changes.
    return UserConfig::Instance().GetKey(DECLINED_ON) == Today();
}

void PopupAdConfirm::PrevOpen()
{
    QelPopup::PrevOpen();
    // The heart wins if both keys are given. With neither, both halves stay hidden and no ad is
    // set.
    const bool isForHeart = HasParam(KEY_HEART_AD);
    const bool isForGame = !isForHeart && HasParam(KEY_GAME_AD);
    OBJ_Heart->SetActive(isForHeart);
    OBJ_Game->SetActive(isForGame);
    IMG_Check->SetActive(false);
    if (isForHeart)
        Offer(KEY_HEART_AD, HEART_HEIGHT, *BTN_Heart_OK);
    else if (isForGame)
        Offer(KEY_GAME_AD, GAME_HEIGHT, *BTN_Game_OK);
}

void PopupAdConfirm::Offer(std::string_view key, float height, CommonButton& watch)
{
    IMG_BG->SetSize({WIDTH, height});
    _ad = GetParam<AdManager::Row>(key);
    // The offer is logged as soon as it is shown, whether or not the ad is then watched.
    AdManager::Instance().SendLogByExposeAd(_ad);
    watch.TextButton = Locale("WATCH_AD");
    watch.OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { OnWatch(); });
}

void PopupAdConfirm::OnWatch()
{
    const auto watched = [this](bool earned)
    {
        // Written before Close, so that the answer is there when the popup ends. After a failure
        // he can try again, and a success then replaces the false.
        SetParam(KEY_IS_SHOW_AD, earned);
        if (earned)
            Close();
        else
            AdManager::TellFailure();
    };
    // The ad may end after this popup is gone, and the callback uses this, so it is tied to the
    // popup's life.
    if (_ad)
        AdManager::Instance().WatchAdvertisement(_ad, platform::WhileAlive(this, watched));
}

void PopupAdConfirm::OnButtonEvent(platform::Button& button)
{
    // The two watch buttons aren't handled here but through the subscription made in Offer.
    if (BTN_Game_Check == &button)
    {
        UserConfig::Instance().SetKey(DECLINED_ON, Today());
        IMG_Check->SetActive(true);
    }
    if (BTN_Game_Check == &button || BTN_Close == &button)
        Close();
}
}
