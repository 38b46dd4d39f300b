#pragma once

#include "server/records/stages/FriendStage.h"

namespace game::ServerDatas
{
// A friend's progress in the second season.
struct FriendStageS2 : FriendStage
{
};
}
