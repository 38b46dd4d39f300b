/*
 * Swaps the board's camera for one inside an effect piece by copying its view and disabling it,
 * until Dispose enables it again.
 */
#include "puzzle/effects/cameras/IGCameraEffect.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/draw/Camera.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/EConfig.h"

namespace game
{
using platform::Camera;

Camera* IGCameraEffect::LookThrough(const EffectPiece& piece)
{
    Camera* board = Mono().GetParentController<IGMain>()->MainCamera();
    Camera* camera = piece ? piece.GetObject()->GetInChildren<Camera>() : nullptr;
    // A disabled board camera also gives null, so an effect that finds it resting takes nothing
    // over and later enables nothing.
    if (!board || !camera || !board->IsEnabled())
        return nullptr;

    piece.SetPosition(board->GetObject().WorldPosition());
    camera->depth = board->depth;
    camera->layers = board->layers;
    camera->background = board->background;
    camera->size = board->size;
    camera->fitsWidth = board->fitsWidth;
    board->SetEnabled(false);
    _boardCamera = board;
    return camera;
}

void IGCameraEffect::Dispose()
{
    // The reference is emptied first, so a second Dispose leaves the camera alone.
    if (Camera* board = std::exchange(_boardCamera, {}).Get())
        board->SetEnabled(true);
    IGBaseEffect::Dispose();
}
}
