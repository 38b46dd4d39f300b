/*
 * Checks that a seat in the waiting room shows the picture of whoever was seated last, even if an
 * earlier player's photo arrives afterwards. The photo comes from a local web server.
 */
#include "platform/scene/template/Template.h"
#include "platform/ui/Picture.h"
#include "tests/assets/web/WebTest.h"
#include "versus/screens/enroll/BlitzEnrollItem.h"

namespace game
{
namespace
{
class Portraits : public WebTest
{
protected:
    Portraits() { Loader().Init({}); }

    static ProfileData Player(const std::string& id, const std::string& photo)
    {
        ProfileData player;
        player.Id = id;
        player.ImageUrl = photo;
        return player;
    }
    platform::Sprite Shown() const
    {
        return seat.GetObject().FindBelow("IMG_Profile")->Get<platform::Picture>()->sprite;
    }

    BlitzEnrollItem& seat = platform::Instantiate<BlitzEnrollItem>("Prefab/Popup/Blitz/BlitzEnrollItem");
};

TEST_F(Portraits, APhotoThatComesLateStaysOutOfASeatThatAnotherOneHasTaken)
{
    const std::string photo = server.Url("/slow/7");
    const auto hasCome = [&] { return Loader().Pool().Holders(photo) > 0; };
    platform::Object& waiting = platform::Object::Create("Waiting");

    // The order matters: the photo is asked for first and the bot takes the seat before it can
    // arrive.
    seat.SetPlayer(Player("8", photo));
    seat.SetPlayer(Player("bot_1t0@1", "profile_bot_01"));
    const platform::Sprite bot = Shown();
    // The seat no longer wants the photo, so a second object asks for it, and its hold tells when
    // the photo has come.
    Loader().GetImage(photo, &waiting, {});
    EXPECT_TRUE(RunUntil(hasCome));
    EXPECT_EQ(Shown(), bot);

    seat.SetDefault();
    EXPECT_EQ(Shown(), platform::Sprite::Load("Versus/Room/empty"));
}
}
}
