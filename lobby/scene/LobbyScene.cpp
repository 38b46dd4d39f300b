// The lobby's life, and its pages.
#include "lobby/scene/LobbyScene.h"

#include "analytics/QelFootPrint.h"
#include "app/hooks/WaterMark.h"
#include "app/navigation/AppManager.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "guild/page/PageFamilyManager.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/rank/PageRank.h"
#include "lobby/scene/ScenePictures.h"
#include "lobby/shop/PageShop.h"
#include "platform/device/Display.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/StreamSteps.h"
#include "platform/ui/Pointers.h"
#include "platform/ui/UiRect.h"
#include "puzzle/game/IGMain.h"
#include "server/statics/service/Systems.h"
#include "shell/bars/BottomUI.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/curtain/SceneLoading.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "versus/page/PageBlitz.h"

namespace game
{
using platform::Object;
using platform::Ref;
using platform::Routine;
using platform::Stream;
using platform::UiRect;

FIELDS(LobbyScene, _camera, _lobbyUI, _scrollSnap, PagesContainer, HUDCanvas, _barArea, _topUIPrefab,
       _bottomUIPrefab, _shopPrefab, _blitzPrefab, _homePrefab, _familyPrefab, _rankPrefab, dragThresholdCM)

namespace
{
platform::Global<Ref<LobbyScene>> instance;

const bool IS_DEFINED =
    (platform::World::DefineScene(std::string(EScene::LOBBY), [] { platform::Instantiate("Scene/Lobby"); }),
     true);
}

// ---- Life

LobbyScene* LobbyScene::Instance()
{
    return instance->Get();
}

void LobbyScene::OnCreated()
{
    constexpr float inchToCm = 2.54f;
    TopUI = _topUIPrefab.Instantiate(_barArea.Get()).Get<GoodsTopUI>();
    BottomUI = _bottomUIPrefab.Instantiate(_barArea.Get()).Get<game::BottomUI>();
    PageShop = CreatePage<game::PageShop>(_shopPrefab);
    PageBlitz = CreatePage<game::PageBlitz>(_blitzPrefab);
    PageHome = CreatePage<PageAdventureManager>(_homePrefab);
    PageFamily = CreatePage<PageFamilyManager>(_familyPrefab);
    PageRank = CreatePage<game::PageRank>(_rankPrefab);
    _pageHelper.Initialize(*this);

    *instance = this;
    QelAppController::Instance().Register(*this);
    platform::Pointers::Current().dragThreshold =
        dragThresholdCM * platform::Display::Current().DotsPerInch() / inchToCm;
    _currSceneType = EScene::LOBBY;
    CreateDevEditor();
}

template <class T>
T* LobbyScene::CreatePage(const platform::Prefab& prefab)
{
    T* page = prefab.Instantiate(PagesContainer.Get()).Get<T>();
    page->InitPageRectTrasform();
    return page;
}

void LobbyScene::CreateDevEditor()
{
    constexpr std::string_view PATH = "DevEditor/DevEditor";
    if (!QelBuildSettings::IsService() && ServerStatics::Systems::GetValue("dev_editor_enable", 1) >= 1 &&
        platform::TemplateExists(PATH))
        devEditor = &platform::Instantiate(PATH);
}

// The pager is switched on only now, so that the pages have had their first frame before it names one.
void LobbyScene::OnFirstFrame()
{
    FollowPager();
    _scrollSnap->InitScroll(Page::GetFullScreenSize(), PageIndex(EPageType::HOME),
                            [this](int page, const HashtablePtr& param)
                            { _pageHelper.OnPageEvent(page, param); });
    _scrollSnap->SetEnabled(true);
    StartRoutine(Co_Initialize());
    // Coming back from another app names the page again, and must not uncover a call that is under way.
    DidPageChanged()
        .Distinct()
        .Where([](int page) { return page != PageIndex(EPageType::FAMILY); })
        .Subscribe(*this, [](int) { SimpleLoading::Hide(true); });
}

Routine LobbyScene::Co_Initialize()
{
    IGMainInitialize();
    ScenePictures::GiveBackGame();
    co_await ScenePictures::FetchLobby();
    co_await Co_LobbyEnterSchedules();
    QEL_FootPrint::QelFootPrint::Instance().PrintQelApplication(QEL_FootPrint::EApplicationStep::EnterLobby);
    if (SceneLoading::IsActive() && !_isAutoStart)
        co_await SceneLoading::Hide();
}

void LobbyScene::IGMainInitialize()
{
    if (_igMain)
        return;
    _igMain = &platform::Instantiate<game::IGMain>("Prefab/InGame/IGMain", &GetObject(), {.active = false});
    _igMain->GetObject().SetWorldPosition({});
    _igMain->Initialize();
}

void LobbyScene::IGMainFinalize()
{
    if (const Ref<game::IGMain> main = std::exchange(_igMain, nullptr))
    {
        main->Hide();
        main->FinalizeController();
    }
}

game::IGMain* LobbyScene::IGMain() const
{
    return _igMain.Get();
}

void LobbyScene::OnFrame()
{
    _pageHelper.UpdatePage();
}

void LobbyScene::OnEnterFocus(float)
{
    _scrollSnap->DidPageChanged.Send(_scrollSnap->CurrentPage());
}

Routine LobbyScene::PROC_GOTO_TITLE()
{
    if (Object* mark =
            QelBuildSettings::IsService() ? nullptr : platform::World::Current().Find(WaterMark::OBJECT_NAME))
        mark->Destroy();
    _switch.Stop();
    if (_igMain)
        _igMain->ClearController();
    IGMainFinalize();
    _prevSceneType.clear();
    _currSceneType.clear();
    co_await platform::NextFrame();
}

void LobbyScene::OnAppExit()
{
    AppManager::Quit();
}

void LobbyScene::OnQuit()
{
    IGMainFinalize();
}

void LobbyScene::OnDestroyed()
{
    *instance = nullptr;
}

// ---- Pages

UiRect& LobbyScene::LobbyRectTransform() const
{
    return UiRect::On(*_lobbyUI);
}

EPageType LobbyScene::CurrentPageType() const
{
    return _scrollSnap->CurrentPageType();
}

void LobbyScene::FollowPager()
{
    // The next frame would be too late for a page that has just slid in.
    _scrollSnap->Scrolled.Subscribe(*this, [this](int) { _pageHelper.UpdatePage(); });
    _scrollSnap->WillPageChange.Distinct().Pairs().Subscribe(*this,
                                                             [this](const std::pair<int, int>& turn)
                                                             {
                                                                 std::tie(_prevPage, _targetPage) = turn;
                                                                 _pageTurns.Send(_targetPage);
                                                             });
}

Stream<int> LobbyScene::DidPageChanged()
{
    return _scrollSnap->DidPageChanged.Where(
        [this](int page) { return page >= 0 && page == _targetPage && page != _prevPage; });
}

void LobbyScene::OnMoveScreen(EPageType page, const HashtablePtr& param, std::function<void()> moved)
{
    _scrollSnap->GoToScreen(PageIndex(page), param);
    if (moved)
        StartRoutine(Co_WaitingScrollMove(std::move(moved)));
}

Routine LobbyScene::Co_WaitingScrollMove(std::function<void()> moved)
{
    SimpleLoading::Show(0).TimeOut(1);
    while (_scrollSnap->IsLerp())
        co_await platform::NextFrame();
    SimpleLoading::Hide();
    if (moved)
        moved();
}

void LobbyScene::SetVisibleLobby(bool visible)
{
    _lobbyUI->SetActive(visible);
    HUDCanvas->GetObject().SetActive(visible);
}

float LobbyScene::GetPageRatio() const
{
    return UiRect::On(_scrollSnap->GetObject()).Height() / platform::Screen::Size().y;
}
}
