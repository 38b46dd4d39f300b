/*
 * Remembers one camera and the size of its view for the whole program. Nearly everything asks
 * camera(), which fetches the main one if none is held; without any, the answers are zero, null or
 * false. Positions are read afresh, but the view's size only when it is set or measured again. The
 * centroid and the saving of pictures need no camera.
 */
#include "framework/ui/screen/CameraUtil.h"

#include "platform/data/Files.h"
#include "platform/draw/Camera.h"
#include "platform/draw/output/Screen.h"

namespace game
{
using namespace platform;

namespace
{
Ref<Camera> cached;
Vec2 boundsSize; // What the cached camera shows.

bool IsInside(Vec2 share, float margin)
{
    // The edges themselves are outside: with margin 0 a share of 0 fails, with 0.1 the range is
    // between -0.1 and 1.1.
    const auto isInside = [margin](float value) { return value > -margin && value < 1 + margin; };
    return isInside(share.x) && isInside(share.y);
}

Vec2 ShareOfScreen(const Camera& shown, Vec2 pixel)
{
    return {pixel.x / shown.Pixels().x, pixel.y / shown.Pixels().y};
}

void Save(const std::string& path, const std::vector<uint8_t>& bytes)
{
    Files::Write(path, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}
}

Camera* CameraUtil::camera()
{
    if (!cached)
        SetCamera(Camera::Main());
    return cached.Get();
}

void CameraUtil::SetCamera(Camera* camera)
{
    // Has to come before SetBounds, which asks camera() again. For null, SetBounds is skipped, or
    // the two would call each other without end while the scene has no camera.
    cached = camera;
    if (camera)
        SetBounds();
}

float CameraUtil::OrthoSize()
{
    return camera() ? camera()->size : 0;
}

void CameraUtil::SetOrthoSize(float size)
{
    if (camera())
        camera()->size = size;
    SetBounds();
}

Object* CameraUtil::MainTransform()
{
    return camera() ? &camera()->GetObject() : nullptr;
}

Vec3 CameraUtil::MainPosition()
{
    return camera() ? MainTransform()->WorldPosition() : Vec3();
}

void CameraUtil::SetMainPosition(const Vec3& position)
{
    if (camera())
        MainTransform()->SetWorldPosition(position);
}

Rect CameraUtil::OrthographicBounds()
{
    return camera() ? Rect::Around(Vec2(MainPosition()), boundsSize) : Rect();
}

void CameraUtil::SetBounds()
{
    boundsSize = camera() ? camera()->View().Size() : Vec2();
}

void CameraUtil::Reset()
{
    // Setting the size to what it is changes nothing but measures the view anew.
    SetOrthoSize(OrthoSize());
}

Tween CameraUtil::CameraShake(float duration, Vec2 strength, int vibrato, float randomness, bool fadesOut)
{
    if (!camera())
        return {};
    return Tween::Shake(*MainTransform(), duration, strength, vibrato, randomness, fadesOut);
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
    // Compared with the squared distance, so the camera may be about 0.03 units away.
    constexpr float NEAR_ENOUGH = 0.001f;
    const Vec3 own = MainPosition();
    const Vec2 way{own.x - position.x, own.y - position.y};
    return way.x * way.x + way.y * way.y < NEAR_ENOUGH;
}

Vec3 CameraUtil::GetObjectsCentroidPosition(const std::vector<Object*>& objects)
{
    // Keeps the object's own depth, whereas the box below gives depth 0.
    if (objects.size() == 1 && objects[0])
        return objects[0]->WorldPosition();
    std::optional<Rect> box;
    for (const Object* object : objects)
    {
        if (!object)
            continue;
        const Vec3 at = object->WorldPosition();
        // The first object starts the box as a point, so the origin doesn't count. From (1, 2) and
        // (5, 4) comes a box of 4 by 2 with its middle at (3, 3).
        const Rect old = box.value_or(Rect{at.x, at.y, 0, 0});
        const Vec2 min{std::min(old.x, at.x), std::min(old.y, at.y)};
        box = Rect{min.x, min.y, std::max(old.Right(), at.x) - min.x, std::max(old.Top(), at.y) - min.y};
    }
    const Vec2 center = box.value_or(Rect()).Center();
    return {center.x, center.y, 0};
}

void CameraUtil::EncodeJPG(const Rect& area, const std::string& path)
{
    const Image screen = Screen::Capture();
    // The area counts y from below, the image its rows from above: with a height of 1000 and a top
    // at 300, the part starts at row 700.
    Image part = screen.Part(static_cast<int>(area.x), screen.height - static_cast<int>(area.Top()),
                             static_cast<int>(area.width), static_cast<int>(area.height));
    if (part.IsEmpty())
        throw FileError(path + ": nothing of the screen lies in that area");
    // Every fourth byte is the alpha; the saved picture is made opaque.
    for (size_t alpha = 3; alpha < part.pixels.size(); alpha += 4)
        part.pixels[alpha] = 255;
    Save(path + ".png", part.EncodePng());
    for (const int quality : {10, 50, 75, 100})
        Save(path + std::to_string(quality) + ".jpg", part.EncodeJpeg(quality));
}
}
