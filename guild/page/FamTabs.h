#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <array>

namespace game
{
// A side of the guild's page: three tabs, of which one is open.
class FamTabs : public QelUI
{
public:
    void InitToggleView(int inInitPage); // the first for a number that no tab has
    int PresentTab() const { return _tab; }
    virtual void SubPageUpdate() = 0; // after every change of membership

    void OnButtonEvent(platform::Button& button) override;

protected:
    struct Tab
    {
        platform::Object& content;
        platform::Object& chosen;  // the look of its button while it is open
        platform::Button& offered; // and while another one is
    };
    virtual std::array<Tab, 3> Tabs() const = 0;
    virtual void OnTabShown() {}

private:
    int _tab = 0;
};
}
