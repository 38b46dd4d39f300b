#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/motion/Tween.h"
#include "platform/time/Wait.h"
#include "platform/ui/PointerHandlers.h"
#include "tutorial/overlay/TutorialText.h"

#include <functional>

namespace platform
{
class Button;
class Camera;
class Canvas;
class Label;
class Picture;
class Skeleton;
struct SkeletonEvent;
}

namespace game
{
// All that a tutorial shows of its own: the dim over the game, the guide and what he says, the hand that
// points, the mask that closes in on a thing, and the button that skips. There is one for all tutorials,
// TutorialManager::UI(), and each finds and leaves it hidden.
//
// Its camera draws right after the one whose screen the tutorial explains; before the dim it shows what a
// Lift has lifted, and before that the rest of the overlay.
class TutorialUI final : public QELBehaviour, public platform::DragHandler
{
public:
    static constexpr float BASE_ALPHA = 0.8f; // Every alpha that is asked for is a share of this one.

    static constexpr std::string_view PATH = "Prefab/Tutorial/Tutorial";
    // The layer of all that stands before the dim.
    static constexpr std::string_view TUTORIAL_LAYER = "Tutorial";

    static constexpr platform::Vec2 DefaultAniPos{261, -184};
    static constexpr std::string_view Ani_In = "in";
    static constexpr std::string_view Ani_Talk = "talk";
    static constexpr std::string_view Ani_Surprise = "surprise";
    static constexpr std::string_view Ani_Sad = "sad";
    static constexpr std::string_view Ani_Question = "question";
    static constexpr std::string_view Ani_Idle = "idle";
    static constexpr std::string_view Ani_Happy = "happy";
    static constexpr std::string_view Ani_Gloomy = "gloomy";
    static constexpr std::string_view Ani_Angry = "angry";

    // ---- The dim. It keeps touches from the game, also while it can't be seen.
    void Active(bool v); // Shows or hides the whole overlay. It fades in.
    bool IsShown() const { return GetObject().IsActiveSelf(); }
    void SetDefault(); // Hides all but the dim, which turns clear.
    // The dim takes 0.75 s to darken, but turns lighter at once.
    void SetDimmedColor(float alpha, bool isTween = true);
    bool isActiveDimmedTween() const { return _dimmedTween.IsRunning(); }

    // Whether ClickDimmed hears of the next tap beside all that can be pressed. One during a fade doesn't
    // count.
    void SetClickDimmed(bool clickable);
    platform::Signal& ClickDimmed() { return _clickDimmed; }

    // Closes in on the object, and follows it.
    void SetDimmedMask(platform::Object& target);
    bool isActiveImgDimmedMask() const { return _maskTween.IsRunning(); }

    // ---- The guide
    // The guide plays the clip once, and then idles. Without a name it goes away. The place is that of its
    // feet, from the screen's middle; {0, 0} is that of the guide itself.
    void SetAni(std::string_view type, platform::Vec2 position = DefaultAniPos);
    platform::Signal& CompleteAniAnimation() { return _completeAni; }

    // ---- The hand: touch1, touch2, swipe_down, swipe_left, swipe_right, arrow_down
    void ActiveHand(bool isActive);
    // Points at the object, wherever that goes.
    void CreateHand(std::string_view type, platform::Object& target, platform::Vec2 gap = {});
    // A second hand, which stays on the button after the tutorial until the player presses it.
    void CreateHandInstance(platform::Button& button);

    // ---- What the guide says
    void ActiveTextField(const TutorialText& text);
    void ClearActiveObj(); // Hides the text.
    platform::Signal& ClickBtnTF() { return _clickBtnTF; }

    // ---- The button that skips the tutorial
    void EnableSkipBtn(bool inEnable);
    std::function<void()> OnClickBtnSkip;

    // ---- Where it is drawn
    // The overlay is drawn as that camera shows the world, and right after it.
    void CameraSetting(const platform::Camera& camera);
    platform::Camera& TutorialCamera() const { return *_tutorialCamera; }

    void OnCreated() override;
    void OnLateFrame() override;

    // It takes every swipe over it, so that none counts as a tap: who tries the board while the guide speaks
    // would skip his lines unread.
    bool OnDragBegin(const platform::PointerEvent& event) override { return true; }
    void OnDrag(const platform::PointerEvent& event) override {}
    void OnDragEnd(const platform::PointerEvent& event) override {}

private:
    void FadeTo(float alpha);

    platform::Ref<platform::Camera> _tutorialCamera;
    platform::Ref<platform::Canvas> _canvas;      // Holds the dim alone.
    platform::Ref<platform::Canvas> _frontCanvas; // Lies in the other one, with all the rest.
    platform::Ref<platform::Picture> _dimmed;
    platform::Ref<platform::Picture> _imgDimmedMask;
    platform::Ref<platform::Button> _dimmedButton; // Fills the screen, behind all else in front.
    platform::Ref<platform::Skeleton> _handAnimator;
    platform::Ref<platform::Skeleton> _AniAnimator;

    platform::Ref<platform::Object> _objTextField;
    platform::Ref<platform::Picture> _imgBG;
    platform::Ref<platform::Picture> _imgBGTail;
    platform::Ref<platform::Label> _txtTF_main;
    platform::Ref<platform::Label> _txtTF_sub;
    platform::Ref<platform::Button> _btnTF;
    platform::Ref<platform::Picture> _imgBlock_1;
    platform::Ref<platform::Picture> _imgBlock_2;
    platform::Ref<platform::Picture> _imgNext;
    platform::Ref<platform::Object> _objSpecialBlock; // Has one child for each picture.
    platform::Ref<platform::Button> _btnSkip;

    platform::Tween _dimmedTween;
    platform::Tween _maskTween;
    platform::Ref<platform::Object> _maskTarget;
    platform::Ref<platform::Object> _handTarget;
    platform::Vec2 _handGap;
    platform::Ref<platform::Skeleton> _skelHandAttach;

    platform::Signal _clickDimmed;
    platform::Signal _clickBtnTF;
    platform::Signal _completeAni;
};
}
