/*
 * Sets up the popup from which a stage is started or retried, and sees to it that leaving shows
 * nothing unfinished behind it. PrevOpen first fixes the stage number, the retry flag, the loaded
 * stage data and the streak, on which the methods that fill the popup build. A successful start
 * leaves a StageStart under KEY_START, where StartOf finds it. _isDecided bars a second choice,
 * and _isLeaving tells OnDestroyed that the curtain may still have to be opened.
 */
#include "lobby/stage/start/PopupGameStart.h"

#include "events/league/TopLeagueHelper.h"
#include "events/recommend/RPEventHelper.h"
#include "events/streak/WinningHelper.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/rewards/RewardData.h"
#include "framework/ui/rewards/RibbonEffect.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/scene/NextStage.h"
#include "lobby/stage/SubRewardPopup.h"
#include "lobby/stage/start/GameItemFragment.h"
#include "lobby/stage/start/StartBatch.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiRect.h"
#include "puzzle/hud/missions/GameMissionFragment.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/model/ServerModel.h"
#include "server/records/events/OStageClear.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/Statics.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/shop/EItemType.h"
#include "server/statics/shop/Item.h"
#include "server/statics/stages/Stage.h"
#include "services/ads/AdManager.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/curtain/SceneLoading.h"
#include "tutorial/TutorialManager.h"

#include <limits>

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;
using ServerStatics::Item;

FIELDS(PopupGameStart, IMG_CloseButton, IMG_MainBG, IMG_InnerBG, IMG_Emblem, Panel, Emblem, Well, Img_Title,
       TXT_StageNum, _toggleStageGroupList, OBJ_StageGroupToggle, OBJ_SubRewrd, OBJ_GameMission, Caption,
       TXT_Items, ItemWell, _pals, OBJ_Item, BTN_Start, TXT_Start, BTN_WatchAdStart, BTN_NoAdStart, BTN_Close,
       OnStageGroupChange)
TEMPLATE(PopupGameStart, "Prefab/Popup/PopupGameStart/PopupGameStart")

namespace
{
constexpr std::string_view STAGE_GROUP = "stage_group";
constexpr float HARD_TITLE_RAISE = 16;
constexpr float ITEM_ROW = 168;

// The day's first clear earns more than those after it.
int RecommendPointsOfNextClear()
{
    constexpr int FIRST_CLEAR_GRADE = 1;
    constexpr int LATER_CLEAR_GRADE = 10;
    const auto clears = ServerModel::Instance().o_stage_clear();
    const bool isFirst = QelExtensionMethod::ToInt(clears->today_cleared()) < 1;
    const auto rows = ServerStatics::EventReward::GetRewardDicById(EEventID::RECOMMEND_POINT_EVENT);
    // The grade picks the reward row: with 0 clears today it is 1, with 3 it is 10. If the event
    // has no such row, the clear counts for 0 points.
    const auto* row = rows.Find(isFirst ? FIRST_CLEAR_GRADE : LATER_CLEAR_GRADE);
    return row ? RewardData((*row)->reward_items1).reward_count : 0;
}
}

// Empty if there is no result or no KEY_START in it, which is how a caller tells a popup that was
// merely closed from a paid start.
std::optional<StageStart> PopupGameStart::StartOf(const HashtablePtr& result)
{
    return result ? result->Read<StageStart>(KEY_START) : std::nullopt;
}

void PopupGameStart::PrevOpen()
{
    QelPopup::PrevOpen();
    BTN_Close->GetObject().SetActive(!StartBatch::IsFreeStage());
    // A stage number that was passed in goes before the current stage, but a playable league
    // overrides both: with 12 passed in and the league at 40, it is 40.
    _stageNumber =
        HasParam(KEY_STAGE_NUMBER) ? GetParam<int>(KEY_STAGE_NUMBER) : ServerModel::Instance().currentStage();
    if (TopLeagueHelper::IsPlayAble())
        _stageNumber = TopLeagueHelper::GetPlayStage();
    _isRetry = GetParam<bool>(KEY_RETRY);
    // May be null, so its users check it before they read missions or the stage number.
    _targetStageData = IGData::StageData();
    // Capped here, while Pay later compares it with the streak as it then stands.
    _winCnt = std::min(WinningHelper::MAX_WIN_COUNT, WinningHelper::GetWinCnt());

    ShowStage();
    SetUI();
    ShowStartButtons();
    ShowStageGroup();
}

void PopupGameStart::LastOpen()
{
    QelPopup::LastOpen();
    TutorialManager::Instance().CheckTutorial(TutorialManager::StartType::PoupGameStart,
                                              ServerModel::Instance().currentStage(), true);
}

// Ignored once a start is under way. On a retry that can go back to the lobby, the curtain closes
// first; in all other cases the popup simply closes.
void PopupGameStart::Exit()
{
    if (_isDecided)
        return;
    if (!_isRetry || !LobbyScene::Instance()->CanChangeTo(EScene::LOBBY))
        return Close();
    // Bars a start while the curtain is closing.
    _isDecided = true;
    StartRoutine(Co_LeaveUnseen());
}

// It stays until the curtain has closed over it, for the page or the board behind it would flash up.
Routine PopupGameStart::Co_LeaveUnseen()
{
    // The exchange empties _closeSound, so the sound is heard now, before the curtain, and isn't
    // there to be played again on closing.
    PlaySound(std::exchange(_closeSound, {}));
    _isLeaving = true;
    co_await SceneLoading::Show();
    Close(true, false);
}

// If all popups are cleared before it has closed, nobody else opens the curtain again.
void PopupGameStart::OnDestroyed()
{
    // After an ordinary close isClosed is true, and the curtain is left to whatever comes next.
    if (_isLeaving && !isClosed())
        SceneLoading::HideAsync();
}

void PopupGameStart::ShowStage()
{
    const auto stage =
        ServerStatics::StageExtension::GetStageByGroupId(Statics::Instance().stage, _stageNumber);
    // For an unknown stage the skins and the title stay as the prefab has them.
    if (!stage)
        return;
    // Difficulty is used as an index, so it is kept within the titles: with three of them, 5
    // becomes 2 and -1 becomes 0.
    const int difficulty = std::clamp<int>(stage->difficulty, 0, std::ssize(TXT_StageNum) - 1);
    IGData::NonClearInfo::Set("stage_difficulty", difficulty);
    ApplySkin(*Panel, IMG_MainBG);
    ApplySkin(*BTN_Close, IMG_CloseButton);
    ApplySkin(*Emblem, IMG_Emblem);
    for (const Ref<Picture>& well : Well)
        ApplyScenery(*well, IMG_InnerBG, _stageNumber);

    // Just the label of this difficulty is switched on and none is switched off, so the prefab has
    // to keep them hidden.
    Label& title = *TXT_StageNum[difficulty];
    title.text = Format(TopLeagueHelper::IsPlayAble() ? "LEAGUE {0}" : "STAGE {0}", _stageNumber);
    title.GetObject().SetActive(true);
    // The ribbon takes its skin from the difficulty, and all but the lowest one raise the title.
    Img_Title->SetData(&title.GetRect(), static_cast<RibbonEffect::RibbonShoadwSkinType>(difficulty),
                       difficulty == 0 ? 0 : HARD_TITLE_RAISE);
}

void PopupGameStart::SetUI()
{
    const bool inLobby = !_isRetry;
    // On a retry the bar shows hearts alone, without background, coins or plus. It is kept because
    // PlayHeartMotion needs it later.
    _goodsTopUI =
        &GoodsTopUI::AddTo(*this, {.background = inLobby, .heart = true, .coin = inLobby, .plus = inLobby});
    SetRPUI();
    SetMissionIcon();
    SetItems();
    if (_isRetry)
        ShowDefeat();
    TXT_Start->text = Locale(_isRetry ? "BT_RETRY" : "BT_GAME_START");
}

void PopupGameStart::SetRPUI()
{
    // Points show just while the event is playing and its state is known. Otherwise 0 is passed,
    // and there is no need to register for OnNewSecond.
    const bool counts = EventController::IsPlaying(RPEventHelper::EVENT_ID) && RPEventHelper::IsKnown();
    OBJ_SubRewrd->ShowPoints(counts ? RecommendPointsOfNextClear() : 0);
    if (counts)
        QelAppController::Instance().Register(*this);
}

// The contest may end while he chooses his items.
void PopupGameStart::OnNewSecond()
{
    if (!EventController::IsPlaying(RPEventHelper::EVENT_ID))
        OBJ_SubRewrd->ShowPoints(0);
}

// Also called after the stage's variant has changed, since that can bring other missions.
void PopupGameStart::SetMissionIcon()
{
    if (_targetStageData)
        OBJ_GameMission->UpdateMission(FindMissionTargets(*_targetStageData), false);
}

// The animals fret, the sky has darkened, and items promise help.
void PopupGameStart::ShowDefeat()
{
    constexpr Color DUSK{0.66f, 0.6f, 0.86f, 1};
    for (const Ref<Animator>& pal : _pals)
        pal->Play("fret");
    for (const Ref<Picture>& well : Well)
        well->SetColor(DUSK);
    Caption->text = Locale("GAME_START_AGAIN");
}

// The first stages are too early for any item, and the popup is shorter by their row.
void PopupGameStart::SetItems()
{
    // Finds the earliest unlock: with items at 9, 12 and 15 it is 9, so stage 8 is early and stage
    // 9 isn't. It starts at the maximum so that the first item replaces it.
    int first = std::numeric_limits<int>::max();
    for (const auto& item : Item::ItemListByCategory(Item::ECategory::PASSIVE))
        first = std::min<int>(first, item->unlock_stage);
    const bool isEarly = ServerModel::Instance().currentStage() < first;
    if (!isEarly)
    {
        TXT_Items->text = Locale(_isRetry ? "GAME_START_HELP" : "GAME_START_ITEMS");
        return;
    }
    TXT_Items->text = Locale("GAME_START_NO_ITEMS", first);
    // Unseen, but there for those who look for a slot.
    OBJ_Item->GetObject().SetScale(0);
    // The well and the card around it lose the same height, or a gap of one row would remain: a
    // card of 900 becomes 732.
    ItemWell->SetSize(1, ItemWell->Height() - ITEM_ROW);
    UiRect& card = UiRect::On(*_bg);
    card.SetSize(1, card.Height() - ITEM_ROW);
}

void PopupGameStart::ShowStartButtons()
{
    _itemAd = AdManager::Instance().GetAdByPlacement(AD_PLACEMENT::POPUP_GAME_START_EQUIP_PLUS_MOVE);
    // While the item is endless, it comes along without an ad.
    const bool isEndless = ServerDatas::AdventureItem::TryGetItemById(EItemType::INFINITE_PAWN) != nullptr;
    // What an ad has earned stays to be used, also while no other ad is offered.
    const bool offersAd = (_itemAd || StartBatch::HasFreeItem()) && !_isRetry && !isEndless;
    if (offersAd)
        AdManager::Instance().SendLogByExposeAd(_itemAd);
    // One flag drives all three, so he sees either the plain start button or the pair with and
    // without an ad.
    BTN_WatchAdStart->GetObject().SetActive(offersAd);
    BTN_NoAdStart->GetObject().SetActive(offersAd);
    BTN_Start->GetObject().SetActive(!offersAd);
}

// ---- The stage's variants, for those who tune them

void PopupGameStart::ShowStageGroup()
{
    if (IGData::NonClearInfo::Has<std::string>(STAGE_GROUP))
    {
        const auto group = IGData::NonClearInfo::Get<std::string>(STAGE_GROUP);
        // Set quietly, as this merely shows the stored group. A reported change would load the
        // stage anew through OnStageGroupChange.
        _toggleStageGroupList[0]->SetQuietly(group == "a");
        _toggleStageGroupList[1]->SetQuietly(group == "b");
    }
    OBJ_StageGroupToggle->SetActive(false);
}

void PopupGameStart::OnStageGroupChange()
{
    // With no toggle on, or no stage loaded, the group stays as it is.
    const auto chosen =
        std::ranges::find_if(_toggleStageGroupList, [](const Ref<Toggle>& toggle) { return *toggle->isOn; });
    if (chosen == _toggleStageGroupList.end() || !_targetStageData)
        return;
    const std::string& label = (*chosen)->GetObject().GetInChildren<Label>(true)->text;
    // The first letter of the label is the group, in the form that ShowStageGroup compares with
    // "a" and "b".
    IGData::NonClearInfo::Set(STAGE_GROUP, label.substr(0, 1));
    // The group is stored before the stage is loaded, and the data is fetched afterwards, for the
    // old pointer still belongs to the stage as it was before.
    NextStage::Load(_targetStageData->StageNum);
    _targetStageData = IGData::StageData();
    SetMissionIcon();
}
}
