// The lobby's life, and its pages.
#include "lobby/scene/LobbyScene.h"

#include "account/profile/PlayersOwn.h"
#include "analytics/QelFootPrint.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "guild/chat/FamilyChatManager.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/scene/ScenePictures.h"
#include "platform/device/Display.h"
#include "platform/draw/Camera.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/StreamSteps.h"
#include "platform/ui/Mask.h"
#include "platform/ui/Pointers.h"
#include "platform/ui/UiRect.h"
#include "puzzle/game/IGMain.h"
#include "server/api/Server.h"
#include "server/api/ServerAppPort.h"
#include "server/api/calls/Unseen.h"
#include "server/statics/service/Systems.h"
#include "shell/bars/BottomUI.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/bars/Hearts.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "shell/system/WaterMark.h"

namespace game
{
using platform::Object;
using platform::Ref;
using platform::Routine;
using platform::UiRect;

FIELDS(LobbyScene, _camera, PagesContainer, _barArea, _topUIPrefab, _bottomUIPrefab, _shopPrefab,
       _blitzPrefab, _homePrefab, _familyPrefab, _rankPrefab, dragThresholdCM)

namespace
{
const bool IS_DEFINED =
    (platform::World::DefineScene(std::string(EScene::LOBBY), [] { platform::Instantiate("Scene/Lobby"); }),
     true);

bool AwaitsHearts()
{
    return PlayerHasGuild() && !Hearts::AreFull() && !GoodsTopUI::HasNewMail() &&
           FamilyChatManager::NextHeartRequest() > ServerTime::Now();
}
}

LobbyScene* LobbyScene::Instance()
{
    return static_cast<LobbyScene*>(Lobby::Instance());
}

void LobbyScene::OnCreated()
{
    constexpr float inchToCm = 2.54f;
    TopUI = _topUIPrefab.Instantiate(_barArea.Get()).Get<GoodsTopUI>();
    BottomUI = _bottomUIPrefab.Instantiate(_barArea.Get()).Get<game::BottomUI>();
    _pageHelper.Initialize(*this, {CreatePage(_shopPrefab), CreatePage(_blitzPrefab), CreatePage(_homePrefab),
                                   CreatePage(_familyPrefab), CreatePage(_rankPrefab)});
    PageHome = PageOf(EPageType::HOME).Get<PageAdventureManager>();
    Lobby::OnCreated();

    QelAppController::Instance().Register(*this);
    platform::Pointers::Current().dragThreshold =
        dragThresholdCM * platform::Display::Current().DotsPerInch() / inchToCm;
    _currSceneType = EScene::LOBBY;
    CreateDevEditor();
}

// Scenery is wider than a phone. The mask keeps it from lying over the next page while they slide.
Page* LobbyScene::CreatePage(const platform::Prefab& prefab)
{
    Page* page = prefab.Instantiate(PagesContainer.Get()).Get<Page>();
    page->GetObject().Add<platform::Mask>();
    page->InitPageRectTrasform();
    return page;
}

// The menu outlives its lobby. The next one brings a new menu, which speaks the player's language of today.
void LobbyScene::CreateDevEditor()
{
    if (Object* older = platform::World::Current().Find("DevEditor"))
        older->Destroy();
    if (!QelBuildSettings::IsService() && ServerStatics::Systems::GetValue("dev_editor_enable", 1) >= 1)
        devEditor = &platform::Instantiate("DevEditor/DevEditor");
}

// The pager is switched on only now, so that the pages have had their first frame before it names one.
void LobbyScene::OnFirstFrame()
{
    FollowPager();
    ScrollSnap().InitScroll(Page::GetFullScreenSize(), PageIndex(EPageType::HOME),
                            [this](int page, const HashtablePtr& param)
                            { _pageHelper.OnPageEvent(page, param); });
    ScrollSnap().SetEnabled(true);
    _switch = StartRoutine(Co_Initialize());
    // Coming back from another app names the page again, and must not uncover a call that is under way.
    DidPageChanged()
        .Distinct()
        .Where([](int page) { return page != PageIndex(EPageType::FAMILY); })
        .Subscribe(*this, [](int) { SimpleLoading::Hide(true); });
    FollowMail();
}

// His guild may send him hearts. The chat tells of them on its own page alone; so who has asked for some and
// waits on the home page asks for his mail now and then. Each player's minutes begin with his own arrival, so
// they don't all ask at once.
void LobbyScene::FollowMail()
{
    constexpr int NOW_AND_THEN = 60; // seconds
    WillPageChange()
        .Where([](int page) { return page == PageIndex(EPageType::HOME); })
        .Subscribe(*this, [this](int) { TopUI->CheckNewMessage(); });
    platform::Interval(1)
        .Where([](int second) { return second % NOW_AND_THEN == NOW_AND_THEN - 1; })
        .Where([this](int) { return PageInUse() == EPageType::HOME && AwaitsHearts(); })
        .Subscribe(*this, [](int) { Server::Instance().message_stat(request::Unseen()); });
}

Routine LobbyScene::Co_Initialize()
{
    IGMainInitialize();
    ScenePictures::GiveBackGame();
    co_await ScenePictures::FetchLobby();
    co_await Co_LobbyEnterSchedules();
    QEL_FootPrint::QelFootPrint::Instance().PrintQelApplication(QEL_FootPrint::EApplicationStep::EnterLobby);
    co_await Co_NextSwitches();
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
    dueList.Update(*this);
}

void LobbyScene::OnEnterFocus(float inElapsedTime)
{
    _refresh.OnReturn(inElapsedTime);
    ScrollSnap().DidPageChanged.Send(ScrollSnap().CurrentPage());
}

Routine LobbyScene::PROC_GOTO_TITLE()
{
    if (Object* mark =
            QelBuildSettings::IsService() ? nullptr : platform::World::Current().Find(WaterMark::OBJECT_NAME))
        mark->Destroy();
    GiveUpSwitches();
    if (_igMain)
        _igMain->ClearController();
    IGMainFinalize();
    _prevSceneType.clear();
    _currSceneType.clear();
    co_await platform::NextFrame();
}

void LobbyScene::OnAppExit()
{
    ServerAppPort::Current().Quit();
}

void LobbyScene::OnQuit()
{
    IGMainFinalize();
}

UiRect& LobbyScene::LobbyRectTransform() const
{
    return UiRect::On(LobbyUI());
}
}
