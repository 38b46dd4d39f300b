#pragma once

#include "framework/core/files/FileIOExtension.h"
#include "framework/core/files/PassPhrases.h"

namespace game
{
// A file of the model on this device. It is named by the MD5 of what it holds.
class ModelFile
{
public:
    // `lock` names its pass phrase.
    explicit ModelFile(std::string_view name, std::string_view lock = "server_model");

    const std::string& Path() const { return _path; }
    std::string PassPhrase() const { return PassPhrases::Of(_lock); }
    bool Exists() const;
    bool Delete() const { return FileIOExtension::DeleteFile(_path); } // False if the file is still there.

    template <class T>
    FileIOExtension::EReturn Save(const T& object) const
    {
        return FileIOExtension::SaveAsFile(object, _path, PassPhrase());
    }
    // None if it is missing or damaged.
    template <class T>
    std::optional<T> Load() const
    {
        return Exists() ? FileIOExtension::LoadFromFile<T>(_path, PassPhrase()) : std::nullopt;
    }

private:
    std::string _path;
    std::string _lock;
};
}
