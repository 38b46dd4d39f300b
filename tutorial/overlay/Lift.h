#pragma once

#include "platform/draw/Lifted.h"

#include <string_view>
#include <vector>

namespace platform
{
class Button;
class CanvasGroup;
}

namespace game
{
class TileObject;

// Something of the game that stands before the dim for as long as this lives. It isn't copied or moved: it
// is seen where it stands, follows its owner's orders, and does what it always does when it is pressed.
//
//     const Lift chest(home->Find("Chest_Star"), Lift::Touch::PRESSED);
//
// The end of this puts it back. By then it may have been destroyed, hidden or used again by its owner.
class Lift
{
public:
    enum class Touch
    {
        LOOKED_THROUGH, // A tap on it is a tap on the dim.
        PRESSED,        // Its button works.
    };

    Lift() = default;
    explicit Lift(platform::Object& widget, Touch touch = Touch::LOOKED_THROUGH);
    // A piece of the board, until it leaves that.
    explicit Lift(const TileObject& piece);
    Lift(Lift&& other) noexcept = default;
    Lift& operator=(Lift&& other) noexcept;
    ~Lift() { End(); }

    void End();
    platform::Object* Target() const { return _target.Get(); } // None once it is destroyed.
    // Hides a part of it that would mislead, such as the mark of a lock, until the end.
    void Conceal(std::string_view path);
    // Whether its button, or the first below it, has been pressed since it was lifted. What the button does
    // has happened by then.
    bool IsPressed() const { return _press && _press->isPressed; }

private:
    // Hears when the button is pressed.
    struct Press : platform::Mortal
    {
        bool isPressed = false;
    };

    platform::Ref<platform::Object> _target;
    platform::Ref<platform::Lifted> _lifted;
    std::vector<platform::Ref<platform::CanvasGroup>> _concealed;
    std::unique_ptr<Press> _press;
};

using Lifts = std::vector<Lift>;
}
