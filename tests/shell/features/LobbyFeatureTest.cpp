/*
 * Registers a made-up event with the lobby and checks that registering is enough: the lobby waits
 * for the event's refresh and shows or drops its icon. The test steers the event through two
 * statics. Arriving in the lobby fills answer, which the test calls when it wants the wait to end,
 * and isOn decides about the icon. A second test looks up a home_icon row whose type is a bare
 * number.
 */
#include "shell/features/LobbyFeature.h"

#include "framework/core/news/ObserverManager.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "server/statics/events/HomeIcon.h"
#include "tests/lobby/InLobby.h"
#include "tests/server/FillTable.h"

namespace game
{
namespace
{
constexpr ESideUIType PICNIC_ICON{100};

// An event that neither the lobby nor any list has heard of.
class Picnic final : public LobbyFeature
{
public:
    static inline bool isOn = false;
    static inline std::function<void(bool)> answer; // none before an arrival has asked

private:
    void Refresh(AwaitedCallbacks& answers) override { answer = answers.Expect(); }
    bool ShowsIcon() override { return isOn; }
};

JOINS_LOBBY(Picnic, {.icon = PICNIC_ICON, .iconPath = "Prefab/MainUI/Side/OfferTovelaEventStage"})

class LobbyFeatureTest : public InLobby
{
protected:
    static bool ShowsIcon() { return Lobby().GetObject().FindBelow("OfferTovelaEventStage"); }
    static void AskAnew()
    {
        ObserverManager::it().Dispatch(EObserverEventKey::UI_UPDATE_HOME_SIDE_UI,
                                       QELCommon::Hash("sideUI", PICNIC_ICON));
    }
};

TEST_F(LobbyFeatureTest, ANewOneBringsItsRefreshAndItsIcon)
{
    // Statics outlive a test, so both are reset before the scene loads. An answer left from an
    // earlier arrival would end the first wait at once.
    Picnic::isOn = false;
    Picnic::answer = {};
    world->LoadScene(std::string(EScene::LOBBY));
    ASSERT_TRUE(Await([] { return static_cast<bool>(Picnic::answer); }));
    Frames(60);
    EXPECT_FALSE(Lobby().IsInitialize()) << "the lobby waits for what it has asked";

    Picnic::isOn = true;
    Picnic::answer(true);
    ASSERT_TRUE(Await([] { return Lobby().IsInitialize(); }) && AwaitRest());
    EXPECT_TRUE(ShowsIcon());

    Picnic::isOn = false;
    // Changing isOn alone tells the lobby nothing; the icon is looked at again when the event
    // names its number.
    AskAnew();
    EXPECT_FALSE(ShowsIcon());
}

TEST_F(LobbyFeatureTest, TheTableKnowsAnIconWithoutANameByItsNumber)
{
    // The second row's type 100 equals PICNIC_ICON, so that row is found and its order is 2.
    FillTable("home_icon", "{id: 1, type: ATTEND, order: 1}, {id: 2, type: 100, order: 2}");
    const auto place = ServerStatics::HomeIcon::GetHomeDataType(PICNIC_ICON);
    ASSERT_TRUE(place);
    EXPECT_EQ(place->order, 2);
}
}
}
