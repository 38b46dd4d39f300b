/*
 * Keeps the number of turns and draws it as two digit pictures, with a second pair for the old
 * number while it rolls. A changed count is stored and drawn first; then Roll picks a clip, and at
 * its end Fret adds the sound and the alarm for low counts. Changes that come from a skill play no
 * clip here but still report back with an entity.
 */
#include "puzzle/hud/top/IGTurnUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/Sounds.h"

namespace game
{
FIELDS(IGTurnUI, _imgPrevCount, _imgCurrCount, _imgPrevCountTensPlace, _imgCurrCountTensPlace, _imgNumber,
       _imgDangerNumber, _imgCover, fx, _imgCovers)

void IGTurnUI::Refresh(int turns)
{
    SetTurnCount(turns);
    ApplySkin(*_imgCover, _imgCovers);
    ApplySkin(*fx, _imgCovers);
}

void IGTurnUI::SetTurnCount(int count)
{
    _currTurnCount = count;
    DrawCount(count, *_imgCurrCountTensPlace, *_imgCurrCount);
}

void IGTurnUI::DrawCount(int count, platform::Picture& tens, platform::Picture& ones) const
{
    constexpr int MOST_SHOWN = 99;
    // The set of digits follows the real count, so both digits change their look from 3 downwards.
    const Digits& digits = count <= WARNING_DANGER_TURN_COUNT ? _imgDangerNumber : _imgNumber;
    // Keeps both indices within 0 to 9: 105 is drawn as 99, -1 as 00 and 7 as 07.
    const int shown = std::clamp(count, 0, MOST_SHOWN);
    tens.sprite = digits[shown / 10];
    ones.sprite = digits[shown % 10];
}

void IGTurnUI::ProcessChangedTurnCount(const Turn& change)
{
    // Stored before the animation starts, because Roll reads the new count from _currTurnCount.
    SetTurnCount(_currTurnCount + change.Count);
    PlayAnimator(USED_TURN_COUNT);
}

// No costume has a clip, and the board stands still until the skill hears that this is over.
void IGTurnUI::ProcessChangedTurnCount(const SkillTurnEffect& change)
{
    PlayAnimator(change.SubSkill ? PLAY_SUB_COSTUME_ANIMATION : PLAY_MAIN_COSTUME_ANIMATION);
    EngineExtension::CreateEntityData(FinishedSkillEffect{});
}

platform::Routine IGTurnUI::Co_PlayAnimator(int state, Completion completion)
{
    constexpr int PASSIVE_ITEM_TURNS = 2;
    switch (state)
    {
    case NONE:
        PlayAnimator("UI_turn_idle");
        break;
    case USED_TURN_COUNT:
    case USED_TURN_COUNT_WITH_ALERT:
        Roll();
        break;
    case ADD_CONTINUE_5_TURN_COUNT:
        PlaySfx("sfx_continue");
        // Takes the whole remaining number from the result instead of adding to the count shown.
        SetTurnCount(IGData::Result::RemainTurn);
        // The alarm clip starts only when the first clip has ended.
        PlayAnimator("UI_turn_create", [this] { PlayAnimator("UI_turn_alarm"); });
        break;
    case ADD_PASSIVE_ITEM_TURN_COUNT:
        // Reckoned from the initial turns, not from the present count, so playing this twice
        // doesn't add the turns twice.
        SetTurnCount(IGData::Result::InitialTurn + PASSIVE_ITEM_TURNS);
        PlayAnimator("UI_turn_create", std::move(completion));
        break;
    default:
        break;
    }
    co_return;
}

// The clips that end in 1 roll the ones alone, those in 2 both digits.
void IGTurnUI::Roll()
{
    const int count = _currTurnCount;
    // The old number is taken to be one more than the new, whatever the real change was.
    DrawCount(count + 1, *_imgPrevCountTensPlace, *_imgPrevCount);
    // True at 10 and from 3 downwards; 9 to 4 roll with the plain clip.
    const bool isAlarm = count <= WARNING_DANGER_TURN_COUNT || count == WARNING_ANXIOUS_TURN_COUNT;
    // From 13 to 12 the tens stay 1 and the clip ends in 1; from 10 to 9 they change and it ends
    // in 2. Sprites are compared, not numbers, so the change of digit set from 4 to 3 can count as
    // well.
    const bool keepsTens = _imgPrevCountTensPlace->sprite == *_imgCurrCountTensPlace->sprite;
    const std::string clip = isAlarm ? "UI_turn_count_alarm" : "UI_turn_count";
    // The count is copied into the callback, so Fret judges the number that this clip rolled to,
    // even if it has changed since.
    PlayAnimator(clip + (keepsTens ? '1' : '2'), [this, count] { Fret(count); });
}

void IGTurnUI::Fret(int count)
{
    // Sounds only on reaching 10 or 3, not at each turn below them.
    if (count == WARNING_DANGER_TURN_COUNT || count == WARNING_ANXIOUS_TURN_COUNT)
        PlaySfx("sfx_turn_low");
    // From 10 to 4 the milder alarm plays, from 3 downwards the stronger one; above 10 nothing
    // follows the roll.
    if (count <= WARNING_ANXIOUS_TURN_COUNT)
        PlayAnimator(count <= WARNING_DANGER_TURN_COUNT ? "UI_turn_alarm2" : "UI_turn_alarm");
}
}
