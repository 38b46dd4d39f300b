#pragma once

#include "framework/core/bytes/Bytes.h"
#include "platform/draw/pictures/Texture.h"
#include "platform/time/Task.h"

#include <optional>
#include <string>

// Fetches whole small files. None without a connection, for an error status, or after the time-out.
// That is counted in waits of 33 ms, however long they really take, so a game that was put aside
// doesn't come back to failed requests.
namespace game::WebRequestHelper
{
struct ResponseData
{
    std::string text; // The body's bytes, as they came.

    // ---- Given by the interface, not used by the game
    std::span<const uint8_t> Bytes() const { return AsBytes(text); }
};

struct ResponseTexture : ResponseData
{
    platform::Texture Texture;
};

struct TextureAnswer : std::optional<ResponseTexture>
{
    using optional::optional;

    // There is none because the server is out of reach or out of order. That says nothing about the picture.
    bool mayComeLater = false;
    bool timedOut = false;
};

platform::Task<std::optional<ResponseData>> GetData(std::string url, int timeoutMilliseconds);
// The same for what comes with the program. Never for an address that came from outside.
platform::Task<std::optional<ResponseData>> GetPackagedData(std::string url, int timeoutMilliseconds);
// None also if the body is no picture. Of this device's files it reads only the program's resources.
platform::Task<TextureAnswer> GetTexture(std::string url, int timeoutMilliseconds);
}
