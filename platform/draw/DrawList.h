#pragma once

#include "platform/draw/Clip.h"
#include "platform/draw/Color.h"
#include "platform/draw/SortingLayers.h"

#include <cstdint>
#include <vector>

namespace platform
{
class Camera;
class Canvas;
class Object;
class Painter;
class Renderer;

// What can be seen in one frame, gathered from the tree: Behaviour::OnDraw adds to it, parents
// before their children.
class DrawList
{
public:
    void Add(Renderer& renderer);
    void Add(Camera& camera);

    // ---- For the object being visited and all below it
    void Tint(const Color& color);
    void TintAnew(const Color& color); // whatever the groups above say
    // Nothing is drawn outside the area, which is in the object's own coordinates.
    void Clip(const Rect& area, float radius = 0);
    void Enter(const Canvas& canvas);

private:
    friend class Drawing;

    struct Group
    {
        Color tint;
        int clip = -1;
        const Canvas* canvas = nullptr;
    };
    struct ClipArea
    {
        const Object* object;
        Rect area;
        float radius;
        int outer;
    };
    struct Item
    {
        uint64_t key; // sorting and z
        int place;    // in tree order
        Renderer* renderer;
        Group group;
    };

    void Clear();
    void Visit(const Object& object);

    std::vector<Item> _items;
    std::vector<ClipArea> _clips;
    std::vector<Camera*> _cameras;
    Group _group;
    const Object* _object = nullptr;
    size_t _firstOfObject = 0;
};
}
