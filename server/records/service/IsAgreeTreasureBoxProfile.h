#pragma once

#include "server/records/service/IsProfileAgree.h"

namespace game::ServerDatas
{
// The consent to show the profile at the treasure box. No answer carries it.
struct IsAgreeTreasureBoxProfile : IsProfileAgree
{
};
}
