#pragma once

#include "platform/bundle/Zip.h"

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

namespace platform
{
class BundleFiles;

// Resources in one file that can be fetched, opened and unloaded while the game runs. They are asked
// for by bare name and type; README.md beside this file lists the types.
//
//     const Sprite picture = bundle->Load<Sprite>("meadow_ingame");
//
// When it is unloaded or destroyed its pictures are drawn no more, its sounds stop, and its templates
// read as none.
class Bundle
{
public:
    struct Asset
    {
        std::string name;
        std::any value;
    };

    // None if the file is missing or damaged; throws FileError if it can't be read.
    static std::shared_ptr<Bundle> Open(const std::string& file);
    // The same in two steps, of which any thread may take the first.
    static std::optional<Zip::Contents> ReadFile(const std::string& file);
    static std::shared_ptr<Bundle> Of(std::optional<Zip::Contents> contents);

    explicit Bundle(Zip::Contents contents); // Throws if an atlas can't be read.
    ~Bundle();
    Bundle(const Bundle&) = delete;

    // Made at the first call. Letter case doesn't matter. None if there is none of that name and type,
    // and, with an error in the log, if it is faulty.
    template <class T>
    T Load(std::string_view name)
    {
        const Asset asset = Load(typeid(T), name);
        return asset.value.has_value() ? std::any_cast<T>(asset.value) : T{};
    }
    Asset Load(std::type_index type, std::string_view name);
    // Only assets of that type if one is given.
    std::vector<Asset> LoadAll(std::optional<std::type_index> type = {});

    void Unload();
    static void UnloadAll();
    bool IsLoaded() const { return _files != nullptr; }

private:
    struct Entry
    {
        std::type_index type;
        std::string name;
        std::function<std::any()> make;
        std::any made{};
    };

    template <class Make>
    void Add(std::string name, Make make);
    void AddFile(const std::string& file);
    void AddAtlas(const std::string& path);
    static Asset Take(Entry& entry);

    std::unique_ptr<BundleFiles> _files;
    std::vector<Entry> _entries;
};
}
