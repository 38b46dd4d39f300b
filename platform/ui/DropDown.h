#pragma once

#include "platform/time/Subject.h"
#include "platform/ui/Control.h"

#include <vector>

namespace platform
{
class Label;
class Toggle;

// One of several texts, chosen from a list that opens at a tap and closes at the next, wherever
// that is. The list is a hidden object; one row in it, a toggle with a label, is copied for each
// option. Give the list a canvas with a higher sorting order, and it lies over all around it.
class DropDown final : public Control, public ClickHandler
{
public:
    Watched<int> chosen{*this};
    Ref<Label> caption;
    Ref<Object> list;
    Ref<Toggle> row;

    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> texts);
    const Stream<int>& Changes() const { return _changes; }
    void SetQuietly(int option); // Tells nobody of the change.

    void Open();
    void Close();
    bool IsOpen() const { return list && list->IsActiveSelf(); }

    void OnCreated() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    void SettingChanged() override;
    void MakeRows();
    void Choose(int option);

    std::vector<std::string> options; // Named as templates call it.
    Subject<int> _changes;
    std::vector<Ref<Toggle>> _rows;
    int _told = 0;
};
}
