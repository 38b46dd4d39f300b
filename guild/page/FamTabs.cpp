/*
 * Opens one of three tabs and closes the others, both at the start and after a tap, since
 * OnButtonEvent also goes through InitToggleView. OnTabShown comes last, when PresentTab() already
 * gives the new number.
 */
#include "guild/page/FamTabs.h"

#include "platform/ui/Button.h"

namespace game
{
void FamTabs::InitToggleView(int inInitPage)
{
    const auto tabs = Tabs();
    _tab = inInitPage > 0 && inInitPage < std::ssize(tabs) ? inInitPage : 0;
    for (int number = 0; number < std::ssize(tabs); ++number)
    {
        const bool isOpen = number == _tab;
        tabs[number].content.SetActive(isOpen);
        tabs[number].chosen.SetActive(isOpen);
        tabs[number].offered.GetObject().SetActive(!isOpen);
    }
    OnTabShown();
}

void FamTabs::OnButtonEvent(platform::Button& button)
{
    const auto tabs = Tabs();
    for (int number = 0; number < std::ssize(tabs); ++number)
    {
        // Buttons are told apart by address; one that belongs to no tab changes nothing.
        if (&tabs[number].offered == &button)
            return InitToggleView(number);
    }
}
}
