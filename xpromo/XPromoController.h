#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IFocusUpdatable.h"
#include "framework/core/controllers/IInGamePlayable.h"
#include "platform/data/DateTime.h"

#include <functional>
#include <vector>

namespace game
{
// Tells the cross-promotion what the player does, and the player what he has earned by it. Guests have none.
class XPromoController final : public BaseController, public IFocusUpdatable, public IInGamePlayable
{
public:
    enum class ESceneState
    {
        LOBBY_FROM_TITLE, // No session has begun yet.
        LOBBY,
        INGAME,
    };

    void Init() override;
    void Release() override;
    void OnEnterLobby() override;
    void OnLeaveLobby() override;
    void OnEnterFocus(float inElapsedTime) override;
    void OnLeaveFocus() override;
    void OnStartGame() override { SetInGame(true); }
    void OnFailedGame() override { SetInGame(false); }
    void OnClearedGame(bool isFirstClear) override { SetInGame(false); }

    bool IsReady() const; // True for a player who has promotions.
    // Asks for them again if they haven't come. True if there is nothing to wait for.
    bool Retry() const;
    static void RefreshXPromoBadge(bool inValue);

    static bool CheckXpromo(int xpromoId);
    static void OpenXPromo(int xpromoId, const std::function<void()>& doneCallback);

    // ---- Given by the interface, not used by the game
    // What public notices ask for.
    static platform::DateTime GetCurrentTime();

private:
    void OnInitialized(bool isDone);
    void OnSessionCallback(bool isExistCompletePromo) {}
    void OnCompletedPromotion(const std::vector<int>& inPromoIds);
    void SetInGame(bool isInGame);

    bool _isActivated = false;
    ESceneState _currentSceneState = ESceneState::LOBBY_FROM_TITLE;
    bool _isLobbyWaiting = false; // The lobby was entered before the promotions were here.
};
}
