#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/time/Task.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

// Files that hold one object: its type, its content and a check sum, locked with a pass phrase when
// one is given. Any type that ToNode and FromNode know can be stored. Nothing here throws for a bad
// file: it is logged and reads as none.
namespace game::FileIOExtension
{
enum class EReturn
{
    SUCCESS = 0,
    NO_OBJECT = 1,
    BINARY_ERROR = 2,  // The object could not be turned into bytes. The file is as it was.
    WRITING_ERROR = 3, // The file could not be written, and is as it was.
};

// What the forms below share. `write` is called before they return, `read` may throw.
using Writer = std::function<platform::JsonNode()>;
using Reader = std::function<void(const platform::JsonNode&)>;
EReturn Save(const std::string& type, const Writer& write, const std::string& path,
             std::string_view passPhrase);
platform::Task<EReturn> SaveAsync(std::string type, Writer write, std::string path, std::string passPhrase);
bool Load(const std::string& type, const Reader& read, const std::string& path, std::string_view passPhrase);

template <class T>
    requires(!std::is_pointer_v<T>)
EReturn SaveAsFile(const T& object, const std::string& path, std::string_view passPhrase = {})
{
    return Save(StoredTypeName<T>(), [&] { return ToNode(object); }, path, passPhrase);
}
template <class T>
EReturn SaveAsFile(const T* object, const std::string& path, std::string_view passPhrase = {})
{
    return object ? SaveAsFile(*object, path, passPhrase) : EReturn::NO_OBJECT;
}

template <class T>
std::optional<T> LoadFromFile(const std::string& path, std::string_view passPhrase = {})
{
    T object{};
    const auto read = [&](const platform::JsonNode& node) { FromNode(node, object); };
    return Load(StoredTypeName<T>(), read, path, passPhrase) ? std::optional(std::move(object))
                                                             : std::nullopt;
}

// The file is written or read on another thread while the game goes on.
template <class T>
platform::Task<EReturn> SaveAsFileAsync(const T& object, std::string path, std::string passPhrase = {})
{
    return SaveAsync(
        StoredTypeName<T>(), [&] { return ToNode(object); }, std::move(path), std::move(passPhrase));
}

// Leaves folders alone. False only if the system refuses.
bool DeleteFile(const std::string& path);

// ---- Given by the interface, not used by the game
void SaveBehind(const std::string& type, const Writer& write, const std::string& path,
                std::string_view passPhrase);
platform::Task<bool> LoadAsync(std::string type, Reader read, std::string path, std::string passPhrase);

template <class T>
platform::Task<std::optional<T>> LoadFromFileAsync(std::string path, std::string passPhrase = {})
{
    T object{};
    const auto read = [&](const platform::JsonNode& node) { FromNode(node, object); };
    const bool loaded = co_await LoadAsync(StoredTypeName<T>(), read, std::move(path), std::move(passPhrase));
    co_return loaded ? std::optional(std::move(object)) : std::nullopt;
}

// Saves the object as it is now on another thread, and tells nobody how it went. Refused with a warning while
// the same path is still being saved.
template <class T>
void AsyncSaveAsFile(const T& object, const std::string& path, std::string_view passPhrase = {})
{
    SaveBehind(StoredTypeName<T>(), [&] { return ToNode(object); }, path, passPhrase);
}

// Leaves folders alone. True if there was one and it is gone.
bool RemoveFile(const std::string& path);
}
