/*
 * Edits the spawn balance while the game runs. The sliders write their values to labels, OnActive
 * opens or folds the panel, and OnApply copies the form into shared settings and then announces
 * the change.
 */
#include "puzzle/hud/overlays/IGBalanceUI.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Slider.h"
#include "platform/ui/TextField.h"
#include "platform/ui/Toggle.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"

namespace game
{
FIELDS(IGBalanceUI, _toggleList, _sliderCount, _inputCount, _txt_SliderCount, _sliderProbability,
       _inputProbability, _txt_SliderProbability, _btnApply, _btnOn, _btnOff, Input_condition,
       Create_Patterns, OnActive)

void IGBalanceUI::PrevOpen()
{
    _btnApply->Clicks().Subscribe(*this, [this](platform::Button*) { OnApply(); });
    ShowValues(*_sliderCount, *_txt_SliderCount);
    ShowValues(*_sliderProbability, *_txt_SliderProbability);
}

void IGBalanceUI::ShowValues(const platform::Slider& slider, platform::Label& label)
{
    // The cast cuts off the fraction, so 7.9 shows as 7. The label is held by reference and must
    // live as long as the subscription.
    slider.Changes().Subscribe(*this, [&label](float value)
                               { label.text = std::to_string(static_cast<int>(value)); });
}

void IGBalanceUI::OnActive(bool isOn)
{
    for (platform::Object* shown :
         {Input_condition.Get(), Create_Patterns.Get(), &_btnApply->GetObject(), _btnOff.Get()})
        shown->SetActive(isOn);
    // The opening button shows just while the panel is folded.
    _btnOn->SetActive(!isOn);
}

void IGBalanceUI::OnApply()
{
    using Balance = IGData::SpawnBalanceInfo;
    Balance::Count = QelExtensionMethod::IntValue(*_inputCount->text);
    Balance::Probability = QelExtensionMethod::IntValue(*_inputProbability->text);
    // Cleared first, so with no toggle on the pattern stays empty. With several on, the last in
    // the list wins.
    Balance::PatternInfo.clear();
    for (const auto& toggle : _toggleList)
    {
        if (toggle->isOn)
            Balance::PatternInfo = toggle->GetObject().GetInChildren<platform::Label>(true)->text;
    }
    // Posted last, so that whoever reacts to it finds all three settings already changed.
    EngineExtension::CreateEntityData(SpawnFixDataModified{});
}
}
