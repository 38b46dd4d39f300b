#include "puzzle/view/Sounds.h"

#include "assets/sound/SoundManager.h"
#include "puzzle/model/IGDataResult.h"

namespace game
{
void PlaySfx(std::string_view sound)
{
    SoundManager::Instance().Play(sound, ESOUND_TYPE::SFX);
}

void PlayBgm(std::string_view music)
{
    SoundManager::Instance().Play(music, ESOUND_TYPE::BGM);
}

void PlayStageMusic(bool isVersus)
{
    const int difficulty = IGData::NonClearInfo::Get<int>("stage_difficulty");
    if (difficulty == 1)
        PlayBgm("bgm_ingame_hard");
    else if (difficulty == 2)
        PlayBgm("bgm_ingame_veryhard");
    else
        PlayBgm(isVersus ? "bgm_blitz_ingame" : "bgm_ingame_normal");
}
}
