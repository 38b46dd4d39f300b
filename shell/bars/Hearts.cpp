/*
 * Tells how the player's hearts stand and puts their times into text, asking the attributes, the
 * model and the items anew each time and storing nothing.
 */
#include "shell/bars/Hearts.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/data/Format.h"
#include "server/model/ServerModel.h"
#include "server/model/time/HeartSimulator.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/shop/EItemType.h"
#include "shell/bars/AttrHelper.h"

#include <algorithm>
#include <limits>

namespace game::Hearts
{
bool AreFull()
{
    // More hearts than the timed maximum count as full too.
    return AttrHelper::Instance()->GetAttr(AttrHelper::EAttrType::Heart) >=
           ServerModel::Instance().heartSimulator().maxHeartByTime;
}

std::optional<int> EndlessSeconds()
{
    const auto item = ServerDatas::AdventureItem::TryGetItemById(EItemType::INFINITE_HEART);
    const double seconds = item ? item->GetRemainTime().TotalSeconds() : 0;
    if (seconds <= 0)
        return std::nullopt;
    // Limited first, because casting a double beyond the range of int is undefined. Half a second
    // left gives 0, which still counts as endless.
    return static_cast<int>(std::min<double>(seconds, std::numeric_limits<int>::max()));
}

std::string TimerText(int seconds)
{
    constexpr int MINUTE = 60;
    return platform::Format("{0:00}:{1:00}", seconds / MINUTE, seconds % MINUTE);
}

void TellFull(float worldY)
{
    PopupNoticeText::ToastAt(ProjectExtensions::Locale("E_MAX_HEART_EXCEED"), worldY);
}
}
