#pragma once

#include "platform/scene/Behaviour.h"

namespace platform
{
class Animator;
class DropDown;
class TextField;
}

namespace game
{
// A panel of the map tool. A click opens and closes it; with Ctrl it is dragged.
// Given by the interface, not used by the game.
class ToolPanel : public platform::Behaviour
{
public:
    void OnClick();
    void OnMouseDrag() const;

protected:
    virtual void ShowContents() const = 0;

private:
    platform::Ref<platform::Animator> _animator;
    bool open = false;
};

// Shows the games that were played.
// Given by the interface, not used by the game.
class LevelHelper final : public ToolPanel
{
public:
    platform::Ref<platform::Object> _popup;

private:
    void ShowContents() const override;
};

// Takes a stage's data, and reports of faults.
// Given by the interface, not used by the game.
class DataHelper final : public ToolPanel
{
public:
    platform::Ref<platform::Object> _sendBug;
    platform::Ref<platform::Object> _developer;

private:
    void ShowContents() const override;
};

// What LevelHelper shows: a line a game.
// Given by the interface, not used by the game.
class LevelHelperButtonLayer final : public platform::Behaviour
{
public:
    void LastOpen(); // Called by the panel's clip.
    void OnClear();

    platform::Ref<LevelHelper> _helper;
    platform::Ref<platform::TextField> _textField;
};

// What DataHelper shows. Reports go nowhere: the tool has no service for them.
// Given by the interface, not used by the game.
class HelperButtonLayer final : public platform::Behaviour
{
public:
    void Parse();
    void Send();

    platform::Ref<DataHelper> _helper;
    platform::Ref<platform::TextField> _textField;
    platform::Ref<platform::DropDown> _tagMember;
    platform::Ref<platform::DropDown> _sender;
    platform::Ref<platform::TextField> _stageDataField;
};
}
