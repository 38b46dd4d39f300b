/*
 * Keeps a chosen index, its caption and its subscribers in step. Opening clones the template row
 * once for each option; picking a clone closes the list and sets chosen, and SettingChanged then
 * rewrites the caption and sends the index. _told holds the last index dealt with, which is how a
 * new choice is told from one set quietly.
 */
#include "platform/ui/DropDown.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Pointers.h"
#include "platform/ui/Toggle.h"

namespace platform
{
FIELDS(DropDown, chosen, caption, list, row, options)

void DropDown::OnCreated()
{
    Control::OnCreated();
    list->SetActive(false);
    row->GetObject().SetActive(false);
    SetQuietly(chosen);
}

void DropDown::OnDisabled()
{
    Control::OnDisabled();
    Close();
}

void DropDown::SetOptions(std::vector<std::string> texts)
{
    // Open rows carry the indices and texts of the old options, so they go before these are
    // replaced.
    Close();
    options = std::move(texts);
    SetQuietly(chosen);
}

void DropDown::SetQuietly(int option)
{
    // Goes first: when chosen then reports its change, SettingChanged finds the two equal and
    // sends nothing.
    _told = option;
    chosen = option;
    // An index without an option is kept, but the caption is empty: 3 of three options, or -1.
    const bool exists = option >= 0 && option < std::ssize(options);
    caption->text = exists ? options[static_cast<size_t>(option)] : "";
}

void DropDown::SettingChanged()
{
    Control::SettingChanged();
    if (!WasCreated() || chosen == _told)
        return;
    SetQuietly(chosen);
    _changes.Send(_told);
}

// ---- The list

void DropDown::Open()
{
    if (IsOpen() || options.empty())
        return;
    MakeRows();
    list->SetActive(true);
}

void DropDown::Close()
{
    if (!IsOpen())
        return;
    list->SetActive(false);
    for (const Ref<Toggle>& made : _rows)
    {
        if (made)
            made->GetObject().Destroy();
    }
    _rows.clear();
}

void DropDown::MakeRows()
{
    for (int option = 0; option < std::ssize(options); ++option)
    {
        Toggle& made = Clone(*row, row->GetObject().Parent());
        made.GetObject().GetInChildren<Label>(true)->text = options[static_cast<size_t>(option)];
        // Set before the subscription below, so marking the current option can't count as a
        // choice.
        made.SetQuietly(option == chosen);
        made.GetObject().SetActive(true);
        made.Changes().Subscribe(*this, [this, option](bool) { Choose(option); });
        _rows.push_back(&made);
    }
}

void DropDown::Choose(int option)
{
    Close();
    chosen = option;
}

void DropDown::OnPointerClick(const PointerEvent& event)
{
    if (!IsUsable())
        return;
    if (IsOpen())
        Close();
    else
        Open();
}

void DropDown::OnFrame()
{
    const PointerEvent* press = IsOpen() ? Pointers::Current().NewPress() : nullptr;
    // Presses within this object are left to their click. If its head closed the list here,
    // OnPointerClick would open it again.
    if (press && !(press->pressed && press->pressed->IsInside(GetObject())))
        Close();
}
}
