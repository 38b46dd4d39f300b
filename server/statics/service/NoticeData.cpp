/*
 * Decides whether a notice may be shown and builds its addresses. Client and player are checked
 * apart: CheckAvailability looks at country, version and store, IsAvailable at the switch, the
 * stage and the dates. Neither calls the other.
 */
#include "server/statics/service/NoticeData.h"

#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

namespace game::ServerStatics
{
bool NoticeData::CheckAvailability(const Audience& client) const
{
    return client.LivesIn(include_country) && !client.LivesIn(exclude_country) &&
           client.HasVersion(min_ver, max_ver) && client.BuysIn(market);
}

bool NoticeData::IsAvailable() const
{
    const auto first = ServerTime::ParseUtc(start);
    const auto last = ServerTime::ParseUtc(end);
    const int stage = ServerModel::Instance().currentStage();
    // Both dates must have been read before they are dereferenced below. The stage limits are
    // inclusive.
    if (enabled != 1 || !first || !last || stage < min_lv || stage > max_lv)
        return false;
    // Dropping the fraction keeps a notice up through its last second: at 12:00:00.7 an end of
    // 12:00:00 still passes.
    const ServerTime second = ServerTime::FromUnixSeconds(std::floor(ServerTime::Now().UnixSeconds()));
    return *first <= second && second <= *last;
}

std::string NoticeData::GetUrl() const
{
    switch (static_cast<EType>(type))
    {
    case EType::WEBVIEW:
        return type_val;
    case EType::WEBVIEW_NOTICE:
        return AddServerUrl(Systems::GetValue(ESystem::NOTICE_URL_SUFFIX) + "?tag=" + type_val);
    default:
        return {};
    }
}

std::string NoticeData::AddServerUrl(std::string_view path)
{
    // An empty path stays empty, so that a missing image doesn't turn into the bare root address.
    return QelExtensionMethod::IsNullOrEmpty(path) ? "" : QELCommon::CdnRootPath() + std::string(path);
}
}
