#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace platform
{
class Camera;
class Canvas;
class UiRect;
}

namespace game
{
class IGBalanceUI;
class IGBaseUI;
class IGBlindUI;
class IGClearAnimationUI;
class IGClearCoinUI;
class IGClearRewardUI;
class IGInfoUI;
class IGItemGuideTopUI;
class IGItemGuideUI;
class IGItemUI;
class IGScoreUI;
class IGShuffleUI;
class IGSkillCharacterUI;
class IGSkillUI;
class IGSkipButtonUI;
class IGTopUI;
class IGTurnUI;
class IGUseSkillPopUI;
struct MissionKind;
struct RequestRemoveMissionCollectEffect;
struct RequestSkillFocusEffect;

// The HUD around the board. It builds its parts once, readies them for each game, and each frame turns the
// records of buttons and rules into calls on them, into effects and into popups.
class IGUIController : public IGViewController
{
public:
    static constexpr std::string_view PATH = "Prefab/InGame/IGUIController";

    void InitializeController(IMatch3GameController* parent) override;
    void ReadyToStartGame(const ControllerData& data = {}) override; // Hides all parts.
    platform::Routine Co_PlayIntroAnimation(ControllerData data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void OnSkipController() override {}
    void ClearController() override;
    void FinalizeController() override { ClearController(); }

    // ---- Parts
    IGTopUI& TopUI() const { return *_topUI; }
    IGTurnUI& TurnUI() const { return *_turnUI; }
    IGItemUI& ItemUI() const { return *_itemUI; }
    IGClearAnimationUI& ClearAnimationUI() const { return *_clearAnimationUI; }
    IGSkipButtonUI& SkipBonusTimeUI() const { return *_skipBonusTimeUI; }
    IGBlindUI& BackgroundDimmedUI() const { return *_backgroundDimmedUI; } // Lies behind the bars.

    // No game shows these. Whoever wants one makes it with IGBaseUI::ShowUI and puts it here.
    platform::Ref<IGSkillUI> UserSkillUI;
    platform::Ref<IGUseSkillPopUI> SkillPopUI;
    platform::Ref<IGSkillCharacterUI> SkillCharacterUI;
    platform::Ref<IGInfoUI> InfoUI;
    platform::Ref<IGClearRewardUI> ClearRewardUI;
    platform::Ref<IGClearCoinUI> ClearCoinUI;

    // The game ends while the player aims an item or a skill.
    void HideItemPopUI();

    // ---- Where they stand
    platform::Camera* RenderCamera() const;
    void SetRenderCamera(platform::Camera* camera);

    platform::UiRect& RtCanvasTop() const { return *_rtCanvasTop; }
    platform::UiRect& RtCanvasBL() const { return *_rtCanvasBL; }
    platform::UiRect& RtCanvasBR() const { return *_rtCanvasBR; }
    platform::UiRect& RtCanvasFullScreen() const { return *_rtCanvasFullScreen; }
    platform::UiRect& RtCanvasBackground() const { return *_rtCanvasBackground; }

    // ---- Given by the interface, not used by the game
    IGScoreUI& ScoreUI() const { return *_scoreUI; }
    IGItemGuideUI& ItemGuideUI() const { return *_itemGuideUI; }
    IGItemGuideTopUI& ItemGuideTopUI() const { return *_itemGuideTopUI; }
    IGShuffleUI& ShuffleUI() const { return *_shuffleUI; }
    IGBlindUI& BlindUI() const { return *_blindUI; }
    IGBalanceUI& BalanceUI() const { return *_balanceUI; }
    platform::Canvas& Canvas() const { return *_canvas; }

private:
    template <class T>
    T* AddPart(platform::Object& parent);

    // ---- HudRecords.cpp
    void HandleMenuRecords();
    void HandleCounterRecords();
    void HandleBoardRecords();
    void ProcessToCameraShake(uint8_t type);
    void ProcessShowShuffleUI(bool isBySkill);

    // ---- HudItems.cpp
    void HandleItemRecords();
    platform::Routine ProcessShowItemGuideUI(int itemId);
    void OfferItem(int itemId);
    void ShowItemGuide(int itemId);
    platform::Routine ProcessUseItem(int index, int itemId);
    void ProcessHideItemGuideUI();

    // ---- HudMissions.cpp
    void ProcessRemoveMissionCollectEffect(const RequestRemoveMissionCollectEffect& collected);
    void ProcessFinishedMissionObjectEmpty(const MissionKind& kind);
    void HandleMissionNotifyRecords();

    // ---- HudSkills.cpp
    void HandleSkillButtonRecords();
    void HandleSkillTargetRecords();
    void ProcessToSkillEnd();
    void ProcessShowSkillFocusEffect(const RequestSkillFocusEffect& focus);
    void ProcessShowUseSkillPopUI();
    void ProcessHideUseSkillPopUI();
    void RemoveTargetMarks();

    // ---- HudVersus.cpp
    void HandleVersusRecords();
    void ShowVersusTime(int seconds);
    void FitVersusTopBar();

    platform::Ref<platform::Canvas> _canvas;
    platform::Ref<platform::UiRect> _rtCanvasTop;
    platform::Ref<platform::UiRect> _rtCanvasBL;
    platform::Ref<platform::UiRect> _rtCanvasBR;
    platform::Ref<platform::UiRect> _rtCanvasFullScreen;
    platform::Ref<platform::UiRect> _rtCanvasBackground;

    IGTopUI* _topUI = nullptr;
    IGScoreUI* _scoreUI = nullptr;
    IGTurnUI* _turnUI = nullptr;
    IGItemUI* _itemUI = nullptr;
    IGItemGuideUI* _itemGuideUI = nullptr;
    IGItemGuideTopUI* _itemGuideTopUI = nullptr;
    IGClearAnimationUI* _clearAnimationUI = nullptr;
    IGSkipButtonUI* _skipBonusTimeUI = nullptr;
    IGShuffleUI* _shuffleUI = nullptr;
    IGBlindUI* _blindUI = nullptr;
    IGBlindUI* _backgroundDimmedUI = nullptr;
    IGBalanceUI* _balanceUI = nullptr;
    std::vector<IGBaseUI*> _parts; // All of the parts above.

    bool _isVersusTopBarFitted = false;
    bool _isDanger = false; // The time of a versus game is running out.
};
}
