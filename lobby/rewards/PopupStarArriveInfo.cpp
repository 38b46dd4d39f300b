/*
 * Opens the star chest's explanation and fills it in. The static opener packs title, text and star
 * counts into a parameter table, and the opened popup reads them back by the same keys to set its
 * labels, star and gauge.
 */
#include "lobby/rewards/PopupStarArriveInfo.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/controls/Gauge.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(PopupStarArriveInfo, TXT_Title, TXT_Info, IMG_Star, _gauge)
TEMPLATE(PopupStarArriveInfo, "Prefab/Popup/PopupStarArrive/PopupStarArriveInfo")

void PopupStarArriveInfo::OpenStarBoxInfo(const std::function<void()>& inYesCallback,
                                          const std::string& InText, int stars, int maxStar)
{
    const auto closed = [inYesCallback](const HashtablePtr&)
    {
        // The callback may be empty, as it is when the chest view opens this popup.
        if (inYesCallback)
            inYesCallback();
    };
    const std::string title = ProjectExtensions::Locale("POPUP_STAR_CHEST_TITLE");
    // Each value goes in as the type it is read back as: strings, a bool and ints.
    PopupManager::Instance().Show<PopupStarArriveInfo>({}, closed,
                                                       QELCommon::Hash(KEY_TITLE, title, KEY_TEXT, InText,
                                                                       KEY_IS_ARRIVE, false, KEY_STARS, stars,
                                                                       KEY_MAX_STAR, maxStar));
}

void PopupStarArriveInfo::PrevOpen()
{
    QelPopup::PrevOpen();
    TXT_Title->text = GetParam<std::string>(KEY_TITLE);
    TXT_Info->text = GetParam<std::string>(KEY_TEXT);
    IMG_Star->SetActive(!GetParam<bool>(KEY_IS_ARRIVE));
    FillGauge();
}

void PopupStarArriveInfo::FillGauge()
{
    const int stars = GetParam<int>(KEY_STARS);
    // At least 1, since the fill is divided by it.
    const int maxStar = std::max(1, GetParam<int>(KEY_MAX_STAR));
    // Emptied first, so that the next call starts from zero. With 12 stars of 20 it then goes to
    // 0.6 and reads "12/20".
    _gauge->SetGauge(0);
    _gauge->SetGauge(static_cast<float>(stars) / static_cast<float>(maxStar), true,
                     platform::Format("{0}/{1}", stars, maxStar));
}
}
