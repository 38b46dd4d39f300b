/*
 * Puts the overlay's parts into the state that a tutorial's step asks for, and passes taps and
 * finished clips on through signals. Several setters also clear the signal that belongs to them,
 * so that a listener of an earlier step isn't called by a later one: subscribe after the setter,
 * not before. Fades and the closing mask run as tweens, while the mask and the hand are moved
 * after their targets in OnLateFrame. SetDefault brings all this back to a hidden guide and a
 * clear dim.
 */
#include "tutorial/overlay/TutorialUI.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/draw/Canvas.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/view/IGAssetBundleManager.h"

namespace game
{
using platform::Button;
using platform::Label;
using platform::Object;
using platform::Picture;
using platform::Skeleton;
using platform::SortingLayers;
using platform::Tween;
using platform::Vec2;
using platform::Widget;

FIELDS(TutorialUI, _tutorialCamera, _canvas, _frontCanvas, _dimmed, _imgDimmedMask, _dimmedButton,
       _handAnimator, _AniAnimator, _objTextField, _imgBG, _imgBGTail, _txtTF_main, _txtTF_sub, _btnTF,
       _imgBlock_1, _imgBlock_2, _imgNext, _objSpecialBlock, _btnSkip)
TEMPLATE(TutorialUI, TutorialUI::PATH)

namespace
{
constexpr float FADE_TIME = 0.75f;
constexpr float MASK_TIME = 0.6f;
// What is lifted keeps its own orders, which lie in between.
constexpr int BEHIND_ALL = -100'000;
constexpr int BEFORE_ALL = 100'000;

// The centre of the area for what has a UiRect, since its position needn't be its middle; the
// plain position for all else.
Vec2 MiddleOf(const Object& object)
{
    const platform::UiRect* rect = platform::UiRect::Of(object);
    return rect ? rect->WorldArea().Center() : Vec2(object.WorldPosition());
}

void Play(std::string_view sound)
{
    SoundManager::Instance().Play(sound);
}

// An empty key hides the label and leaves its old words in it.
void ShowText(Label& label, std::string_view key)
{
    label.GetObject().SetActive(!key.empty());
    if (!key.empty())
        label.text = ProjectExtensions::Locale(key);
}

// With one sprite in the list, place 0 is shown and place 1 hidden. Sprites after the second are
// not asked for.
void ShowBlock(Picture& picture, const std::vector<std::string_view>& sprites, size_t place)
{
    picture.GetObject().SetActive(place < sprites.size());
    if (place < sprites.size())
        picture.sprite = IGAssetBundleManager::it().GetSprite(sprites[place]);
}
}

void TutorialUI::OnCreated()
{
    const int layer = SortingLayers::Number(TUTORIAL_LAYER);
    _canvas->sorting = {layer, BEHIND_ALL};
    _frontCanvas->sorting = {layer, BEFORE_ALL};
    _dimmedButton->Clicks().Subscribe(*this,
                                      [this](Button*)
                                      {
                                          if (!isActiveDimmedTween())
                                              _clickDimmed.Raise();
                                      });
    _btnTF->Clicks().Subscribe(*this, [this](Button*) { _clickBtnTF.Raise(); });
    _btnSkip->Clicks().Subscribe(*this,
                                 [this](Button*)
                                 {
                                     // Calling an empty std::function would throw, and a tutorial
                                     // may have set none.
                                     if (OnClickBtnSkip)
                                         OnClickBtnSkip();
                                 });
    _AniAnimator->Ends().Subscribe(*this, [this](const platform::SkeletonEnd&) { _completeAni.Raise(); });
    // The events in the hand's clips are named after the sounds they play.
    _handAnimator->Events().Subscribe(*this, [](const platform::SkeletonEvent& event) { Play(event.name); });
    // A tap on the words leads on, too.
    for (Widget* widget : _objTextField->GetAllInChildren<Widget>(true))
    {
        // The box's button and what lies in it must keep their touches, or ClickBtnTF would never
        // be raised.
        if (!widget->GetObject().IsInside(_btnTF->GetObject()))
            widget->takesTouch = false;
    }
    SetDefault();
}

void TutorialUI::CameraSetting(const platform::Camera& camera)
{
    // Place, position, size and fit are taken over as they are now; a later change of the given
    // camera isn't followed. The depth is one more, so that this one draws after it.
    _tutorialCamera->GetObject().SetWorldPosition(camera.GetObject().WorldPosition());
    _tutorialCamera->size = camera.size;
    _tutorialCamera->fitsWidth = camera.fitsWidth;
    _tutorialCamera->depth = camera.depth + 1;
    _tutorialCamera->SetEnabled(true); // The tutorial before may have ended while something covered it.
    _canvas->Place();
}

// ---- The dim

void TutorialUI::Active(bool v)
{
    // Showing what is shown already must not start the fade again.
    if (v == GetObject().IsActiveSelf())
        return;
    GetObject().SetActive(v);
    if (!v)
        return;
    // The alpha that the dim has now is the one it fades to, so it must be read before it is set
    // to 0. After SetDimmedColor(1, false) that is 0.8.
    const float alpha = _dimmed->GetColor().a;
    _dimmed->SetAlpha(0);
    FadeTo(alpha);
}

void TutorialUI::SetDefault()
{
    // Among these calls, SetClickDimmed also drops the listeners of ClickDimmed, and
    // SetDimmedColor ends a fade that is still running.
    ClearActiveObj();
    SetAni({});
    ActiveHand(false);
    SetClickDimmed(false);
    EnableSkipBtn(false);
    _maskTween.Kill();
    _imgDimmedMask->GetObject().SetActive(false);
    SetDimmedColor(0, false);
}

void TutorialUI::SetDimmedColor(float alpha, bool isTween)
{
    // A share of 0.5 gives 0.5 * 0.8 = 0.4. From a clear dim that is faded to; from 0.8 it is set
    // at once. An alpha that is reached already starts no fade either, so taps go on counting.
    const float wanted = alpha * BASE_ALPHA;
    if (isTween && _dimmed->GetColor().a < wanted)
        return FadeTo(wanted);
    // A fade left running would go on changing the alpha set below.
    _dimmedTween.Kill();
    _dimmed->SetAlpha(wanted);
}

void TutorialUI::FadeTo(float alpha)
{
    _dimmedTween.Kill();
    _dimmedTween = Tween::Fade(_dimmed->GetObject(), alpha, FADE_TIME);
}

void TutorialUI::SetClickDimmed(bool clickable)
{
    // Listeners are dropped with either value, so subscribe to ClickDimmed after this call.
    _clickDimmed.Clear();
    _dimmedButton->GetObject().SetActive(clickable);
}

void TutorialUI::SetDimmedMask(Object& target)
{
    Object& mask = _imgDimmedMask->GetObject();
    _maskTarget = &target;
    // A mask still closing in on an earlier target is stopped, so that two tweens don't pull at
    // one scale. The new one starts at full size, shrinks to nothing in 0.6 s and then hides the
    // mask.
    _maskTween.Kill();
    mask.SetActive(true);
    mask.SetScale(1);
    _maskTween = Tween::Scale(mask, 0, MASK_TIME)
                     .SetEase(platform::Ease::OUT_SINE)
                     .OnComplete([&mask] { mask.SetActive(false); });
}

void TutorialUI::OnLateFrame()
{
    // Once a target is destroyed its reference is empty, and the mask or the hand stays where it
    // was last.
    if (_maskTarget)
        _imgDimmedMask->GetObject().SetWorldPosition(MiddleOf(*_maskTarget));
    if (_handTarget)
        _handAnimator->GetObject().SetWorldPosition(MiddleOf(*_handTarget) + _handGap);
}

// ---- The guide

void TutorialUI::SetAni(std::string_view type, Vec2 position)
{
    // Callers give the place of the feet, and the guide's own position is 110 above:
    // DefaultAniPos, {261, -184}, becomes {261, -74}. Exactly {0, 0} is left without this shift.
    constexpr Vec2 FEET{0, 110};
    Object& guide = _AniAnimator->GetObject();
    guide.SetActive(!type.empty());
    if (type.empty())
        return;
    guide.SetPosition(position == Vec2() ? position : position + FEET);
    // Whoever waited for the end of an earlier clip must not be told of this one. Subscribe to
    // CompleteAniAnimation after SetAni.
    _completeAni.Clear();
    _AniAnimator->Play(type, false);
    _AniAnimator->Queue(Ani_Idle, true);
    if (type == Ani_In)
        Play("sfx_character_in");
    else if (type == Ani_Idle)
        Play("sfx_character_talk");
}

// ---- The hand

void TutorialUI::ActiveHand(bool isActive)
{
    if (!isActive)
        _handAnimator->Clear();
    _handAnimator->GetObject().SetActive(isActive);
}

void TutorialUI::CreateHand(std::string_view type, Object& target, Vec2 gap)
{
    _handTarget = &target;
    _handGap = gap;
    ActiveHand(true);
    // Moves the hand to its target at once, so that it doesn't show first where it pointed before.
    OnLateFrame();
    _handAnimator->Play(type, true);
}

void TutorialUI::CreateHandInstance(Button& button)
{
    constexpr float ABOVE = 50;
    // There is one such hand at a time: a new one replaces that on an earlier button.
    if (_skelHandAttach)
        _skelHandAttach->GetObject().Destroy();
    // As a child of the button, the copy doesn't depend on the overlay being shown and goes where
    // the button goes.
    Skeleton& hand = platform::Clone(*_handAnimator, &button.GetObject(), {.active = true});
    hand.GetObject().SetWorldPosition(MiddleOf(button.GetObject()) + Vec2{0, ABOVE});
    hand.GetObject().SetLayer(button.GetObject().Layer());
    hand.Play("touch1", true);
    // The subscription belongs to the hand, so it ends with the hand, whether a press or the next
    // call destroys that.
    button.Clicks().Subscribe(hand, [&hand](Button*) { hand.GetObject().Destroy(); });
    _skelHandAttach = &hand;
}

// ---- What the guide says

void TutorialUI::ActiveTextField(const TutorialText& text)
{
    // Each part is set or hidden anew, so nothing of the text before is left over and a field that
    // isn't given counts as absent.
    ShowText(*_txtTF_main, text.text);
    ShowText(*_txtTF_sub, text.sub);
    _imgBGTail->GetObject().SetActive(text.tail);
    _imgNext->GetObject().SetActive(text.next);
    _btnTF->GetObject().SetActive(text.button);
    ShowBlock(*_imgBlock_1, text.blocks, 0);
    ShowBlock(*_imgBlock_2, text.blocks, 1);
    _objSpecialBlock->SetActive(!text.special.empty());
    // The child that bears the name is shown and the others are hidden; a name that no child has
    // leaves them all hidden.
    for (Object* picture : _objSpecialBlock->Children())
        picture->SetActive(picture->Name() == text.special);

    _imgBG->GetRect().SetSize(0, text.width);
    _objTextField->SetPosition(text.at);
    _objTextField->SetActive(true);
    // A listener of the text before is dropped here, so subscribe to ClickBtnTF after the text is
    // shown.
    _clickBtnTF.Clear();
    Play("sfx_tuto_pop_in");
}

void TutorialUI::ClearActiveObj()
{
    _objTextField->SetActive(false);
}

// ---- Skipping

void TutorialUI::EnableSkipBtn(bool inEnable)
{
    _btnSkip->GetObject().SetActive(inEnable);
}
}
