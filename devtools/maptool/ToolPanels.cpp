/*
 * Drives the tool's sliding panels and the contents on them. ToolPanel::OnClick flips the open
 * state, plays the matching clip and lets the subclass set up its contents through ShowContents.
 * The layers on the panels work the other way round and close their panel by calling its OnClick,
 * while the list of games is read from the shared level log.
 */
#include "devtools/maptool/ToolPanels.h"

#include "devtools/maptool/MapToolLevelLogManager.h"
#include "platform/data/Format.h"
#include "platform/draw/Camera.h"
#include "platform/input/Input.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/DropDown.h"
#include "platform/ui/TextField.h"

namespace game
{
using platform::Input;
using platform::Key;

FIELDS(ToolPanel, _animator, OnClick)
FIELDS(LevelHelper, _popup)
FIELDS(DataHelper, _sendBug, _developer)
FIELDS(LevelHelperButtonLayer, _helper, _textField, LastOpen, OnClear)
FIELDS(HelperButtonLayer, _helper, _textField, _tagMember, _sender, _stageDataField, Parse, Send)

// ---- Panels

void ToolPanel::OnClick()
{
    // Ctrl belongs to dragging, so a click made with it must not toggle the panel.
    if (Input::IsHeld(Key::CONTROL))
        return;
    open = !open;
    _animator->Play(open ? "Open" : "Close");
    // Runs on closing as well as on opening, so an override has to bear both.
    ShowContents();
}

void ToolPanel::OnMouseDrag() const
{
    const platform::Camera* camera = platform::Camera::Main();
    if (!Input::IsHeld(Key::CONTROL) || !camera)
        return;
    const platform::Vec2 place = camera->ToWorld(Input::MousePosition());
    GetObject().SetWorldPosition({place.x, place.y, 0});
}

void LevelHelper::ShowContents() const
{
    _popup->SetActive(true);
}

void DataHelper::ShowContents() const
{
    _sendBug->SetActive(true);
    _developer->SetActive(false);
}

// ---- What they show

void LevelHelperButtonLayer::LastOpen()
{
    const std::string gap(11, ' ');
    std::string lines;
    // {0} is the gap, so a line reads stage, score, turns left, turns used. The last two stand in
    // the opposite order to the fields of LevelLog.
    for (const MapToolLevelLogManager::LevelLog& log : MapToolLevelLogManager::Instance().levelLogList)
        lines += platform::Format("{1}{0}{2}{0}{3}{0}{4}\n", gap, log.stage, log.score, log.remainTurn,
                                  log.useTurn);
    _textField->text = lines;
}

void LevelHelperButtonLayer::OnClear()
{
    MapToolLevelLogManager::Instance().RemoveLevelLog();
}

void HelperButtonLayer::Parse()
{
    _stageDataField->text = "";
    // A toggle and not a plain close: it does nothing while Ctrl is held.
    _helper->OnClick();
}

void HelperButtonLayer::Send()
{
    _helper->OnClick();
}
}
