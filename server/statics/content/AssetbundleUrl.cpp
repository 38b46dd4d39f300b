/*
 * Decides which clients a bundle is for and builds its address and its place on the device.
 * Statics applies CheckAvailability after each parse, so a lookup in the shared table sees only
 * bundles for this client.
 */
#include "server/statics/content/AssetbundleUrl.h"

#include "assets/bundles/AssetBundleManager.h"
#include "framework/core/text/QELCommon.h"
#include "platform/data/Format.h"

namespace game::ServerStatics
{
using platform::Format;

std::optional<std::string> AssetbundleUrl::GetUrlPath() const
{
    const size_t slash = path.rfind('/');
    if (slash == path.npos)
        return std::nullopt;
    // The last part keeps its slash, so the format adds none: "a/b/c" in version 5 becomes
    // "a/b/5/c".
    return Format("{0}/{1}{2}", path.substr(0, slash), cdn_version, path.substr(slash));
}

std::string AssetbundleUrl::full_url() const
{
    return QELCommon::AssetBundleRootPath() + "/pds/" + path;
}

bool AssetbundleUrl::CheckAvailability(const Audience& client) const
{
    // Exclusion wins: a client whose country is in both lists is refused.
    return client.LivesIn(include_country) && !client.LivesIn(exclude_country) &&
           client.HasVersion(min_ver, max_ver) && client.BuysIn(market);
}

std::string AssetbundleUrlExtension::GetCdnDataPath(const StaticTable<AssetbundleUrl>& table,
                                                    std::string_view fileKey)
{
    // The table is keyed by id, so a file name needs a search; the first match counts.
    const auto bundle = table.First([&](const AssetbundleUrl& row) { return row.file_name == fileKey; });
    if (!bundle)
        return {};
    return AssetBundleManager::GetFilePath(fileKey, bundle->cdn_version);
}
}
