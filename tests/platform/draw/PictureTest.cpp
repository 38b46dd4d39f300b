/*
 * Checks how pictures reach the screen: cutting, slicing, filling, blending and masking sprites,
 * and loading, preloading and unloading the textures behind them. Most drawing tests hand a
 * function to Draw, which runs it through a Sketch, captures the result in picture and leaves At
 * to read it around (0, 0). The loading tests step the world by hand until a preload is done, and
 * compare pixels or bytes on the device before and after. Where two pictures are compared, the
 * first must be copied, because the next Look overwrites it.
 */
#include "platform/bundle/Bundle.h"
#include "platform/device/Heap.h"
#include "platform/draw/DrawList.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/PreloadPictures.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/output/Drawing.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/time/Background.h"
#include "tests/platform/draw/Stage.h"

using namespace platform;

namespace
{
// Four fields of one colour each: red and green above, blue and white below.
Image FourFields(int side)
{
    Image image(side, side);
    for (int y = 0; y < side; ++y)
    {
        for (int x = 0; x < side; ++x)
        {
            const bool right = x >= side / 2;
            const bool below = y >= side / 2;
            // Upper left has right == below and nothing else, so it is red; upper right has right
            // alone, green; lower left below alone, blue; lower right has all three, white. Row 0
            // is the top.
            const std::array<uint8_t, 4> color{uint8_t(right == below ? 255 : 0), uint8_t(right ? 255 : 0),
                                               uint8_t(below ? 255 : 0), 255};
            std::ranges::copy(color, image.At(x, y));
        }
    }
    return image;
}

class PictureTest : public Stage
{
protected:
    // The base class comes first, so there is a window before this texture is made.
    PictureTest() : fields(Sprite::Whole(Texture(FourFields(100)))) {}

    // Drawn around (0, 0); At is told places from there, too.
    void Draw(std::function<void(Painter&)> draw)
    {
        // The camera stays here after the call, and later uses of At in the same test count from
        // here as well.
        camera->GetObject().SetPosition({0, 0});
        Object& object = Object::Create("sketch");
        object.Add<Sketch>(std::move(draw));
        Look();
        // Without this the next Draw would show the old sketch too. The captured picture stays.
        object.Destroy();
    }

    Sprite fields;
};

TEST_F(PictureTest, SpritesStandUprightOnTheirPivot)
{
    Draw([&](Painter& painter) { painter.DrawSprite(fields); });
    EXPECT_EQ(At({-40, 40}), RED);
    EXPECT_EQ(At({40, 40}), GREEN);
    EXPECT_EQ(At({-40, -40}), BLUE);
    EXPECT_EQ(At({40, -40}), WHITE);
    EXPECT_EQ(At({60, 0}), BLACK);

    // The rectangle counts from the top left of the texture, so this is the green field. Its 50
    // pixels at 0.5 per unit make 100 units, and the pivot (0, 0) puts its lower left corner on
    // the object.
    const Sprite corner = Sprite::Cut(fields.Texture(), {50, 0, 50, 50}, {0, 0}, 0.5f);
    EXPECT_EQ(corner.Size(), (Vec2{100, 100}));
    Draw([&](Painter& painter) { painter.DrawSprite(corner); });
    EXPECT_EQ(At({5, 5}), GREEN);
    EXPECT_EQ(At({95, 95}), GREEN);
    EXPECT_EQ(At({-5, 5}), BLACK);
}

// A trimmed picture keeps its place in the native frame, also where the frame is stretched.
TEST_F(PictureTest, TrimmedEdgesStayEmpty)
{
    SpriteData data = fields.Data();
    data.size = {200, 100};
    // The picture fills the right half of a frame 200 wide. Drawn 400 wide from -200, the frame is
    // stretched twofold, so the picture starts at -200 + 2 * 100 = 0; red runs to 100 and green
    // from there to 200.
    data.picture = {100, 0, 100, 100};
    Draw([&](Painter& painter) { painter.DrawSprite(Sprite(data), {-200, -50, 400, 100}); });
    EXPECT_EQ(At({-20, 40}), BLACK);
    EXPECT_EQ(At({20, 40}), RED);
    EXPECT_EQ(At({190, 40}), GREEN);
}

TEST_F(PictureTest, NineSlicesKeepTheirBorders)
{
    SpriteData data = fields.Data();
    // The left border is 50 wide and keeps that width, so it ends at -200 + 50 = -150, between the
    // two places that are looked at.
    data.border = {50, 50, 20, 20};
    Draw([&](Painter& painter) { painter.DrawSliced(Sprite(data), {-200, -200, 400, 400}); });
    EXPECT_EQ(At({-155, 0}), RED) << "the left border is as wide as before";
    EXPECT_EQ(At({-145, 0}), GREEN) << "the middle is stretched";
    EXPECT_EQ(At({-155, -155}), BLUE);
    EXPECT_EQ(At({-145, -155}), WHITE);

    // The last argument leaves out the middle. (190, 190) is 10 from the edges and so still within
    // the corner.
    Draw([&](Painter& painter) { painter.DrawSliced(Sprite(data), {-200, -200, 400, 400}, false); });
    EXPECT_EQ(At({0, 0}), BLACK);
    EXPECT_EQ(At({190, 190}), GREEN);
}

struct FillCase
{
    // In order: the method, the end it starts from, whether it turns clockwise, and the share.
    // START is left or bottom, END right or top. A radial gauge from END with 0.25 clockwise shows
    // the upper right quarter, and the upper left one the other way round. A share of 2 counts as
    // full.
    Fill fill;
    std::array<bool, 4> shown; // Upper left, upper right, lower left, lower right.
};

TEST_F(PictureTest, GaugesShowTheirPart)
{
    using enum Fill::Method;
    using enum Fill::From;
    const FillCase cases[]{
        {{HORIZONTAL, START, true, 0.5f}, {true, false, true, false}},
        {{HORIZONTAL, END, true, 0.5f}, {false, true, false, true}},
        {{VERTICAL, START, true, 0.5f}, {false, false, true, true}},
        {{VERTICAL, END, true, 0.5f}, {true, true, false, false}},
        {{RADIAL, END, true, 0.25f}, {false, true, false, false}},
        {{RADIAL, END, false, 0.25f}, {true, false, false, false}},
        {{RADIAL, START, true, 0.5f}, {true, false, true, false}},
        {{RADIAL, END, true, 0.75f}, {false, true, true, true}},
        {{RADIAL, END, true, 0}, {false, false, false, false}},
        {{RADIAL, END, true, 2}, {true, true, true, true}},
    };
    // In the same order as shown, each in the middle of one field of the sprite.
    constexpr Vec2 PLACES[]{{-25, 25}, {25, 25}, {-25, -25}, {25, -25}};
    for (const auto& [fill, shown] : cases)
    {
        Draw([&](Painter& painter) { painter.DrawFilled(fields, fields.Frame(), fill); });
        for (size_t i = 0; i < 4; ++i)
            EXPECT_EQ(At(PLACES[i]) != BLACK, shown[i])
                << "case " << &fill - &cases[0].fill << " place " << i;
    }
}

TEST_F(PictureTest, BlendModes)
{
    // The box is {0.6, 0, 0} at alpha 0.5. Red comes to 0.6 * 0.5 + 0.4 * 0.5 = 0.5 when normal,
    // 0.4 + 0.3 = 0.7 when added and 0.4 * (0.5 + 0.3) = 0.32 when multiplied, which At rounds to
    // 0.3.
    const std::pair<Blend, Color> cases[]{
        {Blend::NORMAL, {0.5f, 0.3f, 0.1f, 1}},
        {Blend::ADDITIVE, {0.7f, 0.6f, 0.2f, 1}},
        {Blend::MULTIPLY, {0.3f, 0.3f, 0.1f, 1}},
    };
    camera->background = Color{0.4f, 0.6f, 0.2f, 1};
    for (const auto& [blend, expected] : cases)
    {
        Draw(
            [&](Painter& painter)
            {
                painter.SetBlend(blend);
                painter.SetColor({0.6f, 0, 0, 0.5f});
                painter.DrawBox({-10, -10, 20, 20});
            });
        EXPECT_EQ(At({0, 0}), expected) << static_cast<int>(blend);
    }
}

// A picture may be dropped when an opaque, upright box in normal blending covers it wholly. The
// cases break one of these conditions at a time: half transparent, another blend, turned by 3
// degrees, or short of an edge by as little as one unit.
TEST_F(PictureTest, WhatSomethingOpaqueHidesIsNotDrawn)
{
    const struct
    {
        Rect box; // It lies over a picture of 400 × 400.
        Color color = GREEN;
        Blend blend = Blend::NORMAL;
        float degrees = 0;
        // One for the picture and one for the box; a single batch means that the picture beneath
        // was left out.
        int batches = 2;
    } cases[]{
        {.box{-200, -200, 400, 400}, .batches = 1},
        {.box{-200, -200, 400, 400}, .color{0, 1, 0, 0.5f}},
        {.box{-200, -200, 400, 400}, .blend = Blend::ADDITIVE},
        {.box{-200, -200, 400, 400}, .blend = Blend::MULTIPLY},
        {.box{-200, -200, 400, 400}, .degrees = 3},
        {.box{-199, -200, 400, 400}},
        {.box{-300.5f, -250.5f, 400.25f, 500.5f}}, // Half of it is hidden.
        {.box{-200, -50, 400, 100}},
    };
    for (const auto& [box, color, blend, degrees, batches] : cases)
    {
        // Draws the same shape as a mesh or as a box. The mesh keeps the picture beneath it, so
        // equal pixels prove that leaving something out can't be seen.
        const auto look = [&](bool asMesh)
        {
            Draw(
                [&](Painter& painter)
                {
                    painter.DrawSprite(fields, {-200, -200, 400, 400});
                    painter.SetPlace(painter.Place() * Affine::Make({}, degrees, {1, 1}));
                    painter.SetColor(color);
                    painter.SetBlend(blend);
                    const auto corner = [&box](Vec2 share) { return Vertex{box.At(share), {}, {}}; };
                    // The corners go round the box, so 0, 1, 2 and 0, 2, 3 are its two halves.
                    const std::array corners{corner({0, 0}), corner({1, 0}), corner({1, 1}), corner({0, 1})};
                    if (asMesh) // It hides nothing.
                        painter.DrawMesh({}, corners, std::array{0, 1, 2, 0, 2, 3});
                    else
                        painter.DrawBox(box);
                });
            // A copy, because the next Draw replaces picture.
            return picture.pixels;
        };
        EXPECT_TRUE(look(true) == look(false)) << &box - &cases[0].box;
        EXPECT_EQ(world.System<Drawing>().Batches(), batches) << box.x << ' ' << degrees;
    }
}

TEST_F(PictureTest, ACornerThatIsNoNumberCostsNoOtherPicture)
{
    const auto corner = [](float x, float y) { return Vertex{{x, y}, {}, {}}; };
    Draw(
        [&](Painter& painter)
        {
            painter.SetColor(GREEN);
            const std::array corners{corner(std::numeric_limits<float>::quiet_NaN(), 0), corner(-50, -50),
                                     corner(50, -50), corner(0, 50)};
            // The triangle leaves out corner 0, the one that is no number, and covers (0, 0). It
            // must appear although the list holds that corner.
            painter.DrawMesh({}, corners, std::array{1, 2, 3});
        });
    EXPECT_EQ(At({0, 0}), GREEN);
}

// Masks everything below its object.
class Frame : public Behaviour
{
public:
    Frame(const Rect& area, float radius = 0) : _area(area), _radius(radius) {}
    // The area is in the object's own space, so it moves and turns with the object.
    void OnDraw(DrawList& list) override { list.Mask(_area, _radius); }

private:
    Rect _area;
    float _radius;
};

TEST_F(PictureTest, MasksCutTheirTree)
{
    camera->GetObject().SetPosition({0, 0});
    Object& list = Object::Create("list");
    Frame& outer = list.Add<Frame>(Rect{-100, -100, 200, 200}, 100.f);
    Object& row = Object::Create("row", &list);
    row.Add<Frame>(Rect{-300, -20, 600, 40});
    // This hides the member of the same name within the test; At still reads the member.
    Object& picture = Object::Create("picture", &row);
    picture.Add<Box>(RED, 500);
    Look();
    // The row lets through y from -20 to 20 and the list a circle of radius 100. (95, 15) is about
    // 96 from the centre, so both let it through.
    EXPECT_EQ(At({0, 15}), RED);
    EXPECT_EQ(At({95, 15}), RED);
    EXPECT_EQ(At({0, 25}), BLACK) << "the inner mask";
    EXPECT_EQ(At({102, 0}), BLACK) << "the outer one";

    row.Remove(*row.Get<Frame>());
    Look();
    // (65, 65) is about 92 from the centre and (80, 80) about 113, on either side of the radius of
    // 100.
    EXPECT_EQ(At({65, 65}), RED);
    EXPECT_EQ(At({80, 80}), BLACK) << "a radius of half the side makes a circle";

    row.Add<Frame>(Rect{-50, -50, 100, 100});
    // Turned by 45 degrees, the square reaches about 71 along the axes but 50 along the diagonals.
    // (0, 65) is inside and (45, 45), about 64 out, is not; upright it would be the other way
    // round.
    row.SetRotation(45);
    Look();
    EXPECT_EQ(At({0, 65}), RED) << "a turned mask is no upright one";
    EXPECT_EQ(At({45, 45}), BLACK);
    EXPECT_TRUE(outer.IsActive());
}

TEST_F(PictureTest, DestroyedTexturesDrawNothing)
{
    Texture texture(FourFields(100));
    // Copies share one texture, so destroying it through one handle empties the others, including
    // those held by the sprite and the mesh.
    const Texture sameTexture = texture;
    MeshRenderer& mesh = Object::Create("mesh").Add<MeshRenderer>();
    mesh.texture = texture;
    mesh.mesh.AddSprite(Sprite::Whole(texture), Affine{});
    SpriteRenderer& renderer = Object::Create("sprite").Add<SpriteRenderer>(Sprite::Whole(texture));
    renderer.GetObject().SetPosition({200, 0});
    camera->GetObject().SetPosition({0, 0});
    Look();
    EXPECT_EQ(At({-40, 40}), RED);
    EXPECT_EQ(At({160, 40}), RED);

    texture.Destroy();
    EXPECT_FALSE(sameTexture);
    EXPECT_FALSE(renderer.GetSprite().Texture());
    Look();
    EXPECT_EQ(At({-40, 40}), BLACK);
    EXPECT_EQ(At({160, 40}), BLACK);
}

TEST_F(PictureTest, ATextureMayEndWhileItIsDrawn)
{
    // The texture is a temporary that ends with this statement, before the frame is finished, so
    // what was recorded has to keep it alive.
    Draw([](Painter& painter) { painter.DrawSprite(Sprite::Whole(Texture(FourFields(100)))); });
    EXPECT_EQ(At({-40, 40}), RED);
}

TEST_F(PictureTest, ACameraDrawsIntoATexture)
{
    // A tenth of the window's size. The box reaches 180 units into the lower left of the view,
    // which is 18 pixels here, so (10, 10) lies in it and (10, 30) above it.
    camera->target = Texture::Target(72, 128);
    camera->background = Color{0, 1, 0, 0.5f};
    Object& box = Object::Create("box");
    box.Add<Box>(RED, 360);
    Look();
    const Image target = camera->target.Read();
    EXPECT_EQ(At(target, {10, 10}), RED) << "rows are the right way up";
    EXPECT_EQ(At(target, {10, 30}), (Color{0, 1, 0, 0.5f})) << "colours come back undimmed";

    Camera& screen = Object::Create("screen").Add<Camera>();
    box.SetActive(false);
    Object& view = Object::Create("view");
    view.Add<SpriteRenderer>(Sprite::Whole(camera->target));
    // The first camera now fills its target with the background alone, and doesn't draw the view
    // that shows this very target.
    camera->layers = 0;
    camera->background = RED;
    Look();
    EXPECT_EQ(At(picture, screen.ToScreen({0, 0})), RED) << "the target can be shown in the same frame";
}

TEST_F(PictureTest, APreloadedAtlasLooksTheSameAndIsOnTheDeviceOnce)
{
    const Atlas& atlas = *Atlas::Load("SpriteAtlas/IGObjectSpriteAtlas");
    const auto drawBlock = [&](Painter& painter) { painter.DrawSprite(atlas.Find("block_01")); };
    Draw(drawBlock);
    const Image expected = picture;

    std::vector<int64_t> bytes;
    // The second round draws while the preload is under way, which must not leave a second copy of
    // the page on the device.
    for (const bool isDrawnMeanwhile : {false, true})
    {
        atlas.Unload();
        const Task<> preloading = atlas.Preload();
        if (isDrawnMeanwhile)
            Draw(drawBlock);
        while (!preloading.IsDone())
            world.Step();
        // Discarded textures would still count, so they go before each measurement.
        Device::FreeDiscarded();
        const int64_t preloaded = Device::TextureBytes();
        Draw(drawBlock);
        EXPECT_TRUE(picture.pixels == expected.pixels);
        Device::FreeDiscarded();
        EXPECT_EQ(Device::TextureBytes(), preloaded) << "nothing is left to fetch";
        bytes.push_back(preloaded);
    }
    EXPECT_EQ(bytes[0], bytes[1]);
}

TEST_F(PictureTest, APageIsWholeWhenItIsDrawnHalfWayThroughItsPreload)
{
    const Texture page = Sprite::Load("SpriteAtlas/IGObjectSpriteAtlas/block_01").Texture();
    const auto drawPage = [&](Painter& painter)
    { painter.DrawSprite(Sprite::Whole(page), {-300, -300, 600, 600}); };
    Draw(drawPage);
    const Image expected = picture;

    page.Unload();
    const Task<> preloading = page.Preload();
    // Once the background work is done, what remains is done in steps of the world, so two steps
    // take the preload part of the way however fast the machine is.
    while (!Background::IsIdle())
        continue;
    world.Step();
    world.Step();
    // Were it done by now, the test would prove nothing about a page that is half there.
    ASSERT_FALSE(preloading.IsDone());
    Draw(drawPage);
    EXPECT_TRUE(picture.pixels == expected.pixels);
}

TEST_F(PictureTest, InPlayEachPieceGetsAFrameAndBehindALoadingScreenTheyComeTogether)
{
    const Texture page = Sprite::Load("Popups/Backdrops/scenery_normal").Texture();
    ASSERT_TRUE(page.IsTiled());
    const auto framesToPreload = [&]
    {
        page.Unload();
        const Task<> preloading = page.Preload();
        int frames = 0;
        for (; !preloading.IsDone(); ++frames)
        {
            // Waiting here keeps the speed of the background work out of the count of frames.
            while (!Background::IsIdle())
                continue;
            world.Step();
        }
        return frames;
    };
    // The loading state outlives a test, so it is set before the first measurement and ended again
    // after the second.
    Heap::EndLoading();
    const int inPlay = framesToPreload();
    Heap::BeginLoading();
    EXPECT_LT(framesToPreload(), inPlay);
    Heap::EndLoading();
}

// It loses a few steps of colour where two strong ones meet, which no eye sees.
TEST_F(PictureTest, AnOpaquePictureOrInsideLooksTheSameInLessRoom)
{
    const auto wholly = [](const Texture& texture) { return Sprite::Whole(texture).Data(); };
    const Texture arena = Sprite::Load("Lobby/Pages/versus").Texture();
    const Sprite rounded = Sprite::Load("Popups/Backdrops/scenery_normal");
    ASSERT_TRUE(rounded.Texture().IsTiled());
    for (const SpriteData& packed : {wholly(arena), wholly(arena.Part(2, 2, 711, 901)),
                                     wholly(arena.Part(5, 7, 300, 301)), rounded.Data()})
    {
        const auto draw = [&](SpriteData data, const Texture& texture)
        {
            // The same sprite over another texture: once a plain one made from the pixels read
            // back, once the packed one itself.
            data.texture = texture;
            const Sprite sprite(data);
            Draw([&](Painter& painter) { painter.DrawSprite(sprite, {-300, -500, 600, 1000}); });
            return picture.pixels;
        };
        const std::vector<uint8_t> expected = draw(packed, Texture(packed.texture.Read()));
        const std::vector<uint8_t> seen = draw(packed, packed.texture);
        double difference = 0;
        for (size_t i = 0; i < seen.size(); ++i)
            difference += std::abs(seen[i] - expected[i]);
        // The mean difference per colour byte, out of 255.
        EXPECT_LT(difference / static_cast<double>(seen.size()), 1);
    }
    // An Image takes 4 bytes per pixel; a packed texture must stay below 2.
    for (const Texture& packed : {arena, rounded.Texture()})
        EXPECT_LT(packed.BytesOnDevice(), static_cast<int64_t>(packed.Size().x * packed.Size().y) * 2);
}

TEST_F(PictureTest, AFrameLeavesOutAPictureThatIsStillToComeAndAPhotographDoesnt)
{
    const Sprite block = Sprite::Load("SpriteAtlas/IGObjectSpriteAtlas/block_01");
    Object::Create("block").Add<SpriteRenderer>(block);
    camera->GetObject().SetPosition({0, 0});
    Look();
    const Image whole = picture;
    EXPECT_NE(At({0, 0}), BLACK);

    block.Texture().Unload();
    // A step makes an ordinary frame, which leaves the picture out and asks for its preload; Look
    // is the photograph, which waits for it.
    world.Step();
    EXPECT_EQ(block.Texture().BytesOnDevice(), 0) << "the frame would be long";
    while (block.Texture().IsToPreload())
        world.Step();
    EXPECT_GT(block.Texture().BytesOnDevice(), 0);
    Look();
    EXPECT_TRUE(picture.pixels == whole.pixels);
}

TEST_F(PictureTest, ATreeIsPreloadedButForWhatItHides)
{
    const Sprite block = Sprite::Load("SpriteAtlas/IGObjectSpriteAtlas/block_01");
    const Sprite panel = Sprite::Load("UI/panel");
    Object& tree = Object::Create("tree");
    Object::Create("shown", &tree).Add<SpriteRenderer>(block);
    // Created inactive, so the preload passes over it. The tree is inactive as well, but as the
    // root that was asked for it doesn't count as hidden.
    Object::Create("hidden", &tree, false).Add<SpriteRenderer>(panel);
    tree.SetActive(false); // So no frame fetches them.
    block.Texture().Unload();
    panel.Texture().Unload();
    const Task<> preloading = PreloadPictures(tree);
    EXPECT_FALSE(preloading.IsDone());
    while (!preloading.IsDone())
        world.Step();
    EXPECT_GT(block.Texture().BytesOnDevice(), 0);
    EXPECT_EQ(panel.Texture().BytesOnDevice(), 0);
    // With the pictures on the device there is nothing to wait for, so the task is done at once.
    EXPECT_TRUE(PreloadPictures(tree).IsDone());
}

TEST_F(PictureTest, ADamagedPageHoldsUpNobodyWhoWaitsForItsPreload)
{
    // The list names a page whose content can't be decoded.
    Bundle bundle({{"art/Farm.json", R"({"pages": [{"file": "Farm-0.page", "width": 4, "height": 4}]})"},
                   {"art/Farm-0.page", "no pixels"}});
    const auto atlas = Atlas::Load("Farm");
    bool hasGoneOn = false;
    // The captures live in the lambda and not in the coroutine, so it needs a name that outlasts
    // the loop below.
    const auto load = [&]() -> Task<>
    {
        co_await atlas->Preload();
        hasGoneOn = true;
    };
    for (const Task<> loading = load(); !loading.IsDone();)
        world.Step();
    EXPECT_TRUE(hasGoneOn);
    EXPECT_FALSE(atlas->Pages().front());
}

TEST_F(PictureTest, TexturesSurviveTheirWindow)
{
    Draw([&](Painter& painter) { painter.DrawSprite(fields); });
    // Closes the old window before it opens a new one, so the sprite's texture has to get by
    // without either for a moment.
    OpenWindow();
    Draw([&](Painter& painter) { painter.DrawSprite(fields); });
    EXPECT_EQ(At({-40, 40}), RED);
}
}
