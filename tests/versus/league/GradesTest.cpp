/*
 * Checks that a badge shows exactly the pieces that belong to its grade. The packaged tables are
 * loaded first, then a fresh badge is made for each grade and the sprites that show are collected
 * from its tree of objects.
 */
#include "platform/scene/template/Template.h"
#include "platform/ui/Picture.h"
#include "server/statics/PackagedStatics.h"
#include "tests/server/ModelFixture.h"
#include "versus/league/grades/RoyalGradeElement.h"

namespace game
{
namespace
{
// The sprites that show, without the pieces' twins.
std::string PicturesOf(const platform::Object& object)
{
    // Goes through the tree with each parent before its children, so the string also fixes the
    // order of the pieces. Inactive children and those named "FX" are left out with all that is
    // below them. A name that occurs twice, such as wing_silver, means two objects.
    std::string names;
    if (const auto* picture = object.Get<platform::Picture>())
        names = picture->sprite->Name() + " ";
    for (const platform::Object* child : object.Children())
    {
        if (child->IsActive() && child->Name() != "FX")
            names += PicturesOf(*child);
    }
    return names;
}

TEST_F(ModelFixture, ABadgeIsPutTogetherFromThePiecesOfItsGrade)
{
    PackagedStatics::Load(ELocaleCode::en);
    const std::vector<std::pair<int, std::string>> badges{
        {7, "medal_gold crest_gold mark1_gold "},
        {12, "medal_purple crest_purple mark3_purple "},
        {17, "wing_silver wing_silver star_silver crest_silver "},
        {998, "glow wing_silver wing_silver laurel_silver crown_silver gems_silver "},
        {42, ""}, // There is no such grade.
    };
    for (const auto& [grade, pieces] : badges)
    {
        // The badge is made inactive and gets its grade before it is shown, so the grade must also
        // be kept when it is set on a hidden badge.
        auto& badge = platform::Instantiate<RoyalGradeElement>(
            "Prefab/Popup/PopupRoyalGradeUp/RoyalGradeElement", nullptr, {.active = false});
        badge.SetGrade(grade);
        badge.GetObject().SetActive(true);
        EXPECT_EQ(PicturesOf(badge.GetObject()), pieces) << grade;
    }
}
}
}
