/*
 * Moves whole atlases on and off the graphics device as lobby and game take turns. The lists below
 * decide what happens to each atlas: GiveBack unloads the pages of a list, and Fetch preloads one
 * scene's own list together with the common one. The caller gives back the other scene's list
 * before it fetches, or both would be held at once. The two pages of SharedPages are exempt from
 * every GiveBack.
 */
#include "lobby/scene/ScenePictures.h"

#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/draw/text/GlyphPages.h"
#include "platform/motion/ClipBook.h"
#include "platform/motion/SkeletonData.h"
#include "platform/scene/template/Prefab.h"

#include <filesystem>
#include <iterator>
#include <span>

namespace game::ScenePictures
{
using platform::Atlas;
using platform::Task;

namespace
{
using Atlases = std::span<const char* const>;

constexpr const char* OF_LOBBY[]{"Images/PocketIcon",    "Lobby/Pages", "Lobby/Rank",    "Popups/Mail",
                                 "SpriteAtlas/FamBadge", "Versus/Room", "Versus/Talents"};
constexpr const char* OF_CHAT[]{"FamMessageIcon"}; // Large, and fetched for those who chat.
// Given back on the way to the lobby, except for the pages that SharedPages names: Hud and
// IGObjectSpriteAtlas are in this list.
constexpr const char* OF_GAME[]{"Hud",
                                "Popups/Praise",
                                "Popups/Tickets",
                                "SpriteAtlas/IGBoardTiles",
                                "SpriteAtlas/IGObjectSpriteAtlas",
                                "Versus/Bars",
                                "Versus/Result"};
// Fetched for either scene and in no list that is given back, so these stay from one switch to the
// next. An atlas that only one scene needs would take up room in both if it were put here.
constexpr const char* OF_BOTH[]{"Lobby/Bars",
                                "Lobby/Pals",
                                "Lobby/Shop",
                                "Lobby/Side",
                                "Lobby/StageButton",
                                "Popups/Backdrops",
                                "Popups/Boxes",
                                "Popups/Difficulty",
                                "Popups/Figures",
                                "Popups/Icons",
                                "Popups/Shop",
                                "Effects/Intro",
                                "Effects/Ribbon",
                                "SpriteAtlas/Profile",
                                "SpriteAtlas/ProfileBot",
                                "SpriteAtlas/RoyalGradeIcon",
                                "Images/CustomizeRewardIcon",
                                "Tutorial"};
// Given back at each Fetch and never preloaded.
constexpr const char* OF_POPUPS[]{"Popups/Scenes", "Images/FamTutoGuide", "Images/RoyalTutoGuide",
                                  "Versus/Badge", "Versus/Lessons"};
// Given back at each Fetch as well, and fetched by neither scene.
constexpr const char* OF_NEITHER[]{"Title", "StandIn"};

// What the lobby and the loading screen show of the HUD and of the board lies on a page of each, which stays.
std::array<platform::Texture, 2> SharedPages()
{
    return {platform::Sprite::Load("Hud/bowl").Texture(),
            platform::Sprite::Load("SpriteAtlas/IGObjectSpriteAtlas/block_01").Texture()};
}

std::vector<const Atlas*> Load(Atlases paths)
{
    std::vector<const Atlas*> atlases;
    for (const char* path : paths)
    {
        // A wrong path costs only its own atlas: it is logged and left out, and the rest of the
        // list goes on.
        if (const Atlas* atlas = Atlas::Load(path))
            atlases.push_back(atlas);
        else
            platform::Log::Error(std::string("There is no atlas ") + path);
    }
    return atlases;
}

void GiveBack(Atlases paths)
{
    const auto shared = SharedPages();
    for (const Atlas* atlas : Load(paths))
    {
        for (const platform::Texture& page : atlas->Pages())
        {
            // Pages are compared one by one, not by atlas. If the bowl lies on one of three pages
            // of its atlas, the other two are unloaded.
            if (std::ranges::find(shared, page) == shared.end())
                page.Unload();
        }
    }
}

// `own` is a view of one of the constant lists above, which last as long as the program, so it
// stays valid across the wait. A view of a local list would not.
Task<> Fetch(Atlases own)
{
    // Room is made first, and the text's glyph pages start over, before anything new is loaded.
    GiveBack(OF_NEITHER);
    GiveBackPopups();
    platform::GlyphPages::Current().BeginAnew();

    std::vector<platform::Texture> pages;
    for (const Atlases paths : {own, Atlases(OF_BOTH)})
    {
        for (const Atlas* atlas : Load(paths))
            std::ranges::copy(atlas->Pages(), std::back_inserter(pages));
    }
    // The lobby's lists don't hold these two pages, so they are added by hand.
    std::ranges::copy(SharedPages(), std::back_inserter(pages));
    co_await platform::Texture::Preload(std::move(pages));
}

// Reads their clips and skeletons, too, which take a good part of the frame that first opens a popup.
void ReadPopupTemplates()
{
    const std::filesystem::path resources = platform::Paths::Resources();
    for (const char* folder : {"Prefab/Popup", "Prefab/Common", "Prefab/Effects", "Prefab/Figures"})
    {
        // The iterator throws if one of these folders doesn't exist.
        for (const auto& file : std::filesystem::recursive_directory_iterator(resources / folder))
        {
            const std::string kind = file.path().extension();
            // Templates go by their path below the resources, without the ending:
            // Prefab/Popup/PopupPolicyAgree.xml is loaded as Prefab/Popup/PopupPolicyAgree, the
            // name its TEMPLATE line gives.
            const std::string path = file.path().lexically_relative(resources).replace_extension();
            if (kind == ".xml")
                platform::Prefab::Load(path);
            else if (kind == ".clips")
                platform::ClipBook::Load(path);
            else if (kind == ".skeleton")
                platform::SkeletonData::Load(path);
        }
    }
}
}

void GiveBackLobby()
{
    GiveBack(OF_LOBBY);
    GiveBack(OF_CHAT);
}

void GiveBackGame()
{
    GiveBack(OF_GAME);
}

void GiveBackPopups()
{
    GiveBack(OF_POPUPS);
}

Task<> FetchLobby()
{
    co_await Fetch(OF_LOBBY);
    // Without a graphics device the templates aren't read ahead. With one, they are read in one go
    // with no wait in between, which holds up the frame, so this belongs behind the loading
    // screen.
    if (platform::Device::Current())
        ReadPopupTemplates();
}

Task<> FetchGame()
{
    return Fetch(OF_GAME);
}
}
