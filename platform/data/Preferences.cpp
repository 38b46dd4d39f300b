/*
 * Holds the settings as one JSON object in memory and writes them to their file as a whole. The
 * constructor reads the file, Put and the deletions change only the memory and set `_isChanged`,
 * and Save clears that mark after a write that didn't throw. The shared instance belongs to one
 * path, which Current compares with the present one on each call.
 */
#include "platform/data/Preferences.h"

#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"

#include <filesystem>

namespace platform
{
namespace
{
std::string CurrentPath()
{
    return Paths::PersistentData() + "/preferences.json";
}

JsonNode Entries(const std::string& text)
{
    JsonNode entries = JsonNode::Parse(text, JsonNode::EmptyTexts::KEEP);
    // A file whose top level is a list or a number is refused here, since every lookup goes by
    // key.
    return entries.IsObject() ? std::move(entries) : throw JsonError("There are no keys in the file");
}

// Whatever it is, the next save doesn't destroy it.
void PutAside(const std::string& path)
{
    std::error_code ignored; // Then nothing can be saved there, either, and each save says so.
    // An earlier ".old" file is replaced, so only the last one put aside remains.
    std::filesystem::rename(path, path + ".old", ignored);
}

constinit Global<Preferences> current([] { return Preferences(CurrentPath()); });
}

Preferences::Preferences(std::string path) : _path(std::move(path))
{
    try
    {
        if (const std::optional<std::string> text = Files::Read(_path))
            _entries = Entries(*text);
    }
    catch (const std::runtime_error& error)
    {
        Log::Error("Preferences start anew: " + std::string(error.what()));
        PutAside(_path);
    }
}

Preferences& Preferences::Current()
{
    if (std::string path = CurrentPath(); current->_path != path)
    {
        // After Paths::SetHome the path differs. The old settings are written to their own file
        // first, because the assignment below drops them from memory.
        current->Save();
        *current = Preferences(std::move(path));
    }
    return *current;
}

void Preferences::SaveCurrent()
{
    if (current.IsMade())
        current->Save();
}

int Preferences::Int(std::string_view key, int fallback) const
{
    return Has(key) ? _entries[key].Int() : fallback;
}

float Preferences::Float(std::string_view key, float fallback) const
{
    return Has(key) ? _entries[key].Float() : fallback;
}

std::string Preferences::Text(std::string_view key, std::string_view fallback) const
{
    return Has(key) ? _entries[key].Text() : std::string(fallback);
}

void Preferences::Delete(std::string_view key)
{
    // With a plain assignment, deleting a key that isn't there would clear the mark of an earlier
    // Set, and Save would skip that change.
    _isChanged |= _entries.Remove(key);
}

void Preferences::DeleteAll()
{
    _entries = JsonNode::Object();
    _isChanged = true;
}

void Preferences::Save()
{
    if (!_isChanged)
        return;
    try
    {
        Files::Write(_path, _entries.ToText(true), Files::Access::OWNER);
        _isChanged = false;
    }
    catch (const FileError& error)
    {
        Log::Error(error.what());
    }
}

void Preferences::Put(std::string_view key, JsonNode value)
{
    _entries.Set(std::string(key), std::move(value));
    // Marked even if the value is the same as before; the next Save then writes as well.
    _isChanged = true;
}
}
