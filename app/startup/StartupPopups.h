#pragma once

#include "account/AccountManager.h"
#include "app/startup/ErrorCode.h"
#include "app/startup/PopupRequests.h"

#include <functional>

// How the game puts the steps' questions to the player. Where he can't or won't go on, the way leads
// back to the title, and the step hears nothing.
namespace game::StartupPopups
{
void OnShowAlertPopup(EAlertType type, const std::function<void()>& done);
void OnShowConfirmPopup(EConfirmType type, const std::function<void(bool yes)>& done);
// The account with which he signs in belongs to another player.
void OnShowAlertDiffAccount(const std::function<void(QelAccount::EDiffPIDChoice choice)>& choose);
void ShowFailure(const ErrorCodeList& codes); // Tells the first.
}
