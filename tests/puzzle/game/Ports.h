#pragma once

#include "native/MorvelantNativeExtension.h"
#include "platform/device/NetworkState.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/state/ResultPort.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/ports/PlayLogPort.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/ports/VersusHudPort.h"
#include "puzzle/ports/VersusPort.h"
#include "tests/server/FakeGameServer.h"

#include <functional>
#include <string>
#include <vector>

namespace game
{
// The rest of the game, as a test sets it up. It notes what is asked of it, in order.
struct Surroundings
{
    std::vector<std::string> notes;
    std::function<void()> onPopup; // Called when a popup opens.
    std::function<void()> onLeave; // Called when the game is left for the lobby or the title.

    // ---- The player
    bool isVersusPlaying = false;
    static void Join(std::string_view room)
    {
        PlayedGame versus{.kind = PlayedGame::EKind::VERSUS};
        versus.room.Update(room);
        PlayedGame::Set(versus);
    }

    // ---- Answers
    bool goesOn = false;
    std::optional<StageStart> retry;
    bool serverSucceeds = true;
    const std::shared_ptr<platform::FixedNetworkState> network =
        std::make_shared<platform::FixedNetworkState>();
    bool hasTutorial = false;
    float talentTime = 0;
    FakeGameServer server;

    Surroundings();
    ~Surroundings();
    void Note(std::string note)
    {
        NoteLogs();
        notes.push_back(std::move(note));
    }
    // The stage logs that have been queued since the last note.
    void NoteLogs()
    {
        platform::JsonNode logs = platform::JsonNode::Array();
        IGData::Analytics::RequestModels(logs);
        for (const platform::JsonNode& log : logs.Items())
            notes.push_back("log " + log["args"]["msg"].Text() + " " + log["args"]["vars"].Text());
    }
    void Popup(std::string note)
    {
        Note(std::move(note));
        if (onPopup)
            onPopup();
    }
    void Leave(std::string note)
    {
        Note(std::move(note));
        if (onLeave)
            onLeave();
    }
    std::vector<std::string> Take()
    {
        NoteLogs();
        return std::exchange(notes, {});
    }
};

namespace surroundings
{
struct Player : IGDataPort
{
    explicit Player(Surroundings& all) : at(all) {}
    bool IsVersusPlaying() const override { return at.isVersusPlaying; }
    Surroundings& at;
};

struct VersusHud : VersusHudPort
{
    explicit VersusHud(Surroundings& all) : at(all) {}
    platform::Routine Co_CountDown() override
    {
        at.Popup("count down");
        co_return;
    }
    Surroundings& at;
};

struct Lobby : LobbyPort
{
    explicit Lobby(Surroundings& all) : at(all) {}
    void ShowLobby() override { at.Leave("lobby"); }
    void ForceLobby(platform::Routine, platform::Routine) override { at.Leave("forced lobby"); }
    void GotoTitle() override { at.Leave("title"); }
    void ShowResult(int stars, const std::function<void()>& closed) override
    {
        at.Popup("result " + std::to_string(stars));
        closed();
    }
    void OfferContinue(const std::shared_ptr<TileObjectMapData>&,
                       const std::function<void(bool)>& answered) override
    {
        at.Popup("continue?");
        answered(at.goesOn);
    }
    void OfferRetry(const std::function<void(const std::optional<StageStart>&)>& answered) override
    {
        at.Popup("retry?");
        answered(at.retry);
    }
    void StartGame(const StageStart& start) override
    {
        at.Note("start " + start.equippedItems.ToText() + start.broughtBlocks.ToText());
    }
    Surroundings& at;
};

struct Results : ResultPort
{
    explicit Results(Surroundings& all) : at(all) {}
    void CollectStars(int, int, Done done) override
    {
        at.Note("stars");
        done(false);
    }
    Surroundings& at;
};

struct Tutorials : TutorialPort
{
    explicit Tutorials(Surroundings& all) : at(all) {}
    void CheckTutorial(int startType, int) override { at.Note("tutorial " + std::to_string(startType)); }
    bool IsStart() const override { return at.hasTutorial; }
    bool IsPlayingTutorial() const override { return at.hasTutorial; }
    Surroundings& at;
};

struct Versus : VersusPort
{
    explicit Versus(Surroundings& all) : at(all) {}
    void SendLoadingComplete() override { at.Note("loaded"); }
    void ChangeGameState(EGameState state) override
    {
        at.Note("state " + std::to_string(static_cast<int>(state)));
    }
    void LeaveBlitz(const std::string& topic) override { at.Note("leave " + topic); }
    void Disconnect(bool) override { at.Note("disconnect"); }
    Talent TimeTalent() const override { return {1, at.talentTime}; }
    float BoostTime() const override { return 4; } // The boost doesn't apply.
    void SendAddTime(int64_t milliseconds) override { at.Note("time " + std::to_string(milliseconds)); }
    Surroundings& at;
};

struct PlayLog : PlayLogPort
{
    explicit PlayLog(Surroundings& all) : at(all) {}
    void WritePlayLog(const std::array<std::string, 6>& texts) override
    {
        std::string line;
        for (const std::string& text : texts)
            line += text + "|";
        at.Note(line);
    }
    Surroundings& at;
};
}

inline Surroundings::Surroundings()
{
    server.answer = [this](const FakeGameServer::Call& call)
    {
        Note(call.ToText());
        return serverSucceeds ? "{}" : FakeGameServer::Failure(1);
    };
    platform::NetworkState::Use(network);
    MorvelantNativeExtension::Instance().Initialize({}, "Main", EPlatformType::Editor);
    IGDataPort::Use(std::make_shared<surroundings::Player>(*this));
    LobbyPort::Use(std::make_shared<surroundings::Lobby>(*this));
    ResultPort::Use(std::make_shared<surroundings::Results>(*this));
    VersusHudPort::Use(std::make_shared<surroundings::VersusHud>(*this));
    TutorialPort::Use(std::make_shared<surroundings::Tutorials>(*this));
    VersusPort::Use(std::make_shared<surroundings::Versus>(*this));
    PlayLogPort::Use(std::make_shared<surroundings::PlayLog>(*this));
}

inline Surroundings::~Surroundings()
{
    platform::NetworkState::Use(nullptr);
    IGDataPort::Use(nullptr);
    LobbyPort::Use(nullptr);
    ResultPort::Use(nullptr);
    VersusHudPort::Use(nullptr);
    TutorialPort::Use(nullptr);
    VersusPort::Use(nullptr);
    PlayLogPort::Use(nullptr);
}
}
