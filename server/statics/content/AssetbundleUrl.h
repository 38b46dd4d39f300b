#pragma once

#include "server/statics/table/Audience.h"
#include "server/statics/table/StaticRow.h"
#include "server/statics/table/StaticTable.h"

namespace game::ServerStatics
{
// A bundle of art or sound on the content server, and the clients that it is meant for.
struct AssetbundleUrl : StaticRow<AssetbundleUrl>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, file_name); // The key by which the game asks for it.
    COLUMN(std::string, path);
    COLUMN(int, cdn_version);
    COLUMN(int, file_size); // kilobytes
    COLUMN(std::string, market);
    COLUMN(std::string, min_ver);
    COLUMN(std::string, max_ver);
    COLUMN(std::string, include_country);
    COLUMN(std::string, exclude_country);

    std::string full_url() const;
    bool CheckAvailability(const Audience& client) const;

    // ---- Given by the interface, not used by the game
    // "bundles/episode3" in version 12 is "bundles/12/episode3". None for a path without a folder.
    std::optional<std::string> GetUrlPath() const;
};

namespace AssetbundleUrlExtension
{
// Where the device keeps the current version of that bundle; empty for a key without a row, or one that
// is no plain name.
std::string GetCdnDataPath(const StaticTable<AssetbundleUrl>& table, std::string_view fileKey);
}
}
