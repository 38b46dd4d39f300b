#include "assets/webimage/UrlImageLoader.h"

#include "assets/webimage/index/UrlImageDataBase.h"
#include "framework/core/files/FileManager.h"
#include "platform/data/Files.h"
#include "platform/device/Log.h"
#include "platform/draw/pictures/Image.h"
#include "platform/time/Background.h"

namespace game
{
using namespace platform;

namespace
{
// The files only save downloads: without them everything still works.
template <class Work>
void TryFileWork(Work work)
{
    try
    {
        work();
    }
    catch (const FileError& error)
    {
        Log::Warning(std::string("[UrlImageLoader] ") + error.what());
    }
}

Image ReadPicture(const std::string& path)
{
    Image image;
    if (FileManager::FileExists(path))
        TryFileWork([&] { image = Image::Decode(FileManager::FileReadAllBytes(path), Image::WEB_PIXELS); });
    return image;
}

template <class Work>
Task<> TryInBackground(Work work)
{
    co_await Background::Run([work = std::move(work)]() mutable { TryFileWork(std::ref(work)); });
}
}

// The name is made of the last two parts of the address, so different addresses may share one.
std::string UrlImageLoader::GetFileNameFromUrl(std::string_view url)
{
    const size_t last = url.rfind('/');
    const size_t before = last == url.npos ? url.npos : url.substr(0, last).rfind('/');
    std::string name(url.substr((before == url.npos ? last : before) + 1));
    std::erase(name, '/');
    // A zero would cut off the ending, and so name any file of the folder.
    std::erase(name, '\0');
    return name + ".bytes";
}

std::string UrlImageLoader::GetPathFromUrl(const std::string& url) const
{
    return _relPath + "/" + GetFileNameFromUrl(url);
}

void UrlImageLoader::CleanResource()
{
    const UrlImageDataBase::UrlList urls = _db->GetWillDestroyList(_timeNow);
    for (const std::string& url : urls)
        TryFileWork([&] { FileManager::FileDelete(GetPathFromUrl(url)); });
    _db->DeleteResource(urls);
}

// None if the file is gone or damaged. The next download replaces it.
Task<Texture> UrlImageLoader::GetTextureFromStorage(std::string url) const
{
    co_return Texture(co_await Background::Run([path = GetPathFromUrl(url)] { return ReadPicture(path); }));
}

// Decoding it once more over there spares the frame a copy of the texture's pixels.
Task<> UrlImageLoader::Store(const std::string& url, std::string served) const
{
    return TryInBackground(
        [path = GetPathFromUrl(url), served = std::move(served)]
        { FileManager::FileWriteAllBytes(path, Image::Decode(served, Image::WEB_PIXELS).EncodePng()); });
}

Task<> UrlImageLoader::SaveIndex() const
{
    return TryInBackground([index = *_db]() mutable { index.Save(); });
}
}
