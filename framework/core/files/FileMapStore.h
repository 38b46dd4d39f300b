#pragma once

#include "framework/core/files/FileMap.h"

#include <optional>
#include <string>

namespace game
{
// A FileMap in a locked file of its own, rewritten with every change.
class FileMapStore
{
public:
    // The file's name in the data folder, and the name of its pass phrase.
    FileMapStore(std::string fileName, std::string passPhraseName);

    // Takes the file's content. A missing file leaves what is in memory; a bad one, or nothing in
    // either place, gives an empty map and false.
    bool Load();
    // What the disk doesn't take stays in memory, newer than the file, until the next Save or Load, or until
    // the player leaves the app.
    void Save();
    void SaveUnsaved();

    bool HasMap() const { return _map.has_value(); }
    FileMap& Map() { return *_map; }
    const FileMap& Map() const { return *_map; }

private:
    std::string Path() const;
    // On a broken device there is none, with a line in the log.
    std::optional<std::string> PassPhrase() const;

    std::string _fileName;
    std::string _passPhraseName;
    std::optional<FileMap> _map;
    bool _isUnsaved = false;
};
}
