#pragma once

#include "platform/draw/Color.h"
#include "platform/draw/Rect.h"
#include "platform/draw/SortingLayers.h"

#include <cstdint>
#include <vector>

namespace platform
{
class Camera;
class Canvas;
class Lifted;
class Object;
class Renderer;

// What can be seen in one frame, gathered from the tree by Behaviour::OnDraw.
class DrawList
{
public:
    void Add(Renderer& renderer);
    void Add(Camera& camera);

    // ---- For the object being visited and all below it
    void Tint(const Color& color);
    void ResetTint(); // Forgets the tints from above.
    // Nothing shows outside the area, which is in the object's own coordinates.
    void Mask(const Rect& area, float radius = 0);
    void Enter(const Canvas& canvas);
    void Lift(const Lifted& lifted);

private:
    friend class Drawing;

    struct Group
    {
        Color tint;
        int mask = -1;
        const Canvas* canvas = nullptr; // The outermost canvas, which decides who draws.
        const Lifted* lifted = nullptr; // The innermost one, which decides in place of the canvas.
        Sorting sorting;                // The innermost canvas's.
        float z = 0;
    };
    struct Item
    {
        Renderer* renderer;
        Group group;
        int layer; // The layer of its object, which every camera asks for.
    };
    struct MaskArea
    {
        const Object* object;
        Rect area;
        float radius;
        int outer;
    };
    // An item by number; they stand in the order in which they are drawn.
    struct Place
    {
        uint64_t key;
        uint32_t item;
    };

    void Gather(const std::vector<Object*>& roots);
    void Visit(const std::vector<Object*>& objects);
    void Visit(const Object& object);
    void SortOrder(); // Equal keys stay in tree order.
    static uint64_t KeyOf(const Item& item);

    std::vector<Item> _items; // In tree order.
    std::vector<Place> _order;
    std::vector<Place> _merged; // Room for sorting.
    std::vector<MaskArea> _masks;
    std::vector<Camera*> _cameras; // By depth, those with a target of their own first.
    Group _group;
    const Object* _object = nullptr;
};
}
