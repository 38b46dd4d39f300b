/*
 * Opens the developers' test scenes and presses their buttons by caption. A scripted host stands
 * in for the real account service and records what it was asked, which is what the first test
 * compares. The others change the global settings first and look at the errors or at the list of
 * scenes.
 */
#include "devtools/apitest/ApiTestEditor.h"
#include "devtools/scenes/PluginTest.h"
#include "devtools/scenes/TestScenes.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/settings/QelPaymentSettings.h"
#include "platform/ui/PointerHandlers.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextField.h"
#include "tests/account/signin/ScriptedHost.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;

class ScenesTest : public FreshStart
{
protected:
    // Looks through each strip of the canvas and skips children without a scroll view. A caption
    // that is found nowhere presses nothing and reports nothing, so the expectations after it have
    // to notice.
    void Press(const std::string& caption)
    {
        for (const platform::Object* strip : platform::World::Current().Find("Canvas")->Children())
        {
            const auto* view = strip->Get<platform::ScrollView>();
            if (const platform::Object* control = view ? view->content->GetObject().Find(caption) : nullptr)
                control->Get<platform::ClickHandler>()->OnPointerClick({});
        }
        Frames(2);
    }
};

TEST_F(ScenesTest, ThePluginSceneTurnsThePagesOfFriendsAndWritesToTheOneWhoIsNamed)
{
    const auto host = std::make_shared<QelAccount::ScriptedHost>();
    host->invitable = {QelAccount::HostAccountProfile{3}, QelAccount::HostAccountProfile{4}};
    // With 120 friends the pages start at 0, 50 and 100; the next would start at 150, beyond the
    // end.
    host->invitableCount = 120;
    QelAccount::HostKit::Use(host);
    TestScenes::Find("plugins")->open(0);
    Frames(2);
    Press("Plumo SDK");
    Press("초대친구 정보");
    EXPECT_THAT(host->asked, ElementsAre("page 0", "page 50", "page 100"));

    host->asked.clear();
    Press("초대 메시지 보내기");
    EXPECT_THAT(host->asked, ElementsAre("page 0")) << "the settings name somebody else";
    // Writes the id into every field, so the test needn't know which one names the receiver.
    for (platform::TextField* field :
         platform::World::Current().Find("Canvas")->GetAllInChildren<platform::TextField>())
        field->text = "3";
    Press("초대 메시지 보내기");
    // The record wasn't cleared, so the first "page 0" is from the earlier press.
    EXPECT_THAT(host->asked, ElementsAre("page 0", "page 0", "invite 3 3"));
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(ScenesTest, AStoreWithoutTestAdsEndsThePluginScenesStart)
{
    QelPaymentSettings::Instance().market = QelPaymentSettings::MARKET::GALAXY;
    TestScenes::Find("plugins")->open(0);
    Frames(2);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("GALAXY")));
}

TEST_F(ScenesTest, TheBuildOfTheStoreHasNone)
{
    EXPECT_FALSE(TestScenes::All().empty());
    QelBuildSettings::Instance().deploy = EDeploy::SERVICE;
    // The same call gave scenes a moment ago, so the setting is read on each call, not once.
    EXPECT_TRUE(TestScenes::All().empty());
    EXPECT_EQ(TestScenes::Find("push"), nullptr);
}
}
}
