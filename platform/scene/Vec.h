#pragma once

#include <cmath>

namespace platform
{
struct Vec2
{
    float x = 0;
    float y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    bool operator==(const Vec2&) const = default;
    float Length() const { return std::sqrt(x * x + y * y); }
};

// Depth (z) only orders what is drawn; there is no perspective.
struct Vec3
{
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float px, float py, float pz = 0) : x(px), y(py), z(pz) {}
    constexpr Vec3(Vec2 v) : x(v.x), y(v.y) {}

    operator Vec2() const { return {x, y}; }
    Vec3 operator+(const Vec3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(const Vec3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vec3& operator+=(const Vec3& o) { return *this = *this + o; }
    Vec3& operator-=(const Vec3& o) { return *this = *this - o; }
    bool operator==(const Vec3&) const = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

// From one point to another by a share of the way; values outside 0..1 go beyond.
template <class T>
T Lerp(const T& from, const T& to, float share)
{
    return from + (to - from) * share;
}

// A place in the plane: what a child's coordinates mean in its parent's.
// x' = a x + c y + x0,  y' = b x + d y + y0,  z' = z + z0
struct Affine
{
    float a = 1, b = 0, c = 0, d = 1;
    Vec3 origin;

    static Affine Make(const Vec3& position, float degrees, Vec2 scale);

    Vec3 operator*(const Vec3& p) const
    {
        return {a * p.x + c * p.y + origin.x, b * p.x + d * p.y + origin.y, p.z + origin.z};
    }
    Affine operator*(const Affine& inner) const;
    Affine Inverse() const; // A flattened place (scale 0) has the inverse of scale 1.
    Vec2 Scale() const;     // Its y is negative where the place is mirrored.
    float Degrees() const;
};
}
