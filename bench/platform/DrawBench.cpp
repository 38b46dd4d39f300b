/*
 * Measures the program's share of a frame in which everything moves, and the way of sprites from
 * their files to the device. Both benchmarks take the time themselves and report it by hand, so
 * that the warm-up stays out. Objects are created without naming a world, so the window and the
 * world have to be there first.
 */
#include "bench/Allocations.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/output/Window.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/Particles.h"
#include "platform/scene/World.h"
#include "platform/ui/Label.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <chrono>

using namespace platform;

namespace
{
constexpr int SPRITES = 600;
constexpr int TEXTS = 40;
constexpr int PARTICLE_SYSTEMS = 10;

double SecondsSince(std::chrono::steady_clock::time_point start)
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Scatters things over 720 x 1280 without chance, so that the picture is the same in each run:
// number 20 lands at 20, 1060.
Vec2 PlaceOf(int i)
{
    return {static_cast<float>(i * 37 % 720), static_cast<float>(i * 53 % 1280)};
}

void BuildScreen()
{
    // In the middle of the window's 720 x 1280.
    Object& camera = Object::Create("camera");
    camera.SetPosition({360, 640});
    camera.Add<Camera>();
    Object& board = Object::Create("board");
    const auto& sprites = Atlas::Load("SpriteAtlas/IGObjectSpriteAtlas")->Sprites();
    for (int i = 0; i < SPRITES; ++i)
    {
        Object& block = Object::Create("block", &board);
        block.SetPosition(PlaceOf(i));
        // Gives 150 blocks to each of the orders 0 to 3, and changes the order from block to
        // block, so that they can't simply be drawn as they were made.
        block.Add<SpriteRenderer>(sprites[i % sprites.size()]).SetOrder(i % 4);
    }
    TextStyle style;
    style.outlineWidth = 3;
    for (int i = 0; i < TEXTS; ++i)
    {
        Label& label = Object::Create("label", &board).Add<Label>();
        label.GetObject().SetPosition(PlaceOf(i * 7));
        // The numbers go from 0 to 48750, so that no two labels have the same text.
        label.text = "점수 " + std::to_string(i * 1250);
        label.style = style;
        label.SetOrder(10);
    }
    for (int i = 0; i < PARTICLE_SYSTEMS; ++i)
    {
        Object& sparks = Object::Create("sparks", &board);
        sparks.SetPosition(PlaceOf(i * 11));
        auto& particles = sparks.Add<Particles>();
        particles.sprites = {Sprite::Load("Effects/star")};
        // 60 a second that live for half a second make about 30 at once in a system, and 300 in
        // all ten.
        particles.rate = 60;
        particles.life = {0.5f, 0.5f};
    }
}

// Our own share of a frame in which everything moves; what the graphics driver does with it comes
// after and isn't counted.
void DrawFrame(benchmark::State& state)
{
    Window window({"bench", 720, 1280});
    World world;
    BuildScreen();
    Object& board = *world.Find("board");
    for (int i = 0; i < 60; ++i)
        window.Frame(world); // Goes on until as many particles end as begin.

    // Taken after the warm-up, so what building the screen has allocated is left out. The count
    // runs over the presenting as well, unlike the time.
    const int64_t before = Allocations();
    float shift = 0;
    for (auto _ : state)
    {
        const auto start = std::chrono::steady_clock::now();
        // Moving the parent changes the place of all blocks, labels and sparks below it. At a
        // hundredth a frame it comes to 3 after 300 frames, so the picture stays nearly the same.
        board.SetPosition({++shift / 100, 0});
        world.Step();
        state.SetIterationTime(SecondsSince(start));
        SDL_RenderPresent(Device::Current());
    }
    state.counters["allocations"] =
        static_cast<double>(Allocations() - before) / static_cast<double>(state.iterations());
}
BENCHMARK(DrawFrame)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(300);

// From the files to the graphics device, scaled to 500 sprites.
void Load500Sprites(benchmark::State& state)
{
    Window window({"bench", 720, 1280});
    World world;
    Object::Create("camera").Add<Camera>();
    // From an atlas that isn't in the measured list, so that none of those is loaded ahead of the
    // clock.
    Object::Create("first").Add<SpriteRenderer>(
        Sprite::Load("Effects/" + Atlas::Load("Effects")->Sprites()[0].Name()));
    window.Frame(world); // The driver has its own things to prepare.
    for (auto _ : state)
    {
        const auto start = std::chrono::steady_clock::now();
        size_t count = 0;
        for (const char* path : {"UI", "SpriteAtlas/IGObjectSpriteAtlas", "Font"})
        {
            for (const Sprite& sprite : Atlas::Load(path)->Sprites())
            {
                Object& object = Object::Create("sprite");
                object.SetScale(0.01f); // Painting is not what is measured.
                object.Add<SpriteRenderer>(sprite);
                ++count;
            }
        }
        // Still within the time, as the sprites have to be drawn for their pictures to be needed
        // on the device.
        world.Step();
        // Divided by the sprites there are: 0.9 s for 1500 would be told as 0.3 s. So results stay
        // comparable when the atlases grow.
        state.SetIterationTime(SecondsSince(start) * 500 / static_cast<double>(count));
        state.counters["sprites"] = static_cast<double>(count);
    }
}
BENCHMARK(Load500Sprites)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(1);
}
