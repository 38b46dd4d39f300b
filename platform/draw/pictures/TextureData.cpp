// A texture's way to the graphics device and off it.
#include "platform/draw/pictures/TextureData.h"

#include "platform/device/Log.h"
#include "platform/time/Background.h"
#include "platform/time/Task.h"

#include <SDL.h>

namespace platform
{
namespace
{
constexpr size_t PRELOAD_BYTES_A_FRAME = 3 << 20;

// The device blends colours that are multiplied by alpha: smooth edges stay free of dark rims, and
// normal and additive pictures share a batch.
Image Multiplied(Image image)
{
    uint8_t* end = image.pixels.data() + image.pixels.size();
    for (uint8_t* pixel = image.pixels.data(); pixel != end; pixel += 4)
    {
        if (pixel[3] == SDL_ALPHA_OPAQUE)
            continue;
        for (int i = 0; i < 3; ++i)
            pixel[i] = static_cast<uint8_t>((pixel[i] * pixel[3] * 257 + 32768) >> 16);
    }
    return image;
}
}

// ---- Texture

void Texture::Write(int x, int y, const Image& part)
{
    if (!*this || _data->source || x < 0 || y < 0 || x + part.width > _data->width ||
        y + part.height > _data->height)
        return;
    for (int row = 0; row < part.height && !_data->isTarget; ++row)
        std::copy_n(part.At(0, row), part.width * 4, _data->pixels.At(x, y + row));
    if (_data->isTarget ? OnDevice() != nullptr : _data->IsOnDevice())
        _data->Upload(x, y, Multiplied(part));
}

// A damaged page is a missing picture, and holds up nobody.
Task<> Texture::Preload() const
{
    Texture texture = *this; // it may outlast this copy
    try
    {
        co_await Data::Preload(texture._data);
    }
    catch (const std::exception& error)
    {
        Log::Error(error.what());
        texture.Destroy();
    }
}

void Texture::Unload() const
{
    if (*this && !_data->isTarget)
        _data->LeaveDevice();
}

int64_t Texture::BytesOnDevice() const
{
    return *this && _data->IsOnDevice() ? int64_t{_data->width} * _data->height * 4 : 0;
}

SDL_Texture* Texture::OnDevice() const
{
    if (!*this || !Device::Current())
        return nullptr;
    if (_data->IsDue())
        _data->EnterDevice();
    if (!_data->waiting.empty())
        _data->UploadWaiting(SIZE_MAX);
    if (!std::exchange(_data->isBlank, false))
        return _data->texture;

    if (_data->source)
        _data->source()([this](Data::Band band)
                        { _data->Upload(0, band.top, Multiplied(std::move(band.rows))); });
    else
        _data->Upload(0, 0, Multiplied(_data->pixels));
    return _data->texture;
}

// ---- What its copies share

Task<> Texture::Data::Preload(std::shared_ptr<Data> data)
{
    if (!data || !data->IsDue() || !data->source)
        co_return;
    Device::FreeDiscarded(); // their room serves for this one
    if (!data->EnterDevice())
        co_return;
    auto unpack = [unpacking = data->source()]
    {
        std::vector<Band> bands;
        unpacking([&bands](Band band) { bands.push_back({band.top, Multiplied(std::move(band.rows))}); });
        return bands;
    };
    std::vector<Band> bands = co_await Background::Run(std::move(unpack));
    if (!std::exchange(data->isBlank, false))
        co_return;
    data->waiting = std::move(bands);
    while (!data->waiting.empty())
    {
        co_await NextFrame();
        data->UploadWaiting(PRELOAD_BYTES_A_FRAME);
    }
}

bool Texture::Data::EnterDevice()
{
    LeaveDevice();
    device = Device::Number();
    texture =
        SDL_CreateTexture(Device::Current(), SDL_PIXELFORMAT_RGBA32,
                          isTarget ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC, width, height);
    if (!texture)
    {
        Log::Error(std::string("a texture finds no place: ") + SDL_GetError());
        return false;
    }
    Device::CountTexture(texture);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    isBlank = !isTarget;
    return true;
}

void Texture::Data::Upload(int left, int top, const Image& multiplied) const
{
    const SDL_Rect area{left, top, multiplied.width, multiplied.height};
    SDL_UpdateTexture(texture, &area, multiplied.pixels.data(), multiplied.width * 4);
}

void Texture::Data::UploadWaiting(size_t mostBytes)
{
    for (size_t bytes = 0; bytes < mostBytes && !waiting.empty(); waiting.pop_back())
    {
        const Band& band = waiting.back();
        if (IsOnDevice())
            Upload(0, band.top, band.rows);
        bytes += band.rows.pixels.size();
    }
}

void Texture::Data::LeaveDevice()
{
    if (IsOnDevice())
        Device::Discard(texture);
    texture = nullptr;
    device = 0;
    isBlank = false;
    waiting = std::vector<Band>();
}

Image Texture::Data::Fetch() const
{
    if (!source)
        return pixels;
    Image image(width, height);
    source()([&image](const Band& band) { std::ranges::copy(band.rows.pixels, image.At(0, band.top)); });
    return image;
}
}
