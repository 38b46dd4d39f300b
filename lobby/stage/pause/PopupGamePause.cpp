#include "lobby/stage/pause/PopupGamePause.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"
#include "framework/ui/controls/ToggleUI.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/Sounds.h"
#include "versus/match/BlitzManager.h"

namespace game
{
FIELDS(PopupGamePause, BTN_Music, BTN_Sound, OnRetry, OnQuitStage, OnMusic, OnSound)
TEMPLATE(PopupGamePause, "Prefab/Popup/PopupGamePause")

namespace
{
constexpr std::string_view MUSIC = "BGM";
constexpr std::string_view SOUND = "SFX";

// Whether it is on now.
bool Flip(std::string_view setting, ToggleUI& shown)
{
    const bool isOn = !UserConfig::Instance().GetKey<bool>(setting);
    UserConfig::Instance().SetKey(setting, isOn);
    shown.SetOn(isOn);
    return isOn;
}
}

void PopupGamePause::PrevOpen()
{
    QelPopup::PrevOpen();
    BTN_Music->SetOn(UserConfig::Instance().GetKey<bool>(MUSIC));
    BTN_Sound->SetOn(UserConfig::Instance().GetKey<bool>(SOUND));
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
    const bool isOn = Flip(MUSIC, *BTN_Music);
    SoundManager::Instance().SetMuteBGM(!isOn);
    if (isOn)
        PlayStageMusic(!BlitzManager::Instance().CurrentTopic().Topic.empty());
}

void PopupGamePause::OnSound()
{
    SoundManager::Instance().SetMuteSFX(!Flip(SOUND, *BTN_Sound));
}
}
