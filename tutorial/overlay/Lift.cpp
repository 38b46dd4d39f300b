/*
 * Brings a widget or a board piece before the tutorial's dim by adding a Lifted component to it,
 * and takes that off again in End. Conceal does the same with a clear CanvasGroup on a part below
 * the target. The references to both can turn empty, as the owner may destroy the widget first.
 */
#include "tutorial/overlay/Lift.h"

#include "platform/draw/CanvasGroup.h"
#include "platform/ui/Button.h"
#include "puzzle/model/TileObject.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/overlay/TutorialUI.h"

namespace game
{
using platform::Button;
using platform::CanvasGroup;
using platform::Lifted;
using platform::Object;
using platform::Ref;

Lift::Lift(Object& widget, Touch touch) : _target(&widget), _lifted(&widget.Add<Lifted>())
{
    _lifted->camera = &TutorialManager::Instance().UI().TutorialCamera();
    _lifted->sortingLayer = platform::SortingLayers::Number(TutorialUI::TUTORIAL_LAYER);
    _lifted->takesTouch = touch == Touch::PRESSED;
    auto* button = touch == Touch::PRESSED ? widget.GetInChildren<Button>() : nullptr;
    if (!button)
        return;
    // On the heap, so that the pointer in the handler still holds after this Lift is moved, as
    // when a Lifts vector grows.
    _press = std::make_unique<Press>();
    button->Clicks().Subscribe(*_press, [press = _press.get()](Button*) { press->isPressed = true; });
}

Lift::Lift(const TileObject& piece) : Lift(piece.GetObject())
{
    _lifted->endsHidden = true;
}

Lift& Lift::operator=(Lift&& other) noexcept
{
    // Assigning over the references alone would leave the old components on their widget.
    End();
    _target = std::move(other._target);
    _lifted = std::move(other._lifted);
    _concealed = std::move(other._concealed);
    _press = std::move(other._press);
    return *this;
}

void Lift::End()
{
    // Emptied first, so that a second End, such as the destructor's, finds nothing to remove.
    if (Lifted* lifted = std::exchange(_lifted, {}).Get())
        lifted->GetObject().Remove(*lifted);
    for (const Ref<CanvasGroup>& group : std::exchange(_concealed, {}))
    {
        if (group)
            group->GetObject().Remove(*group);
    }
    _press = nullptr;
}

void Lift::Conceal(std::string_view path)
{
    Object* part = _target ? _target->Find(path) : nullptr;
    if (!part)
        return;
    auto& group = part->Add<CanvasGroup>();
    group.SetAlpha(0);
    _concealed.emplace_back(&group);
}
}
