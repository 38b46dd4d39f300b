/*
 * Packs small archives out of contents written here, opens them as bundles, and checks what comes
 * out by name and by type. The fixture's helpers make pictures whose pixels can be told apart, so
 * that a wrong cut shows. The bundle tests rest on the world, the home folder and the list of
 * errors from the common fixture. Those of the archive format need no world: they change the
 * packed bytes in memory and unpack them again.
 */
#include "platform/bundle/Bundle.h"

#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/draw/pictures/Image.h"
#include "platform/motion/Animator.h"
#include "platform/motion/SkeletonData.h"
#include "platform/scene/template/Prefab.h"
#include "platform/sound/AudioChannel.h"
#include "platform/sound/AudioClip.h"
#include "tests/platform/FreshStart.h"
#include "tests/platform/MemoryFor.h"

#include <zstd.h>

using namespace platform;

namespace
{
using Text = std::shared_ptr<const std::string>;

class BundleTest : public FreshStart
{
protected:
    // Each pixel's red is its number.
    static Image Numbered(int width, int height)
    {
        Image image(width, height);
        // A pixel takes four bytes, and its number counts along the rows: column x of row y is y *
        // width + x. The numbers stay distinct up to 256 pixels.
        for (int i = 0; i < width * height; ++i)
            image.pixels[4 * i] = static_cast<uint8_t>(i);
        return image;
    }
    static std::string Page(const Image& image)
    {
        // The worst case's room comes first, and the resize then cuts the page to what was really
        // written. The pixels go in without their width and height, so the atlas's JSON must give
        // the same ones.
        std::string page(ZSTD_compressBound(image.pixels.size()), '\0');
        page.resize(ZSTD_compress(page.data(), page.size(), image.pixels.data(), image.pixels.size(), 1));
        return page;
    }
    static std::string Png(const Image& image)
    {
        const std::vector<uint8_t> png = image.EncodePng();
        return {png.begin(), png.end()};
    }
    // The path is the same for each call, so a later bundle overwrites the file of an earlier one
    // that may still be open.
    std::shared_ptr<Bundle> Open(const Zip::Contents& contents)
    {
        Files::Write(home + "/bundle", Zip::Pack(contents));
        return Bundle::Open(home + "/bundle");
    }

    const Zip::Contents farm{
        {"art/Farm.json", R"({"pages": [{"file": "Farm-0.page", "width": 4, "height": 4}], "sprites": [
            {"name": "hen", "page": 0, "rect": [1, 2, 2, 2], "scale": 1, "size": [2, 2]}]})"},
        {"art/Farm-0.page", Page(Numbered(4, 4))},
        {"Pictures/barn.png", Png(Numbered(3, 5))},
        {"Sound/sfx/cluck.ogg", Paths::ReadResource("Sound/sfx/sfx_button.ogg")},
        {"Farm/Hen.xml", R"(<SpriteRenderer sprite="Farm/hen" clips="Farm/Hen"/>)"},
        {"Farm/Yard.xml",
         R"(<SpriteRenderer sprite="Pictures/barn"><Template src="Farm/Hen"/></SpriteRenderer>)"},
        {"Farm/Hen.clips", "{clips: {peck: {length: 2}}}"},
        {"Farm/Cow.skeleton", "{bones: {root: {}}}"},
        {"Farm/prices.json", "[1, 2]"}};
};

TEST_F(BundleTest, GivesEachKindOfAssetByItsBareName)
{
    const auto bundle = Open(farm);
    EXPECT_EQ(bundle->Load<Sprite>("HEN"), bundle->Load<std::shared_ptr<const Atlas>>("Farm")->Find("hen"));
    // The hen's cut begins at column 1, row 2 of a page four wide. Its pixel (1, 1) is thus column
    // 2, row 3 of the page: 3 * 4 + 2 = 14.
    EXPECT_EQ(bundle->Load<Texture>("hen").Read().At(1, 1)[0], 14) << "cut out of its page";
    EXPECT_EQ(bundle->Load<Texture>("barn").Size(), Vec2(3, 5));
    EXPECT_EQ(bundle->Load<Sprite>("barn").Texture(), bundle->Load<Texture>("barn"));
    EXPECT_GT(bundle->Load<const AudioClip*>("cluck")->Length(), 0);
    EXPECT_EQ(bundle->Load<std::shared_ptr<const SkeletonData>>("Cow")->FindBone("root"), 0);
    EXPECT_EQ(*bundle->Load<Text>("prices"), "[1, 2]");
    // The name exists, but for a sound: the type asked for decides too, and a miss adds nothing to
    // the errors checked below.
    EXPECT_FALSE(bundle->Load<Sprite>("cluck"));
    // The hen from the atlas and the barn, whose plain picture serves as a sprite as well as a
    // texture.
    EXPECT_EQ(bundle->LoadAll(typeid(Sprite)).size(), 2u);

    const Object& hen = *bundle->Load<Prefab>("Yard").Instantiate().Find("Hen");
    EXPECT_EQ(hen.Get<SpriteRenderer>()->GetSprite(), bundle->Load<Sprite>("hen"));
    EXPECT_EQ(hen.Get<Animator>()->Clips().Clips().at(0).name, "peck");
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(BundleTest, UnloadingEndsWhatIsStillInUse)
{
    const auto bundle = Open(farm);
    const Texture pictures[]{bundle->Load<Sprite>("hen").Texture(), bundle->Load<Texture>("hen"),
                             bundle->Load<Texture>("barn")};
    const Prefab yard = bundle->Load<Prefab>("Yard");
    yard.Instantiate();
    auto& channel = Object::Create("Speaker").Add<AudioChannel>();
    // A looping sound doesn't end by itself, so the silence after the frames can come only from
    // the unloading.
    channel.SetLoop(true);
    channel.Play(*bundle->Load<const AudioClip*>("cluck"));

    bundle->Unload();
    // The yard's objects are still in the world and must get through their frames without their
    // assets.
    Frames(2);
    for (const Texture& picture : pictures)
        EXPECT_FALSE(picture);
    EXPECT_FALSE(yard || TemplateExists("Farm/Yard") || Atlas::Load("Farm") || bundle->Load<Sprite>("hen"));
    EXPECT_FALSE(channel.IsPlaying() || channel.Clip());

    const auto again = Open(farm);
    EXPECT_TRUE(again->Load<Prefab>("Yard").Instantiate().Get<SpriteRenderer>()->GetSprite().Texture());
}

TEST_F(BundleTest, KeepsItsOwnAssetsApartAndReplacesNoneOfTheProgram)
{
    const auto first = Open({{"barn.png", Png(Numbered(1, 1))}, {"Prefab/Common/Mascot.xml", "<Object/>"}});
    const auto second = Open({{"barn.png", Png(Numbered(2, 2))}});
    EXPECT_EQ(first->Load<Texture>("barn").Size(), Vec2(1, 1));
    EXPECT_EQ(second->Load<Texture>("barn").Size(), Vec2(2, 2));
    // The bundle's template of this name is a bare object. Finding a Body shows that the program's
    // own one was taken.
    EXPECT_TRUE(Instantiate("Prefab/Common/Mascot").Find("Body"));
}

TEST_F(BundleTest, AFaultyAssetIsNoneAndIsReported)
{
    // The template contains itself, which must end in an error and not in endless nesting.
    const auto bundle = Open({{"a.png", "?"}, {"a.ogg", "?"}, {"a.xml", R"(<Template src="a"/>)"}});
    EXPECT_TRUE(bundle->LoadAll().empty());
    EXPECT_EQ(errors.size(), 4u);
    // A broken atlas description refuses the whole bundle, unlike the faulty files above. It comes
    // after the count, which its own errors would change.
    EXPECT_FALSE(Open({{"art/a.json", "{"}}));
}

TEST(Zip, AFileTakesNoRoomForTheSizeThatItOnlyClaims)
{
    constexpr uint32_t SIZE = 12;
    constexpr uint32_t CLAIMED = 500 << 20;
    std::string claims = Zip::Pack({{"a", std::string(SIZE, 'x')}});
    const auto bytesOf = [](uint32_t number) { return std::string(reinterpret_cast<char*>(&number), 4); };
    // Replaces the size wherever its four bytes occur, so that no place in the archive still tells
    // the true one.
    for (size_t at = 0; (at = claims.find(bytesOf(SIZE), at)) != claims.npos; ++at)
        claims.replace(at, 4, bytesOf(CLAIMED));
    // The peak is measured, so even room that is given back before the refusal counts against the
    // 50 megabytes, a tenth of what is claimed.
    EXPECT_LT(MemoryFor([&] { EXPECT_FALSE(Zip::Unpack(claims)); }), 50);
}

TEST(Zip, DamageAnywhereNeverGivesOtherContents)
{
    const Zip::Contents contents{
        {"a/text", std::string(300, 'x')}, {"b.page", "as it stands"}, {"empty", ""}};
    const std::string archive = Zip::Pack(contents);
    ASSERT_EQ(Zip::Unpack(archive), contents);
    for (size_t at = 0; at < archive.size(); ++at)
    {
        EXPECT_FALSE(Zip::Unpack(archive.substr(0, at))) << "cut at " << at;
        for (const int bits : {0x01, 0x20, 0xFF})
        {
            std::string changed = archive;
            changed[at] = static_cast<char>(changed[at] ^ bits);
            // A refusal counts as the right contents, since both are fine: some bytes may not
            // matter to the reader. Only different contents fail.
            EXPECT_EQ(Zip::Unpack(changed).value_or(contents), contents) << "changed at " << at;
        }
    }
}
}
