/*
 * Collects the features that join the lobby and finds them by icon. Add keeps the list sorted by
 * name while static initialisers run, and All and WithIcon read that same list.
 */
#include "shell/features/LobbyFeature.h"

#include "framework/core/news/ObserverManager.h"
#include "framework/core/text/QELCommon.h"

#include <algorithm>

namespace game
{
namespace
{
using Features = std::vector<std::unique_ptr<LobbyFeature>>;

// They join before main, in no fixed order.
Features& Joined()
{
    static Features features;
    return features;
}
}

const Features& LobbyFeature::All()
{
    return Joined();
}

LobbyFeature* LobbyFeature::WithIcon(ESideUIType icon)
{
    // Features without an icon carry ALL, so asking for ALL gives the first of those, if there is
    // one.
    const auto found =
        std::ranges::find(Joined(), icon, [](const auto& feature) { return feature->GetPlace().icon; });
    return found == Joined().end() ? nullptr : found->get();
}

void LobbyFeature::RefreshIcon(ESideUIType icon)
{
    ObserverManager::it().Dispatch(EObserverEventKey::UI_UPDATE_HOME_SIDE_UI,
                                   QELCommon::Hash("sideUI", icon));
}

bool LobbyFeature::Add(std::string_view name, const Place& place, std::unique_ptr<LobbyFeature> feature)
{
    // The name is a view and must outlive the feature; JOINS_LOBBY passes a literal.
    feature->_name = name;
    feature->_place = place;
    const auto isBefore = [name](const auto& other) { return other->_name < name; };
    Joined().insert(std::ranges::find_if_not(Joined(), isBefore), std::move(feature));
    return true;
}
}
