#pragma once

#include "platform/draw/Renderer.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/Watched.h"

namespace platform
{
// What is drawn in a rectangle.
class Widget : public Renderer, public LayoutContent, public Watcher
{
public:
    // A touch on it goes to the handlers on its object or the nearest ancestor that has some.
    // Otherwise it goes through to what lies behind.
    bool takesTouch = true;

    static void Prepare(Object& object) { UiRect::On(object); }
    UiRect& GetRect() const;
    Vec2 Size() const { return GetRect().Size(); }
    bool IsTouchedAt(Vec2 world) const override;

    void OnCreated() override;

protected:
    void SettingChanged() override; // Tells the layout.

private:
    mutable UiRect* _rect = nullptr;
};
}
