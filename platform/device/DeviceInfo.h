#pragma once

#include <string>

namespace platform
{
// The kind of device that the rules of the game go by. It is a setting, not what the program was
// built for: a desktop runs as an Android phone.
enum class PlatformKind
{
    UNKNOWN = -1,
    EDITOR = 0,
    IOS = 1,
    ANDROID = 2,
};

// What the device says of itself. Options and tests may change it.
struct DeviceInfo
{
    PlatformKind kind = PlatformKind::ANDROID;
    std::string uniqueId; // Made at the first start, and kept with the player's data.
    std::string model;
    std::string os; // Name and version.
    std::string processor;
    int processorCount = 0;
    int memoryMb = 0;
    std::string graphics = "None";
    int graphicsMemoryMb = 0;
    int largestTexture = 0; // The longest side that a texture may have, in pixels.
    int shaderLevel = 0;    // The version of the shaders' language: 32 for 3.2.

    std::string country;  // by its two letters: "KR"
    std::string language; // by its English name: "Korean", "ChineseSimplified"

    // Read from this machine when first asked for.
    static DeviceInfo& Current();
    static DeviceInfo OfThisMachine();
};
}
