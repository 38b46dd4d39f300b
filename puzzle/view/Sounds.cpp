#include "puzzle/view/Sounds.h"

#include "assets/sound/SoundManager.h"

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
}
