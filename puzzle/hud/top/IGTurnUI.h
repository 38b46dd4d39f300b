#pragma once

#include "puzzle/hud/DifficultySkin.h"
#include "puzzle/hud/IGBaseUI.h"

#include <array>

namespace game
{
struct SkillTurnEffect;
struct Turn;

// The turns that are left, in two digits that roll. The fewer they are, the more it frets.
class IGTurnUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGTurnUI"};
    static constexpr int WARNING_ANXIOUS_TURN_COUNT = 10;
    static constexpr int WARNING_DANGER_TURN_COUNT = 3;

    // Only the last one calls its completion; the intro and the costumes show nothing.
    enum EAnimationState
    {
        NONE,
        PLAY_INTRO_ANIMATION,
        USED_TURN_COUNT,
        USED_TURN_COUNT_WITH_ALERT,
        ADD_CONTINUE_5_TURN_COUNT,
        PLAY_ACC_COSTUME_ANIMATION,
        PLAY_MAIN_COSTUME_ANIMATION,
        PLAY_SUB_COSTUME_ANIMATION,
        ADD_PASSIVE_ITEM_TURN_COUNT,
    };

    void Refresh(int turns);
    void SetTurnCount(int count); // Counts more than 99, but shows them as 99.
    int TurnCount() const { return _currTurnCount; }

    void ProcessChangedTurnCount(const Turn& change);
    void ProcessChangedTurnCount(const SkillTurnEffect& change);

private:
    using Digits = std::array<platform::Sprite, 10>;

    platform::Routine Co_PlayAnimator(int state, Completion completion) override;
    void DrawCount(int count, platform::Picture& tens, platform::Picture& ones) const;
    void Roll();
    void Fret(int count);

    platform::Ref<platform::Picture> _imgPrevCount;
    platform::Ref<platform::Picture> _imgCurrCount;
    platform::Ref<platform::Picture> _imgPrevCountTensPlace;
    platform::Ref<platform::Picture> _imgCurrCountTensPlace;
    Digits _imgNumber;
    Digits _imgDangerNumber;
    platform::Ref<platform::Picture> _imgCover;
    platform::Ref<platform::Picture> fx; // The cover once more, for clips to flash with.
    DifficultySkin _imgCovers;

    int _currTurnCount = 0;
};
}
