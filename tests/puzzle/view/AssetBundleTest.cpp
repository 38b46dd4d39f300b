/*
 * Checks how sprites, texts and templates are found once an asset bundle is loaded, and what
 * remains when the bundle is missing, damaged or disposed. A small archive is built in memory and
 * either put into a package that the manager's loading routine reads, or opened directly so that
 * its atlas can be handed to the manager. The tests work on one shared manager, and reported
 * errors pile up until TakeErrors empties the list.
 */
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/Animator.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "tests/assets/ContentTest.h"
#include "tests/server/statics/OwnPackage.h"

namespace game
{
namespace
{
using platform::SpriteRenderer;
using testing::ElementsAre;
using testing::HasSubstr;
using Text = std::shared_ptr<const std::string>;

platform::Zip::Contents FarmWith(const std::string& sprite)
{
    // The raw string stops just before the sprite's name so that the argument lands between the
    // quotes. A quote or backslash in the argument would break the JSON.
    return {{"art/Farm.json", R"({"pages": [{"file": "Farm-0.page", "width": 4, "height": 4}], "sprites": [
                {"page": 0, "rect": [0, 0, 2, 2], "scale": 1, "size": [2, 2], "name": ")" +
                                  sprite + "\"}]}"},
            {"art/Farm-0.page", "never drawn"},
            {"Farm/Hen.xml", R"(<SpriteRenderer sprite="Farm/hen"/>)"},
            {"price.txt", "3"}};
}

class AssetBundleTest : public ContentTest
{
protected:
    // Without bytes there is no file.
    void Load(std::optional<std::string> bytes)
    {
        const OwnPackage package(home + "/package");
        if (bytes)
            package.Put("IGResources/aos/ingame", *bytes);
        // The callback writes to this local, so frames have to run here until the routine has
        // called it.
        bool isDone = false;
        auto& owner = platform::Object::Create("Owner").Add<platform::Behaviour>();
        owner.StartRoutine(assets.Co_LoadAssetBundle([&] { isDone = true; }));
        ASSERT_TRUE(RunUntil([&] { return isDone; }));
    }
    std::vector<std::string> TakeErrors() { return std::exchange(errors, {}); }

    IGAssetBundleManager& assets = IGAssetBundleManager::it();
};

TEST_F(AssetBundleTest, GivesWhatTheBundleHoldsUntilItIsDisposed)
{
    Load(platform::Zip::Pack(FarmWith("hen")));
    EXPECT_EQ(*assets.GetObject<Text>("price"), "3");
    const auto hen = assets.GetObjectWithSubAssets<platform::Sprite>("Farm", "hen");
    EXPECT_EQ(hen.Name(), "hen");
    // The template lies at Farm/Hen.xml but is asked for without its folder.
    EXPECT_EQ(assets.GetComponent<SpriteRenderer>("Hen")->GetSprite(), hen);
    // A template that lacks the component gives null without an error, as the empty list below
    // shows. A template that is gone is reported.
    EXPECT_EQ(assets.GetComponent<platform::Animator>("Hen"), nullptr);
    EXPECT_THAT(TakeErrors(), ElementsAre());

    EXPECT_FALSE(assets.GetSpriteSubAsset("Zoo", "hen"));
    assets.Dispose();
    EXPECT_FALSE(assets.GetObject<Text>("price"));
    EXPECT_EQ(assets.GetComponent<SpriteRenderer>("Hen"), nullptr);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(" hen "), HasSubstr(" price "), HasSubstr(" Hen ")));
    // This sprite is no part of the bundle, so it outlives Dispose.
    EXPECT_TRUE(assets.GetSprite("PlusItem_05"));
}

TEST_F(AssetBundleTest, AMissingOrDamagedBundleLeavesTheProgramsOwnTemplates)
{
    // Neither load adds an error of its own: the list at the end holds just the search for the
    // price.
    Load(std::nullopt);
    Load("no archive");
    EXPECT_FALSE(assets.GetObject<Text>("price"));
    EXPECT_NE(assets.GetComponent<platform::Animator>("FX1_Hint"), nullptr);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(" price ")));
}

TEST_F(AssetBundleTest, OfTwoSpritesWithOneNameTheFirstStays)
{
    const platform::Sprite first = assets.GetSprite("PlusItem_05");
    const auto bundle = platform::Bundle::Of(FarmWith("PlusItem_05"));
    assets.SetSpriteAtlas(*bundle->Load<std::shared_ptr<const platform::Atlas>>("Farm"));
    EXPECT_EQ(assets.GetSprite("PlusItem_05"), first);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("PlusItem_05")));
}

TEST_F(AssetBundleTest, ACopiedSpriteIsFoundByTheNameOfItsOriginal)
{
    const auto bundle = platform::Bundle::Of(FarmWith("a (Clone) hen(Clone)"));
    assets.SetSpriteAtlas(*bundle->Load<std::shared_ptr<const platform::Atlas>>("Farm"));
    // Just the "(Clone)" at the end is cut off; the one in the middle belongs to the name.
    EXPECT_TRUE(assets.GetSprite("a (Clone) hen"));
}
}
}
