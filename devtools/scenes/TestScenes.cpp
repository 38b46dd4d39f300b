#include "devtools/scenes/TestScenes.h"

#include "devtools/friends/PopupPlumoTest.h"
#include "devtools/scenes/LogMirror.h"
#include "devtools/scenes/PluginTest.h"
#include "devtools/scenes/PushTestMain.h"
#include "devtools/scenes/QelNativeExtensionTestMain.h"
#include "devtools/testgame/TestGame.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/time/Time.h"
#include "puzzle/model/stage/VersusStage.h"
#include "shell/lobby/Lobby.h"

#include <algorithm>

namespace game::TestScenes
{
namespace
{
// Opens the friends once the player has arrived in the lobby and nothing greets him any more.
class WaitsForLobby final : public platform::Behaviour
{
public:
    void OnFrame() override
    {
        constexpr float CALM = 2; // seconds
        const Lobby* lobby = Lobby::Instance();
        const bool isCalm = lobby && lobby->IsInitialize() && !lobby->IsPageLoading() &&
                            PopupManager::Instance().hasNoPopup();
        _calm = isCalm ? _calm + platform::Time::Delta() : 0;
        if (_calm < CALM)
            return;
        PopupManager::Instance().Show<PopupPlumoTest>();
        GetObject().Destroy();
    }

private:
    float _calm = 0;
};

template <class Root>
void OpenAlone(int)
{
    platform::Object::Create("Main").Add<Root>();
}

void OpenPush(int stage)
{
    OpenAlone<LogMirror>(stage);
    OpenAlone<TestScene::Main>(stage);
}

void OpenVersus(int stage)
{
    TestScene::TestGame::Open(EScene::BLITZ_MODE_SCENE, stage == 0 ? VERSUS_BOARD : stage);
}

void OpenFriends(int)
{
    platform::Object& waiting = platform::Object::Create("WaitsForLobby");
    waiting.KeepOnSceneLoad();
    waiting.Add<WaitsForLobby>();
}

constexpr Scene SCENES[]{
    {"native", "every action of the phone's plugin", OpenAlone<Sample::QelNativeExtensionTestMain>},
    {"push", "pushed messages", OpenPush},
    {"plugins", "ads, and the host platform's kit", OpenAlone<Test>},
    {"friends", "the player's friends on the host platform, in the lobby", OpenFriends, ENeeds::GAME},
    {"versus", "a game against others, of whom none comes; --stage takes another board", OpenVersus,
     ENeeds::STAGES},
};
}

std::span<const Scene> All()
{
    return QelBuildSettings::IsService() ? std::span<const Scene>() : SCENES;
}

const Scene* Find(std::string_view name)
{
    const std::span<const Scene> scenes = All();
    const auto found = std::ranges::find(scenes, name, &Scene::name);
    return found == scenes.end() ? nullptr : &*found;
}
}
