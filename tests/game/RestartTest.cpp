/*
 * Changes settings, stage data, logs, entity data and listeners, calls Restart() and checks that
 * the new run begins without any of it. All of these are reached through static calls or shared
 * instances, so a test could otherwise find what an earlier one has left.
 */
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/settings/QelPaymentSettings.h"
#include "puzzle/model/IGEvent.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/text/StageText.h"
#include "tests/platform/FreshStart.h"

namespace game
{
namespace
{
using NextWorld = FreshStart;

TEST_F(NextWorld, HasTheSettingsOfTheBuild)
{
    // A copy, not a reference: it has to keep the values from before the change and the restart.
    const QelBuildSettings build = QelBuildSettings::Instance();
    const auto market = QelPaymentSettings::Instance().market;
    QelBuildSettings::Instance().ChangeClientVersionAndMarketVersion("9.9.9", 999);
    QelPaymentSettings::Instance().market = QelPaymentSettings::MARKET::ONESTORE;
    Restart();
    EXPECT_EQ(QelBuildSettings::Instance().devVersion, build.devVersion);
    EXPECT_EQ(QelPaymentSettings::Instance().market, market);
}

TEST_F(NextWorld, FindsNothingOfTheLastGame)
{
    IGData::SetStageData(ReadStageText(*platform::Files::Read("resources/stages/08-clover.stage"), 8).stage);
    IGData::Analytics::SendLogsStats("try", 1, platform::JsonNode::Object());
    EngineExtension::CreateEntityData(ShowShuffleUI());
    int heard = 0;
    IGEvent::AddMonoEventListeners([&](auto...) { heard += 1; });
    IGEvent::AddEngineEventListeners([&](auto...) { heard += 10; });
    IGEvent::DispatchedEngineEvent(1);

    Restart();
    IGEvent::DispatchedMonoEvent(1);
    IGEvent::DispatchedEngineEvent(1);
    // The 10 comes from the dispatch before the restart; a surviving listener would have added 1
    // or 10 more.
    EXPECT_EQ(heard, 10);
    EXPECT_EQ(IGData::StageData(), nullptr);
    EXPECT_FALSE(IGEntityManager::HasData<ShowShuffleUI>());
    platform::JsonNode logs = platform::JsonNode::Array();
    IGData::Analytics::RequestModels(logs);
    EXPECT_EQ(logs.ToText(), "[]");
}
}
}
