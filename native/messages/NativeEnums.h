#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
NAMED_ENUM(EAppleAccountStatus, int, Unknown = -1, Revoked, LoggedIn, CredentialNotFound, Transferred,
           ImpossibleLogin);
NAMED_ENUM(EInAppUpdate, int, None = -1, NotAvailable, Available, Downloaded);
NAMED_ENUM(EPermissionGrantType, int, DENIED = -1, GRANTED, NEED_EXPLANATION, NOT_NEED_EXPLANATION);
}
