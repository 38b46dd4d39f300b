#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A number of the age check, or the locale key of one of its texts.
struct AgeGate : StaticRow<AgeGate>
{
    KEY_COLUMN(std::string, key);
    COLUMN(std::string, value);
};
}
