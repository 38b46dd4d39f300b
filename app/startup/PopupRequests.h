#pragma once

// What the steps ask the game to tell or to ask the player.
namespace game
{
enum class EAlertType
{
    BANNED_USER,
    FAILED_CANCEL_DELETE_USER,
    AGEGATE_INVALID_AGE,
    NETWORK_IS_OFFLINE,
    TOKEN_EXPIRED,
};

enum class EConfirmType
{
    CHANGED_DEVICE,
    DELETE_PROGRESS_USER,
    TOKEN_EXPIRED,
    TOKEN_INVALID,
    TOKEN_UNKNOWN,
};
}
