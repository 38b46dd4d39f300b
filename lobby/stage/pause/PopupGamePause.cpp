/*
 * Keeps two toggles in step with SoundSwitches, turns retry and quit into a ClickQuitButton
 * entity, and closes the menu by itself once the stage is cleared. The popup stores no sound
 * setting of its own: a tap flips the switch, and the toggle is then drawn from it. Retry and quit
 * differ just in the flag that the entity carries, and neither closes the menu.
 */
#include "lobby/stage/pause/PopupGamePause.h"

#include "framework/ui/controls/ToggleUI.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/settings/SoundSwitches.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/Sounds.h"

namespace game
{
FIELDS(PopupGamePause, BTN_Music, BTN_Sound, OnRetry, OnQuitStage, OnMusic, OnSound)
TEMPLATE(PopupGamePause, "Prefab/Popup/PopupGamePause")

void PopupGamePause::PrevOpen()
{
    QelPopup::PrevOpen();
    BTN_Music->SetOn(SoundSwitches::IsMusicOn());
    BTN_Sound->SetOn(SoundSwitches::AreEffectsOn());
}

// The blocks that still fell may have cleared the stage, which then isn't to be left. What stands on this
// goes first, or it would end unanswered.
void PopupGamePause::OnFrame()
{
    const bool isOnTop = PopupManager::Instance().topPopup() == this;
    if (isOnTop && IsReady() && IGData::State::HasState(IGData::State::CLEAR_GAME))
        Close();
}

void PopupGamePause::OnRetry()
{
    EngineExtension::CreateEntityData(ClickQuitButton{.IsRetry = true});
}

void PopupGamePause::OnQuitStage()
{
    EngineExtension::CreateEntityData(ClickQuitButton{.IsRetry = false});
}

void PopupGamePause::OnMusic()
{
    // Flipped before it is read, or the toggle would show the old state.
    SoundSwitches::FlipMusic();
    BTN_Music->SetOn(SoundSwitches::IsMusicOn());
    // Switching the music on also has to start the tune, and a versus game is told apart for that.
    if (SoundSwitches::IsMusicOn())
        PlayStageMusic(PlayedGame::Current().IsVersus());
}

void PopupGamePause::OnSound()
{
    SoundSwitches::FlipEffects();
    BTN_Sound->SetOn(SoundSwitches::AreEffectsOn());
}
}
