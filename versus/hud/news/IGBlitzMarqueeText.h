#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <string>

namespace game
{
// Short news that cross the top bar.
class IGBlitzMarqueeText final : public QelUI
{
public:
    // The later ones come first.
    enum class Type : uint8_t
    {
        NONE,
        TEST,
        RANKING, // the player's own place
        ATTACK,  // who attacks him
        KO,      // who is out; the value is his place
    };

    void CreateMarquee(Type type, const std::string& userId, int value = 0) {}
    void Clear() {}
};
}
