// What is collected reaches the mission panel, and what that brings about.
#include "puzzle/hud/IGUIController.h"

#include "platform/time/Random.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/flights/IGBezier.h"
#include "puzzle/effects/flights/IGCollectObjectEffect.h"
#include "puzzle/effects/flow/IGMissionNotifyEffect.h"
#include "puzzle/effects/spreading/IGObstacleRemoveEffect.h"
#include "puzzle/hud/IGUiHelper.h"
#include "puzzle/hud/missions/IGMissionUI.h"
#include "puzzle/hud/top/IGTopUI.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
namespace
{
// The obstacles that hand out this kind, and are emptied when enough of it is collected.
std::optional<uint8_t> SourceOf(const MissionKind& kind)
{
    // A bubble is a block, but its source is an obstacle of another type, so the type has to be
    // translated here.
    if (ETileObjectAttr::IsBlock(kind.Attribute) && EBlockObjectSubType::IsBubble(kind.SubType))
        return EObstacleObjectType::WASHING_MACHINE;
    // These obstacles are their own source: what is collected and what is emptied share one type.
    if (ETileObjectAttr::IsObstacle(kind.Attribute) &&
        EObstacleObjectType::IsToEmptyMissionCompleted(kind.Type))
        return kind.Type;
    return std::nullopt;
}

// A position of exactly (0, 0) counts as not given, and the picture then starts at the cell of
// Index.
platform::Vec2 StartOfPicture(const RequestRemoveMissionCollectEffect& collected)
{
    return collected.EffectPosition != platform::Vec2{} ? collected.EffectPosition
                                                        : IGBaseEffect::CellPosition(collected.Index);
}

// A bee carries what goes to a goal.
bool FliesByItself(const MissionKind& kind)
{
    return ETileObjectAttr::IsBlock(kind.Attribute) && EBlockObjectType::IsGotoGoal(kind.Type);
}

// This is for the eye only: nothing waits until the picture has arrived.
void SendPicture(platform::Vec2 start, const IGMissionUI::Counter& counter, platform::Object& parent,
                 const std::function<void()>& onArrival)
{
    const EffectPiece picture(
        IGObjectPoolManager::it().Dequeue<IGBaseAnimationObject>(IGResources::FX_BLOCK_COLLECT, &parent));
    // With no piece from the pool there is no flight, but the arrival is still reported, so the
    // panel gulps all the same.
    if (!picture)
        return onArrival();
    picture.SetSprite("block", IGUiHelper::GetMissionIconName(counter.kind));
    // Pictures that leave together arrive one after another.
    const float time = picture.Play(ETileObjectAnimation::FX1_OBJECT_MOVE).length *
                       platform::Random::ForLooks().Range(1.0f, 1.35f);
    // The flight takes 1.0 to 1.35 times the clip's length, so a clip of 2 seconds gives 2 to 2.7
    // seconds. The callback holds copies of the picture and of onArrival, as it runs after this
    // function has returned.
    IGBezier::it().PlayBezier3(*picture.GetObject(),
                               {.Duration = time, .Start = start, .End = counter.position},
                               [picture, onArrival]
                               {
                                   IGBaseEffect::Enqueue(picture);
                                   onArrival();
                               });
}
}

// What obstacles hand out is counted when it has flown to the panel, all else at once. Either way the panel
// gulps it when it is there.
void IGUIController::ProcessRemoveMissionCollectEffect(const RequestRemoveMissionCollectEffect& collected)
{
    const MissionKind kind = MissionKind::Of(collected);
    IGMissionUI* panel = _topUI->CurrMissionUI();
    // The record is captured by value because an obstacle is counted only on arrival, when the
    // caller's reference may be gone.
    const auto count = [panel, kind, collected]
    {
        if (panel)
            panel->UpdateCollectMissionUI(kind, collected.Count, collected.IsCollect);
    };
    // A picture may land long after this method has returned, so the gulp is tied to the life of
    // the panel.
    const auto gulp = platform::WhileAlive(panel, [panel, kind] { panel->Gulp(kind); });
    // Each path hands this on or calls it once. It looks whether the source can be emptied before
    // it leaves the record that the removal is finished.
    const auto finish = [this, kind]
    {
        ProcessFinishedMissionObjectEmpty(kind);
        EngineExtension::CreateEntityData(FinishedRemoveMissionObjectEffect{});
    };

    if (ETileObjectAttr::IsObstacle(kind.Attribute) && EObstacleObjectType::IsShowMissionIcon(kind.Type))
    {
        // Without a panel the flight has no real goal and is given (0, 0). The effect is shown
        // nevertheless, because it carries finish.
        const platform::Vec2 place = panel ? panel->GetMissionItemPosition(kind) : platform::Vec2{};
        const auto arrive = [count, gulp]
        {
            count();
            gulp();
        };
        Effects().ShowEffect<IGCollectObjectEffect>(nullptr, finish, collected, place, arrive);
        // Going on would count and finish the same record a second time.
        return;
    }
    // There is no counter if the panel is missing or does not list this kind. Then nothing flies,
    // and what was collected is gulped at once.
    const auto counter = panel ? panel->FindCounter(kind) : std::nullopt;
    // Three cases: a collected kind with a counter sends a picture and gulps on its arrival; any
    // other collected kind gulps now; what was removed without being collected does not gulp. All
    // three go on to count and finish below.
    if (collected.IsCollect && counter && !FliesByItself(kind))
        SendPicture(StartOfPicture(collected), *counter, GetObject(), gulp);
    else if (collected.IsCollect)
        gulp();
    count();
    finish();
}

void IGUIController::ProcessFinishedMissionObjectEmpty(const MissionKind& kind)
{
    const auto type = SourceOf(kind);
    // A kind with no known remainder is taken as 1, so its source stays. With 0 left the source is
    // removed, with 1 left it is not. Several pieces may arrive after the goal is met, and the
    // IsPlaying check keeps them from starting the same removal again while it runs.
    if (type && kind.Remaining().value_or(1) < 1 && !IGObstacleRemoveEffect::IsPlaying(Effects(), *type))
        Effects().ShowEffect<IGObstacleRemoveEffect>(nullptr, {}, *type);
}

void IGUIController::HandleMissionNotifyRecords()
{
    // Shown before the hiding below, so if both are requested in one pass, the notice ends up
    // removed.
    ConsumeRecords<RequestShowMissionNotifyEffect>(
        [this](const RequestShowMissionNotifyEffect& notice)
        { Effects().ShowEffect<IGMissionNotifyEffect>(nullptr, {}, notice); });
    if (ConsumeRecords<RequestHideMissionNotifyEffect>() > 0)
        Effects().RemoveEffect<IGMissionNotifyEffect>();
}
}
