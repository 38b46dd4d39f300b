#pragma once

#include "platform/scene/Vec.h"

#include <string_view>
#include <vector>

namespace game
{
// What the guide says, in a box of its own. Texts are given by their keys.
struct TutorialText
{
    // A sprite of the board's, beside the words.
    struct Block
    {
        std::string_view sprite;
        platform::Vec2 at;
    };

    static constexpr platform::Vec2 DefaultTextFieldPos{-84, -70};

    platform::Vec2 at = DefaultTextFieldPos; // of the box, from the screen's middle
    std::string_view text = {};
    platform::Vec2 textAt = {}; // from the box's middle, as all that follows
    std::string_view sub = {};  // a second text, below the first
    platform::Vec2 subAt{0, 10};
    // The height counts only with a button or a special picture; other boxes are as high as their text.
    platform::Vec2 size{491, 282};
    float lineSpacing = 1.25f;

    bool tail = false;   // towards the guide
    bool next = false;   // the mark that a tap leads on
    bool button = false; // which leads on in place of a tap anywhere

    std::string_view special = {}; // SPECIAL_22 and such: how a special block is made
    platform::Vec2 specialAt = {};
    std::vector<Block> blocks = {}; // up to two
};
}
