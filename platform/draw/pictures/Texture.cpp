#include "platform/draw/pictures/Texture.h"

#include "platform/bundle/BundleFiles.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/TextureData.h"

#include <SDL.h>

namespace platform
{
namespace
{
Image Divided(Image image)
{
    uint8_t* end = image.pixels.data() + image.pixels.size();
    for (uint8_t* pixel = image.pixels.data(); pixel != end; pixel += 4)
    {
        const int alpha = pixel[3];
        if (alpha == SDL_ALPHA_OPAQUE || alpha == SDL_ALPHA_TRANSPARENT)
            continue;
        for (int i = 0; i < 3; ++i)
            pixel[i] = static_cast<uint8_t>(std::min(255, (pixel[i] * 255 + alpha / 2) / alpha));
    }
    return image;
}

Image ReadFromDevice(SDL_Texture* texture, int width, int height)
{
    Image image(width, height);
    SDL_Texture* before = SDL_GetRenderTarget(Device::Current());
    SDL_SetRenderTarget(Device::Current(), texture);
    SDL_RenderReadPixels(Device::Current(), nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(), width * 4);
    SDL_SetRenderTarget(Device::Current(), before);
    return Divided(std::move(image));
}
}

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

Texture::Texture(Image image)
{
    if (image.IsEmpty())
        return;
    _data = std::make_shared<Data>();
    _data->width = image.width;
    _data->height = image.height;
    _data->pixels = std::move(image);
}

Texture::Texture(int width, int height, Source source) : _data(std::make_shared<Data>())
{
    _data->width = width;
    _data->height = height;
    _data->source = std::move(source);
}

Texture Texture::Target(int width, int height)
{
    Texture texture(width, height, nullptr);
    texture._data->isTarget = true;
    return texture;
}

Texture Texture::Load(std::string_view path)
{
    static std::map<std::string, Texture> loaded;
    for (const char* ending : {"", ".png", ".jpg", ".jpeg"})
    {
        if (BundleFiles* bundle = BundleFiles::Supplying(std::string(path) + ending))
            return Load(*bundle, std::string(path) + ending);
        const std::optional<std::string> file = Paths::FindResource(std::string(path) + ending);
        if (!file)
            continue;
        Texture& texture = loaded[*file];
        if (!texture)
            texture = Texture(Image::Decode(Paths::ReadResource(std::string(path) + ending)));
        if (texture)
            return texture;
    }
    Log::Error("there is no picture " + std::string(path));
    return {};
}

Texture Texture::Load(BundleFiles& bundle, std::string_view file)
{
    const auto make = [&]
    {
        Texture texture(Image::Decode(std::string_view(bundle.Read(file))));
        if (!texture)
            throw std::runtime_error("damaged picture " + std::string(file));
        bundle.OnClose([texture]() mutable { texture.Destroy(); });
        return std::make_shared<Texture>(texture);
    };
    return *bundle.Once<Texture>(file, make);
}

Texture::operator bool() const
{
    return _data && _data->isAlive;
}

Vec2 Texture::Size() const
{
    return _data ? Vec2{static_cast<float>(_data->width), static_cast<float>(_data->height)} : Vec2{};
}

Image Texture::Read() const
{
    if (!*this)
        return {};
    if (!_data->isTarget)
        return _data->Fetch();
    SDL_Texture* texture = OnDevice();
    return texture ? ReadFromDevice(texture, _data->width, _data->height) : Image();
}

void Texture::Write(int x, int y, const Image& part)
{
    if (!*this || _data->pixels.IsEmpty() || x < 0 || y < 0 || x + part.width > _data->width ||
        y + part.height > _data->height)
        return;
    for (int row = 0; row < part.height; ++row)
        std::copy_n(part.At(0, row), part.width * 4, _data->pixels.At(x, y + row));
    if (_data->IsOnDevice())
        _data->Upload(x, y, Multiplied(part));
}

void Texture::Destroy()
{
    if (!*this)
        return;
    _data->isAlive = false;
    _data->LeaveDevice();
    _data->pixels = {};
    _data->source = nullptr;
    _data->sourceInBands = nullptr;
}

SDL_Texture* Texture::OnDevice() const
{
    if (!*this || !Device::Current())
        return nullptr;
    if (!_data->IsDue() || !_data->EnterDevice() || _data->isTarget)
        return _data->texture;

    const auto upload = [this](int top, Image rows) { _data->Upload(0, top, Multiplied(std::move(rows))); };
    if (_data->sourceInBands)
        _data->sourceInBands(upload);
    else
        upload(0, _data->Fetch());
    return _data->texture;
}

bool Texture::Data::EnterDevice()
{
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
    return true;
}

void Texture::Data::Upload(int left, int top, const Image& multiplied) const
{
    const SDL_Rect area{left, top, multiplied.width, multiplied.height};
    SDL_UpdateTexture(texture, &area, multiplied.pixels.data(), multiplied.width * 4);
}
}
