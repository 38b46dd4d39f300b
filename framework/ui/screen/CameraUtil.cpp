#include "framework/ui/screen/CameraUtil.h"

#include "platform/draw/Camera.h"

namespace game
{
using namespace platform;

namespace
{
Ref<Camera> cached;

bool IsInside(Vec2 share, float margin)
{
    const auto isInside = [margin](float value) { return value > -margin && value < 1 + margin; };
    return isInside(share.x) && isInside(share.y);
}

Vec2 ShareOfScreen(const Camera& shown, Vec2 pixel)
{
    return {pixel.x / shown.Pixels().x, pixel.y / shown.Pixels().y};
}
}

Camera* CameraUtil::camera()
{
    if (!cached)
        cached = Camera::Main();
    return cached.Get();
}

void CameraUtil::SetCamera(Camera* camera)
{
    cached = camera;
}

float CameraUtil::OrthoSize()
{
    return camera() ? camera()->size : 0;
}

void CameraUtil::SetOrthoSize(float size)
{
    if (camera())
        camera()->size = size;
}

Vec3 CameraUtil::MainPosition()
{
    return camera() ? camera()->GetObject().WorldPosition() : Vec3();
}

void CameraUtil::SetMainPosition(const Vec3& position)
{
    if (camera())
        camera()->GetObject().SetWorldPosition(position);
}

Rect CameraUtil::OrthographicBounds()
{
    return camera() ? camera()->View() : Rect();
}

Tween CameraUtil::CameraShake(float duration, float strength, int vibrato, float randomness, bool fadesOut)
{
    if (!camera())
        return {};
    return Tween::Shake(camera()->GetObject(), duration, strength, vibrato, randomness, fadesOut);
}

bool CameraUtil::IsWorldPositionInScreen(Vec2 position, float margin)
{
    return camera() && IsInside(ShareOfScreen(*camera(), camera()->ToScreen(position)), margin);
}

bool CameraUtil::IsPositionOnViewport(Vec2 pixel)
{
    return camera() && IsInside(ShareOfScreen(*camera(), pixel), 0);
}

bool CameraUtil::IsOrthoCameraEqual(Vec2 position)
{
    constexpr float NEAR_ENOUGH = 0.001f;
    const Vec3 own = MainPosition();
    const Vec2 way{own.x - position.x, own.y - position.y};
    return way.x * way.x + way.y * way.y < NEAR_ENOUGH;
}

Vec3 CameraUtil::GetObjectsCentroidPosition(const std::vector<Object*>& objects)
{
    std::optional<Rect> box;
    for (const Object* object : objects)
    {
        if (!object)
            continue;
        const Vec3 at = object->WorldPosition();
        const Rect old = box.value_or(Rect{at.x, at.y, 0, 0});
        const Vec2 min{std::min(old.x, at.x), std::min(old.y, at.y)};
        box = Rect{min.x, min.y, std::max(old.Right(), at.x) - min.x, std::max(old.Top(), at.y) - min.y};
    }
    const Vec2 center = box.value_or(Rect()).Center();
    return {center.x, center.y, 0};
}
}
