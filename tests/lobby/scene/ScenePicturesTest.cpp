/*
 * Checks which atlases have their pictures on the device after the fetches of ScenePictures. One
 * test fetches for the lobby and the game and goes through the atlases under art; the other gives
 * the game back and looks for the sprites that templates outside of games still show. Both find
 * what to check by searching the resources, so a new atlas or template is covered without a change
 * here.
 */
#include "lobby/scene/ScenePictures.h"

#include "platform/data/Paths.h"
#include "platform/draw/output/Drawing.h"
#include "platform/draw/output/Window.h"
#include "platform/draw/pictures/Atlas.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "tests/platform/FreshStart.h"

#include <filesystem>
#include <regex>
#include <set>

namespace game
{
namespace
{
using platform::Atlas;

// Below that folder of the resources, and without their ending.
std::vector<std::string> FilesIn(std::string_view folder, std::string_view ending)
{
    // The ending has to carry its dot, as extension() returns it that way. A folder that is not
    // there throws, and the order of the paths is left to the file system.
    const auto root = std::filesystem::path(platform::Paths::Resources()) / folder;
    std::vector<std::string> paths;
    for (const auto& file : std::filesystem::recursive_directory_iterator(root))
    {
        if (file.path().extension() == ending)
            paths.push_back(file.path().lexically_relative(root).replace_extension());
    }
    return paths;
}

// With those of the games' templates that they nest.
std::set<std::string> PrefabsOutsideGames()
{
    std::set<std::string> prefabs;
    std::vector<std::string> found;
    for (const std::string& prefab : FilesIn("Prefab", ".xml"))
    {
        // These are beginnings of paths: the last one has no slash at its end, so it also leaves
        // out templates whose names go on after PopupBlitzRank.
        constexpr std::array OF_GAMES{"InGame/", "Popup/PopupGameMissionInfo/", "Popup/Blitz/PopupBlitzRank"};
        if (std::ranges::none_of(OF_GAMES, [&](const char* path) { return prefab.starts_with(path); }))
            found.push_back("Prefab/" + prefab);
    }
    const std::regex nested(R"~(src="(Prefab/InGame/[\w/]+)")~");
    while (!found.empty())
    {
        // A copy, since pop_back destroys the string that back() refers to.
        const std::string prefab = found.back();
        found.pop_back();
        // A template that is already in the set is not read again, which also ends a ring of
        // templates that nest each other.
        if (!prefabs.insert(prefab).second)
            continue;
        // The iterators below point into this string, so it needs a name and has to outlive the
        // loop.
        const std::string text = platform::Paths::ReadResource(prefab + ".xml");
        for (std::sregex_iterator use(text.begin(), text.end(), nested), end; use != end; ++use)
            found.push_back(use->str(1));
    }
    return prefabs;
}

// Nothing is drawn, so only what has been fetched ahead is on the device.
class ScenePicturesTest : public FreshStart
{
protected:
    ScenePicturesTest() { world->System<platform::Drawing>().drawsFrames = false; }

    void Await(const platform::Task<>& fetching)
    {
        while (!fetching.IsDone())
            Frames(1);
    }

    platform::Window window{{"test", 180, 320}};
};

TEST_F(ScenePicturesTest, EveryAtlasIsFetchedBehindTheLoadingScreen)
{
    // Those of the start and of the loading screen itself, small ones, and those that few ever see.
    const std::set<std::string> fetchedWhenDrawn{"Title",
                                                 "Curtain",
                                                 "Font",
                                                 "FamMessageIcon",
                                                 "Popups/Scenes",
                                                 "Images/DefaultImage",
                                                 "Images/FamTutoGuide",
                                                 "Images/RoyalTutoGuide",
                                                 "Versus/Lessons",
                                                 "Versus/Badge",
                                                 "Episodes/Default",
                                                 "Background",
                                                 "StandIn",
                                                 "StandIn/Host"};
    bool hasBoardPictures = false;
    IGAssetBundleManager::it().Initialize([&] { hasBoardPictures = true; });
    // The callback may come at once or some frames later; the loop takes both.
    while (!hasBoardPictures)
        Frames(1);
    Await(ScenePictures::FetchLobby());
    Await(ScenePictures::FetchGame());

    for (const std::string& atlas : FilesIn("art", ".json"))
    {
        // Bytes on the device or a place in the list above is enough, so a listed atlas is not
        // checked for being fetched.
        EXPECT_TRUE(Atlas::Load(atlas)->BytesOnDevice() > 0 || fetchedWhenDrawn.contains(atlas))
            << atlas << " belongs in a list of ScenePictures.cpp";
    }
}

TEST_F(ScenePicturesTest, WhatTheLobbyShowsOfAGameStaysAfterIt)
{
    constexpr const char* BOARD = "SpriteAtlas/IGObjectSpriteAtlas";
    Await(ScenePictures::FetchGame());
    ScenePictures::GiveBackGame();
    const auto expectToStay = [](const char* atlas, std::string_view sprites, const std::string& shownBy)
    {
        for (const platform::Sprite& sprite : Atlas::Load(atlas)->Sprites())
        {
            // A font of sprites, and the pictures of goals, are named by how their names begin.
            if (sprites.ends_with('_') ? sprite.Name().starts_with(sprites) : sprite.Name() == sprites)
                EXPECT_GT(sprite.Texture().BytesOnDevice(), 0) << shownBy << " shows " << sprite.Name();
        }
    };

    for (const char* ofGoals : {"mission_", "PaperAirplane_"})
        expectToStay(BOARD, ofGoals, "PopupGameStart");
    // Group 1 is the atlas and group 2 the sprite: a template with Hud/Coin, say, gives Hud and
    // Coin.
    const std::regex ofGame(R"((Hud|SpriteAtlas/IGObjectSpriteAtlas)/(\w+))");
    for (const std::string& prefab : PrefabsOutsideGames())
    {
        const std::string text = platform::Paths::ReadResource(prefab + ".xml");
        for (std::sregex_iterator use(text.begin(), text.end(), ofGame), end; use != end; ++use)
            expectToStay(use->str(1).c_str(), use->str(2), prefab);
    }
    // The counterpart to the checks above: without it, a GiveBackGame that gives nothing back
    // would pass as well.
    EXPECT_EQ(Atlas::Load("Versus/Bars")->BytesOnDevice(), 0);
}
}
}
