/*
 * Keeps the index of stored pictures in two maps by address: one for the files, one for the last
 * access to each address. Both are loaded on construction, and written only by Save. Expiry goes
 * by the time in the first map, overflow by the order of accesses in the second.
 * GetWillDestroyList only names what should go; the caller deletes the files and then calls
 * DeleteResource.
 */
#include "assets/webimage/index/UrlImageDataBase.h"

#include "assets/webimage/index/JsonParser.h"
#include "framework/core/bytes/MD5.h"
#include "platform/data/Files.h"
#include "platform/device/Log.h"

#include <charconv>

namespace game
{
using platform::JsonNode;

namespace
{
constexpr const char* RESOURCES_KEY = "resourceDic";
constexpr const char* ACCESSES_KEY = "cacheList";

std::string TimeText(double time)
{
    // Enough digits to write 1700000000123 in full. An exponent would spoil the comparison of
    // times as text.
    constexpr int DIGITS = 15;
    char text[32];
    return {text, std::to_chars(text, std::end(text), time, std::chars_format::general, DIGITS).ptr};
}

// The newest first. Times of our days all have 13 digits before the point, so their texts sort as they do.
bool CompareCacheList(const UrlAssetModelUrlCacheInfo& l, const UrlAssetModelUrlCacheInfo& r)
{
    return r.accessTime < l.accessTime;
}

template <class Record>
void ReadRecords(const JsonNode& list, platform::OrderedMap<std::string, Record>& byUrl)
{
    for (const JsonNode& item : list.Items())
    {
        const auto record = JsonParser::DecodeTo<Record>(item);
        byUrl.Set(record.url, record);
    }
}
}

// The path must be set before the body runs, since loading reads from it.
UrlImageDataBase::UrlImageDataBase(const std::string& inSavePath, double inExpiredTime, int inCacheCapacity)
    : SAVE_PATH(inSavePath + "/" + MD5::Encrypt("URL_ASSET_DATAS")),
      _expiredTime(inExpiredTime),
      _cacheCapacity(inCacheCapacity)
{
    LoadFromFile();
}

void UrlImageDataBase::RegistResource(const std::string& url, const std::string& fileName, double timeStamp)
{
    _resourceDic.Set(url, {url, fileName, TimeText(timeStamp)});
    _cacheDic.Set(url, {url, TimeText(timeStamp)});
}

std::optional<std::string> UrlImageDataBase::GetResourceFileName(const std::string& url, double today)
{
    // Noted even if no picture is stored, so an address counts as recently used before its
    // download is done.
    _cacheDic.Set(url, {url, TimeText(today)});
    const UrlAssetModelResourceInfo* resource = _resourceDic.Find(url);
    // With a time of 1000 and a limit of 500, a picture is still good at 1500 and expired at 1501.
    if (!resource || resource->IsExpired(today, _expiredTime))
        return std::nullopt;
    return resource->fileName;
}

// An address that is both expired and beyond the capacity is listed twice.
UrlImageDataBase::UrlList UrlImageDataBase::GetWillDestroyList(double timeNow)
{
    UrlList urls;
    AddExpiredFilePathListBy(urls, timeNow);
    AddOverflowFilePathListBy(urls);
    return urls;
}

void UrlImageDataBase::AddExpiredFilePathListBy(UrlList& outUrlList, double timeNow) const
{
    for (const auto& [url, resource] : _resourceDic)
    {
        if (resource.IsExpired(timeNow, _expiredTime))
            outUrlList.push_back(url);
    }
}

void UrlImageDataBase::AddOverflowFilePathListBy(UrlList& outUrlList)
{
    ComposeCacheList();
    // Equal times are common, as the loader passes one time for its whole run. The stable sort
    // leaves those in the order of the map.
    std::ranges::stable_sort(_cacheList, CompareCacheList);
    // A capacity of 300 spares places 0 to 299; a negative one counts as 0. Addresses without a
    // stored picture take up places too, but aren't listed.
    for (size_t place = std::max(_cacheCapacity, 0); place < _cacheList.size(); ++place)
    {
        if (_resourceDic.Contains(_cacheList[place].url))
            outUrlList.push_back(_cacheList[place].url);
    }
}

void UrlImageDataBase::DeleteResource(const UrlList& urlList)
{
    for (const std::string& url : urlList)
    {
        _cacheDic.Remove(url);
        _resourceDic.Remove(url);
    }
}

void UrlImageDataBase::DeleteResourcesIn(const std::string& fileName)
{
    // Collected first, because removing entries inside the loop would change the map it walks
    // through.
    UrlList urls;
    for (const auto& [url, resource] : _resourceDic)
    {
        if (resource.fileName == fileName)
            urls.push_back(url);
    }
    DeleteResource(urls);
}

void UrlImageDataBase::LoadFromFile()
{
    // A missing file leaves the index empty. A runtime error is only logged, so construction goes
    // on with whatever was read before it.
    try
    {
        if (const std::optional<std::string> bytes = platform::Files::Read(SAVE_PATH))
            Parse(JsonNode::FromBinary(*bytes));
    }
    catch (const std::runtime_error& error)
    {
        platform::Log::Warning(std::string("[UrlImageDataBase] the index can't be read: ") + error.what());
    }
}

void UrlImageDataBase::Parse(const JsonNode& jsonObject)
{
    ReadRecords(jsonObject[RESOURCES_KEY], _resourceDic);
    ReadRecords(jsonObject[ACCESSES_KEY], _cacheDic);
}

void UrlImageDataBase::Save()
{
    // The list is a copy of the access map and doesn't follow its changes, so it is rebuilt before
    // writing.
    ComposeCacheList();
    SaveAsFile();
}

void UrlImageDataBase::ComposeCacheList()
{
    _cacheList.clear();
    for (const auto& [url, access] : _cacheDic)
        _cacheList.push_back(access);
}

void UrlImageDataBase::SaveAsFile() const
{
    platform::Files::Write(SAVE_PATH, ToJsonClass().ToBinary());
}

JsonNode UrlImageDataBase::ToJsonClass() const
{
    JsonNode resources = JsonNode::Array();
    for (const auto& [url, resource] : _resourceDic)
        resources.Add(JsonParser::EncodeToJsonClass(resource));

    JsonNode root = JsonNode::Object();
    root.Set(RESOURCES_KEY, std::move(resources));
    root.Set(ACCESSES_KEY, ToNode(_cacheList));
    return root;
}
}
