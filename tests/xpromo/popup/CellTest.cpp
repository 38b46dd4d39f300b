/*
 * Places one cross-promotion cell in a small scene and checks what it shows, how its parts are
 * laid out and which touches select it. The fixture's constructor builds a canvas, a window that
 * scrolls and a list, and hangs the cell from its prefab into the list. The tests fill the cell
 * through SetInfo, then read its parts by object name, while the numbers passed to OnSelected
 * gather in a vector.
 */
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/ScrollView.h"
#include "tests/platform/ui/Player.h"
#include "xpromo/popup/CellCrossPromotionInfo.h"

namespace game::CrossPromotion
{
namespace
{
using platform::Object;
using platform::UiRect;
using Status = CellCrossPromotionInfo::Status;

// A cell at the upper end of a list that is longer than the window on it.
class PromotionCellTest : public Player
{
protected:
    PromotionCellTest()
    {
        Object& canvas = Object::Create("Canvas");
        canvas.Add<platform::Canvas>();
        Object& window = Object::Create("Window", &canvas);
        UiRect::On(window).SetSize({600, 600});
        Object& list = Object::Create("List", &window);
        // Of 2000 units 600 fit into the window, which leaves 1400 to scroll; the drags of the
        // last test need that room.
        UiRect::On(list).SetSize({600, 2000});
        window.Add<platform::ScrollView>().content = &UiRect::On(list);
        cell = &platform::Instantiate<CellCrossPromotionInfo>("Prefab/Popup/PopupCrossPromotion/Cell", &list);
        cell->OnSelected = [this](int idx) { selected.push_back(idx); };
    }

    // The name has to exist in the prefab, since the result of the search is dereferenced at once.
    Object& Part(const char* name) const { return *cell->GetObject().FindBelow(name); }
    // What stands on the plate, from left to right.
    std::string Plate() const
    {
        // An empty label adds its bar too, so the position tells which label holds what:
        // "+10|XP_MILLION||" is a value, a unit and no button text.
        std::string words;
        for (const char* label : {"reward_label", "reward_label_won", "confirm_label"})
            words += *Part(label).Get<platform::Label>()->text + "|";
        return words;
    }

    CellCrossPromotionInfo* cell = nullptr;
    std::vector<int> selected;
};

TEST_F(PromotionCellTest, ShowsWhatItBringsOrElseItsButton)
{
    struct Case
    {
        Status status;
        std::string icon;
        std::string value;
        std::string plate;
        bool isPlateThere; // The plate of a reward waits for its icon.
    };
    // All cases fill the same cell one after another, so each also checks that nothing of the case
    // before stays, such as the mark for Doing once the status is Done.
    for (const auto& [status, icon, value, plate, isPlateThere] :
         {Case{Status::None, "https://host/coin.png", "+300", "+300|||", false},
          Case{Status::Doing, "https://host/coin.png", "+10XP_MILLION", "+10|XP_MILLION||", false},
          Case{Status::Done, "https://host/coin.png", "+300", "||Visit|", true},
          Case{Status::None, "null", "+0", "||Visit|", true}})
    {
        cell->SetInfo({.idx = 9,
                       .status = status,
                       .bannerUrl = "",
                       .infoText = "",
                       .rewardIcon = icon,
                       .rewardValue = value,
                       .buttonLabel = "Visit"});
        EXPECT_EQ(Plate(), plate);
        EXPECT_EQ(Part("confirm").IsActive(), isPlateThere) << plate;
        EXPECT_EQ(Part("doing").IsActive(), status == Status::Doing) << plate;
    }
    // The index counts from 0 and the number shown from 1, so idx 9 reads 10.
    EXPECT_EQ(*Part("number").Get<platform::Label>()->text, "10");
}

TEST_F(PromotionCellTest, ALargeRewardStandsInTheMiddleWithItsUnit)
{
    cell->SetInfo({.bannerUrl = "",
                   .infoText = "",
                   .rewardIcon = "https://host/coin.png",
                   .rewardValue = "+10XP_MILLION",
                   .buttonLabel = ""});
    const auto area = [this](const char* part) { return UiRect::Of(Part(part))->WorldArea(); };
    const auto unit = area("reward_label_won");
    EXPECT_NEAR(area("reward_label").Right(), unit.x, 1);
    // Icon, value and unit are centred as one group: the point halfway between the icon's left
    // edge and the unit's right edge has to be the middle of the plate.
    EXPECT_NEAR((area("reward_icon").x + unit.Right()) / 2, area("confirm").Center().x, 1);
}

TEST_F(PromotionCellTest, IsPressedAlsoByAFingerThatMovesTheListALittle)
{
    cell->SetInfo(
        {.idx = 3, .bannerUrl = "", .infoText = "", .rewardIcon = "", .rewardValue = "", .buttonLabel = ""});
    Tap(cell->GetObject());
    EXPECT_EQ(selected, std::vector({3}));
    // A drag of 35 still counts as a press and adds a second 3. The one of 90 counts as scrolling
    // and leaves the vector as it was.
    Drag(MiddleOf(cell->GetObject()), {0, 35});
    EXPECT_EQ(selected, std::vector({3, 3}));
    Drag(MiddleOf(cell->GetObject()), {0, 90});
    EXPECT_EQ(selected, std::vector({3, 3}));
}
}
}
