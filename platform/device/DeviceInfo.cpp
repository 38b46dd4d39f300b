/*
 * Gathers facts about the machine from system files, the environment, SDL and ICU. Current does
 * this once, at the first call, and then hands out the same object, so changes made to it last.
 * The graphics facts need a renderer at that moment; without one they keep their defaults.
 */
#include "platform/device/DeviceInfo.h"

#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"
#include "platform/device/Log.h"
#include "platform/draw/output/Device.h"
#include "platform/scene/Global.h"

#include <SDL.h>
#include <SDL_opengles2.h>
#include <sys/utsname.h>
#include <unicode/locid.h>

#include <fstream>
#include <random>

namespace platform
{
namespace
{
std::string NewId()
{
    static constexpr char DIGITS[] = "0123456789abcdef";
    std::random_device random;
    std::string id(32, '0');
    // 32 digits of 4 bits each make 128 random bits.
    std::ranges::generate(id, [&random] { return DIGITS[random() % 16]; });
    return id;
}

// Where it can't be kept, it holds until the program ends.
std::string UniqueId()
{
    // Made before the file is touched, so there is an id to return even if reading or writing
    // throws.
    std::string id = NewId();
    try
    {
        const std::string path = Paths::PersistentData() + "/device_id";
        // An empty file counts as none and gets the new id.
        if (const auto kept = Files::Read(path); kept && !kept->empty())
            return *kept;
        Files::Write(path, id, Files::Access::OWNER);
    }
    catch (const FileError& error)
    {
        Log::Error(error.what());
    }
    return id;
}

std::string SystemName()
{
    // Zeroed, so that a failed call leaves empty texts instead of random bytes.
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + ' ' + system.release;
}

// What the system's file says behind that name; its first line if no name is given.
std::string ReadFact(const char* path, std::string_view name = "")
{
    std::ifstream file(path);
    // A file that can't be opened yields no lines and ends in "Unknown".
    for (std::string line; std::getline(file, line);)
    {
        // "model name : Fast Chip" gives "Fast Chip". The first match wins, so of several
        // processors the first one speaks for all. An empty name matches the first line, which is
        // then taken whole.
        if (line.starts_with(name))
            return std::string(Trim(std::string_view(line).substr(name.empty() ? 0 : line.find(':') + 1)));
    }
    return "Unknown";
}

icu::Locale UserLocale()
{
    // The strongest comes first, in the order that POSIX gives these variables.
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
    {
        const std::string name = std::getenv(variable) ? std::getenv(variable) : "";
        if (name.empty())
            continue;
        // These names carry neither language nor country. They still outrank the variables after
        // them, so the search ends with the US locale instead of going on.
        if (name == "POSIX" || name == "C" || name.starts_with("C."))
            break;
        // Takes names in the system's form: "ko_KR.UTF-8" gives the language "ko" and the country
        // "KR".
        icu::Locale locale = icu::Locale::createCanonical(name.c_str());
        UErrorCode error = U_ZERO_ERROR;
        locale.addLikelySubtags(error); // Adds the country where only a language is named.
        return locale;
    }
    return icu::Locale::getUS();
}

std::string LanguageOf(const icu::Locale& locale)
{
    // ICU's one English name for both is "Chinese", so the script decides. UserLocale has had it
    // added: zh_TW becomes zh_Hant_TW, and zh alone becomes zh_Hans_CN.
    if (std::string_view(locale.getLanguage()) == "zh")
        return std::string_view(locale.getScript()) == "Hant" ? "ChineseTraditional" : "ChineseSimplified";
    icu::UnicodeString name;
    std::string text;
    return locale.getDisplayLanguage(icu::Locale::getEnglish(), name).toUTF8String(text);
}

// The driver writes it as "OpenGL ES GLSL ES 3.20".
int ShaderLevel()
{
    const auto getString = reinterpret_cast<decltype(&glGetString)>(SDL_GL_GetProcAddress("glGetString"));
    const auto* text = getString ? getString(GL_SHADING_LANGUAGE_VERSION) : nullptr;
    const std::string_view version = text ? reinterpret_cast<const char*>(text) : "";
    const size_t point = version.find('.');
    // Without a digit's place on both sides of the point there is no version to read, and the
    // level is 0.
    if (point == version.npos || point == 0 || point + 1 == version.size())
        return 0;
    // One digit on each side counts: "3.20" gives 3 * 10 + 2 = 32.
    return (version[point - 1] - '0') * 10 + version[point + 1] - '0';
}

void AskGraphics(DeviceInfo& device)
{
    SDL_RendererInfo info{};
    if (!Device::Current() || SDL_GetRendererInfo(Device::Current(), &info) != 0)
        return;
    device.graphics = info.name;
    device.largestTexture = info.max_texture_width;
    device.shaderLevel = ShaderLevel();
}
}

DeviceInfo& DeviceInfo::Current()
{
    static Global<DeviceInfo> info(OfThisMachine);
    return *info;
}

DeviceInfo DeviceInfo::OfThisMachine()
{
    DeviceInfo info;
    info.uniqueId = UniqueId();
    info.model = ReadFact("/sys/devices/virtual/dmi/id/product_name");
    info.os = SystemName();
    info.processor = ReadFact("/proc/cpuinfo", "model name");
    info.processorCount = SDL_GetCPUCount();
    info.memoryMb = SDL_GetSystemRAM();
    AskGraphics(info);
    // Must come after memoryMb is set: 8192 MB give 4096 here.
    info.graphicsMemoryMb = info.memoryMb / 2; // A chip without memory of its own may take so much.
    const icu::Locale locale = UserLocale();
    info.country = locale.getCountry();
    info.language = LanguageOf(locale);
    return info;
}
}
