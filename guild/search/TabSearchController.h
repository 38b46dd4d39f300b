#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace platform
{
class TextField;
}

namespace game
{
class RecommendScrollView;

// Finds a guild by its name.
class TabSearchController final : public QelUI
{
public:
    void UpdateUI(); // Called after every change of membership.

    void OnCreated() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    void OnClickSearch();
    void ShowFound(bool hasAnswer);

    platform::Ref<platform::TextField> _inputName;
    platform::Ref<platform::Button> BTN_Search;
    platform::Ref<platform::Button> BTN_NameClose; // Empties the field.
    platform::Ref<platform::Object> LB_NoSearch;   // Shows when nothing was found.
    platform::Ref<RecommendScrollView> _scrollView;
};
}
