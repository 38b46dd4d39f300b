#include "versus/match/SearchCover.h"

#include "framework/ui/popups/SimpleLoading.h"

namespace game
{
void SearchCover::Show(const std::string& message, float alpha)
{
    SimpleLoading::ShowByKey(KEY, alpha).SetIconActive(true).SetMessage(message);
}

void SearchCover::Hide()
{
    SimpleLoading::Hide(KEY, true);
}
}
