/*
 * Builds, chains and inverts 2D places, and reads scale and angle back out of the matrix.
 */
#include "platform/scene/Vec.h"

#include <numbers>

namespace platform
{
constexpr float DEGREE = std::numbers::pi_v<float> / 180;

Affine Affine::Make(const Vec3& position, float degrees, Vec2 scale)
{
    Affine result{scale.x, 0, 0, scale.y, position};
    if (degrees != 0)
    {
        const float cosine = std::cos(degrees * DEGREE);
        const float sine = std::sin(degrees * DEGREE);
        // For 90 degrees and scale (2, 3), a to d come to 0, 2, -3, 0; Scale then reads 2 and 3
        // again, and Degrees 90.
        result.a = cosine * scale.x;
        result.b = sine * scale.x;
        result.c = -sine * scale.y;
        result.d = cosine * scale.y;
    }
    return result;
}

Affine Affine::operator*(const Affine& inner) const
{
    Affine result;
    result.a = a * inner.a + c * inner.b;
    result.b = b * inner.a + d * inner.b;
    result.c = a * inner.c + c * inner.d;
    result.d = b * inner.c + d * inner.d;
    result.origin = *this * inner.origin;
    return result;
}

Affine Affine::Inverse() const
{
    const float determinant = a * d - b * c;
    if (determinant == 0)
        return {1, 0, 0, 1, origin * -1};

    Affine result{d / determinant, -b / determinant, -c / determinant, a / determinant, {}};
    // The result's origin is still zero here, so this only turns and scales: at scale 2, an origin
    // x of 10 gives 5, stored as -5.
    const Vec3 moved = result * Vec3(origin.x, origin.y);
    result.origin = {-moved.x, -moved.y, -origin.z};
    return result;
}

Vec2 Affine::Scale() const
{
    const float height = std::sqrt(c * c + d * d);
    // Mirroring is put on y alone: scale (-1, 1) reads as (1, -1) with 180 degrees.
    return {std::sqrt(a * a + b * b), a * d - b * c < 0 ? -height : height};
}

float Affine::Degrees() const
{
    return std::atan2(b, a) / DEGREE;
}
}
