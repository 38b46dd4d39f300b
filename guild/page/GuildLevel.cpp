/*
 * Writes the guild's experience beside the maximum of its level and fills a gauge with the ratio
 * of the two.
 */
#include "guild/page/GuildLevel.h"

#include "framework/ui/controls/Gauge.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/statics/guild/FamilyLevel.h"

namespace game
{
void ShowGuildExp(Gauge& gauge, platform::Label& label)
{
    const auto guild = ServerModel::Instance().family_info();
    const int exp = guild->Exp();
    const int level = guild->Level();
    const int maxExp = ServerStatics::FamilyLevel::GetMaxExpByLevel(level);
    // A maximum of 0 is logged but doesn't stop the display: the label ends in "/ 0" and the gauge
    // gets 0 without a division.
    if (maxExp == 0)
        platform::Log::Error("[FamilyMenuController] FamilyLevel 스태틱이 제대로 로딩되지 않았습니다.");
    label.text = platform::Format("{0:#,##0} / {1:#,##0}", exp, maxExp);
    gauge.Init(); // The gauge may never have been shown.
    // The casts keep the fraction: 1200 of 3000 gives 0.4, where whole numbers would give 0.
    gauge.SetGauge(maxExp > 0 ? static_cast<float>(exp) / static_cast<float>(maxExp) : 0);
}
}
