// What templates say of the behaviours that draw.
#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/scene/Layers.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/ObjectAttribute.h"

namespace platform
{
FIELDS(Camera, depth, layers, size, fitsWidth)
FIELDS(Canvas, mode, camera, sorting, distance, leavesMasks, _reference)
FIELDS(CanvasGroup, color, takesInput, ignoresGroupsAbove)
FIELDS(SpriteRenderer)

namespace
{
// Applies a text to the object's behaviour of a class, if it has one.
template <class T, class Value, void (T::*SET)(Value)>
bool Apply(Object& object, std::string_view text)
{
    auto* behaviour = object.Get<T>();
    if (behaviour)
        (behaviour->*SET)(ValueOf<std::decay_t<Value>>(text));
    // False means that the object has no such behaviour, in which case the text was not read at
    // all.
    return behaviour != nullptr;
}

const ObjectAttribute COLOR("color", Apply<Renderer, const Color&, &Renderer::SetColor>);
const ObjectAttribute SPRITE("sprite", Apply<SpriteRenderer, Sprite, &SpriteRenderer::SetSprite>);
const ObjectAttribute BLEND("blend", Apply<Renderer, Blend, &Renderer::SetBlend>);
// "canvas": it stands where its canvas does, in tree order.
const ObjectAttribute SORTING("sorting",
                              [](Object& object, std::string_view text)
                              {
                                  auto* renderer = object.Get<Renderer>();
                                  // Tested before the text is read as a Sorting, so "canvas" is
                                  // not looked up as a layer name. Without a sorting of its own,
                                  // the renderer takes its canvas's in DrawList::KeyOf.
                                  if (renderer && text == "canvas")
                                      renderer->SetSorting({});
                                  else if (renderer)
                                      renderer->SetSorting(ValueOf<Sorting>(text));
                                  return renderer != nullptr;
                              });
}
}
