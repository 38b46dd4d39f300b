// The game's layers. Templates that name any other are refused.
#include "platform/draw/SortingLayers.h"
#include "platform/scene/Layers.h"

namespace game
{
namespace
{
bool DefineLayers()
{
    // Listed from the back to the front. Each is both a sorting layer and an object layer.
    const std::vector<std::string_view> names{"Default",      "InGame", "InGame_UI", "InGame_Effect",
                                              "InGame_Front", "UI",     "Popup",     "Tutorial"};
    platform::SortingLayers::Define(names);
    platform::Layers::Define(names);
    return true;
}

const bool ARE_DEFINED = DefineLayers();
}
}
