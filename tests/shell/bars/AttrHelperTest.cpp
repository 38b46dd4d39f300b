/*
 * Checks counters of what a player owns: queued changes are applied over several frames, and
 * amounts held by a HeldAttr are left out of the shown value until they land. GetAttr with true
 * gives the value as it was set, whatever is queued or held. The last test covers a counter's text
 * and its limits.
 */
#include "shell/bars/HeldAttr.h"

#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using enum AttrHelper::EAttrType;
using AttrHelperTest = FreshStart;
using testing::ElementsAre;

TEST_F(AttrHelperTest, AppliesOneChangeOfEachTypeInAFrame)
{
    AttrHelper& attrs = *AttrHelper::Instance();
    attrs.SetAttr(Cash, 5);
    EXPECT_EQ(attrs.GetAttr(Cash), 0);
    EXPECT_EQ(attrs.GetAttrStream(Cash), nullptr);

    attrs.Initialize();
    attrs.SetAttr(Cash, 500);
    std::vector<int64_t> shown;
    attrs.GetAttrStream(Cash)->Subscribe([&](int64_t value) { shown.push_back(value); });
    // One change of a type is applied per frame and the 0 takes none, so two frames lead from 500
    // to 400 and 440.
    for (const int change : {-100, 0, 40, 60})
        attrs.ChangeAttr(Cash, change);
    attrs.ChangeAttr(Heart, -1);
    attrs.ChangeAttr(Heart, 2);
    EXPECT_EQ(attrs.GetAttr(Cash, true), 500);

    Frames(2);
    EXPECT_EQ(attrs.GetAttr(Cash), 440);
    EXPECT_EQ(attrs.GetAttr(Heart), 2); // it stopped at 0
    Frames(2);
    attrs.SetAttr(Cash, 500);
    attrs.SetAttr(Cash, -5);
    EXPECT_THAT(shown, ElementsAre(500, 400, 440, 500, 0));
}

TEST_F(AttrHelperTest, LeavesOutWhatFliesWhateverTheServerSaysMeanwhile)
{
    AttrHelper& attrs = *AttrHelper::Instance();
    attrs.Initialize();
    attrs.SetAttr(Cash, 500);
    const auto counter = [&] { return std::vector{attrs.GetAttr(Cash), attrs.GetAttr(Cash, true)}; };
    {
        HeldAttr chest(Cash, 100);
        HeldAttr mail(Cash, 30);
        EXPECT_THAT(counter(), ElementsAre(370, 500));
        chest.Land(40);
        attrs.SetAttr(Cash, 480);
        // Of the chest's 100, 60 still fly after Land(40), and 30 of the mail: 480 - 90 = 390.
        EXPECT_THAT(counter(), ElementsAre(390, 480));
        attrs.SetAttr(Cash, 20);
        EXPECT_THAT(counter(), ElementsAre(0, 20));
        attrs.SetAttr(Cash, 480);
        mail.Land();
    }
    EXPECT_THAT(counter(), ElementsAre(480, 480));

    HeldAttr late(Cash, 50);
    attrs.LetGo(Cash);
    // LetGo has already freed the 50, so this landing must not add 20 more.
    late.Land(20);
    EXPECT_THAT(counter(), ElementsAre(480, 480));
}

TEST(AttrRenderValue, FitsTheCounter)
{
    EXPECT_EQ(AttrHelper::AttrRenderValue(Cash, 0), "0");
    EXPECT_EQ(AttrHelper::AttrRenderValue(Cash, 1500), "1,500");
    EXPECT_EQ(AttrHelper::AttrRenderValue(ContrbutePoint, 1234567), "999,999");
    EXPECT_EQ(AttrHelper::AttrRenderValue(Heart, 150), "99");
    EXPECT_EQ(AttrHelper::AttrRenderValue(ContinueTicket, -1), "0");
}
}
}
