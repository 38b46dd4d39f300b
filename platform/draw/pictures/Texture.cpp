/*
 * Makes textures from files, images and parts of other textures. A Texture is a handle: copies
 * share one Data, so destroying one ends them all, and they then test as false. The pixels lie in
 * memory, come from a source when they are needed or, for a target, are read back from the device.
 * Load goes through the endings in order and asks for a bundle before a resource file.
 */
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
// Undoes the multiplication by alpha as far as bytes allow: 200 at alpha 128 is stored as 100 and
// comes back as 199. Alpha 0 is left out, as it would divide by zero, and the limit of 255 is for
// colours brighter than their alpha.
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
    // SDL reads from the current target, so the texture takes that place for a moment and the
    // former one is put back.
    SDL_Texture* before = SDL_GetRenderTarget(Device::Current());
    SDL_SetRenderTarget(Device::Current(), texture);
    SDL_RenderReadPixels(Device::Current(), nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(), width * 4);
    SDL_SetRenderTarget(Device::Current(), before);
    return Divided(std::move(image));
}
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

Texture::Texture(int width, int height) : _data(std::make_shared<Data>())
{
    _data->width = width;
    _data->height = height;
}

Texture Texture::Target(int width, int height)
{
    Texture texture(width, height);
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
        // The key is the file found, so "Coin" and "Coin.png" can share an entry. An empty or
        // destroyed one is decoded again, and after a damaged file the next ending gets its turn.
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

const std::vector<Texture::Tile>& Texture::Tiles() const
{
    static const std::vector<Tile> NONE;
    return _data ? _data->tiles : NONE;
}

Vec2 Texture::Size() const
{
    // The size stays known after Destroy.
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

void Texture::Destroy()
{
    if (!*this)
        return;
    // Tiles have data of their own, so they must be destroyed as well.
    for (Tile& tile : std::exchange(_data->tiles, {}))
        tile.texture.Destroy();
    _data->isAlive = false;
    _data->LeaveDevice();
    _data->pixels = {};
    _data->source = nullptr;
}

Texture Texture::Part(int left, int top, int width, int height) const
{
    // Without a source the pixels are cut at once, and the part may come out smaller than asked at
    // an edge.
    if (!*this || !_data->source)
        return Texture(Read().Part(left, top, width, height));
    Texture part(width, height);
    // Opaque rows share colours in pairs, so the cut bands must begin at even rows. In a part from
    // row 5, the whole's band at 32 would begin at 27.
    part._data->isOpaque = _data->isOpaque && top % 2 == 0;
    part._data->source = [=, whole = _data->source]() -> Data::Unpacking
    {
        return [=, unpackWhole = whole()](const Data::TakeBand& take)
        {
            unpackWhole(
                [&](const Data::Band& band)
                {
                    // For 10 rows from row 40, the band at 32 gives its rows 8 to 17 as the part's
                    // rows 0 to 9. Bands outside the part are unpacked too, but not passed on.
                    const int first = std::max(band.top, top);
                    const int end = std::min(band.top + band.rows.height, top + height);
                    if (first < end)
                        take({first - top, band.rows.Part(left, first - band.top, width, end - first)});
                });
        };
    };
    return part;
}
}
