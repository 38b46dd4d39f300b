/*
 * Closes a curtain over the game, shows a tip behind which scenes can load, and opens it again.
 * Callers share one overlay, made on first use and held in currentLoading. Showing and hiding each
 * run as a routine on it, and whoever asks again while one is under way waits for the same
 * routine. A hide waits for the show to finish, then for the tip's time, then for the opening; a
 * new show stops a hide.
 */
#include "shell/curtain/SceneLoading.h"

#include "assets/bundles/AssetBundleManager.h"
#include "assets/objects/ObjectCreator.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/ports/LobbyScreenPort.h"
#include "platform/device/Heap.h"
#include "platform/draw/PreloadPictures.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/Animator.h"
#include "platform/motion/ClipBook.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Clock.h"
#include "platform/time/Random.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "server/statics/service/Systems.h"
#include "server/statics/story/Tutorial.h"

#include <algorithm>

namespace game
{
using platform::Animator;
using platform::Routine;
using platform::RoutineHandle;
using platform::Task;

FIELDS(SceneLoading, _canvas, _sceneLoading, _imgBg, TXT_Info, IMG_Main, _tipBlocksList)

namespace
{
constexpr int ORDER_ABOVE_POPUPS = 20; // Less than a popup's depth, so that one that opens meanwhile is seen.
constexpr int USUAL_TIP_TIME = 2000;   // milliseconds
constexpr int NO_TIP = -1;
constexpr int NO_LESSON = 0; // The type of a row that only names a tip.
constexpr int UNUSED_TIP_BLOCK = 2;

platform::Global<platform::Ref<SceneLoading>> currentLoading;

// The row with the tip for the player's stage; most stages have none.
ServerStatics::RowPtr<ServerStatics::Tutorial> TipOfStage()
{
    const int stage = ServerModel::Instance().currentStage();
    return Statics::Instance().tutorial.First([stage](const ServerStatics::Tutorial& row)
                                              { return row.tip != NO_TIP && row.sub_type == stage; });
}

int AnyTip()
{
    return platform::Random::ForLooks().Range(1, SceneLoading::MAX_LOADING_COUNT);
}

// There is no picture before the bundles are on the device.
platform::Sprite TipPicture(int number)
{
    const std::string bundle = ServerStatics::AssetbundleUrlExtension::GetCdnDataPath(
        Statics::Instance().assetbundle_url, "loadingtip");
    return AssetBundleManager::Instance().LoadResource<platform::Sprite>(
        bundle, "Assets/AddressableResources/LoadingTip", "LoadingTip_" + std::to_string(number), "png");
}
}

void SceneLoading::Initialize()
{
    if (*currentLoading)
        return;
    auto& made = ObjectCreator::CreateObj<SceneLoading>("Prefab/Common/SceneLoading", nullptr, {}, false);
    made.GetObject().SetName("[SCENE_LOADING]");
    // The overlay has to outlive the scene that is replaced behind it.
    made.GetObject().KeepOnSceneLoad();
    *currentLoading = &made;
    platform::Atlas::Preload("Curtain"); // Else the curtain would stall as it begins to close.
}

bool SceneLoading::IsActive()
{
    return *currentLoading && (*currentLoading)->GetObject().IsActive();
}

bool SceneLoading::IsOpening()
{
    return *currentLoading && (*currentLoading)->_isOpening;
}

void SceneLoading::OnFirstFrame()
{
    for (const platform::Ref<platform::Object>& block : _tipBlocksList)
        block->SetActive(false);
    // Later blocks move down by one: what was at index 3 is now at 2 and belongs to tip 3, as
    // ShowTip looks for number - 1. The list needs at least three blocks, and the removed one has
    // been switched off above because nothing reaches it afterwards.
    _tipBlocksList.erase(_tipBlocksList.begin() + UNUSED_TIP_BLOCK);
}

// ---- Showing. Both sequences run on the overlay, so they go on when whoever asked for them has gone.

Routine SceneLoading::Show()
{
    co_await BeginShow();
}

Task<> SceneLoading::ShowAsync()
{
    co_await BeginShow();
    platform::Log::Info("<color=#ffff00> ShowAsync End. </color>");
}

RoutineHandle SceneLoading::BeginShow()
{
    Initialize();
    SceneLoading& overlay = **currentLoading;
    // A hide that went on would open the curtain and switch the overlay off under the new show.
    overlay._hiding.Stop();
    // A hidden or opening curtain has to close from the start. One that is closing or closed stays
    // as it is, with its tip, and the caller gets the handle of the show that led there.
    if (!IsActive() || overlay._isOpening)
    {
        // The stopped Co_Open no longer reaches the line that clears this.
        overlay._isOpening = false;
        overlay.GetObject().SetActive(true);
        overlay._showing = overlay.StartRoutine(overlay.Co_Show());
    }
    return overlay._showing;
}

Routine SceneLoading::Co_Show()
{
    const bool isVersus = LobbyScreenPort::Current().SceneType() == EScene::BLITZ_MODE_SCENE;
    const PopupManager& popups = PopupManager::Instance();
    _canvas->Follow(popups.viewCamera.Get());
    // Worked out anew for each show, which also undoes what OnLateFrame lowered: with the top
    // popup at 100 the curtain gets 120.
    _canvas->sorting.order = popups.topSortingOrder() + ORDER_ABOVE_POPUPS;

    _imgBg->SetActive(false);
    _sceneLoading->GetObject().SetActive(true);
    _sceneLoading->SetSkin(isVersus ? "Blitz" : "normal");
    _sceneLoading->Play("in", false);
    SoundManager::Instance().Play(isVersus ? "sfx_royale_in" : "sfx_curtain_close");
    co_await platform::Seconds(_sceneLoading->Length());

    const auto tutorial = TipOfStage();
    // Kept for TipTime, which is asked only when the curtain is to open.
    _isOnlyLesson = tutorial && tutorial->type == NO_LESSON;
    ShowTip(tutorial ? tutorial->tip : AnyTip());
    co_await PreloadPictures(*_imgBg); // The card has to appear as a whole.
    _sceneLoading->GetObject().SetActive(false);
    _imgBg->SetActive(true);
    // The tip's time counts from when the card is seen, so neither the closing nor the loading of
    // its pictures shortens it.
    _startTime = platform::Clock::Current().Seconds();
    // Co_Hide ends this, after waiting for this routine, so the end can't come before the
    // beginning.
    platform::Heap::BeginLoading();
    platform::Log::Info("<color=#ffff00> ShowInternal End. </color>");
}

void SceneLoading::ShowTip(int number)
{
    TXT_Info->text = ProjectExtensions::Locale("LOADING_TIP_" + std::to_string(number));
    const platform::Sprite picture = TipPicture(number);
    IMG_Main->sprite = picture;
    // Tip 4 lights the block at index 3. Without a picture the first block is lit, whatever the
    // number.
    const int shown = picture ? number - 1 : 0;
    for (int i = 0; i < std::ssize(_tipBlocksList); ++i)
        _tipBlocksList[i]->SetActive(i == shown);
}

// What can't go on without the player, such as a call without network, tells him so before the curtain.
void SceneLoading::OnLateFrame()
{
    const PopupManager& popups = PopupManager::Instance();
    // The order is only ever lowered here: 120 with a cover order of 90 becomes 90 and stays there
    // until the next show.
    if (popups.topPopup() && popups.topPopup()->StandsAboveCovers())
        _canvas->sorting.order = std::min(_canvas->sorting.order, popups.CoverOrder());
}

// ---- Hiding

Routine SceneLoading::Hide()
{
    co_await BeginHide();
}

Task<> SceneLoading::HideAsync()
{
    co_await BeginHide();
}

RoutineHandle SceneLoading::BeginHide()
{
    // Without a curtain there is nothing to wait for, so the handle is empty.
    if (!IsActive())
        return {};
    SceneLoading& overlay = **currentLoading;
    if (!overlay._hiding.IsRunning())
        overlay._hiding = overlay.StartRoutine(overlay.Co_Hide());
    return overlay._hiding;
}

// Where no lesson follows, the tip is the only word about what is new there, so it stays until it is read.
double SceneLoading::TipTime() const
{
    constexpr double TO_READ = 2;
    const platform::ClipBook& clips = _imgBg->Get<Animator>()->Clips();
    const double tipTime = ServerStatics::Systems::GetValue("loading_tip_time", USUAL_TIP_TIME) / 1000.0;
    // The tip's time includes the card's leaving and the curtain's opening. With 2000
    // milliseconds, 0.3 seconds to leave and 0.7 to open, the card stays for 1 second before it
    // leaves.
    const double usual = tipTime - clips.Length("leave") - _sceneLoading->Length("out");
    const bool leadsToStage = LobbyScreenPort::Current().SceneType() == EScene::MATCH3_PUZZLE_SCENE;
    // If the card takes 0.5 seconds to appear, a lone tip before a stage stays for 2.5 seconds
    // instead of that 1. A negative result just means no wait.
    return _isOnlyLesson && leadsToStage ? std::max(usual, clips.Length("appear") + TO_READ) : usual;
}

Routine SceneLoading::Co_Hide()
{
    // A hide may be asked for while the curtain still closes, and _startTime is set only at the
    // end of that.
    co_await _showing;
    platform::Heap::EndLoading();
    // Time spent loading counts towards the tip's: if it took longer, the curtain opens without
    // further delay.
    for (const double end = _startTime + TipTime(); platform::Clock::Current().Seconds() < end;)
        co_await platform::NextFrame();
    co_await Co_Open();
    // Only now does IsActive turn false, so a hide asked for during the opening still joins this
    // one.
    GetObject().SetActive(false);
    if (const platform::Atlas* tips = platform::Atlas::Load("LoadingTip"))
        tips->Unload(); // The next curtain shows another one.
}

Routine SceneLoading::Co_Open()
{
    // Set before the card leaves, so that a show asked for from here on closes the curtain again
    // instead of taking it for closed.
    _isOpening = true;
    Animator& tip = *_imgBg->Get<Animator>();
    tip.Play("leave");
    co_await tip.Finished();

    // The reverse of the swap in Co_Show: the card goes and the curtain, still closed, takes its
    // place before it opens.
    _imgBg->SetActive(false);
    _sceneLoading->GetObject().SetActive(true);
    _sceneLoading->Play("out", false);
    SoundManager::Instance().Play("sfx_curtain_open");
    co_await platform::Seconds(_sceneLoading->Length());
    _isOpening = false;
}
}
