#pragma once

#include "platform/draw/Rect.h"
#include "platform/motion/Tween.h"

#include <vector>

namespace platform
{
class Camera;
}

// The main camera, remembered from its first use until it is destroyed, and what it shows.
namespace game::CameraUtil
{
platform::Camera* camera(); // none while the scene has none
void SetCamera(platform::Camera* camera);

// Half of the height that it shows of the design's screen.
float OrthoSize();
void SetOrthoSize(float size);
platform::Vec3 MainPosition();
void SetMainPosition(const platform::Vec3& position);
platform::Rect OrthographicBounds(); // in the world

platform::Tween CameraShake(float duration, float strength, int vibrato = 10, float randomness = 90,
                            bool fadesOut = true);

// The margin is a share of the screen.
bool IsWorldPositionInScreen(platform::Vec2 position, float margin = 0);
bool IsPositionOnViewport(platform::Vec2 pixel);
bool IsOrthoCameraEqual(platform::Vec2 position); // it stands there

// The middle of the box around them. Those that are none don't count.
platform::Vec3 GetObjectsCentroidPosition(const std::vector<platform::Object*>& objects);
}
