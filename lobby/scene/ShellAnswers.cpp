// What bars, pages and features ask of the lobby's own scene.
#include "framework/ui/popups/PopupManager.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/StageButton.h"
#include "lobby/mail/PopupMail.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/scene/NextStage.h"
#include "lobby/settings/PopupSetting.h"
#include "lobby/stage/buying/PopupHeartLack.h"
#include "shell/ports/LobbyPopupsPort.h"
#include "shell/ports/SceneSwitchPort.h"
#include "shell/ports/StageButtonPort.h"

namespace game
{
namespace
{
// ShowUnlessOpen keeps a second tap from stacking the same popup on the first.
class PopupsOfTopBar final : public LobbyPopupsPort
{
    void ShowMail() override { PopupManager::Instance().ShowUnlessOpen<PopupMail>(); }
    void ShowSettings() override { PopupManager::Instance().ShowUnlessOpen<PopupSetting>(); }
    void ShowHeartLack() override { PopupManager::Instance().ShowUnlessOpen<PopupHeartLack>(); }
};

// Passes each request on to the stage button of the lobby that exists at that moment. The button
// is looked up anew for each call and never kept, so no pointer outlives its scene. Without a
// lobby, requests to the button do nothing.
class ButtonOfStage final : public StageButtonPort
{
    platform::Object* Button() override
    {
        StageButton* button = Find();
        return button ? &button->GetObject() : nullptr;
    }
    platform::Vec3 MotionPoint() override
    {
        const LobbyScene* lobby = LobbyScene::Instance();
        // Without a lobby this is the default Vec3, which a caller can't tell from a real place.
        // Button() gives null in that case.
        return lobby ? lobby->PageHome->GetButtomTransfrom().WorldPosition() : platform::Vec3();
    }
    void Pulse() override
    {
        if (StageButton* button = Find())
            button->PlayStageButtonEventAnim();
    }
    void ShowCurrentStage() override
    {
        if (StageButton* button = Find())
            button->ShowCurrentStage();
    }
    void ReturnToOwnStage() override
    {
        // The stage is loaded first, since the button is to show what has just changed. The
        // loading needs no lobby and happens even if there is no button to redraw.
        NextStage::LoadCurrent();
        ShowCurrentStage();
    }
    void Press() override
    {
        if (StageButton* button = Find())
            button->OnStageButton();
    }

    // Null means that there is no lobby. Whoever calls this has to check before using it.
    static StageButton* Find()
    {
        const LobbyScene* lobby = LobbyScene::Instance();
        return lobby ? &lobby->PageHome->stageButton() : nullptr;
    }
};

// Lets others switch scenes and start games without knowing LobbyScene. Each call looks for the
// lobby anew.
class SwitchOfLobby final : public SceneSwitchPort
{
    void ChangeScene(std::string_view scene, Routine previous, Routine current, Routine complete,
                     bool force) override
    {
        // Without a lobby the request is dropped, and the three routines handed in with it never
        // run, `complete` included. A caller mustn't count on them for its own cleaning up.
        if (LobbyScene* lobby = LobbyScene::Instance())
            lobby->ChangeScene(scene, std::move(previous), std::move(current), std::move(complete), force);
    }
    Routine Co_SetStageAndReadyGameStart(std::shared_ptr<StageData> stage, int stageNumber) override
    {
        LobbyScene* lobby = LobbyScene::Instance();
        // The empty Routine stands for nothing to do. LobbyScene::Co_Beside skips such a one, but
        // whoever awaits it directly has to allow for it.
        return lobby ? lobby->Co_SetStageAndReadyGameStart(std::move(stage), stageNumber) : Routine();
    }
    Routine Co_SetBlitzStageDataToGame() override
    {
        LobbyScene* lobby = LobbyScene::Instance();
        return lobby ? lobby->Co_SetBlitzStageDataToGame() : Routine();
    }
    Routine Co_StartGame(platform::JsonNode usedItems, platform::JsonNode winBlocks) override
    {
        LobbyScene* lobby = LobbyScene::Instance();
        return lobby ? lobby->Co_StartGame(std::move(usedItems), std::move(winBlocks)) : Routine();
    }
};
}

// The classes above are in an unnamed namespace, so other code reaches them only through the ports
// they are tied to here.
ANSWERS(LobbyPopupsPort, PopupsOfTopBar)
ANSWERS(StageButtonPort, ButtonOfStage)
ANSWERS(SceneSwitchPort, SwitchOfLobby)
}
