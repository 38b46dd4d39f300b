// The pictures that this device keeps.
#include "framework/core/files/FileManager.h"
#include "platform/data/Files.h"
#include "platform/device/Log.h"
#include "platform/time/Background.h"
#include "xpromo/images/UrlImageLoader.h"

namespace game::CrossPromotion
{
using namespace platform;

namespace
{
// The files only save downloads: without them everything still works.
template <class Work>
bool TryPromotionFile(Work work)
{
    try
    {
        work();
        return true;
    }
    catch (const FileError& error)
    {
        Log::Warning(std::string("[CrossPromotion.UrlImageLoader] ") + error.what());
        return false;
    }
}
}

// The last part of the address, and the one before it unless the address is very short.
std::string UrlImageLoader::GetFileNameFromUrl(std::string_view url)
{
    constexpr int SLASHES_OF_A_WHOLE_ADDRESS = 3;
    const size_t last = url.rfind('/');
    std::string name(url.substr(last + 1));
    if (std::ranges::count(url, '/') >= SLASHES_OF_A_WHOLE_ADDRESS)
    {
        const std::string_view folders = url.substr(0, last);
        name += folders.substr(folders.rfind('/') + 1);
    }
    std::erase(name, '\0'); // A zero byte would cut off the ending, and so name any file of the folder.
    return name + ".bytes";
}

std::string UrlImageLoader::GetPathFromUrl(std::string_view url) const
{
    return _relPath + "/" + GetFileNameFromUrl(url);
}

void UrlImageLoader::CleanResource()
{
    const UrlImageDataBase::UrlList urls = _db->GetWillDestroyList(_timeNow);
    for (const std::string& url : urls)
        TryPromotionFile([&] { FileManager::FileDelete(GetPathFromUrl(url)); });
    _db->DeleteResource(urls);
    SaveIndex();
}

Texture UrlImageLoader::GetTextureFromStorage(const std::string& url)
{
    if (!_db->GetResourceFileName(url, _timeNow))
        return {};
    Image image;
    const std::string path = GetPathFromUrl(url);
    if (FileManager::FileExists(path))
        TryPromotionFile([&]
                         { image = Image::Decode(FileManager::FileReadAllBytes(path), Image::WEB_PIXELS); });
    if (image.IsEmpty())
        return {};
    RegistTextureToPool(url, Texture(std::move(image)));
    return GetTextureFromPool(url);
}

// Addresses that end alike have one file, which from now on is this one's.
Task<bool> UrlImageLoader::Store(std::string url, Image image)
{
    _db->DeleteResourcesIn(GetFileNameFromUrl(url));
    co_return co_await Background::Run(
        [path = GetPathFromUrl(url), image = std::move(image)]
        { return TryPromotionFile([&] { FileManager::FileWriteAllBytes(path, image.EncodePng()); }); });
}

// Writes the index in the next frame, once for all that has changed until then.
Task<> UrlImageLoader::SaveIndex()
{
    if (std::exchange(_isIndexDue, true))
        co_return;
    co_await NextFrame();
    _isIndexDue = false;
    co_await Background::Run([index = *_db]() mutable { TryPromotionFile([&] { index.Save(); }); });
}
}
