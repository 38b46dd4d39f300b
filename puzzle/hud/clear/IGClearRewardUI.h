#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
class IGClearRewardContainerUI;
class IGClearRewardIconUI;

// A panel with the rewards of a clear. At a tap they fly away.
class IGClearRewardUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGClearRewardUI"};

    void OnCreated() override;
    void OnFrame() override;
    void Clear() override;

    void Exit();

    // ---- Given by the interface, not used by the game
    // Completes when the rewards have flown.
    void Play(Completion completion);

private:
    void ShowTexts();
    void ChooseContainer();
    platform::Routine Co_Exit();
    float LiftIcons(); // Gives the time that it takes.
    void Fly(IGClearRewardIconUI& icon);

    platform::Ref<platform::UiRect> _rtContent;
    platform::Ref<platform::Label> _txtTitle;
    platform::Ref<platform::Label> _txtScript;
    platform::Ref<platform::Label> _txtGachaIcon;
    platform::Ref<platform::Object> _particleFlower;
    platform::Ref<game::Effector> _resultEffector;
    platform::Ref<game::Effector> _gachaIconEffector;
    std::vector<platform::Ref<IGClearRewardContainerUI>> _containers;

    IGClearRewardContainerUI* _currentContainer = nullptr;
    bool _isAvailabledExit = false;
    Completion _completeCallback;
    platform::Vec2 _originContentPosition;
    std::vector<IGClearRewardIconUI*> _iconEffectos; // Spare icons.
    std::vector<IGClearRewardIconUI*> _activedIconEffectors;
};
}
