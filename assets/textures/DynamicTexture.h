#pragma once

#include "platform/draw/pictures/Sprite.h"

#include <map>
#include <memory>
#include <string>

namespace game
{
// Gathers textures on one sheet while the game runs, so that they are drawn in one batch.
// Given by the interface, not used by the game.
class DynamicTexture
{
public:
    DynamicTexture(int width, int height);

    // Copies it to the sheet. A name that is there keeps its sprite; none if there is no room.
    platform::Sprite Add(const std::string& name, const platform::Texture& texture);
    platform::Sprite GetSprite(const std::string& name) const; // None for an unknown name.

private:
    // An area that is free, or whose upper left corner is taken and whose rest is split in two.
    struct Node
    {
        platform::Rect area;
        std::unique_ptr<Node> beside{};
        std::unique_ptr<Node> below{};

        const Node* Take(platform::Vec2 size);
    };

    platform::Texture _sheet;
    Node _root;
    std::map<std::string, platform::Sprite> _sprites;
};
}
