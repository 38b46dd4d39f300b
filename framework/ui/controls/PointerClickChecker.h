#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/ui/PointerHandlers.h"

#include <functional>
#include <string>

namespace game
{
// Tells of clicks on its object under a name: `Tag`, or the object's own.
class PointerClickChecker final : public QELBehaviour, public platform::ClickHandler
{
public:
    std::string Tag;
    std::function<void(const std::string& tag)> OnPointerClickDelegate;

    void OnFirstFrame() override;
    void OnPointerClick(const platform::PointerEvent& event) override;

    // ---- Given by the interface, not used by the game
    void Reset() { OnPointerClickDelegate = {}; }
};
}
