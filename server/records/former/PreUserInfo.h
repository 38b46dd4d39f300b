#pragma once

#include "server/records/identity/UserInfo.h"

namespace game::ServerDatas
{
// The player's account as it was before.
struct PreUserInfo : UserInfo
{
};
}
