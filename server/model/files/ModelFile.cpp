/*
 * Derives the path of a model file, the MD5 of its name plus .dat under the local save path, and
 * looks for it there.
 */
#include "server/model/files/ModelFile.h"

#include "framework/core/bytes/MD5.h"
#include "framework/core/text/QELCommon.h"
#include "platform/data/Files.h"

namespace game
{
ModelFile::ModelFile(std::string_view name, std::string_view lock)
    : _path(platform::Format("{0}/{1}.dat", QELCommon::localSavePath(), EncryptExtension::MD5(name))),
      _lock(lock)
{
}

bool ModelFile::Exists() const
{
    return platform::Files::Exists(_path);
}
}
