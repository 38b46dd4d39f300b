#pragma once

#include "platform/scene/Behaviour.h"

#include <map>

namespace platform
{
class TextField;
}

namespace game
{
// With Ctrl, a click on the tool's field puts the caret behind its text, and the right button takes away the
// last of its values. Lies on the field's object.
// Given by the interface, not used by the game.
class MapToolInputField final : public platform::Behaviour
{
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    void RemoveLastValue() const;

    platform::Ref<platform::TextField> inputField;
    bool isDownCtrl = false;
    bool _wasMouseDown = false;
};

// Takes the player from field to field, in the order of the numbers behind their names: "Moves_2",
// "Score_10".
// Given by the interface, not used by the game.
class MapToolTabMaster final : public platform::Behaviour
{
public:
    void FindAllInputField(); // Finds those that show now.
    void FocusNextInputField();
    static void SelectInputField(platform::TextField& field);

private:
    std::map<int, platform::Ref<platform::TextField>> _inputFieldList;
};
}
