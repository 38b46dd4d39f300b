/*
 * Runs a puzzle game through the moves of a script and keeps a cropped picture of every second
 * step. The constructor does all of it: it starts the stage, makes the moves in order and blends
 * the last frames into the first, so Frames and Format are complete when it returns. Once the game
 * has started, its time passes only in Step, which Roll and RollUntilSettled repeat, so that
 * pictures are also taken while the hand moves and the board settles.
 */
#include "tools/gamefilm/Shooting.h"

#include "platform/data/Format.h"
#include "platform/draw/Camera.h"
#include "platform/draw/output/Drawing.h"
#include "platform/draw/output/Screen.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/World.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/effects/items/IGItemEffect.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/text/StageText.h"

namespace gamefilm
{
namespace
{
using platform::Object;
using platform::Screen;
using platform::Skeleton;
using platform::Vec2;
using Coordinate = game::IGData::Coordinate;

constexpr int STEPS_A_SECOND = 60;
constexpr int RATE = 30;
constexpr int PIXELS_A_CELL = 56;
constexpr int QUALITY = 30;               // A board is full of edges, and a phone has to hold all films.
constexpr const char* LAYER = "Tutorial"; // No camera of the game shows it.

Vec2 PlaceInWorld(const Place& place)
{
    return Coordinate::ScreenCoordToPosition(place.column, place.row);
}

// Sizes the window so that a cell of the board is 56 pixels wide, which is what Format reckons
// with.
platform::Window::Options WindowOptions()
{
    constexpr float SCALE = PIXELS_A_CELL / static_cast<float>(game::EConfig::TileObject::WIDTH);
    return {.title = "Film",
            .width = static_cast<int>(Screen::DESIGN.x * SCALE),
            .height = static_cast<int>(Screen::DESIGN.y * SCALE)};
}

// Gives the hand a layer and a camera of its own, and leaves it inactive until Make shows it. The
// order of the members makes this run after the window has been made and before the game.
Skeleton& MakeHand()
{
    const int layer = platform::Layers::Number(LAYER);
    Object& stand = Object::Create("Camera");
    stand.SetPosition({Screen::DESIGN.x / 2, Screen::DESIGN.y / 2, 0});
    auto& camera = stand.Add<platform::Camera>();
    camera.depth = 100;
    camera.ShowLayer(layer);

    Object& object = Object::Create("Hand");
    object.SetLayer(layer);
    auto& hand = object.Add<Skeleton>();
    hand.SetData(platform::SkeletonData::Load("Prefab/Tutorial/Hand"));
    object.SetActive(false);
    return hand;
}

const char* GestureOf(const Move& move)
{
    if (move.IsTap())
        return "touch1";
    if (move.to.row > move.from.row)
        return "swipe_down";
    return move.to.column > move.from.column ? "swipe_right" : "swipe_left";
}

// Blends each of the four bytes by itself, so that none spills into the next: a quarter of the way
// from 0x40 to 0x80 is 0x50.
uint32_t Mixed(uint32_t from, uint32_t to, float share)
{
    uint32_t mixed = 0;
    for (int shift = 0; shift < 32; shift += 8)
    {
        const auto part = [shift](uint32_t value) { return static_cast<float>(value >> shift & 0xff); };
        mixed |= static_cast<uint32_t>(part(from) + (part(to) - part(from)) * share) << shift;
    }
    return mixed;
}
}

Shooting::Shooting(const Play& play) : _play(play), _window(WindowOptions()), _hand(MakeHand())
{
    platform::World& world = platform::World::Current();
    world.System<platform::Drawing>().drawsFrames = false; // Only those that are taken are drawn.
    world.SetActiveScene("Match3PuzzleScene");
    _game.Start(game::ReadStageText(play.stage, 1).stage, play.seed);
    _game.Frame();
    _game.Settle();

    // Shows the board at rest before the first move: 18 steps, of which 9 become frames.
    Roll(0.3f);
    for (const Move& move : play.moves)
        Make(move);
    CloseTheLoop();
}

// Lets the hand's gesture run up to the touch or the end of the swipe before the game gets the
// move, so that the board seems to answer the hand. Then the hand goes and the board comes to
// rest, ready for the next move.
void Shooting::Make(const Move& move)
{
    constexpr float UNTIL_SWIPED = 0.6f; // Counts from when the hand has come.
    constexpr float UNTIL_TAPPED = 0.36f;
    constexpr float HAND_LEAVES = 0.5f;
    Object& hand = _hand.GetObject();
    hand.SetPosition(PlaceInWorld(move.from));
    hand.SetActive(true);
    _hand.Play(GestureOf(move), false);
    Roll(move.IsTap() ? UNTIL_TAPPED : UNTIL_SWIPED);

    // Noted before the move, since a count that is the same afterwards means that the game did not
    // take it. Moves with an item are left out of that check.
    const int turns = game::IGData::Result::RemainTurn;
    const int from = Coordinate::WorldCoordToIndex(move.from.column, move.from.row);
    if (move.item > 0)
        _game.Main().Mono().EffectController().ShowEffect<game::IGItemEffect>(nullptr, {}, from, move.item);
    else if (move.IsTap())
        _game.Tap(from);
    else
        _game.Swap(from, Coordinate::WorldCoordToIndex(move.to.column, move.to.row));
    Roll(HAND_LEAVES);
    hand.SetActive(false);
    RollUntilSettled();
    if (move.item == 0 && game::IGData::Result::RemainTurn == turns)
        throw std::invalid_argument(
            platform::Format("nothing comes of the move at {0} {1}", move.from.column, move.from.row));
}

// Parts of a step are cut off: 0.36 seconds are 21.6 steps, so 21 are made.
void Shooting::Roll(float seconds)
{
    for (int step = 0; step < static_cast<int>(seconds * STEPS_A_SECOND); ++step)
        Step();
}

void Shooting::RollUntilSettled()
{
    constexpr float MOST = 8;
    // Gives up after 8 * 60 = 480 steps, so a board that does not come to rest cannot hold up the
    // film for good.
    for (int step = 0; !_game.IsSettled() && step < static_cast<int>(MOST * STEPS_A_SECOND); ++step)
        Step();
    Roll(0.4f);
}

void Shooting::Step()
{
    _game.Frame();
    // 60 / 30 = 2, so steps 0, 2, 4 and so on are kept. The count runs on from one roll to the
    // next, which keeps the frames evenly spaced even after a roll with an odd number of steps.
    if (_steps++ % (STEPS_A_SECOND / RATE) == 0)
        _frames.push_back(Take());
}

film::Pixels Shooting::Take() const
{
    const Vec2 first = PlaceInWorld(_play.first);
    constexpr float HALF = game::EConfig::TileObject::WIDTH / 2.f;
    const float scale = Screen::Size().x / Screen::DESIGN.x;
    const film::ReelFormat format = Format();
    // The part begins half a cell to the left of and above the middle of the first cell. World
    // positions count y upwards and the picture counts it downwards, hence the subtraction from
    // the height.
    const platform::Image image = Screen::Capture().Part(
        static_cast<int>((first.x - HALF) * scale),
        static_cast<int>((Screen::DESIGN.y - first.y - HALF) * scale), format.width, format.height);
    film::Pixels pixels{image.width, image.height, {}};
    for (int y = 0; y < image.height; ++y)
    {
        for (int x = 0; x < image.width; ++x)
        {
            const uint8_t* color = image.At(x, y);
            pixels.values.push_back(0xff000000 | color[0] << 16 | color[1] << 8 | color[2]);
        }
    }
    return pixels;
}

void Shooting::CloseTheLoop()
{
    constexpr int FADED = RATE / 3;
    // Adds 30 steps, which are 15 frames, so the 10 that are faded show the time after the last
    // move has settled.
    Roll(0.5f);
    for (int i = 1; i <= FADED; ++i)
    {
        // Runs from the tenth frame before the end, at i = 1, to the very last. The shares go from
        // 1/11 to 10/11; the full step is the first frame itself, which comes next in the loop.
        film::Pixels& frame = _frames[_frames.size() - 1 - FADED + i];
        const float share = static_cast<float>(i) / (FADED + 1);
        std::ranges::transform(frame.values, _frames.front().values, frame.values.begin(),
                               [share](uint32_t from, uint32_t to) { return Mixed(from, to, share); });
    }
}

film::ReelFormat Shooting::Format() const
{
    // Both corners belong to the part: columns 2 to 8 are 7 cells, or 392 pixels. Take uses these
    // sizes while frames are still being added, so the frame count is final only after the
    // constructor.
    return {.width = (_play.last.column - _play.first.column + 1) * PIXELS_A_CELL,
            .height = (_play.last.row - _play.first.row + 1) * PIXELS_A_CELL,
            .rate = RATE,
            .frames = static_cast<int>(_frames.size()),
            .quality = QUALITY};
}
}
