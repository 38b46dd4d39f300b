#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/NamedEnum.h"
#include "platform/draw/Gradient.h"
#include "platform/ui/Watched.h"

namespace platform
{
class Widget;
}

namespace game
{
// Colours the text or picture on its object from the top to the bottom, or from left to right.
class UIGradient final : public QELBehaviour, private platform::Watcher
{
public:
    NAMED_MEMBER_ENUM(Type, int, Vertical, Horizontal);

    platform::Watched<platform::Gradient> gradient{*this};
    platform::Watched<Type> GradientType{*this, Type::Vertical};
    platform::Watched<float> Offset{*this}; // Slides the colours along; 1 is the whole way.

    void SetGradient(platform::Gradient colors) { gradient = std::move(colors); }

    void OnEnabled() override { Apply(); }
    void OnDisabled() override { Apply(); }

    // ---- Given by the interface, not used by the game
    platform::Widget* GetGraphic() const;

private:
    void SettingChanged() override { Apply(); }
    void Apply();
};

// Lets the colours of a gradient sweep over the text.
class UITextAnim final : public QELBehaviour
{
public:
    float speed = 0; // The share of the text in each frame.

    void SetAnim(float perFrame);

    void OnCreated() override;
    void OnFrame() override;

private:
    platform::OptionalRef<UIGradient> _text; // If unset, the one on its object.
    bool _isReady = false;
};
}
