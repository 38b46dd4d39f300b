/*
 * Splits the process's memory into shares from three sources: the heap by owner, the device's
 * count of texture bytes, and what Linux tells under /proc/self. `Now` reads them all and goes
 * through the pictures of the enabled episodes, while `OfGameNow` makes do with the first two.
 * Results are in megabytes of 1024 * 1024 bytes.
 */
#include "bench/journeys/Memory.h"

#include "bench/Allocations.h"
#include "platform/bundle/BundleFiles.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/pictures/Atlas.h"
#include "server/statics/story/Episode.h"

#include <fstream>

namespace
{
using game::ServerStatics::Episode;

double Megabytes(int64_t bytes)
{
    return static_cast<double>(bytes) / (1024 * 1024);
}

double OfProcess(std::string_view figure)
{
    // Read word by word, so the figure has to be named with its colon. The number after it is in
    // kilobytes: 204800 gives 200. A name that isn't found leaves 0.
    std::ifstream status("/proc/self/status");
    std::string word;
    while (status >> word && word != figure)
        continue;
    int64_t kilobytes = 0;
    status >> kilobytes;
    return Megabytes(kilobytes * 1024);
}

// Mesa's driver, and the compiler that it translates shaders with.
double DriverCode()
{
    // Adds up the resident part of the driver's mappings. `stoll` skips the blanks before the
    // number and stops at the unit behind it.
    std::ifstream mappings("/proc/self/smaps");
    bool isDriver = false;
    int64_t kilobytes = 0;
    for (std::string line; std::getline(mappings, line);)
    {
        if (!std::isupper(line.front())) // A mapping begins, and its figures follow.
            isDriver = line.find("/dri/") != line.npos || line.find("libLLVM") != line.npos;
        else if (isDriver && line.starts_with("Rss:"))
            kilobytes += std::stoll(line.substr(4));
    }
    return Megabytes(kilobytes * 1024);
}

// The sky is cut out of its page, and is a texture of its own.
int64_t PictureBytes(const game::ServerStatics::RowPtr<Episode>& episode)
{
    const std::string path = "art/" + episode->episode_img;
    const platform::BundleFiles* bundle = platform::BundleFiles::Supplying(path + ".json");
    if (!bundle)
        return 0;
    int64_t bytes = platform::Atlas::Load(episode->episode_img)->BytesOnDevice() +
                    Episode::GetEpisodeBgImage(episode, -1).BytesOnDevice();
    // The hyphen closes the name, so that files of an `art/ep10` don't count for `art/ep1`.
    for (const auto& [file, packed] : bundle->All())
    {
        if (file.starts_with(path + '-'))
            bytes += std::ssize(packed);
    }
    return bytes;
}
}

Memory Memory::Now()
{
    const HeapBytes heap = HeapInUse();
    const int64_t textures = platform::Device::TextureBytes();
    // Read once and used twice: added to the driver and taken out of the files, so that `Rest`
    // doesn't subtract it two times. The textures are taken out of the driver's heap for the same
    // reason.
    const double driverCode = DriverCode();
    Memory memory{.heap = Megabytes(heap.program),
                  .textures = Megabytes(textures),
                  .resident = OfProcess("VmRSS:"),
                  .driver = Megabytes(heap.driver - textures) + driverCode,
                  .books = Megabytes(heap.database),
                  .files = OfProcess("RssFile:") - driverCode};
    for (const auto& episode : Episode::GetEnabledAllEPisode())
        memory.episodes += Megabytes(PictureBytes(episode));
    return memory;
}

double Memory::OfGameNow()
{
    return Megabytes(HeapInUse().program + platform::Device::TextureBytes());
}

double Memory::MostResident()
{
    // The system keeps this mark itself, so it also knows peaks that fall between two calls of
    // `Now`.
    return OfProcess("VmHWM:");
}
