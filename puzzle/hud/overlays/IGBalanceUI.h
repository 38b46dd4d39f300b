#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace platform
{
class Slider;
class TextField;
class Toggle;
}

namespace game
{
// A panel for those who design stages: tries out in which runs of colours new blocks come.
class IGBalanceUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGBalanceUI"};

    void PrevOpen() override;

    void OnActive(bool isOn); // Unfolds or folds the settings.
    // The numbers are those typed in; the sliders only move their labels.
    void OnApply();

private:
    void ShowValues(const platform::Slider& slider, platform::Label& label);

    std::vector<platform::Ref<platform::Toggle>> _toggleList; // The label of each is its pattern.
    platform::Ref<platform::Slider> _sliderCount;
    platform::Ref<platform::TextField> _inputCount;
    platform::Ref<platform::Label> _txt_SliderCount;
    platform::Ref<platform::Slider> _sliderProbability;
    platform::Ref<platform::TextField> _inputProbability;
    platform::Ref<platform::Label> _txt_SliderProbability;
    platform::Ref<platform::Button> _btnApply;
    platform::Ref<platform::Object> _btnOn;
    platform::Ref<platform::Object> _btnOff;
    platform::Ref<platform::Object> Input_condition;
    platform::Ref<platform::Object> Create_Patterns;
};
}
