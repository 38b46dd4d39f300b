#include "puzzle/view/Sounds.h"

#include "assets/sound/SoundManager.h"
#include "platform/scene/Global.h"
#include "platform/sound/AudioChannel.h"
#include "platform/time/Time.h"
#include "puzzle/model/state/IGDataResult.h"

#include <algorithm>
#include <array>
#include <map>
#include <optional>
#include <utility>

namespace game
{
using platform::Time;

namespace
{
// C D E G A C, tuned as the music is: steps that are at home in the keys of all stages.
constexpr std::array SCALE{1.0f, 1.12246f, 1.25992f, 1.49831f, 1.68179f, 2.0f};
constexpr double APART = 0.08;     // Seconds between two starts of the same effect.
constexpr double SAME_STEP = 0.2;  // In seconds. A blast takes its ring of animals one after another.
constexpr double CLIMB_ENDS = 1.5; // Seconds without a match.
constexpr double FALL_ENDS = 0.15; // Seconds without a landing.

struct Climb
{
    double lastMatch = -CLIMB_ENDS;
    size_t step = 0;
};
platform::Global<Climb> climb;
platform::Global<std::optional<double>> lastLanding;

// A row of animals bursts within a tenth of a second: a sound for each would be a rattle, and a roar.
platform::AudioChannel* PlayApart(std::string_view sound)
{
    static platform::Global<std::map<std::string, double, std::less<>>> lastStarts;
    const auto last = lastStarts->find(sound);
    if (last != lastStarts->end() && Time::Now() - last->second < APART)
        return nullptr;
    lastStarts->insert_or_assign(std::string(sound), Time::Now());
    return SoundManager::Instance().Play(sound, ESOUND_TYPE::SFX);
}
}

void PlaySfx(std::string_view sound)
{
    PlayApart(sound);
}

void PlaySwap()
{
    *climb = {};
    PlaySfx("sfx_block_swap");
}

void PlayMatch()
{
    const double pause = Time::Now() - std::exchange(climb->lastMatch, Time::Now());
    if (pause >= CLIMB_ENDS)
        climb->step = 0;
    else if (pause > SAME_STEP)
        climb->step = std::min(climb->step + 1, SCALE.size() - 1);
    if (platform::AudioChannel* channel = PlayApart("sfx_block_match"))
        channel->SetPitch(channel->Pitch() * SCALE[climb->step]);
}

void PlayLanding()
{
    const std::optional<double> before = std::exchange(*lastLanding, Time::Now());
    if (!before || Time::Now() - *before >= FALL_ENDS)
        PlaySfx("sfx_block_drop");
}

void PlayBgm(std::string_view music)
{
    SoundManager::Instance().Play(music, ESOUND_TYPE::BGM);
}

void PlayStageMusic(bool isVersus)
{
    if (isVersus)
        return PlayBgm("bgm_blitz_ingame");
    const int difficulty = IGData::NonClearInfo::Get<int>("stage_difficulty");
    if (difficulty == 1)
        PlayBgm("bgm_ingame_hard");
    else if (difficulty == 2)
        PlayBgm("bgm_ingame_veryhard");
    else
        PlayBgm("bgm_ingame_normal");
}

void StopStageMusic(bool isVersus)
{
    if (isVersus)
        return SoundManager::Instance().StopClip("bgm_blitz_ingame", ESOUND_TYPE::BGM);
    for (const char* music : {"bgm_ingame_normal", "bgm_ingame_hard", "bgm_ingame_veryhard"})
        SoundManager::Instance().StopClip(music, ESOUND_TYPE::BGM);
}
}
