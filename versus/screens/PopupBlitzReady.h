#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/time/Routine.h"

#include <cstdint>
#include <string>

namespace platform
{
class Button;
class Label;
class Skeleton;
class UiRect;
}

namespace game
{
class BlitzEnrollContainer;
class EmojiIME;

// The waiting room. BlitzManager opens it when the first members come, tells it what changes, and closes it
// when the game starts.
class PopupBlitzReady final : public QelPopup
{
public:
    static constexpr std::string_view KEY_ROYAL_TYPE = "KEY_ROYAL_TYPE";

    void UpdatePlayer(); // Somebody has come or gone.
    void UpdateLeftTime(int64_t seconds);
    void ShowEmoji(const std::string& userId, const std::string& emojiName);

    void OnCreated() override;
    void PrevOpen() override;
    void LastOpen() override;
    void PrevClose() override;
    void PostClose() override;
    void PressDimmedExit() override {}
    bool OnAndroidBackbutton() override;

private:
    using Routine = platform::Routine;

    void ShowStart(bool isShown);
    void ShowBoost();
    void OnClickFriendlyStart();
    void OnClickExit();
    bool CanStart() const; // He is the host, and not alone.
    Routine Co_FitHouse();
    Routine Co_StartAnimateBG();
    Routine CO_PlayAniReady(std::string first); // Goes on with its usual round.
    Routine CO_PlayOnce(std::string animation);
    Routine Co_StartMarquee();

    platform::Ref<BlitzEnrollContainer> _enrollContainer;
    platform::Ref<EmojiIME> _emojiKeyboard;
    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_UserCount;
    platform::Ref<platform::Object> OBJ_BottomCountDown;
    platform::Ref<platform::Label> TXT_CountDown;
    platform::Ref<platform::Button> BTN_Exit;
    platform::Ref<platform::Button> BTN_FriendlyStart;
    platform::Ref<platform::Object> Text_disenable; // Covers the start button while he is alone.
    platform::Ref<platform::Button> BTN_Emoticon;
    platform::Ref<platform::Button> BTN_AniTouch; // The figure takes taps.
    platform::Ref<platform::Label> TXT_MarqueeNotice;
    platform::Ref<platform::UiRect> House; // The seats and their boxes.
    platform::Ref<platform::Object> OBJ_Boost;
    platform::Ref<platform::Skeleton> SKEL_BoostIcon;
    platform::Ref<platform::Object> IMG_NoBoost;
    platform::Ref<platform::Label> TXT_BoostGrade;
    platform::Ref<platform::Label> TXT_BoostDesc; // What helps in this match, or that nothing does.
    platform::Ref<platform::Skeleton> _skelCharacter;

    bool _isFriendly = false;
    bool _forcedExit = false; // The player has left by himself.
    int64_t _remainTime = 20;
    int currentMemberCount = 0;
    platform::RoutineHandle _coAniCharacter;
};
}
