#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "versus/ports/LessonPort.h"

#include <array>

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
class RoyalTutoItem;

// The four lessons for games against others, one after the other. Its button starts the next. After a lesson
// it comes up to stamp that one, shows what it has brought, and points at the next.
class PopupTutorial final : public QelPopup
{
public:
    static constexpr std::string_view KEY_CLEARED = "ClearTutoID"; // The lesson to stamp.
    static constexpr std::string_view KEY_REWARD = "Reward";
    static constexpr int LESSONS = LessonPort::LAST_REQUIRED - LessonPort::FIRST + 1;

    static void ShowCleared(int lesson);

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;
    void PressDimmedExit() override {} // A tap that misses a button isn't meant to close it.

    void ShowRewardPopup(); // Called when the stamp has come down.

private:
    void SetTraningUI();
    void ShowNext();
    void PlayCells();
    int CheckTutorial() const; // The next lesson, from 0; -1 after the last.
    void OnClickTraning() const;
    void PlayCell(int lesson, std::string_view clip) const; // Does nothing for a lesson that isn't listed.

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Training;
    platform::Ref<platform::Label> TXT_Training;
    platform::Ref<platform::Object> OBJ_ItemContainer;
    platform::Ref<RoyalTutoItem> OBJ_RoyalTutoItem; // The cells are copies of it.
    platform::Ref<platform::Picture> IMG_textBG;    // Stands behind the next lesson's title.
    platform::Ref<platform::Label> TXT_TutoClear;

    std::vector<platform::Ref<RoyalTutoItem>> _obj_item;
    std::array<bool, LESSONS> _tutoClear{};
};
}
