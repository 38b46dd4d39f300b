/*
 * Holds the one store of the local cache, made at first use, and loads it from its file.
 */
#include "framework/core/LocalCacheHelper.h"

#include "framework/core/StringHelper.h"

namespace game
{
FileMapStore& LocalCacheHelper::Store()
{
    // The file's name comes from the hash, so another text or another HashCode would no longer
    // find files saved before.
    static FileMapStore store("S" + std::to_string(StringHelper::HashCode("StageClearData")) + ".dat",
                              "local_cache");
    return store;
}

bool LocalCacheHelper::LoadDataFromFile()
{
    return Store().Load();
}
}
