/*
 * Turns an error code into a single popup, whose buttons or closing then decide where the player
 * goes: to the store and out of the app, or back to the lobby if the stage's data is merely too
 * new.
 */
#include "app/navigation/EGameError.h"

#include "app/navigation/AppManager.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/device/Log.h"

namespace game
{
using ProjectExtensions::Locale;

namespace
{
void LeaveForStore()
{
    AppManager::GotoMarket();
    AppManager::Quit();
}

void LeaveStage()
{
    if (LobbyScene* lobby = LobbyScene::Instance())
        lobby->ChangeSceneToForce(EScene::MATCH3_PUZZLE_SCENE, EScene::LOBBY);
}
}

void EGameError::Process(int errorCode, std::string_view message)
{
    platform::Log::Error(message);
    PopupSimple::CloseAll();
    // Tied to the closing and not to a button, so an alert that is dismissed in another way leads
    // to the store as well.
    const auto closed = [](const HashtablePtr&) { LeaveForStore(); };
    if (errorCode == NOT_AVAILABLE_STAGE_DATA_VERSION)
        PopupSimple::Confirm(Locale("POPUP_INGAME_UPDATE_DESC"), LeaveForStore, LeaveStage);
    else if (errorCode == NOT_A_STAGE_DATA)
        PopupSimple::Alert({Locale("E_NO_DATA"), EAlertPicture::Trouble}, {}, closed);
    else
        PopupSimple::Alert(message, {}, closed);

    // Comes last, since it looks up the popup that one of the branches has just shown.
    if (auto* popup = PopupManager::Instance().GetPopup<PopupSimple>())
        popup->SetCanvasOveray();
}
}
