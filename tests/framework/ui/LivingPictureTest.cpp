/*
 * Checks pictures whose parts move, against the real art of the popups. The first test builds one
 * scene and watches a part lie in place and then change its size. The second goes through the
 * atlas and makes sure that the clip named in a part's name exists.
 */
#include "framework/ui/effects/LivingPicture.h"

#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/ClipBook.h"
#include "platform/ui/Picture.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

#include <regex>

namespace game
{
namespace
{
using namespace platform;

using LivingPictureTest = FreshStart;

TEST_F(LivingPictureTest, ItsPartsLieWhereTheyWereDrawnAndMove)
{
    Object& root = Object::Create("Scene", nullptr, false);
    auto& picture = root.Add<Picture>();
    picture.sprite = Sprite::Load("Popups/Scenes/pause");
    picture.GetRect().SetSize({840, 520});
    root.Add<LivingPicture>();
    // Switched on last, when the sprite and the size are already set.
    root.SetActive(true);

    const auto parts = root.GetAllInChildren<Picture>(true);
    ASSERT_GT(parts.size(), 1);
    // The first entry is the picture of the root itself, so the parts start at 1.
    const Picture& whale = *parts[1];
    EXPECT_EQ(whale.sprite->Name(), "pause_1_breathes");
    constexpr float BREATH = 10; // How far a breath moves its middle.
    EXPECT_NEAR(whale.GetRect().AreaIn(root).Center().x, 0, BREATH);
    EXPECT_NEAR(whale.GetRect().AreaIn(root).Center().y, 0, BREATH);
    const Vec2 before = whale.GetObject().Scale();
    Frames(40);
    EXPECT_NE(whale.GetObject().Scale(), before);
}

TEST_F(LivingPictureTest, EachPartHasAPictureAndAClip)
{
    const Atlas& atlas = *Atlas::Load("Popups/Scenes");
    const auto clips = ClipBook::Load("Prefab/Popup/Living");
    const std::regex part(R"((\w+)_\d_([a-z]+))");
    for (const Sprite& sprite : atlas.Sprites())
    {
        std::smatch found;
        // "pause_1_breathes" gives the picture "pause" and the clip "breathes". A sprite whose
        // name only looks like a part, with no such picture in the atlas, is passed over.
        if (std::regex_match(sprite.Name(), found, part) && atlas.Find(found.str(1)))
            EXPECT_TRUE(clips->Find(found.str(2))) << sprite.Name();
    }
}
}
}
