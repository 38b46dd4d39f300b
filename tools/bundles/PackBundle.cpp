// pack_bundle <folder> <file in it>... --into <root>...
//
// Packs the files into <root>/AssetBundles/<folder's name>_<version>, in place of older versions, and
// writes the bundle's row of the table assetbundle_url to <folder>.table.
#include "platform/bundle/Zip.h"
#include "platform/data/Files.h"
#include "platform/data/JsonNode.h"

#include <zlib.h>

#include <filesystem>
#include <iostream>

namespace fs = std::filesystem;
using namespace platform;

namespace
{
constexpr size_t KILOBYTE = 1024;

// A number that a column of the table can hold.
std::string CheckSum(std::string_view bytes)
{
    // The mask clears the highest bit, so the result lies between 0 and 2147483647: 0xFFFFFFFF
    // becomes 2147483647.
    return std::to_string(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()) & INT32_MAX);
}

// Some pages are cut into tiles, each of which is a page of its own.
std::vector<std::string> FilesOf(const JsonNode& page)
{
    // A page has either a file or tiles. Each tile holds a page of the same form, so the function
    // calls itself until it meets files.
    if (page.Has("file"))
        return {page["file"].Text()};
    std::vector<std::string> files;
    for (const JsonNode& tile : page["tiles"].Items())
        std::ranges::move(FilesOf(tile["page"]), std::back_inserter(files));
    return files;
}

// An atlas brings its pages.
void Add(Zip::Contents& contents, const fs::path& folder, const fs::path& file)
{
    const std::string bytes = Files::ReadExisting(file);
    // Compares the paths as text, so the file must be named with the folder in front:
    // data/shop/art/a.json in data/shop becomes art/a.json.
    const std::string path = file.lexically_relative(folder);
    contents.emplace(path, bytes);
    if (!path.starts_with("art/") || !path.ends_with(".json"))
        return;
    const JsonNode atlas = JsonNode::Parse(bytes);
    for (const JsonNode& page : atlas["pages"].Items())
    {
        // The atlas names its pages from its own folder, not from the bundle's.
        for (const std::string& name : FilesOf(page))
            Add(contents, folder, file.parent_path() / name);
    }
}

void Replace(const fs::path& folder, const std::string& key, const std::string& name,
             std::string_view archive)
{
    for (const std::string& old : Files::List(folder))
    {
        // Cuts off the version, from the last underscore on: big_shop_17 belongs to big_shop, not
        // to shop.
        if (old.substr(0, old.rfind('_')) == key)
            Files::Remove(folder / old);
    }
    // Comes after the removal, which would take this file too, as its name has the same key.
    Files::Write(folder / name, archive);
}

void Pack(const fs::path& folder, std::span<const std::string> files, std::span<const std::string> roots)
{
    Zip::Contents contents;
    for (const std::string& file : files)
        Add(contents, folder, file);
    const std::string archive = Zip::Pack(contents);
    // Is empty if the folder ends in a slash, so it must be given without one.
    const std::string key = folder.filename();
    // The version comes from the archive's bytes, while the row's id comes from the key and stays
    // the same from version to version.
    const std::string version = CheckSum(archive);
    const std::string name = key + '_' + version;
    for (const fs::path root : roots)
        Replace(root / "AssetBundles", key, name, archive);

    // Rounds up: 1025 bytes count as 2 kilobytes.
    const std::string kilobytes = std::to_string((archive.size() + KILOBYTE - 1) / KILOBYTE);
    Files::Write(
        folder.native() + ".table",
        "[assetbundle_url]\n"
        "id | file_name | path | cdn_version | file_size | market | include_country | min_ver | max_ver\n" +
            CheckSum(key) + " | " + key + " | AssetBundles/" + name + " | " + version + " | " + kilobytes +
            " | ALL | ALL | 0.0.0 | 99.0.0\n");
}
}

int main(int count, char** arguments)
{
    try
    {
        const std::vector<std::string> words(arguments + 1, arguments + count);
        const auto into = std::ranges::find(words, "--into");
        // Before --into there must be the folder and at least one file.
        if (into == words.end() || into - words.begin() < 2)
            throw std::runtime_error("pack_bundle <folder> <file in it>... --into <root>...");
        Pack(words[0], {words.begin() + 1, into}, {into + 1, words.end()});
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
