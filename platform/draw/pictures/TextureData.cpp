// A texture's way to the graphics device and off it.
#include "platform/draw/pictures/TextureData.h"

#include "platform/device/Log.h"
#include "platform/time/Background.h"
#include "platform/time/Task.h"

#include <SDL.h>

#include <deque>

namespace platform
{
namespace
{
// Bounds one call of UploadWaiting. It counts after each upload, so a frame may go over by part of
// one band of rows.
constexpr size_t PRELOAD_BYTES_A_FRAME = 3 << 20;
}

// ---- Texture

void Texture::Write(int x, int y, const Image& part)
{
    // A part that doesn't fit whole is ignored, not clipped. So is any write to a picture with a
    // source, for that keeps no pixels to change.
    if (!*this || _data->source || x < 0 || y < 0 || x + part.width > _data->width ||
        y + part.height > _data->height)
        return;
    _data->pixels.Put(x, y, part); // A target has no pixels here.
    // A target is brought to the device for the write, as it has nowhere else to keep it. Any
    // other picture keeps the change in `pixels`, and goes up with them when it is first drawn.
    if (_data->isTarget ? OnDevice() != nullptr : _data->IsOnDevice())
        DeviceRows(y, part, false).Upload(_data->texture, x);
}

// A damaged page is a missing picture, and holds up nobody.
Task<> Texture::Preload() const
{
    Texture texture = *this; // It may outlast the copy that was called.
    if (texture && !texture._data->tiles.empty())
    {
        // All tiles are asked for before the first is awaited, so that their unpacking can
        // overlap.
        std::vector<Task<>> underWay;
        for (const Tile& tile : texture._data->tiles)
            underWay.push_back(tile.texture.Preload());
        for (Task<>& tile : underWay)
            co_await std::move(tile);
        co_return;
    }
    try
    {
        co_await Data::Preload(texture._data);
    }
    catch (const std::exception& error)
    {
        // What the unpacking throws comes here by way of Bring. It ends here, so whoever awaits
        // several pages still gets the others.
        Log::Error(error.what());
        texture.Destroy();
    }
}

void Texture::Unload() const
{
    if (!*this || _data->isTarget)
        return;
    // This also clears `isComing`, by which a Bring under way notices that it is to stop.
    _data->LeaveDevice();
    for (const Tile& tile : _data->tiles)
        tile.texture.Unload();
}

// While some pages go to the graphics device, the next are being unpacked.
Task<> Texture::Preload(std::vector<Texture> pages)
{
    // With five pages, the fourth makes the loop wait for the first, and the fifth for the second.
    // The last three are awaited after the loop.
    constexpr size_t AT_ONCE = 4;
    std::deque<Task<>> underWay;
    for (const Texture& page : pages)
    {
        underWay.push_back(page.Preload());
        if (underWay.size() < AT_ONCE)
            continue;
        co_await std::move(underWay.front());
        underWay.pop_front();
    }
    for (Task<>& last : underWay)
        co_await std::move(last);
}

bool Texture::IsToPreload() const
{
    if (IsTiled())
        return std::ranges::any_of(Tiles(), [](const Tile& tile) { return tile.texture.IsToPreload(); });
    return *this && _data->IsToPreload();
}

bool Texture::IsLate() const
{
    if (Device::AwaitsPictures() || !IsToPreload())
        return false;
    for (const Tile& tile : Tiles())
        tile.texture.IsLate();
    // Without the look at `isComing`, each frame that leaves the picture out would add one more
    // task that waits for it.
    if (!IsTiled() && !_data->isComing)
        Preload();
    return true;
}

int64_t Texture::BytesOnDevice() const
{
    if (!*this)
        return 0;
    int64_t bytes = _data->IsOnDevice() ? Device::BytesOf(_data->texture) : 0;
    for (const Tile& tile : _data->tiles)
        bytes += tile.texture.BytesOnDevice();
    return bytes;
}

SDL_Texture* Texture::OnDevice() const
{
    if (!*this || !Device::Current())
        return nullptr;
    if (IsLate())
        return nullptr;
    // EnterDevice notes the device even when it fails, so a picture that finds no place isn't
    // tried again in each frame.
    if (_data->IsDue())
        _data->EnterDevice();
    // Only a preload leaves rows waiting. Whoever draws now needs them all, so there is no limit.
    if (!_data->waiting.empty())
        _data->UploadWaiting(SIZE_MAX);
    // The flag is cleared as it is read, so the pixels go up once for each stay on the device.
    if (!std::exchange(_data->isBlank, false))
        return _data->texture;

    if (_data->source)
        _data->source()(
            [this](Data::Band band)
            { DeviceRows(band.top, std::move(band.rows), _data->isOpaque).Upload(_data->texture); });
    else
        DeviceRows(0, _data->pixels, false).Upload(_data->texture);
    return _data->texture;
}

// ---- What its copies share

Task<> Texture::Data::Preload(std::shared_ptr<Data> data)
{
    if (!data || !data->IsToPreload())
        co_return;
    // The first caller brings the picture. Later ones wait until the flag falls, which it also
    // does after a failure or an unloading.
    if (!std::exchange(data->isComing, true))
        co_await Bring(data);
    else
        co_await Until([data] { return !data->isComing; });
}

// It ends early if the picture is drawn or unloaded meanwhile.
Task<> Texture::Data::Bring(std::shared_ptr<Data> data)
{
    // The task runs on another thread, so it takes copies of what it needs and doesn't touch
    // `data`.
    auto unpack = [unpacking = data->source(), isOpaque = data->isOpaque, room = data->RoomInHeap()]
    {
        Unpacked unpacked;
        unpacking([&](Band band) { unpacked.bands.emplace_back(band.top, std::move(band.rows), isOpaque); });
        unpacked.room = UsedMemory(room);
        return unpacked;
    };
    Unpacked unpacked;
    try
    {
        unpacked = co_await Background::Run(std::move(unpack));
    }
    catch (...)
    {
        // Otherwise those who wait in Preload would wait forever.
        data->isComing = false;
        throw;
    }
    // The last frame in which one has entered. In play each gets its own.
    static int32_t lastFrame = 0;
    // Several may wait here for the same frame. The first to go on sets `lastFrame`, and the
    // others find it taken and wait for the next.
    while (unpacked.room && !Heap::IsLoading() && lastFrame == Time::Frame())
        co_await NextFrame();
    lastFrame = Time::Frame();
    if (!data->isComing || !data->IsDue())
        co_return;
    Device::FreeDiscarded();
    // EnterDevice begins with LeaveDevice, which clears `isComing`, so the flag is set anew from
    // the result.
    unpacked.room.HandOver([&] { data->isComing = data->EnterDevice(); });
    if (!data->isComing)
        co_return;
    // The bands bring the pixels. Were it still blank, OnDevice would unpack the source a second
    // time.
    data->isBlank = false;
    data->waiting = std::move(unpacked.bands);
    while (!data->waiting.empty())
    {
        co_await NextFrame();
        data->UploadWaiting(PRELOAD_BYTES_A_FRAME);
    }
    data->isComing = false;
}

// Counts as drivers in software do. An opaque picture only counts its brightness.
size_t Texture::Data::RoomInHeap() const
{
    // An opaque picture of 100 x 50 counts 128 * 52 = 6656 bytes, any other 448 * 52 = 23296.
    const auto rounded = [](int side, int step)
    { return static_cast<size_t>((side + step - 1) / step * step); };
    return rounded(isOpaque ? width : width * 4, 64) * rounded(height, 4);
}

bool Texture::Data::EnterDevice()
{
    LeaveDevice();
    device = Device::Number();
    texture =
        SDL_CreateTexture(Device::Current(), isOpaque ? SDL_PIXELFORMAT_IYUV : SDL_PIXELFORMAT_RGBA32,
                          isTarget ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC, width, height);
    if (!texture)
    {
        Log::Error(std::string("a texture finds no place: ") + SDL_GetError());
        return false;
    }
    Device::CountTexture(texture);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    // A target has no pixels to fetch, so it never counts as blank.
    isBlank = !isTarget;
    return true;
}

void Texture::Data::UploadWaiting(size_t mostBytes)
{
    // Bands are taken from the back, where a vector gives them up cheaply; each knows its own
    // rows, so the order doesn't matter. If the device has changed, they are dropped without an
    // upload.
    for (size_t bytes = 0; bytes < mostBytes && !waiting.empty(); waiting.pop_back())
    {
        if (IsOnDevice())
            waiting.back().Upload(texture);
        bytes += waiting.back().Bytes();
    }
}

void Texture::Data::LeaveDevice()
{
    // Has to come before the fields are reset. A texture of an earlier device is only forgotten,
    // not discarded.
    if (IsOnDevice())
        Device::Discard(texture);
    texture = nullptr;
    device = 0;
    isBlank = false;
    isComing = false;
    // A new vector gives the memory back, which clear() would not.
    waiting = std::vector<DeviceRows>();
}

Texture::Data::Unpacking Texture::Data::Join(const std::vector<Tile>& tiles, int width, int height)
{
    // The tiles' sources are asked now, so that the result holds all it needs and can run on any
    // thread. Each tile has to have a source.
    std::vector<std::pair<Vec2, Unpacking>> parts;
    for (const Tile& tile : tiles)
        parts.emplace_back(tile.corner, tile.texture._data->source());
    return [=](const TakeBand& take)
    {
        Image whole(width, height);
        for (const auto& [corner, unpack] : parts)
        {
            const int left = static_cast<int>(corner.x);
            const int top = static_cast<int>(corner.y);
            // A band counts its rows within its tile: band row 16 of a tile whose corner is at 256
            // goes to row 272.
            unpack([&](const Band& band) { whole.Put(left, top + band.top, band.rows); });
        }
        take({0, std::move(whole)});
    };
}

Image Texture::Data::Fetch() const
{
    if (!source)
        return pixels;
    Image image(width, height);
    source()([&image](const Band& band) { image.Put(0, band.top, band.rows); });
    return image;
}
}
