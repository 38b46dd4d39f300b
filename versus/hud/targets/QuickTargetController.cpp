/*
 * Keeps the three buttons in step with the target mode of the match. Each change event makes it
 * ask BlitzManager for the mode and pass on or off to each button.
 */
#include "versus/hud/targets/QuickTargetController.h"

#include "platform/scene/template/Fields.h"
#include "versus/hud/targets/QuickTargetButton.h"
#include "versus/match/BlitzManager.h"

namespace game
{
FIELDS(QuickTargetController, BTN_Top, BTN_Counter, BTN_Bottom)

void QuickTargetController::OnCreated()
{
    // BOTTOM is shown as on until the first event comes.
    UpdateQuickTargetView(EBlitzQuickTarget::BOTTOM);
    const BlitzManager& match = BlitzManager::Instance();
    match.TargetChangeEvent().Subscribe(*this, [this, &match](const BlitzTargets::TargetSet&)
                                        { UpdateQuickTargetView(match.BlitzQuickTarget()); });
}

void QuickTargetController::UpdateQuickTargetView(EBlitzQuickTarget mode)
{
    // Goes through all of them, so the button that was on before is switched off in the same pass.
    for (const auto& button : {BTN_Top, BTN_Counter, BTN_Bottom})
        button->UpdateView(button->QuickTargetType == mode);
}

QuickTargetButton* QuickTargetController::GetButton(EBlitzQuickTarget mode) const
{
    for (const auto& button : {BTN_Top, BTN_Counter, BTN_Bottom})
    {
        if (button->QuickTargetType == mode)
            return button.Get();
    }
    return nullptr;
}
}
