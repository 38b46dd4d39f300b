#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
class IGTextFieldUI;

// The button of a character's skill. Removed blocks charge it; when it is full it asks to be pressed.
class IGSkillUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGSkillUI"};

    struct Config
    {
        static constexpr int CONVERT_RATIO_COUNT = 100; // The charge of one block.
        static constexpr int CHARGE_MAX_COUNT = 10'000;
    };

    enum EAnimationState
    {
        NONE,
        PLAY_INTRO_ANIMATION,
        PLAY_COSTUME_ANIMATION,
        PLAY_SHAKE_ANIMATION,
    };

    void OnCreated() override;
    void Clear() override;

    void ChargeGauge(int removedBlocks);
    void ResetGauge();
    float Ratio() const { return static_cast<float>(_currRemovedCount) / Config::CHARGE_MAX_COUNT; }

    // ---- Given by the interface, not used by the game
    void Refresh(uint8_t characterType);
    uint8_t CharacterType() const { return _characterType; }
    platform::Routine Co_PlayIncreaseGaugeAnimation(Completion completion);

    // The middle of the button, not of the whole part.
    platform::Vec2 GetCenterPosition() const;
    float GetAnimatorLength(std::initializer_list<std::string_view> names) const;
    float GetCurrentAnimatorLength() const;

private:
    platform::Routine Co_PlayAnimator(int state, Completion completion) override;
    void OnClickSkill();
    void Discharge();
    platform::Routine Co_ChargeGauge();
    void FullGaugeCharge();
    platform::Routine Co_PlayWaitTimeAnimation();
    void UpdateSkillRatioText();

    platform::Ref<platform::Label> _txtSkillRatio;
    platform::Ref<game::Effector> _fxSkillRatio;
    platform::Ref<game::Effector> _fxHand;
    platform::Ref<game::Effector> _fxFrontGauge;
    platform::Ref<game::Effector> _fxBackGauge;
    platform::Ref<game::Effector> _fxButton;
    platform::Ref<IGTextFieldUI> _textUI;
    platform::Ref<platform::Picture> _imgGauge;
    std::vector<platform::Ref<platform::Object>> _rtEquipSkills;
    platform::Ref<platform::Button> _btnSkill;

    int _currRemovedCount = 0;
    uint8_t _characterType = 0;
};
}
