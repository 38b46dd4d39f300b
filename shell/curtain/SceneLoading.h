#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/time/Task.h"

#include <vector>

namespace platform
{
class Canvas;
class Label;
class Picture;
class Skeleton;
}

namespace game
{
// Covers every change of scene: a curtain closes, a tip stays for long enough to be read, and it opens again.
//
//     co_await SceneLoading::Show();
//     ...
//     co_await SceneLoading::Hide();
class SceneLoading final : public QelUI
{
public:
    // Any tip below this may come up at random; the others belong to stages.
    static constexpr int MAX_LOADING_COUNT = 11;

    static void Initialize();
    static bool IsActive();
    static bool IsOpening(); // What lies behind can already be seen.

    // Ends when the screen is covered. A hide that is under way is called off.
    static platform::Routine Show();
    static platform::Task<> ShowAsync();
    // Ends when the tip has had its time, the last of which goes into opening the curtain.
    static platform::Routine Hide();
    static platform::Task<> HideAsync();

    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    static platform::RoutineHandle BeginShow();
    static platform::RoutineHandle BeginHide();

    platform::Routine Co_Show();
    platform::Routine Co_Hide();
    platform::Routine Co_Open();
    void ShowTip(int number);
    double TipTime() const; // In seconds, until the curtain opens.

    platform::Ref<platform::Canvas> _canvas;
    platform::Ref<platform::Skeleton> _sceneLoading; // The curtain.
    platform::Ref<platform::Object> _imgBg;
    platform::Ref<platform::Label> TXT_Info;
    platform::Ref<platform::Picture> IMG_Main;
    std::vector<platform::Ref<platform::Object>> _tipBlocksList;

    double _startTime = 0; // When the tip appeared, in the clock's seconds.
    bool _isOnlyLesson = false;
    bool _isOpening = false;
    platform::RoutineHandle _showing;
    platform::RoutineHandle _hiding;
};
}
