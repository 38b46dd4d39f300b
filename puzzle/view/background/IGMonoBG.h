#pragma once

#include "puzzle/model/IGController.h"

namespace platform
{
class Sprite;
class SpriteRenderer;
class Texture;
}

namespace game
{
// The picture behind the board, and a frame around the window, whose inner strips tell on which sides a
// large stage goes on. The template may leave out any part of the frame.
class IGMonoBG : public IGController
{
public:
    // Receives its picture (a platform::Texture); without one it keeps the last.
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void OnSkipController() override {}
    void ClearController() override;
    void FinalizeController() override {}
    platform::Routine Co_ReadyToViewChange(ControllerData data = {}) override { co_return; }
    platform::Routine Co_PlayIntroAnimation(ControllerData data = {}) override { co_return; }

    // Shows it in its own size, unless a picture has been received. None leaves what is shown.
    void ShowScenery(const platform::Sprite& scenery);
    void DrawEdge(bool isAnimated);
    // These look at cells of a large stage: nine of a column from this one downwards, nine of a row to the
    // right, and one alone. What lies on the stage's border or beyond counts for nothing.
    static bool IsEmptyLeftRight(int cell);
    static bool IsEmptyTopBottom(int cell);
    static bool IsEmptyTile(int cell);

private:
    using Piece = platform::OptionalRef<platform::SpriteRenderer>;

    void Show(const platform::Texture& picture);
    static void SetAlphaToInsideBG(const Piece& strip, bool isShown, float duration);

    Piece _center, _top, _bottom, _left, _right;
    Piece _insideTop, _insideBottom, _insideLeft, _insideRight;
    bool _hasPicture = false;
};
}
