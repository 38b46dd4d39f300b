#pragma once

#include "platform/data/JsonNode.h"

#include <string>
#include <string_view>

namespace platform
{
// Small settings by key. Changes reach the disk with Save, which the world calls when it pauses,
// quits and ends; callers that can't lose a change save at once.
class Preferences
{
public:
    // The file need not exist yet. One that can't be read is put aside, with ".old" behind its name.
    explicit Preferences(std::string path);
    // Those of this device's player, in the persistent data folder.
    static Preferences& Current();
    static void SaveCurrent();

    bool Has(std::string_view key) const { return _entries.Has(key); }
    int Int(std::string_view key, int fallback = 0) const;
    float Float(std::string_view key, float fallback = 0) const;
    std::string Text(std::string_view key, std::string_view fallback = "") const;

    void Set(std::string_view key, int value) { Put(key, value); }
    void Set(std::string_view key, float value) { Put(key, value); }
    void Set(std::string_view key, std::string_view value) { Put(key, value); }

    void Delete(std::string_view key);
    void DeleteAll();
    void Save(); // What the disk doesn't take waits for the next call.

private:
    void Put(std::string_view key, JsonNode value);

    std::string _path;
    JsonNode _entries = JsonNode::Object();
    bool _isChanged = false;
};
}
