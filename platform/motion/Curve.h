#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/scene/Vec.h"

#include <initializer_list>
#include <string_view>
#include <vector>

namespace platform
{
// How a curve goes on before its first and after its last key.
NAMED_ENUM(WrapMode, int, DEFAULT = 0, ONCE = 1, LOOP = 2, PING_PONG = 4, CLAMP_FOREVER = 8);

// A value over time, given by keys. An empty curve is 0 everywhere. In templates: "0 0, 0.5 1.2, 1 1",
// with "straight" before it for straight lines.
class Curve
{
public:
    WrapMode before = WrapMode::DEFAULT; // DEFAULT keeps the outer value, as do ONCE and CLAMP_FOREVER.
    WrapMode after = WrapMode::DEFAULT;

    Curve() = default;
    // Flat at both ends and smooth between; x is the time.
    Curve(std::initializer_list<Vec2> keys) : Curve(std::vector<Vec2>(keys)) {}
    explicit Curve(std::vector<Vec2> keys);
    static Curve Straight(std::vector<Vec2> keys);

    float At(float time) const;
    bool IsEmpty() const { return _keys.empty(); }

private:
    struct Key
    {
        Vec2 at;
        float slopeBefore = 0;
        float slopeAfter = 0;
    };
    void SetKeys(std::vector<Vec2> keys);
    float Wrapped(float time) const;

    std::vector<Key> _keys;
};

bool FromText(std::string_view text, Curve& curve);
}
