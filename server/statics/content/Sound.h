#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// Where a clip comes from and how it plays. A row overrules the packaged catalogue.
struct Sound : StaticRow<Sound>
{
    KEY_COLUMN(std::string, id);
    COLUMN(std::string, assetbundle); // Empty for a clip that comes with the program.
    COLUMN(std::string, group);
    COLUMN(std::string, method); // One of "unique", "overwrite", "overlay" and "count".
    COLUMN(int, loop);           // The clip loops only if 1.
};
}
