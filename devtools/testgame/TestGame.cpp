#include "devtools/testgame/TestGame.h"

#include "assets/bundles/AssetBundleManager.h"
#include "assets/bundles/BuildBundles.h"
#include "assets/download/PopupDownloader.h"
#include "assets/sound/SoundManager.h"
#include "devtools/QELFileLog.h"
#include "devtools/testgame/TestMenus.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/input/Input.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/VersusStage.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"
#include "server/statics/Statics.h"
#include "server/statics/StaticsHelper.h"
#include "server/statics/stages/MapData.h"
#include "server/statics/stages/Stage.h"
#include "server/statics/story/Episode.h"
#include "versus/page/ArenaArt.h"

namespace game::TestScene
{
using platform::Input;
using platform::Key;
using platform::Time;
using ProjectExtensions::Locale;

FIELDS(TestGame, _beginStage, _stageGroup, _gameMain, _waiting, _TXT_Msg, _btnTestMode)

namespace
{
platform::Ref<TestGame>& Running()
{
    static platform::Global<platform::Ref<TestGame>> running;
    return *running;
}

void ReadSpeedKeys()
{
    constexpr float STEP = 0.5f;
    constexpr float FASTEST = 10;
    constexpr std::pair<Key, float> SPEEDS[]{{Key::DIGIT_1, 1}, {Key::DIGIT_2, 2}, {Key::DIGIT_3, 3}};
    for (const auto& [key, speed] : SPEEDS)
    {
        if (Input::WasPressed(key))
            Time::SetScale(speed);
    }
    if (Input::WasPressed(Key::DOWN))
        Time::SetScale(std::max(Time::Scale() - STEP, STEP));
    if (Input::WasPressed(Key::UP))
        Time::SetScale(std::min(Time::Scale() + STEP, FASTEST));
}
}

// ---- Life

TestGame& TestGame::Open(std::string_view scene, int beginStage)
{
    platform::World::Current().SetActiveScene(std::string(scene));
    TestGame& game = platform::Instantiate<TestGame>("Scene/TestGame");
    game._beginStage = beginStage;
    return game;
}

TestGame* TestGame::Instance()
{
    return Running().Get();
}

void TestGame::OnCreated()
{
    Running() = this;
    QELFileLog::Initialize();
}

void TestGame::OnFirstFrame()
{
    PopupManager::Instance().Initialize();
    StartRoutine(Co_Initialize());
}

void TestGame::OnQuit()
{
    if (std::exchange(_isPlaying, false))
        _gameMain->FinalizeController();
    _gameMain->GetObject().Destroy();
}

// Tables that the program has loaded already stay: those of the build are newer than the device's copy.
platform::Routine TestGame::Co_Initialize()
{
    UserConfig::Instance().Init();
    SoundManager::Instance().Initialize(SoundManager::CHANNEL_COUNT);
    SoundManager::Instance().Load();
    if (Statics::Instance().map_data.Count() == 0)
        co_await StaticsHelper::LoadLocalStatic({});
    _TXT_Msg->text = Locale("TEST_LOADING");
    IGAssetBundleManager::it().Initialize();
    co_await BuildBundles::CopyMissing();
    co_await DownloadAssets();
    co_await IGObjectPoolManager::it().Initialize();

    _gameMain->Initialize();
    _gameMain->SetCallback([this] { OnGameEnd(); });
    LobbyPort::Use(std::make_shared<TestMenus>(*this));
    TutorialPort::Use(std::make_shared<TutorialPort>()); // This one has no tutorial to offer.
    if (_btnTestMode)
        _btnTestMode->Clicks().Subscribe(*this, [this](platform::Button*) { OnModeChange(); });
    _isPlaying = true;
    Play(_beginStage);
}

// What the build's folders didn't have comes from the content server, without asking.
platform::Routine TestGame::DownloadAssets()
{
    const PopupDownloader::Rows missing = AssetBundleManager::MissingRows();
    if (missing.empty())
        co_return;
    platform::Ref<PopupDownloader> popup;
    PopupManager::Instance().Show<PopupDownloader>(
        [&](PopupDownloader& made)
        {
            popup = &made;
            made.Download(missing);
        });
    co_await platform::Until([&] { return !popup || popup->IsReady(); });
    if (popup)
        popup->OnClickDownload();
    co_await platform::Until([&] { return !popup; });
}

// ---- Stages

void TestGame::Play(int stage)
{
    PopupManager::Instance().Clear();
    const bool isReady = ReadyToStartGame(stage);
    _TXT_Msg->text = isReady ? "" : Locale("TEST_NO_STAGE", stage);
    _waiting->SetActive(!isReady);
    _gameMain->GetObject().SetActive(isReady);
    if (isReady)
        _gameMain->StartGame();
}

bool TestGame::ReadyToStartGame(int stage)
{
    const Statics& statics = Statics::Instance();
    _stageNum = stage;
    _gameMain->ClearController();
    const auto map =
        ServerStatics::MapDataExtension::GetMapDataByGroupId(statics.map_data, stage, _stageGroup);
    if (!map || map->data.empty())
        return false;

    // Music and the HUD's skin follow the difficulty, as if the lobby had started the stage.
    const auto row = ServerStatics::StageExtension::GetStageByGroupId(statics.stage, stage, _stageGroup);
    IGData::NonClearInfo::Set<int>("stage_difficulty", row ? row->difficulty : 0);

    const std::shared_ptr<StageData> data = StageData::FromStoredText(map->data);
    if (EScene::IsBlitzModeScene())
        MakeVersusStage(*data);
    _gameMain->Show();
    ShowBackground();
    _gameMain->SetStageData(data, stage);
    _gameMain->ReadyToStartGame();
    return true;
}

void TestGame::ShowBackground()
{
    const platform::Texture picture = EScene::IsBlitzModeScene()
                                          ? LoadArena<platform::Texture>()
                                          : ServerStatics::Episode::GetEpisodeBgImage(nullptr, _stageNum);
    if (picture)
        _gameMain->SetInGameBackground(picture);
}

// The board stands still behind the popup, so no second end can follow.
void TestGame::OnGameEnd()
{
    _gameMain->SetActiveController(false);
    TestMenus(*this).ShowEnd();
}

// ---- Keys and buttons

void TestGame::OnFrame()
{
    if (!_isPlaying || Input::TakesText())
        return;
    ReadStageKeys();
    ReadSpeedKeys();
    // No server tells a versus game that its time is over.
    if (EScene::IsBlitzModeScene() && _gameMain->IsActivated() && IGData::Result::RoyalLeftTime <= 0)
        OnGameEnd();
}

void TestGame::ReadStageKeys()
{
    const int step = Input::WasPressed(Key::PAGE_DOWN) - Input::WasPressed(Key::PAGE_UP);
    const int stage =
        step == 0 ? _stageNum : std::max(1, std::min(_stageNum + step, Statics::Instance().GetStageCount()));
    if (stage != _stageNum || Input::WasPressed(Key::PAUSE))
        Play(stage);
}

void TestGame::OnModeChange()
{
    IsTestMode = !IsTestMode;
    if (auto* label = _btnTestMode ? _btnTestMode->GetObject().GetInChildren<platform::Label>(true) : nullptr)
        label->text = IsTestMode ? "테스트모드" : "일반모드";
}
}
