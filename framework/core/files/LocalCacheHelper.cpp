#include "framework/core/files/LocalCacheHelper.h"

#include "framework/core/text/StringHelper.h"

namespace game
{
FileMapStore& LocalCacheHelper::Store()
{
    static FileMapStore store("S" + std::to_string(StringHelper::HashCode("StageClearData")) + ".dat",
                              "local_cache");
    return store;
}

bool LocalCacheHelper::LoadDataFromFile()
{
    return Store().Load();
}
}
