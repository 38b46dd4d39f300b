#pragma once

#include <string_view>

// What the game reports of its use. There is no service to report to yet, so nothing is sent.
namespace game::AnalyticsHelper
{
inline void InitFunnel(std::string_view step) {} // how far the player has come in the first start
inline void SendDownloadStart() {}
inline void SendDownloadEnd() {}
}
