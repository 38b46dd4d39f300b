#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace platform
{
class Camera;
}

namespace game
{
class IGClearAnimationUI;
class IGSkipButtonUI;
class IGTurnUI;

// The HUD around the board. Its parts show nothing yet: it only gives the rules the answers that they wait for.
class IGUIController : public IGViewController
{
public:
    void InitializeController(IMatch3GameController* parent) override;
    void AdvanceTime(float deltaTime) override;

    // Before a stage ends: the item guide, the targets that it has lifted and the dimmer go.
    void HideItemPopUI() {}

    IGTurnUI& TurnUI() const { return *_turnUI; }
    IGSkipButtonUI& SkipBonusTimeUI() const { return *_skipBonusTimeUI; }
    IGClearAnimationUI& ClearAnimationUI() const { return *_clearAnimationUI; }
    platform::Object& RtCanvasTop() const { return GetObject(); }

    void SetRenderCamera(platform::Camera* camera) { _renderCamera = camera; }
    platform::Camera* RenderCamera() const { return _renderCamera; }

private:
    IGTurnUI* _turnUI = nullptr;
    IGSkipButtonUI* _skipBonusTimeUI = nullptr;
    IGClearAnimationUI* _clearAnimationUI = nullptr;
    platform::Camera* _renderCamera = nullptr;
};
}
