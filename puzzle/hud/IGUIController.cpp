#include "puzzle/hud/IGUIController.h"

#include "assets/objects/ObjectCreator.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/effects/moves/IGMatchEdgeEffect.h"
#include "puzzle/effects/spreading/IGObstacleRemoveEffect.h"
#include "puzzle/hud/clear/IGClearAnimationUI.h"
#include "puzzle/hud/clear/IGSkipButtonUI.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/ConsumeRecords.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/IGDataGame.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/records/View.h"
#include "puzzle/view/ESortingLayer.h"

namespace game
{
void IGUIController::InitializeController(IMatch3GameController* parent)
{
    IGViewController::InitializeController(parent);
    _turnUI = &ObjectCreator::CreateObj<IGTurnUI>(&GetObject(), ESortingLayer::L_INGAME_UI);
    _skipBonusTimeUI = &ObjectCreator::CreateObj<IGSkipButtonUI>(&GetObject(), ESortingLayer::L_INGAME_UI);
    _clearAnimationUI =
        &ObjectCreator::CreateObj<IGClearAnimationUI>(&GetObject(), ESortingLayer::L_INGAME_UI);
    _turnUI->GetObject().SetPosition({360, 1160});
    _turnUI->GetObject().SetActive(false);
}

void IGUIController::AdvanceTime(float)
{
    ConsumeRecords<RequestRemoveMissionCollectEffect>(
        [this](const RequestRemoveMissionCollectEffect& collected)
        {
            if (collected.IsCollect)
                EngineExtension::CreateEntityData(Score(EScore::MISSION_OBJECT));
            const bool isBubble = collected.Attribute == ETileObjectAttr::BLOCK &&
                                  EBlockObjectSubType::IsBubble(collected.SubType);
            const uint8_t type = isBubble ? EObstacleObjectType::WASHING_MACHINE : collected.Type;
            if (collected.Count < 1 && (isBubble || collected.Attribute == ETileObjectAttr::OBSTACLE) &&
                EObstacleObjectType::IsToEmptyMissionCompleted(type) &&
                !IGObstacleRemoveEffect::IsPlaying(Effects(), type))
                Effects().ShowEffect<IGObstacleRemoveEffect>(nullptr, {}, type);
            EngineExtension::CreateEntityData(FinishedRemoveMissionObjectEffect{});
        });
    ConsumeRecords<SkillTurnEffect>([](auto&) { EngineExtension::CreateEntityData(FinishedSkillEffect{}); });
    ConsumeRecords<FinishedSkill>([](auto&) { IGData::State::RemoveState(IGData::State::SELECT_SKILL); });
    ConsumeRecords<RequestSkillFocusEffect>([this](auto& focus)
                                            { focus.Dispose(Mono().SharedIndexBuffer()); });
    if (ConsumeRecords<RequestHideHintEdgeEffect>() > 0)
        Effects().RemoveEffect<IGMatchEdgeEffect>();

    ConsumeRecords<ChangedScore>();
    ConsumeRecords<ChangedTime>();
    ConsumeRecords<CostTurnEffect>();
    ConsumeRecords<BonusTurnEffect>();
    ConsumeRecords<ShowSkillCastEffect>();
    ConsumeRecords<RequestCharacterSkillEffect>();
    ConsumeRecords<ShowShuffleUI>();
    ConsumeRecords<ShowCameraShakeEX>();
    ConsumeRecords<ClickPauseButton>();
    ConsumeRecords<RequestShowMissionNotifyEffect>();
    ConsumeRecords<RequestHideMissionNotifyEffect>();
}
}
