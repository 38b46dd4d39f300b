/*
 * Asks the stage's state first, and the scene only if that denies.
 */
#include "puzzle/ports/VersusPort.h"

#include "framework/core/settings/EScene.h"
#include "puzzle/model/state/IGDataPort.h"

namespace game
{
bool IsVersusGame()
{
    return IGDataPort::Current().IsVersusPlaying() || EScene::IsBlitzModeScene();
}
}
