#pragma once

#include "framework/core/news/EObserverEventKey.h"
#include "puzzle/model/state/PlayedGame.h"

#include <memory>
#include <optional>
#include <vector>

namespace game
{
class AwaitedCallbacks;

// What a feature brings along to the lobby, which knows none of them by name. One class in a source file of
// the feature answers what concerns it, and joins by a line of its own:
//
//     class StreakInLobby final : public LobbyFeature
//     {
//         bool ShowsIcon() override { return WinningHelper::IsShowOffer(); }
//     };
//     JOINS_LOBBY(StreakInLobby, {.icon = ESideUIType::WINNINGSTREAK,
//                                 .iconPath = "Prefab/MainUI/Side/OfferWinningStreak"})
//
// Kinds of icons that have no name yet are numbers of the feature's own, as ESideUIType{100}. What it shows
// by itself is a Due. Its page is a `Page` that the lobby's scene names, and its stops of the tour register
// themselves.
class LobbyFeature
{
public:
    struct Place
    {
        ESideUIType icon = ESideUIType::ALL; // ALL for a feature without one.
        std::string_view iconPath = {};      // A template whose root is an IHomeSideUI.
        bool obeysForce = false;             // "isForced" of UI_UPDATE_HOME_SIDE_UI takes the icon away.
        bool comesAnywhere = false;          // He has paid for it: it comes also over a popup, and in a game.
    };

    virtual ~LobbyFeature() = default;

    // Asks the server for what belongs to the present day and event, and for all else that the feature has to
    // know. Called at each arrival, which opens the lobby when these answers have come, and whenever
    // something begins while the player is there; after a versus game only if something has begun. What hears
    // false is called again after a while. So a feature never looks at the clock for that, and repeats
    // nothing.
    virtual void Refresh(AwaitedCallbacks& answers) {}
    // Asked once a second. True if something is missing that began after that: then Refresh comes again, too,
    // by the same pauses.
    virtual bool Misses() const { return false; }
    // Asked once a second while its icon shows, which goes when this turns false.
    virtual bool ShowsIcon() { return false; }
    // Another game may wait behind the stage button than the player's own next stage.
    virtual std::optional<PlayedGame> OfferedGame() { return {}; }
    // Asked at each arrival, before the curtain opens. True if it has begun to lead the player on by itself:
    // then it opens the curtain, too, and the home page plays nothing.
    virtual bool TakesOverArrival() { return false; }
    // A guide of its own follows what the home page plays at an arrival, so no tap skips that.
    virtual bool HasGuideForArrival() const { return false; }

    const Place& GetPlace() const { return _place; }
    bool HasIcon() const { return !_place.iconPath.empty(); }

    // In the order of their names, so that each start is like the one before.
    static const std::vector<std::unique_ptr<LobbyFeature>>& All();
    static LobbyFeature* WithIcon(ESideUIType icon); // None where no feature brings it.
    // The home page looks anew whether that icon still shows; ALL are all of them.
    static void RefreshIcon(ESideUIType icon);

    template <class T>
    static bool Join(std::string_view name, const Place& place)
    {
        return Add(name, place, std::make_unique<T>());
    }

private:
    static bool Add(std::string_view name, const Place& place, std::unique_ptr<LobbyFeature> feature);

    Place _place;
    std::string_view _name;
};
}

#define JOINS_LOBBY(Feature, ...)                                                                            \
    [[maybe_unused]] static const bool JOINS_LOBBY_##Feature =                                               \
        ::game::LobbyFeature::Join<Feature>(#Feature, ::game::LobbyFeature::Place __VA_ARGS__);
