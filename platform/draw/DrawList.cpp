/*
 * Gathers a frame's renderers, cameras and masks from the object tree and puts the renderers in
 * drawing order. Gather empties the lists and walks the tree depth first; behaviours answer OnDraw
 * by calling Add, Tint, Mask, Enter or Lift. Those last four change `_group`, the state handed
 * down to children, which Visit restores when it leaves an object. Afterwards each item gets a
 * key, and SortOrder sorts by it.
 */
#include "platform/draw/DrawList.h"

#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/Lifted.h"
#include "platform/draw/Renderer.h"

#include <bit>

namespace platform
{
void DrawList::Add(Renderer& renderer)
{
    // The group stays empty here, because a later behaviour of the same object may still change
    // it; Visit fills it in.
    _items.push_back({&renderer, {}, renderer.GetObject().Layer()});
}

void DrawList::Add(Camera& camera)
{
    const auto isBefore = [](const Camera* a, const Camera* b)
    { return !a->target != !b->target ? !b->target : a->depth < b->depth; };
    // Going in after its equals keeps cameras of the same depth in tree order.
    _cameras.insert(std::ranges::upper_bound(_cameras, &camera, isBefore), &camera);
}

void DrawList::Tint(const Color& color)
{
    _group.tint = _group.tint * color;
}

void DrawList::ResetTint()
{
    _group.tint = {};
}

void DrawList::Mask(const Rect& area, float radius)
{
    // Masks form a chain by number: a mask inside mask 0 stores 0 as its outer one, and -1 ends
    // the chain.
    _masks.push_back({_object, area, radius, _group.mask});
    _group.mask = static_cast<int>(_masks.size()) - 1;
}

void DrawList::Enter(const Canvas& canvas)
{
    // Only the first canvas on the way down is kept, while sorting and z below are taken from the
    // innermost.
    if (!_group.canvas)
        _group.canvas = &canvas;
    if (canvas.leavesMasks)
        _group.mask = -1;
    _group.sorting = canvas.sorting;
    _group.z = canvas.GetObject().WorldPosition().z;
}

void DrawList::Lift(const Lifted& lifted)
{
    _group.lifted = &lifted;
}

void DrawList::Gather(const std::vector<Object*>& roots)
{
    constexpr size_t ROOM = 4096; // Nothing has to grow then in the frame of a great blast.
    _items.reserve(ROOM);
    _order.reserve(ROOM);
    _merged.reserve(ROOM);
    _items.clear();
    _masks.clear();
    _cameras.clear();
    _order.clear();
    Visit(roots);
    for (const Item& item : _items)
        _order.push_back({KeyOf(item), static_cast<uint32_t>(_order.size())});
    SortOrder();
}

// Merged by hand, because std::stable_sort asks for memory at every call.
void DrawList::SortOrder()
{
    const size_t count = _order.size();
    _merged.resize(count);
    // Runs of 1, 2, 4 and so on are merged in pairs. With 5 items and runs of 2, the first two
    // runs merge and the fifth item meets an empty run, since `at` stops at the end. On equal keys
    // the merge takes from the left run first, which keeps tree order.
    for (size_t run = 1; run < count; run *= 2)
    {
        const auto at = [&](size_t place) { return _order.begin() + std::min(place, count); };
        for (size_t left = 0; left < count; left += 2 * run)
            std::ranges::merge(at(left), at(left + run), at(left + run), at(left + 2 * run),
                               _merged.begin() + left, {}, &Place::key, &Place::key);
        _order.swap(_merged);
    }
}

// Most of the walk is waiting for memory, so siblings are asked for together.
void DrawList::Visit(const std::vector<Object*>& objects)
{
    constexpr size_t CACHE_LINE = 64;
    for (const Object* object : objects)
    {
        for (size_t offset = 0; offset < sizeof(Object); offset += CACHE_LINE)
            __builtin_prefetch(reinterpret_cast<const char*>(object) + offset);
    }
    for (const Object* object : objects)
    {
        // Skipping an inactive object skips all below it too.
        if (object->IsActive())
            Visit(*object);
    }
}

void DrawList::Visit(const Object& object)
{
    const Group outer = _group;
    const size_t first = _items.size();
    // Mask records this object, so it has to be set before the behaviours are asked.
    _object = &object;
    for (Behaviour* behaviour : object.Behaviours())
    {
        if (behaviour->IsActive())
            behaviour->OnDraw(*this);
    }
    // Only now is the object's group complete.
    for (size_t i = first; i < _items.size(); ++i)
        _items[i].group = _group;
    Visit(object.Children());
    _group = outer;
}

// The highest bits hold the sorting layer; then come the order, and z from far to near.
uint64_t DrawList::KeyOf(const Item& item)
{
    constexpr int ORDER_BITS = 24;
    constexpr int MIDDLE = 1 << (ORDER_BITS - 1);
    const auto& own = item.renderer->GetSorting();
    const Sorting sorting = own ? *own : item.group.sorting;
    const int layer = item.group.lifted ? item.group.lifted->sortingLayer : sorting.layer;
    // Without a sorting of its own, a renderer takes z from its canvas, so that canvas's items
    // share a key and stay in tree order.
    const float z = own ? item.renderer->GetObject().WorldPosition().z : item.group.z;

    // Adding 0 turns -0 into +0; otherwise the two zeros would sort apart.
    const uint32_t bits = std::bit_cast<uint32_t>(-z + 0.f);
    const uint32_t nearness = bits >> 31 ? ~bits : bits | 1u << 31; // These bits sort as the number does.
    // Shifted so that negative orders sort first: -1 becomes 8388607 and 0 becomes 8388608. Orders
    // beyond 24 bits are clamped, or they would spill into the layer.
    const int order = std::clamp(sorting.order, -MIDDLE, MIDDLE - 1) + MIDDLE;
    // Eight bits remain for the layer, so layers keep their order within 0 to 255.
    return static_cast<uint64_t>(layer) << (ORDER_BITS + 32) | static_cast<uint64_t>(order) << 32 | nearness;
}
}
