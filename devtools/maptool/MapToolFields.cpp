/*
 * Works on text fields that hold comma-separated values. One behaviour polls the input each frame
 * and, while Ctrl is held, moves the caret or cuts the text at its last comma. The other keeps a
 * map from number to field, which FindAllInputField has to fill before FocusNextInputField can
 * step through it; fields that appear later are left out until the next search.
 */
#include "devtools/maptool/MapToolFields.h"

#include "platform/data/Numbers.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/TextField.h"

namespace game
{
using platform::Input;
using platform::Key;
using platform::TextField;

FIELDS(MapToolInputField)
FIELDS(MapToolTabMaster)

// ---- One field

void MapToolInputField::OnCreated()
{
    inputField = GetObject().Get<TextField>();
}

void MapToolInputField::OnFrame()
{
    isDownCtrl = Input::IsHeld(Key::CONTROL);
    // Updated before the Ctrl test, so that a button already held when Ctrl goes down doesn't
    // count as a new press.
    const bool wasMouseDown = std::exchange(_wasMouseDown, !Input::FingersAndMouse().empty());
    if (!isDownCtrl)
        return;
    if (Input::WasPressed(Key::MENU))
        RemoveLastValue();
    else if (wasMouseDown || !_wasMouseDown)
        return;
    inputField->SetCaretPlace(inputField->text->size());
}

void MapToolInputField::RemoveLastValue() const
{
    const std::string& text = *inputField->text;
    const size_t comma = text.rfind(',');
    // "3,5,8" becomes "3,5", and a text without a comma becomes empty.
    inputField->text = comma == text.npos ? "" : text.substr(0, comma);
}

// ---- All of them

void MapToolTabMaster::FindAllInputField()
{
    _inputFieldList.clear();
    for (const platform::Object* root : platform::World::Current().Roots())
    {
        for (TextField* field : root->GetAllInChildren<TextField>())
        {
            const std::string_view name = field->GetObject().Name();
            // Without an underscore rfind gives npos, and npos + 1 wraps to 0, so the whole name
            // is parsed. A second field with the same number is ignored, as emplace keeps the
            // first.
            if (const auto order = platform::ParseNumber<int>(name.substr(name.rfind('_') + 1)))
                _inputFieldList.emplace(*order, field);
        }
    }
}

void MapToolTabMaster::FocusNextInputField()
{
    std::erase_if(_inputFieldList, [](const auto& entry) { return !entry.second; });
    if (_inputFieldList.empty())
        return;
    const auto focused =
        std::ranges::find_if(_inputFieldList, [](const auto& entry) { return entry.second->IsEdited(); });
    // The end is not stepped past. No edited field and the last field both lead to the first one.
    const auto next = focused == _inputFieldList.end() ? focused : std::next(focused);
    SelectInputField(*(next == _inputFieldList.end() ? _inputFieldList.begin() : next)->second);
}

void MapToolTabMaster::SelectInputField(TextField& field)
{
    field.StartEdit();
}
}
