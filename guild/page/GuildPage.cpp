// What the guild's page does for the folders below it.
#include "guild/page/CurrentFamilyView.h"
#include "guild/page/HasFamPage.h"
#include "guild/page/PageFamilyManager.h"
#include "guild/page/RewardFlight.h"
#include "guild/ports/GuildPagePort.h"

namespace game
{
namespace
{
class GuildPage final : public GuildPagePort
{
    void ShowFirstTab() override
    {
        if (PageFamilyManager* page = PageFamilyManager::Instance())
            page->UpdatePageFamily(0);
    }

    void LoadFamilyData(const request::Callback& loaded) override
    {
        if (PageFamilyManager* page = PageFamilyManager::Instance())
            page->LoadFamilyData(loaded);
        else
            GuildPagePort::LoadFamilyData(loaded);
    }

    void UpdateHeader() override
    {
        if (const PageFamilyManager* page = PageFamilyManager::Instance())
            page->FamilyTabContainer->curFamilyView().SetFamilyView(true);
    }

    void FlyToCounters(std::span<const RewardData> rewards, const platform::Vec3& from) override
    {
        if (const PageFamilyManager* page = PageFamilyManager::Instance())
            RewardFlight::Fly(*page, rewards, from);
    }
};
}

ANSWERS(GuildPagePort, GuildPage)
}
