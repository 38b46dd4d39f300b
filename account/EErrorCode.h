#pragma once

#include "platform/data/NamedEnum.h"

namespace game::QelAccount
{
// The three DIFF_PID codes tell that the platform's account belongs to another player: he is still to be
// asked, he has switched to that one, or he stays who he is.
NAMED_ENUM(EErrorCode, int32_t, INVALID_PARAMETER = 100, NOT_INITIALIZED = 200, NOT_SUPPORTED_FUNC,
           NOT_SUPPORTED_ACCOUNT_TYPE, NOT_AUTHORIZED, NOT_SUPPORTED_OS_VERSION, CANCELED = 300,
           ERROR_UNKNOWN = 400, ERROR_PLATFORM, ERROR_NETWORK, EXPIRED_TOKEN = 500, INVALID_TOKEN,
           UNKNOWN_TOKEN, REJECTED_TERMS = 600, BAD_REQUEST = 700, DIFF_PID_CHOICE = 800, DIFF_PID_CONTINUE,
           DIFF_PID_CANCELED);
}
