/*
 * Checks the icons beside the home page in a whole lobby: where SideHomeUI puts them, when it
 * takes them away, and that a tap survives a refresh. SetSideUI switches a kind on and
 * RefreshSideUI puts the icons in order; later updates come through the observer and take away
 * icons whose events are not on.
 */
#include "events/attendance/PopupAttendance.h"
#include "framework/core/text/QELCommon.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/SideHomeUI.h"
#include "tests/lobby/InLobby.h"
#include "tests/server/FillTable.h"

namespace game
{
namespace
{
using testing::ElementsAre;
using enum ESideUIType;

class SideIconsTest : public InLobby
{
protected:
    static std::vector<std::string> Names(std::string_view column)
    {
        std::vector<std::string> names;
        for (const platform::Object* icon : Find(column).Children())
            names.push_back(icon->Name());
        return names;
    }
    static void Update(ESideUIType kind)
    {
        ObserverManager::it().Dispatch(EObserverEventKey::UI_UPDATE_HOME_SIDE_UI,
                                       QELCommon::Hash("sideUI", kind));
    }
};

TEST_F(SideIconsTest, StandInOrderBelowTheChestAndGoWithTheirEvents)
{
    FillTable("home_icon", R"({id: 1, type: WINNINGSTREAK, position: 1, order: 3},
                              {id: 2, type: STAR_COLLECTOR, position: 1, order: 1},
                              {id: 3, type: FAM_CHEST, position: 0, order: 2})");
    Open();
    SideHomeUI& sides = Lobby().PageHome->sideHomeUI();
    // The last kind repeats the first, which must not give a second icon.
    for (const ESideUIType kind : {WINNINGSTREAK, STAR_COLLECTOR, FAM_CHEST, WINNINGSTREAK})
        sides.SetSideUI(kind, true);
    sides.RefreshSideUI();
    // The chest has no row in the table and stays on top; below it order 1 comes before order 3.
    EXPECT_THAT(Names("LeftContainer"),
                ElementsAre("Chest_Star", "OfferStarCollector", "OfferWinningStreak"));
    // Position 0 is the right column, 1 the left.
    EXPECT_EQ(sides.GetSideUIByType(FAM_CHEST)->Parent()->Name(), "RightContainer");

    Update(STAR_COLLECTOR);
    EXPECT_THAT(Names("LeftContainer"), ElementsAre("Chest_Star", "OfferWinningStreak"));
    sides.GetObject().SetActive(false); // as on another page
    Update(ALL);
    EXPECT_THAT(Names("LeftContainer"), ElementsAre("Chest_Star"));
    EXPECT_EQ(sides.GetSideUIByType(FAM_CHEST), nullptr);
}

TEST_F(SideIconsTest, ATapOpensTodaysBoxesThoughTheLobbyIsRefreshedBelowTheFinger)
{
    FillModel("attend_info: {level: 1}");
    Open();
    // The refresh falls between press and release, so an icon that was made anew there would lose
    // the tap.
    hand.Press(platform::UiRect::Of(Find("OfferAttend"))->WorldArea().Center());
    Update(ALL);
    hand.Release();
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupAttendance)));
}
}
}
