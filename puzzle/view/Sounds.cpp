#include "puzzle/view/Sounds.h"

#include "assets/sound/SoundManager.h"
#include "platform/scene/Global.h"
#include "platform/time/Time.h"
#include "puzzle/model/state/IGDataResult.h"

#include <map>
#include <utility>

namespace game
{
void PlaySfx(std::string_view sound)
{
    static platform::Global<std::map<std::string, int32_t>> lastFrames;
    const int32_t frame = platform::Time::Frame();
    const auto [last, isFirst] = lastFrames->try_emplace(std::string(sound), frame);
    if (isFirst || std::exchange(last->second, frame) != frame)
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

void StopStageMusic(bool isVersus)
{
    if (isVersus)
        return SoundManager::Instance().StopClip("bgm_blitz_ingame", ESOUND_TYPE::BGM);
    for (const char* music : {"bgm_ingame_normal", "bgm_ingame_hard", "bgm_ingame_veryhard"})
        SoundManager::Instance().StopClip(music, ESOUND_TYPE::BGM);
}
}
