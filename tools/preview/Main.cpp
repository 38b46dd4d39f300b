// Strips of frames, for whoever draws and animates: of a template's clips, or of a real game.
#include "assets/bundles/BuildBundles.h"
#include "platform/data/Files.h"
#include "platform/data/Numbers.h"
#include "platform/device/Log.h"
#include "platform/draw/Camera.h"
#include "platform/draw/output/Screen.h"
#include "platform/draw/output/Window.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Template.h"
#include "puzzle/autoplay/HeadlessGame.h"
#include "puzzle/autoplay/IGAPController.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/text/StageText.h"
#include "puzzle/view/IGBaseObject.h"
#include "puzzle/view/IGResources.h"
#include "server/statics/PackagedStatics.h"
#include "tools/preview/Request.h"
#include "tools/preview/Sheet.h"

#include <iostream>

namespace preview
{
namespace
{
using namespace platform;
using Coordinate = game::IGData::Coordinate;

constexpr Color BOARD = Color::Of255(0x33, 0x42, 0x80);
constexpr Color SKY = Color::Of255(0xa7, 0xdb, 0xe8);

// The window is as large in pixels as the units times the zoom, cut to whole pixels: a square of
// 160 at zoom 2 opens 320 by 320. Sheet::Take turns units into pixels by the same zoom, and the
// two have to agree.
Window Open(const Request& request, Vec2 units)
{
    return Window({.title = "Preview",
                   .width = static_cast<int>(units.x * request.zoom),
                   .height = static_cast<int>(units.y * request.zoom)});
}

// ---- Clips

std::string PathOf(const std::string& name)
{
    // The slash before the name makes the whole last part of a path match, so "Cross" does not
    // find ".../FX1_Cross". The first match wins, and a name that matches nothing is taken as a
    // path itself.
    for (const game::IGResources& resources : game::IGResources::All())
    {
        if (resources.PrefabPath.ends_with('/' + name))
            return std::string(resources.PrefabPath);
    }
    return name;
}

// Makes the template only to read the names from its Animator, then destroys it. Without an
// Animator the list is empty, so the clips of a Skeleton have to be named on the command line.
std::vector<std::string> ClipsOf(const std::string& path)
{
    Object& made = Instantiate(path, nullptr, {.active = false});
    std::vector<std::string> names;
    if (const auto* animator = made.GetInChildren<Animator>(true))
        std::ranges::transform(animator->Clips().Clips(), std::back_inserter(names), &AnimationClip::name);
    made.Destroy();
    return names;
}

// Gives the clip's length.
float Play(Object& object, const std::string& clip)
{
    // An Animator is used only if it has the clip; otherwise the clip goes to a Skeleton, and
    // without one the request fails. The length is asked for after Play, as it belongs to the clip
    // just started.
    if (auto* animator = object.GetInChildren<Animator>(); animator && animator->Clips().Find(clip))
    {
        animator->Play(clip);
        return animator->LastLength();
    }
    auto* skeleton = object.GetInChildren<Skeleton>();
    if (!skeleton)
        throw std::invalid_argument("there is no clip " + clip);
    skeleton->Play(clip, false);
    return skeleton->Length();
}

// Films each clip in turn into one sheet. With the default columns, which are as many as the
// frames, every clip gets a row of its own.
void ShowClips(const Request& request)
{
    const auto size = static_cast<float>(request.size);
    const Window window = Open(request, {size, size});
    auto& camera = Object::Create("Camera").Add<Camera>();
    camera.size = size / 2;
    camera.background = BOARD;

    const std::string path = PathOf(request.names[0]);
    // The first name is the template and the rest are clips. Request::Read has made sure that
    // there is a first one.
    const std::vector<std::string> named(request.names.begin() + 1, request.names.end());
    Sheet sheet(request);
    for (const std::string& clip : named.empty() ? ClipsOf(path) : named)
    {
        // Each clip gets a fresh object, so no pose or state is left over from the clip before.
        Object& shown = Instantiate(path, nullptr, {.active = true});
        if (auto* pooled = shown.Get<game::IGBaseObject>())
            pooled->SetSortingOrder(0);
        const float length = Play(shown, clip);
        std::cout << clip << ": " << length << " s\n";
        // Seconds from the command line replace the clip's own length. Film counts its time from 0
        // at each call, so the request's `from` applies to every clip anew.
        sheet.Film(request.seconds > 0 ? request.seconds : length, {0, 0, size, size});
        shown.Destroy();
    }
    sheet.Save();
}

// ---- Games

std::shared_ptr<game::StageData> LoadStage(const std::string& name)
{
    // A name that can be read as a file is the text of a stage; anything else is tried as a
    // number. What is no number becomes 0, and a stage that does not load is reported here.
    if (const auto text = Files::Read(name))
        return game::ReadStageText(*text, 1).stage;
    game::BuildBundles::CopyMissingNow();
    auto stage = game::IGData::LoadStageData(ParseNumber<int>(name).value_or(0));
    if (!stage)
        throw std::invalid_argument("there is no stage " + name);
    return stage;
}

// Request lets through only "swap", "tap" and "hit", so the last branch is a hit: it asks the
// engine to remove what is in the one cell. A swap alone has four numbers, and so only it may read
// cells[2] and cells[3].
void Make(game::HeadlessGame& game, const Move& move)
{
    const int cell = Coordinate::WorldCoordToIndex(move.cells[0], move.cells[1]);
    if (move.kind == "swap")
        game.Swap(cell, Coordinate::WorldCoordToIndex(move.cells[2], move.cells[3]));
    else if (move.kind == "tap")
        game.Tap(cell);
    else
        game::EngineExtension::CreateEntityData(
            game::RequestSingleRemove{.Index = cell, .RemoveInfo = std::make_shared<game::RemoveInfo>()});
}

// Gives the cropped cells as a rectangle from the upper left corner, as Film wants it. Positions
// mark the middle of a cell and their y grows upwards, hence the half cells and the subtraction
// from the screen's height. The same cell given twice yields a square of one CELL; no cells yield
// the whole screen.
Rect PartOf(const std::vector<int>& cells)
{
    constexpr float CELL = game::EConfig::TileObject::WIDTH;
    if (cells.empty())
        return {0, 0, Screen::DESIGN.x, Screen::DESIGN.y};
    const Vec2 first = Coordinate::ScreenCoordToPosition(cells[0], cells[1]);
    const Vec2 last = Coordinate::ScreenCoordToPosition(cells[2], cells[3]);
    return {first.x - CELL / 2, Screen::DESIGN.y - first.y - CELL / 2, last.x - first.x + CELL,
            first.y - last.y + CELL};
}

void ShowGame(const Request& request)
{
    const Window window = Open(request, Screen::DESIGN);
    auto& backdrop = Object::Create("Backdrop").Add<Camera>();
    // With no layers this camera draws no objects and only fills the background with the sky.
    backdrop.layers = 0u;
    backdrop.background = SKY;
    World::Current().SetActiveScene("Match3PuzzleScene");
    if (request.isAuto)
        game::IGAPController::it().RunAutoPlay();

    game::PackagedStatics::Load(game::ELocaleCode::en);
    game::HeadlessGame game;
    game.Start(LoadStage(request.names[0]), request.seed);
    // Every move waits until the one before has settled. Nothing runs after the last move, so the
    // film begins with its effects; without moves it begins right after the start.
    for (const Move& move : request.moves)
    {
        game.Frame();
        game.Settle();
        Make(game, move);
    }
    Sheet sheet(request);
    sheet.Film(request.seconds > 0 ? request.seconds : 1, PartOf(request.crop));
    sheet.Save();
}
}
}

int main(int count, char** arguments)
{
    // Both are set before any window or sound can be opened, so the tool runs without a display
    // and stays silent. The 1 overwrites values that the caller's environment may hold.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    platform::Log::SetConsole(platform::LogType::ERROR);
    try
    {
        const auto request = preview::Request::Read({arguments + 1, arguments + count});
        // Made before either kind of preview, as they and Sheet work on World::Current(), and kept
        // until the picture is written.
        const platform::World world;
        if (request.subject == "clip")
            preview::ShowClips(request);
        else
            preview::ShowGame(request);
        return EXIT_SUCCESS;
    }
    catch (const std::exception& error)
    {
        // All failures end here, from a wrong option to an unknown clip: the reason comes first,
        // then the usage, and the exit code tells scripts.
        std::cerr << error.what() << "\n\n" << preview::Request::Help();
        return EXIT_FAILURE;
    }
}
