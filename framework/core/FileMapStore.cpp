/*
 * Keeps a map in memory and in one file under the local save path, both read and written with the
 * pass phrase of the given name.
 */
#include "framework/core/FileMapStore.h"

#include "framework/core/FileIOExtension.h"
#include "framework/core/PassPhrases.h"
#include "framework/core/PathManager.h"
#include "platform/data/Files.h"

namespace game
{
FileMapStore::FileMapStore(std::string fileName, std::string passPhraseName)
    : _fileName(std::move(fileName)), _passPhraseName(std::move(passPhraseName))
{
}

bool FileMapStore::Load()
{
    if (platform::Files::Exists(Path()))
        _map = FileIOExtension::LoadFromFile<FileMap>(Path(), PassPhrases::Of(_passPhraseName));
    // Without a file, a map from an earlier load stays and counts as success. If there is none at
    // all, an empty one takes its place and false tells the caller so.
    if (_map)
        return true;
    _map.emplace();
    return false;
}

void FileMapStore::Save() const
{
    // Needs a map, which Load() leaves behind whether or not it finds a file.
    FileIOExtension::SaveAsFile(*_map, Path(), PassPhrases::Of(_passPhraseName));
}

std::string FileMapStore::Path() const
{
    return PathManager::localSavePath() + "/" + _fileName;
}
}
