#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <array>

namespace game
{
// A side of the guild's page: three tabs, of which one is open.
class FamTabs : public QelUI
{
public:
    void InitToggleView(int inInitPage); // A number that no tab has opens the first one.
    int PresentTab() const { return _tab; }
    virtual void SubPageUpdate() = 0; // Called after every change of membership.

    void OnButtonEvent(platform::Button& button) override;

protected:
    struct Tab
    {
        platform::Object& content;
        platform::Object& chosen;  // The button's look while the tab is open.
        platform::Button& offered; // The button while another tab is open.
    };
    virtual std::array<Tab, 3> Tabs() const = 0;
    virtual void OnTabShown() {}

private:
    int _tab = 0;
};
}
