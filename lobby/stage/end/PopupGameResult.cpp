/*
 * Shows the stars, the score and the extra points of a cleared stage. PrevOpen starts the music,
 * the counting score, the row of stars and the figure together, and PostOpen adds the
 * congratulation once the popup is open. CountUp and Co_ShowStars run side by side and share only
 * the delay before they begin. On the way out PrevClose stops the result sound and has the clear
 * reward parsed.
 */
#include "lobby/stage/end/PopupGameResult.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/rewards/RewardData.h"
#include "lobby/stage/SubRewardPopup.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "puzzle/hud/IGUiHelper.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/Sounds.h"
#include "server/statics/shop/EItemType.h"
#include "shell/curtain/SceneLoading.h"
#include "shell/rewards/GrantedRewards.h"

namespace game
{
using namespace platform;

FIELDS(PopupGameResult, OBJ_Stars, _skelConGratulation, _skelCharacter, TXT_Title, TXT_Score, OBJ_SubRewrd)
TEMPLATE(PopupGameResult, "Prefab/Popup/PopupGameResult/PopupGameResult")

namespace
{
// Used by the score and the stars alike, so that both begin at the same moment.
constexpr float BEFORE_STARS = 0.5f;
constexpr float BETWEEN_STARS = 0.2f;

int TakeRecommendPoints()
{
    // The first reward of this type with a count above zero is returned and the rest are ignored;
    // without one the answer is 0.
    for (const RewardData& reward : TakeGranted())
    {
        if (reward.reward_sub == EItemType::EVENT_RECOMMEND_POINT && reward.reward_count > 0)
            return reward.reward_count;
    }
    return 0;
}

// The score grows while the stars are stamped.
void CountUp(Label& label, int64_t score)
{
    constexpr float COUNTING = 0.9f;
    const auto swell = [&label]
    {
        Tween::Sequence()
            .Append(Tween::Scale(label.GetObject(), 1.16f, 0.07f).SetEase(Ease::OUT_QUAD))
            .Append(Tween::Scale(label.GetObject(), 1, 0.25f).SetEase(Ease::OUT_BACK));
    };
    // Half of 12345 is cut to "6,172". The end writes the score itself, because a float can't hold
    // every large whole number and the last figure could be off.
    const auto write = [&label, score](float part)
    { label.text = Format("{0:#,##0}", part < 1 ? static_cast<int64_t>(score * part) : score); };
    // Shows 0 during the delay, when the tween hasn't written anything yet.
    write(0);
    // Counting runs from 0.5 to 1.4 seconds. Stars land at 0.5, 0.7 and 0.9, so the number is
    // still growing when the third one comes.
    Tween::Number(0, 1, COUNTING, write).SetDelay(BEFORE_STARS).SetOwner(label.GetObject()).OnComplete(swell);
}

void Enter(Skeleton& figure)
{
    figure.GetObject().SetActive(true);
    figure.Play("start", false);
    figure.Queue("idle", true);
}
}

void PopupGameResult::PrevOpen()
{
    QelPopup::PrevOpen();
    StopStageMusic();
    PlayBgm("bgm_result_lastquib"); // It plays on, unless he has skipped the bonus time.
    // Held within the number of star objects, because Co_ShowStars uses it to index them. It has
    // to be set before that routine starts.
    _clearStarCount = std::clamp<int>(GetParam<int>(KEY_STAR_COUNT), 0, std::ssize(OBJ_Stars));
    TXT_Title->text = IGUiHelper::GetStageTitle();
    CountUp(*TXT_Score, IGData::Result::Score.Get());
    StartRoutine(Co_ShowStars());
    Enter(*_skelCharacter);

    OBJ_SubRewrd->ShowPoints(TakeRecommendPoints());
}

void PopupGameResult::PostOpen()
{
    // The skin's name is itself a localized text, so the lettering can differ by language.
    _skelConGratulation->SetSkin(ProjectExtensions::Locale("RESULT_LETTERING"));
    Enter(*_skelConGratulation);
}

// The curtain falls over it, so that the board doesn't come back into view.
void PopupGameResult::Exit()
{
    SceneLoading::ShowAsync();
    Close();
}

void PopupGameResult::PrevClose()
{
    SoundManager::Instance().StopClip("sfx_in_result", ESOUND_TYPE::SFX);
    IGData::Result::ParseClearReward();
}

Routine PopupGameResult::Co_ShowStars()
{
    // One sound is chosen by the number of stars and played once, ahead of the delay; the loop
    // below adds none of its own.
    PlaySound(Format("sfx_result_star_{0}", _clearStarCount));
    co_await Seconds(BEFORE_STARS);
    for (int star = 0; star < _clearStarCount; ++star)
    {
        OBJ_Stars[star]->Play("OBJ_Stars_play");
        co_await Seconds(BETWEEN_STARS);
    }
}
}
