#pragma once

#include "framework/ui/popups/QelPopup.h"

#include <array>

namespace platform
{
class Label;
}

namespace game
{
class CommonButton;
class GameMissionFragment;
}

namespace game::TestScene
{
// Tells how the running game stands, and offers two ways. Closing it takes the green one.
class PopupTestMenu final : public QelPopup
{
public:
    enum class EKind
    {
        PAUSE,   // Resume, or again.
        FAIL,    // Again, or the next stage.
        CLEAR,   // The next stage, or again.
        TIME_UP, // The end of a versus board: again, or a stage.
    };

    static constexpr std::string_view KEY_KIND = "kind";
    // The result holds it only when the other way is taken.
    static constexpr std::string_view KEY_OTHER = "other";

    void PrevOpen() override;
    void PressDimmedExit() override {}

private:
    void SetTexts(std::string title, std::string_view onKey, std::string_view otherKey);
    platform::Routine Co_ShowStars();

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_Score;
    platform::Ref<platform::Object> Paused;
    platform::Ref<platform::Object> Failed;
    platform::Ref<platform::Object> Cleared;
    platform::Ref<platform::Object> OBJ_Clock; // Takes the place of the stars when the time is up.
    platform::Ref<GameMissionFragment> OBJ_GameMission;
    std::array<platform::Ref<platform::Object>, 3> _stars;
    platform::Ref<CommonButton> ButtonOn;
    platform::Ref<CommonButton> ButtonOther;
};
}
