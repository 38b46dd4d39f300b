/*
 * Takes three reports and does nothing with them: each body is empty.
 */
#include "analytics/AnalyticsHelper.h"

namespace game::AnalyticsHelper
{
void InitFunnel(std::string_view) {}
void SendDownloadStart() {}
void SendDownloadEnd() {}
}
