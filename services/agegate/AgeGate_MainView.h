#pragma once

#include "platform/data/DateTime.h"
#include "services/ScreenPlacement.h"
#include "services/agegate/AgeGate_BaseView.h"

#include <functional>

namespace game
{
class AgeGate_ConfirmView;
class AgeGate_FailAgeDiffView;
class AgeGate_InputView;

// What a player says of himself; nothing at all if he doesn't want to.
struct AgeAnswer
{
    int age = 0;
    std::optional<platform::DateTime> birthDay{};
};

// The age gate's screen: from the question, by way of a guardian if need be, to the saved answer.
class AgeGate_MainView final : public AgeGate_BaseView
{
public:
    using Done = std::function<void(bool isSaved)>; // Called once.

    void Show(Done done, const ScreenPlacement& placement = {});
    void Hide() { SaveAndHide({}); }
    bool OnBackButton() override;

private:
    void ShowOnly(const AgeGate_BaseView& view);
    void ShowInputView();
    void OnAnswered(const AgeAnswer& answer);
    void ShowConfirmView();
    void ShowFailAgeDiffView();
    void SaveAndHide(const AgeAnswer& answer);

    platform::Ref<platform::Canvas> _canvas;
    platform::Ref<platform::Object> _contents;
    platform::Ref<AgeGate_InputView> _inputView;
    platform::Ref<AgeGate_ConfirmView> _confirmView;
    platform::Ref<AgeGate_FailAgeDiffView> _failAgeDiffView;

    Done _doneCallback; // None once the answer is on its way.
    AgeAnswer _answer;  // Kept while it waits for the guardian.
};
}
