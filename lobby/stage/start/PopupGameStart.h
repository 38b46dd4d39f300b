#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/popups/ScreenCover.h"
#include "puzzle/hud/DifficultySkin.h"
#include "puzzle/ports/StageStart.h"
#include "server/statics/shop/Advertisement.h"
#include "shell/bars/HeldAttr.h"

namespace platform
{
class Animator;
class Label;
class Picture;
class UiRect;
}

namespace game
{
class GameItemFragment;
class GameMissionFragment;
class GoodsTopUI;
class RibbonEffect;
class SubRewardPopup;
struct StageData;

// Stands before each stage: shows its goals, lets the player choose items, and pays for the start.
//
// Whoever opened it asks StartOf what came of it. What it shows is in PopupGameStart.cpp, the way into the
// stage in GameStartPayment.cpp.
class PopupGameStart final : public QelPopup, public BaseController, public ISecondUpdatable
{
public:
    // Without it, the player's current one.
    static constexpr std::string_view KEY_STAGE_NUMBER = "stage_number";
    static constexpr std::string_view KEY_RETRY = "retry"; // If true, he has just lost it.
    static constexpr std::string_view KEY_START = "start"; // A StageStart, once the stage is paid for.
    static std::optional<StageStart> StartOf(const HashtablePtr& result); // None if the player has left.

    void PrevOpen() override;
    void LastOpen() override;
    void PostClose() override;
    void OnDestroyed() override;
    void Exit() override;
    // Who tries again stays in the game, whose goals follow.
    bool IsFollowed() const override { return _isRetry && HasParam(KEY_START); }
    void OnButtonEvent(platform::Button& button) override;
    void OnNewSecond() override; // Heard only while it promises points for a clear.

    void StartGame();
    void ShowHeartLack();
    void OnStageGroupChange();

private:
    void ShowStage();
    void SetUI();
    void SetRPUI();
    void SetMissionIcon();
    void SetItems();
    void ShowDefeat();
    void ShowStartButtons();
    void ShowStageGroup();
    platform::Routine Co_LeaveUnseen();

    void OnStart();
    void OnWatchAdStart();
    void OnNoAdStart();
    platform::Routine Co_StartWithAdItem();
    void Pay(const platform::JsonNode& items, bool reportsLastGame);
    void OnStartRefused();
    void PlayHeartMotion();
    static bool CanPayHeart();

    platform::Ref<GoodsTopUI> _goodsTopUI;
    DifficultySkin IMG_CloseButton;
    DifficultySkin IMG_MainBG;
    DifficultySkin IMG_InnerBG;
    DifficultySkin IMG_Emblem;
    platform::Ref<platform::Picture> Panel;
    platform::Ref<platform::Picture> Emblem;
    std::vector<platform::Ref<platform::Picture>> Well;
    platform::Ref<RibbonEffect> Img_Title;
    std::array<platform::Ref<platform::Label>, 3> TXT_StageNum; // One for each difficulty.
    std::array<platform::Ref<platform::Toggle>, 2> _toggleStageGroupList;
    platform::Ref<platform::Object> OBJ_StageGroupToggle;
    platform::Ref<SubRewardPopup> OBJ_SubRewrd;
    platform::Ref<GameMissionFragment> OBJ_GameMission;
    platform::Ref<platform::Label> Caption; // Stands above the goals.
    platform::Ref<platform::Label> TXT_Items;
    platform::Ref<platform::UiRect> ItemWell;
    std::vector<platform::Ref<platform::Animator>> _pals;
    platform::Ref<GameItemFragment> OBJ_Item;
    platform::Ref<platform::Button> BTN_Start;
    platform::Ref<platform::Label> TXT_Start;
    platform::Ref<platform::Button> BTN_WatchAdStart;
    platform::Ref<platform::Button> BTN_NoAdStart;
    platform::Ref<platform::Picture> BTN_Close;

    int _stageNumber = 0;
    bool _isRetry = false;
    bool _isDecided = false; // He starts or leaves, and no button counts any more.
    bool _isLeaving = false;
    // Held until the server has taken it, also where the start costs none.
    std::optional<HeldAttr> _leavingHeart;
    ScreenCover _cover; // Held from the payment until the stage takes over.
    std::shared_ptr<StageData> _targetStageData;
    ServerStatics::RowPtr<ServerStatics::Advertisement> _itemAd;
    platform::Vec3 _heartTargetPos;
    int _winCnt = 0;
};
}
