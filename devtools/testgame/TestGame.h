#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

#include <memory>
#include <string>

namespace platform
{
class Button;
class Label;
}

namespace game
{
class IGMain;
struct StageData;
}

namespace game::TestScene
{
// Plays stages straight from the tables, without login, lobby or server.
//
//     Page Up, Page Down   the stage before, the next one
//     Pause                this one again
//     1, 2, 3              so many times as fast
//     Up, Down             faster or slower by a half
class TestGame final : public QELBehaviour
{
public:
    // Makes that scene the active one: EScene::MATCH3_PUZZLE_SCENE, or BLITZ_MODE_SCENE for a versus board.
    static TestGame& Open(std::string_view scene, int beginStage);
    static TestGame* Instance();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnQuit() override;

    bool IsPlaying() const { return _isPlaying; } // All is loaded, and a stage has started.
    int StageNum() const { return _stageNum; }
    IGMain& Main() const { return *_gameMain; }

    void Play(int stage);
    void OnModeChange();

private:
    platform::Routine Co_Initialize();
    static platform::Routine DownloadAssets();
    bool ReadyToStartGame(int stage); // False when the tables have no such stage.
    void ShowBackground();
    void ReadStageKeys();
    void OnGameEnd();

    int _beginStage = 1;
    std::string _stageGroup = "a";
    platform::Ref<IGMain> _gameMain;
    platform::Ref<platform::Object> _waiting; // Holds all that shows while there is no game.
    platform::Ref<platform::Label> _TXT_Msg;
    platform::OptionalRef<platform::Button> _btnTestMode;

    int _stageNum = 0;
    bool _isPlaying = false;
    bool IsTestMode = false;
};
}
