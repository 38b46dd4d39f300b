/*
 * Packs a map of paths and bytes into a zip archive in memory, and unpacks one, by means of
 * libzip. Both ways wrap bytes in a source and open an archive on it. Pack adds the files, closes
 * the archive and reads the result back from the source; Unpack reads file after file against one
 * common limit of size. The holders free source, archive and file on failure, and are released by
 * hand where libzip has taken ownership.
 */
#include "platform/bundle/Zip.h"

#include <zip.h>

#include <ctime>
#include <memory>
#include <stdexcept>

namespace platform::Zip
{
namespace
{
using Source = std::unique_ptr<zip_source_t, decltype(&zip_source_free)>;
using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;
using File = std::unique_ptr<zip_file_t, decltype(&zip_fclose)>;

Source SourceOf(std::string_view bytes)
{
    // The bytes are neither copied nor freed by the source, so they must outlive it. When packing,
    // they are read only at zip_close.
    return {zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr), zip_source_free};
}

Archive Open(const Source& source, int flags)
{
    Archive archive(source ? zip_open_from_source(source.get(), flags, nullptr) : nullptr, zip_discard);
    if (archive)
        zip_source_keep(source.get()); // The archive has taken the holder's share.
    return archive;
}

// Archives note the local time of each file.
time_t FixedTime()
{
    // Midnight on 1 January 2000, local time, so the noted time is the same in every time zone.
    // The -1 lets mktime find out about summer time itself.
    std::tm time{};
    time.tm_year = 100;
    time.tm_mday = 1;
    time.tm_isdst = -1;
    return std::mktime(&time);
}

void Add(zip_t* archive, const std::string& path, std::string_view bytes)
{
    Source source = SourceOf(bytes);
    const zip_int64_t index = zip_file_add(archive, path.c_str(), source.get(), ZIP_FL_ENC_UTF_8);
    if (index < 0)
        throw std::runtime_error("Cannot pack " + path + ": " + zip_strerror(archive));
    // Only a successful zip_file_add takes the source over; until then the holder has to free it.
    source.release();
    zip_file_set_mtime(archive, index, FixedTime(), 0);
    if (path.ends_with(".page") || path.ends_with(".ogg")) // Such files are packed already.
        zip_set_file_compression(archive, index, ZIP_CM_STORE, 0);
}

std::string BytesOf(zip_source_t* source)
{
    zip_stat_t stat;
    if (zip_source_stat(source, &stat) != 0 || zip_source_open(source) != 0)
        throw std::runtime_error("Cannot pack an archive without files");
    std::string bytes(stat.size, '\0');
    const bool isWhole = zip_source_read(source, bytes.data(), bytes.size()) == std::ssize(bytes);
    zip_source_close(source);
    if (!isWhole)
        throw std::runtime_error("Cannot read a new archive");
    return bytes;
}

// An archive may claim any size for a file, so room is taken only as its bytes come. The check sum is
// compared when a read meets the end.
std::optional<std::string> Read(zip_t* archive, const zip_stat_t& stat)
{
    constexpr size_t FIRST_PIECE = 64 << 10;
    const File file(zip_fopen_index(archive, stat.index, 0), zip_fclose);
    if (!file)
        return std::nullopt;
    std::string bytes;
    while (bytes.size() < stat.size)
    {
        const size_t before = bytes.size();
        // The room grows from 64 KiB to 192, then 448, and so on up to the claimed size. A file
        // that claims 500 MiB but holds a few bytes fails at the first short read, with little
        // memory taken.
        bytes.resize(std::min<size_t>(stat.size, 2 * before + FIRST_PIECE));
        const size_t piece = bytes.size() - before;
        if (zip_fread(file.get(), &bytes[before], piece) != static_cast<zip_int64_t>(piece))
            return std::nullopt;
    }
    // The end is met only by reading past the claimed size. The result must be 0: a 1 means that
    // the file is longer than it claims, and -1 an error such as a wrong check sum. For an empty
    // file this is the sole read.
    char beyond = 0;
    if (zip_fread(file.get(), &beyond, 1) != 0)
        return std::nullopt;
    return bytes;
}
}

std::string Pack(const Contents& contents)
{
    const Source source = SourceOf({});
    Archive archive = Open(source, ZIP_TRUNCATE);
    if (!archive)
        throw std::runtime_error("Cannot begin an archive");
    for (const auto& [path, bytes] : contents)
        Add(archive.get(), path, bytes);
    if (zip_close(archive.get()) != 0)
        throw std::runtime_error(std::string("Cannot pack an archive: ") + zip_strerror(archive.get()));
    // zip_close frees the archive only when it succeeds, so the holder keeps it up to here, and
    // the error text above can still be read from it.
    archive.release();
    return BytesOf(source.get());
}

std::optional<Contents> Unpack(std::string_view bytes)
{
    const Source source = SourceOf(bytes);
    const Archive archive = Open(source, ZIP_RDONLY | ZIP_CHECKCONS);
    const zip_int64_t count = archive ? zip_get_num_entries(archive.get(), 0) : 0;
    if (count <= 0)
        return std::nullopt;

    Contents contents;
    // The limit is for all files together: after one of 500 MiB, 12 MiB are left for the rest. The
    // claimed size is compared before the file is read.
    size_t room = LARGEST_CONTENTS;
    for (zip_int64_t index = 0; index < count; ++index)
    {
        zip_stat_t stat;
        if (zip_stat_index(archive.get(), index, 0, &stat) != 0 || stat.size > room)
            return std::nullopt;
        std::optional<std::string> file = Read(archive.get(), stat);
        if (!file)
            return std::nullopt;
        room -= stat.size;
        // emplace keeps the first of two files with the same path, though both have used up room.
        contents.emplace(stat.name, std::move(*file));
    }
    return contents;
}
}
