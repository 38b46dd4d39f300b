#pragma once

#include "platform/scene/Vec.h"

#include <string_view>
#include <vector>

namespace game
{
// What the guide says, in a box of its own that is as high as that needs. Texts are given by their keys.
struct TutorialText
{
    static constexpr platform::Vec2 DefaultTextFieldPos{-84, -70};

    platform::Vec2 at = DefaultTextFieldPos; // The box's middle, from that of the screen.
    std::string_view text = {};
    std::string_view sub = {}; // A second text, below the first as below a title.
    float width = 491;

    bool tail = false;   // The box points at the guide.
    bool next = false;   // The box has the mark that a tap leads on.
    bool button = false; // The box has a button, which leads on in place of a tap anywhere.

    // Beside the words: up to two sprites of the board's, such as mission_1_252_1, or one of the pictures
    // that tell how a special block is made, such as SPECIAL_22.
    std::vector<std::string_view> blocks = {};
    std::string_view special = {};
};
}
