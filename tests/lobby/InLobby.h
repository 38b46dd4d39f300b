/*
 * Sets up what the lobby needs in the constructor, so that a test can change the model or the
 * server's answers before it calls Open. Open loads the scene and runs frames until the lobby is
 * ready and calm. Afterwards the test finds objects by name, acts through the hand and looks up
 * what was sent to the server. The waits count frames, not real time.
 */
#pragma once

#include "analytics/QelFootPrint.h"
#include "assets/bundles/BuildBundles.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/ui/Label.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"
#include "server/model/time/HeartSimulator.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"
#include "server/statics/story/EpisodeCutscene.h"
#include "server/statics/story/Tutorial.h"
#include "shell/bars/AttrHelper.h"
#include "shell/curtain/SceneLoading.h"
#include "shell/shop/StoreKitPort.h"
#include "tests/platform/FreshStart.h"
#include "tests/puzzle/hud/Hand.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/FillModel.h"

#include <gmock/gmock.h>

namespace game
{
// The lobby without start-up, on the game's own tables and a server that answers as the test says. The
// player is at stage 5, with 3 hearts and 1,500 coins, and neither a tutorial nor a scene is due. An error in
// the log fails the test.
class InLobby : public FreshStart
{
    // Knows no product and drops the callback of a purchase, so one that is begun here gets no
    // answer.
    struct EmptyStore final : StoreKitPort
    {
        std::optional<Product> Find(std::string_view) const override { return std::nullopt; }
        void Buy(std::string_view, std::string_view, const Ended&) override {}
        void HandOver(const Taken&) override {}
    };

protected:
    InLobby()
    {
        platform::Log::SetConsole(platform::LogType::ERROR);
        PackagedStatics::Load(ELocaleCode::en);
        // Both come after Load, which brings in the game's own tables.
        Statics::Instance().tutorial.Clear();
        Statics::Instance().episode_cutscene.Clear();
        BuildBundles::CopyMissingNow();
        QEL_FootPrint::QelFootPrint::Instance().Init(false, "unused", "1", "1.0.0", "US",
                                                     EPlatformType::Android, [] { return 0.0; });
        UserConfig::Instance().Init();
        PopupManager::Instance().Initialize();
        AttrHelper::Instance()->Initialize();
        StoreKitPort::Use(std::make_shared<EmptyStore>());
        IGAssetBundleManager::it().Initialize();
        FillModel(R"(user_info: {id: "7"}, user_star_box: {reward_turn_cnt: 1},
                     stage_info: {current_stage: 5, current_episode: 1},
                     adventure_user_attr: {heart: 3, cash: 1500}, last_reply_reward: {id: "999"})");
        // With 3 hearts the player stays below this limit of 5.
        ServerModel::Instance().heartSimulator().maxHeartByTime = 5;
    }
    // Checked on destruction, so errors logged while a test tidies up in TearDown count too.
    ~InLobby() override { EXPECT_THAT(errors, testing::IsEmpty()); }

    void Open()
    {
        world->LoadScene(std::string(EScene::LOBBY));
        // The order matters: Lobby() may be used only once there is an instance, and AwaitRest
        // uses it without asking.
        if (!Await([] { return LobbyScene::Instance() && Lobby().IsInitialize(); }) || !AwaitRest())
            throw std::runtime_error("The lobby doesn't open");
    }

    // These three need an open lobby. Find also needs an object of that name below it, and Reads a
    // label on that object.
    static LobbyScene& Lobby() { return *LobbyScene::Instance(); }
    static platform::Object& Find(std::string_view name) { return *Lobby().GetObject().FindBelow(name); }
    static std::string Reads(std::string_view name) { return Find(name).Get<platform::Label>()->text; }

    // A second is 60 frames, so the default gives up after 1,800. A condition that holds at once
    // costs no frame. It is asked once more for the result, so it must still hold when asked twice
    // within the same frame.
    bool Await(const std::function<bool()>& condition, int seconds = 30)
    {
        for (int frame = 0; frame < seconds * 60 && !condition(); ++frame)
            Frames(1);
        return condition();
    }
    // Until the player has the screen to himself.
    bool AwaitRest()
    {
        int calmFrames = 0;
        return Await(
            [&]
            {
                const bool isBusy =
                    Lobby().IsProgressChange() || SceneLoading::IsActive() || SimpleLoading::IsActive();
                calmFrames = isBusy ? 0 : calmFrames + 1;
                // Six calm looks in a row, with a frame between each two. If one loading screen
                // follows another after a short gap, the count begins anew and the gap isn't taken
                // for rest.
                return calmFrames > 5;
            });
    }

    // The first of that kind, alone or in a batch, as a text; empty if none was sent.
    std::string Sent(EServerMethod method) const
    {
        for (const FakeGameServer::Call& request : server.calls)
        {
            // A single call becomes a list of one, so both kinds go through the same loop. A batch
            // is replaced by its entries, so asking for BATCH itself doesn't find the call around
            // them.
            for (const auto& call :
                 request.method == EServerMethod::BATCH ? request.Entries() : std::vector{request})
            {
                if (call.method == method)
                    return call.ToText();
            }
        }
        return "";
    }

    // As a member it is built before the constructor's body runs, so it is there when the body
    // sets up the game.
    FakeGameServer server;
    const Hand hand{[this] { Frames(1); }};
};
}
