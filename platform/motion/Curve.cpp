/*
 * Evaluates curves as cubic pieces between keys sorted by time. The two ways of making a curve
 * differ only in the slopes they store, so At needs one formula for both. At first lets Wrapped
 * bring the time into the range of the keys where the wrap mode asks for it, then looks up the
 * piece.
 */
#include "platform/motion/Curve.h"

#include "platform/scene/template/FromText.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace platform
{
namespace
{
float Slope(Vec2 from, Vec2 to)
{
    return to.x > from.x ? (to.y - from.y) / (to.x - from.x) : 0;
}
}

void Curve::SetKeys(std::vector<Vec2> keys)
{
    // Keys of equal time keep their given order, which makes a jump: at that very time At takes
    // the last of them.
    std::stable_sort(keys.begin(), keys.end(), [](Vec2 a, Vec2 b) { return a.x < b.x; });
    for (Vec2 key : keys)
        _keys.push_back({key});
}

Curve::Curve(std::vector<Vec2> keys)
{
    SetKeys(std::move(keys));
    // An inner key gets the slope between its neighbours: for 0 0, 0.5 1.2, 1 1 the middle one is
    // (1 - 0) / (1 - 0) = 1.
    for (size_t i = 1; i + 1 < _keys.size(); ++i)
        _keys[i].slopeBefore = _keys[i].slopeAfter = Slope(_keys[i - 1].at, _keys[i + 1].at);
}

Curve Curve::Straight(std::vector<Vec2> keys)
{
    Curve curve;
    curve.SetKeys(std::move(keys));
    for (size_t i = 1; i < curve._keys.size(); ++i)
        curve._keys[i].slopeBefore = curve._keys[i - 1].slopeAfter =
            Slope(curve._keys[i - 1].at, curve._keys[i].at);
    return curve;
}

float Curve::At(float time) const
{
    if (_keys.empty())
        return 0;
    time = Wrapped(time);
    const auto next = std::upper_bound(_keys.begin(), _keys.end(), time,
                                       [](float t, const Key& key) { return t < key.at.x; });
    if (next == _keys.begin())
        return _keys.front().at.y;
    if (next == _keys.end())
        return _keys.back().at.y;

    // The cubic through both keys with their slopes.
    const Key& from = next[-1];
    // Above 0, as upper_bound leaves one key at or before the time and the next after it.
    const float length = next->at.x - from.at.x;
    const float t = (time - from.at.x) / length;
    const float rest = 1 - t;
    return from.at.y * rest * rest * (1 + 2 * t) + next->at.y * t * t * (1 + 2 * rest) +
           length * t * rest * (from.slopeAfter * rest - next->slopeBefore * t);
}

float Curve::Wrapped(float time) const
{
    const float start = _keys.front().at.x;
    const float length = _keys.back().at.x - start;
    const WrapMode mode = time < start ? before : after;
    if (length <= 0 || (time >= start && time <= start + length) ||
        (mode != WrapMode::LOOP && mode != WrapMode::PING_PONG))
        return time;
    const float passes = (time - start) / length;
    const float share = passes - std::floor(passes);
    // Times before the first key work too: with keys from 0 to 2, -0.5 is pass -1 with share 0.75,
    // so PING_PONG gives 0.5 and LOOP 1.5.
    const bool back = mode == WrapMode::PING_PONG && std::fmod(std::floor(passes), 2.f) != 0;
    return start + length * (back ? 1 - share : share);
}

bool FromText(std::string_view text, Curve& curve)
{
    constexpr std::string_view STRAIGHT = "straight ";
    const bool straight = text.starts_with(STRAIGHT);
    if (straight)
        text.remove_prefix(STRAIGHT.size());
    std::array<float, 64> numbers;
    const int count = NumbersFromText(text, numbers);
    if (count < 0 || count % 2 != 0)
        return false;
    std::vector<Vec2> keys;
    for (int i = 0; i < count; i += 2)
        keys.push_back({numbers[i], numbers[i + 1]});
    // This also sets before and after back to DEFAULT. On failure the curve stays as it was.
    curve = straight ? Curve::Straight(std::move(keys)) : Curve(std::move(keys));
    return true;
}
}
