/*
 * Checks that rows share a loaded photo and give it back to the loader's pool when they show
 * another or are destroyed. Show loads through a row's WantedPhoto and runs frames until the
 * sprite is there.
 */
#include "account/profile/WantedPhoto.h"
#include "tests/assets/web/WebTest.h"

namespace game
{
namespace
{
using platform::Object;
using platform::Sprite;

class Photos : public WebTest
{
protected:
    // In a row of its own; none if it doesn't come.
    Sprite Show(Object& row, const std::string& url)
    {
        Sprite shown;
        WantedPhoto::On(row).Load(url, [&](const Sprite& photo) { shown = photo; });
        EXPECT_TRUE(RunUntil([&] { return static_cast<bool>(shown); }));
        return shown;
    }
    static int Holders(const std::string& url) { return Loader().Pool().Holders(url); }
};

TEST_F(Photos, GoBackToTheLoaderWhenTheirRowShowsAnotherOrEnds)
{
    // With room for one, picture 1 can't stay in memory without a holder once picture 2 is held.
    // The copy in shared doesn't count: two rows make two holders.
    Loader().Init({.memoryCacheCapacity = 1});
    Object& first = Object::Create("First");
    Object& second = Object::Create("Second");
    const Sprite shared = Show(first, PictureUrl(1));
    Show(second, PictureUrl(1));
    EXPECT_EQ(Holders(PictureUrl(1)), 2);

    Show(first, PictureUrl(2));
    EXPECT_EQ(Holders(PictureUrl(1)), 1);
    EXPECT_TRUE(shared.Texture()) << "the other row still shows it";

    // Picture 1 loses its last holder here, while the first row still holds picture 2.
    second.Destroy();
    EXPECT_FALSE(shared.Texture()) << "there is room for one only";
    first.Destroy();
    EXPECT_EQ(Holders(PictureUrl(2)), 0);
}
}
}
