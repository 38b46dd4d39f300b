#pragma once

#include "platform/draw/Rect.h"
#include "platform/motion/Tween.h"

#include <string>
#include <vector>

namespace platform
{
class Camera;
}

// The main camera, remembered from its first use until it is destroyed, and what it shows.
// Given by the interface, not used by the game.
namespace game::CameraUtil
{
platform::Camera* camera(); // Null while the scene has none.
void SetCamera(platform::Camera* camera);

// Half of the height that it shows of the design's screen.
float OrthoSize();
void SetOrthoSize(float size);
platform::Object* MainTransform(); // The camera's object.
platform::Vec3 MainPosition();
void SetMainPosition(const platform::Vec3& position);

// What it shows of the world. The size is measured when the camera or its OrthoSize is set here;
// whoever changes it in another way calls SetBounds or Reset.
platform::Rect OrthographicBounds();
void SetBounds();
void Reset();

platform::Tween CameraShake(float duration, platform::Vec2 strength, int vibrato = 10, float randomness = 90,
                            bool fadesOut = true);

// The margin is a share of the screen.
bool IsWorldPositionInScreen(platform::Vec2 position, float margin = 0);
bool IsPositionOnViewport(platform::Vec2 pixel);
bool IsOrthoCameraEqual(platform::Vec2 position); // True if the camera stands there.

// The middle of the box around them, at depth 0; one alone is where it is. Null ones don't count.
platform::Vec3 GetObjectsCentroidPosition(const std::vector<platform::Object*>& objects);
// The position in the plane of the game: cameras have no perspective, so it is the same.
inline platform::Vec3 GetRealPosition(const platform::Vec3& position)
{
    return position;
}

// Saves that area of the screen (pixels, y up) as `path`.png and, to compare qualities, as
// `path`10.jpg, 50, 75 and 100. Throws FileError if it can't, or there is nothing to see there.
void EncodeJPG(const platform::Rect& area, const std::string& path);
}
