/*
 * Checks SideHomeUI without a lobby, on templates that the fixture writes itself. The constructor
 * writes them below home and points the RESOURCES variable there, so that Instantiate finds them.
 * The test then switches kinds on, refreshes and sends updates, and looks at the columns after
 * each step.
 */
#include "framework/core/text/QELCommon.h"
#include "lobby/home/IHomeSideUI.h"
#include "lobby/home/SideHomeUI.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using testing::ElementsAre;
using enum ESideUIType;

// The smallest icon that can be sorted: its order and side come from the template through FIELDS,
// and its updates do nothing.
struct TestIcon final : platform::Behaviour, IHomeSideUI
{
    platform::Object& GetGameObj() const override { return GetObject(); }
    void SetSideUIInfo() override {}
    int GetSortNum() const override { return order; }
    bool IsLeft() const override { return isLeft; }
    void SetUI() override {}

    int order = 0;
    bool isLeft = true;
};
FIELDS(TestIcon, order, isLeft)

class SideIconsTest : public FreshStart
{
protected:
    SideIconsTest()
    {
        // The place in the list picks the template of a kind: the first serves WINNINGSTREAK, the
        // third STAR_COLLECTOR and the fourth FAM_CHEST.
        Write("Sides", R"(<SideHomeUI templates="Icons/Third, , Icons/First, Icons/Right, , , , , ">
                              <Object name="_leftContainer"><Object name="Chest"/></Object>
                              <Object name="_rightContainer"/>
                          </SideHomeUI>)");
        Write("Icons/First", R"(<TestIcon order="1"/>)");
        Write("Icons/Third", R"(<TestIcon order="3"/>)");
        Write("Icons/Right", R"(<TestIcon isLeft="false"/>)");
        setenv("RESOURCES", home.c_str(), 1);
    }
    // The variable belongs to the whole process, so without this later tests would look for their
    // resources in this one's folder.
    ~SideIconsTest() override { setenv("RESOURCES", _resources.c_str(), 1); }

    void Write(const std::string& path, std::string_view text)
    {
        platform::Files::Write(home + "/" + path + ".xml", text);
    }
    static std::vector<std::string> Names(const platform::Object* column)
    {
        std::vector<std::string> names;
        for (const platform::Object* icon : column->Children())
            names.push_back(icon->Name());
        return names;
    }

private:
    // Filled before the body of the constructor runs, thus before the variable changes; read any
    // later, it would hold the test's own folder.
    const std::string _resources = platform::Paths::Resources();
};

TEST_F(SideIconsTest, StandInOrderBelowTheChestAndGoWithTheirEvents)
{
    auto& sides = platform::Instantiate<SideHomeUI>("Sides");
    const platform::Object* left = sides.GetObject().Find("_leftContainer");
    // Neither the second WINNINGSTREAK nor TOPLEAGUE, whose place in the list is empty, may add an
    // icon to the left column.
    for (const ESideUIType kind : {WINNINGSTREAK, STAR_COLLECTOR, FAM_CHEST, WINNINGSTREAK, TOPLEAGUE})
        sides.SetSideUI(kind, true);
    sides.RefreshSideUI();
    EXPECT_THAT(Names(left), ElementsAre("Chest", "First", "Third"));
    EXPECT_EQ(sides.GetSideUIByType(FAM_CHEST)->Parent()->Name(), "_rightContainer");

    const auto update = [](ESideUIType kind)
    {
        ObserverManager::it().Dispatch(EObserverEventKey::UI_UPDATE_HOME_SIDE_UI,
                                       QELCommon::Hash("sideUI", kind));
    };
    update(STAR_COLLECTOR);
    EXPECT_THAT(Names(left), ElementsAre("Chest", "Third"));
    sides.GetObject().SetActive(false); // as on another page
    update(ALL);
    EXPECT_THAT(Names(left), ElementsAre("Chest"));
    EXPECT_EQ(sides.GetSideUIByType(FAM_CHEST), nullptr);
}
}
}
