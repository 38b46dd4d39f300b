// What the floors below ask of the lobby. Test scenes have none, and get the ports' own answers.
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/ports/LobbyScreenPort.h"
#include "guild/chat/EmojiIME.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/scene/ScenePictures.h"
#include "lobby/stage/buying/PopupGameItem.h"
#include "lobby/stage/end/PopupGameContinue.h"
#include "lobby/stage/end/PopupGameResult.h"
#include "lobby/stage/pause/PopupGamePause.h"
#include "lobby/stage/pause/PopupStageQuit.h"
#include "lobby/stage/start/PopupGameStart.h"
#include "puzzle/ports/LobbyPort.h"
#include "server/api/ServerAppPort.h"
#include "server/statics/story/Episode.h"
#include "shell/curtain/SceneLoading.h"

namespace game
{
using platform::Routine;
using QELCommon::Hash;

namespace
{
// He may quit in the moment in which the game has something to ask.
bool HasLeftGame()
{
    // Instance() isn't checked here, so whoever calls this must have made sure that there is a
    // lobby.
    return LobbyScene::Instance()->CurrSceneType() == EScene::LOBBY;
}

template <class T>
void Show(const QelPopup::Closed& closed, const HashtablePtr& param)
{
    PopupManager::Instance().Show<T>({}, closed, param);
}

// Lets the puzzle reach the lobby through a port. Most calls look for the scene first, since it
// may be missing: a question then goes to the port's own answer, while a plain request such as
// ShowLobby does nothing.
class LobbyOfTheGame final : public LobbyPort
{
public:
    void ShowLobby() override
    {
        if (LobbyScene* lobby = LobbyScene::Instance())
            lobby->ChangeScene(EScene::LOBBY);
    }

    void ForceLobby(Routine previous, Routine complete) override
    {
        // Forced, so it goes through even where the lobby already shows or comes next. The empty
        // third argument is the step that would run once the lobby is shown; `complete` waits
        // until the loading screen has gone.
        if (LobbyScene* lobby = LobbyScene::Instance())
            lobby->ChangeScene(EScene::LOBBY, std::move(previous), {}, std::move(complete), true);
    }

    void GotoTitle() override
    {
        if (LobbyScene::Instance())
            ServerAppPort::Current().GotoTitle();
    }

    void StartGame(const StageStart& start) override
    {
        // The lobby runs the routine, as its object is never hidden; a page's own might be.
        if (LobbyScene* lobby = LobbyScene::Instance())
            lobby->StartRoutine(lobby->Co_StartGame(start.equippedItems, start.broughtBlocks));
    }

    void ShowResult(int stars, const std::function<void()>& closed) override
    {
        if (!LobbyScene::Instance())
            return LobbyPort::ShowResult(stars, closed);
        // What the popup returns is ignored: however it was closed, `closed` runs.
        Show<PopupGameResult>([closed](const HashtablePtr&) { closed(); },
                              Hash(PopupGameResult::KEY_STAR_COUNT, stars));
    }

    void OfferContinue(const std::shared_ptr<TileObjectMapData>& missionResult,
                       const std::function<void(bool)>& answered) override
    {
        if (!LobbyScene::Instance())
            return LobbyPort::OfferContinue(missionResult, answered);
        // Neither a popup nor an answer: `answered` is never called in this case, so the caller
        // mustn't depend on hearing back.
        if (HasLeftGame())
            return;
        // A refusal is told too, as false, unlike in ConfirmQuit, where it stays silent.
        Show<PopupGameContinue>([answered](const HashtablePtr& result)
                                { answered(result->IsTrue(PopupGameContinue::KEY_CONTINUE)); },
                                Hash(PopupGameContinue::KEY_MISSION_RESULT, missionResult));
    }

    void OfferRetry(const std::function<void(const std::optional<StageStart>&)>& answered) override
    {
        if (!LobbyScene::Instance())
            return LobbyPort::OfferRetry(answered);
        if (HasLeftGame())
            return;
        // The start popup serves here for the retry, told so by KEY_RETRY. StartOf turns its
        // result into the optional start that the caller gets.
        Show<PopupGameStart>([answered](const HashtablePtr& result)
                             { answered(PopupGameStart::StartOf(result)); },
                             Hash(PopupGameStart::KEY_RETRY, true));
    }

    void ShowPause() override
    {
        // A second request while the pause popup is open doesn't put another one on top.
        if (LobbyScene::Instance())
            PopupManager::Instance().ShowUnlessOpen<PopupGamePause>();
    }

    void ConfirmQuit(bool isRetry, const std::function<void()>& confirmed) override
    {
        // Only a yes is passed on. If he stays, `confirmed` isn't called, so the caller must not
        // hold anything back until it hears an answer.
        const auto closed = [confirmed](const HashtablePtr& result)
        {
            if (result->IsTrue(PopupStageQuit::KEY_EXIT))
                confirmed();
        };
        if (LobbyScene::Instance())
            PopupManager::Instance().ShowUnlessOpen<PopupStageQuit>(closed,
                                                                    Hash(PopupStageQuit::IS_RETRY, isRetry));
    }

    void OfferItem(int itemId, std::string_view shopType, const std::function<void(bool)>& closed) override
    {
        // With no lobby the port answers by itself, and gets the same callback, so the caller
        // needn't tell the two cases apart.
        if (!LobbyScene::Instance())
            return LobbyPort::OfferItem(itemId, shopType, closed);
        PopupManager::Instance().ShowUnlessOpen<PopupGameItem>(
            [closed](const HashtablePtr& result) { closed(result->IsTrue(PopupGameItem::KEY_RESULT)); },
            Hash(PopupGameItem::KEY_ITEM_ID, itemId, PopupGameItem::KEY_SHOP_TYPE, shopType));
    }

    bool IsLoadingScreenActive() const override { return SceneLoading::IsActive(); }

    float GetPageRatio() const override
    {
        // The port's own ratio stands in while there is no lobby to measure.
        return LobbyScene::Instance() ? LobbyScene::Instance()->GetPageRatio() : LobbyPort::GetPageRatio();
    }

    platform::Texture EpisodeBackground(int stageNumber) const override
    {
        // Doesn't need the lobby scene: the stage number is all that is passed on from the caller.
        return ServerStatics::Episode::GetEpisodeBgImage(nullptr, stageNumber);
    }
};

// The same for the popups and their surroundings, which must work with no lobby and no emoji
// keyboard: both are looked up anew at each call, and neither is kept.
class LobbyAroundPopups final : public LobbyScreenPort
{
public:
    std::string SceneType() const override
    {
        return LobbyScene::Instance() ? LobbyScene::Instance()->CurrSceneType() : "";
    }
    void CloseEmojiKeyboard() override
    {
        if (EmojiIME* keyboard = EmojiIME::Instance())
            keyboard->CloseIME();
    }
    void GiveBackPopupPictures() override { ScenePictures::GiveBackPopups(); }
};
}

ANSWERS(LobbyPort, LobbyOfTheGame)
ANSWERS(LobbyScreenPort, LobbyAroundPopups)
}
