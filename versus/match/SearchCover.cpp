/*
 * Shows and hides a loading popup under one fixed key, so that Hide finds the one that Show put
 * up.
 */
#include "versus/match/SearchCover.h"

#include "framework/ui/popups/SimpleLoading.h"

namespace game
{
namespace
{
constexpr std::string_view SEARCH_COVER = "WAIT_ROYAL_READY";
}

void SearchCover::Show(const std::string& message, float alpha)
{
    SimpleLoading::ShowByKey(SEARCH_COVER, alpha).SetIconActive(true).SetMessage(message);
}

void SearchCover::Hide()
{
    SimpleLoading::Hide(SEARCH_COVER, true);
}
}
