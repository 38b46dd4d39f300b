#pragma once

#include "assets/webimage/index/UrlAssetModels.h"

#include <optional>
#include <string>
#include <vector>

namespace game
{
// Knows which web pictures are stored and when each address was last asked for, and from that which
// pictures must go. Times are milliseconds since 1970. Changes reach its file only by saving.
class UrlImageDataBase
{
public:
    using UrlList = std::vector<std::string>;

    // Reads its file; one that is damaged counts as empty.
    UrlImageDataBase(const std::string& inSavePath, double inExpiredTime, int inCacheCapacity);

    void RegistResource(const std::string& url, const std::string& fileName, double timeStamp);
    // None unless the picture is stored and young enough. Counts as an access in any case.
    std::optional<std::string> GetResourceFileName(const std::string& url, double today);
    // The expired pictures, then those whose access lies beyond the capacity. One may be named twice.
    UrlList GetWillDestroyList(double timeNow);
    void DeleteResource(const UrlList& urlList);
    // Whoever has stored a picture there no longer finds it.
    void DeleteResourcesIn(const std::string& fileName);

    void Save(); // Throws platform::FileError.

private:
    void LoadFromFile();
    void Parse(const platform::JsonNode& jsonObject);
    void ComposeCacheList();
    void SaveAsFile() const;
    platform::JsonNode ToJsonClass() const;
    void AddExpiredFilePathListBy(UrlList& outUrlList, double timeNow) const;
    void AddOverflowFilePathListBy(UrlList& outUrlList);

    std::string SAVE_PATH;
    double _expiredTime;
    int _cacheCapacity; // The greatest number of access records.
    platform::OrderedMap<std::string, UrlAssetModelResourceInfo> _resourceDic;
    platform::OrderedMap<std::string, UrlAssetModelUrlCacheInfo> _cacheDic;
    std::vector<UrlAssetModelUrlCacheInfo> _cacheList; // Made from the map when it is needed.
};
}
