/*
 * Builds the one store that the header's templates share. Its file name comes from the hash of a
 * fixed text, so another text would mean another file.
 */
#include "framework/core/files/LocalCacheHelper.h"

#include "framework/core/text/StringHelper.h"
#include "platform/scene/Global.h"

namespace game
{
FileMapStore& LocalCacheHelper::Store()
{
    static platform::Global<FileMapStore> store(
        []
        {
            return FileMapStore("S" + std::to_string(StringHelper::HashCode("StageClearData")) + ".dat",
                                "local_cache");
        });
    return *store;
}

bool LocalCacheHelper::LoadDataFromFile()
{
    return Store().Load();
}
}
