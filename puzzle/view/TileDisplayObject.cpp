#include "puzzle/view/TileDisplayObject.h"

#include "puzzle/model/stage/TileObjectSubData.h"

namespace game
{
void TileDisplayObject::Clear()
{
    ExtraData = nullptr;
}

TileObjectSubData* TileDisplayObject::SubData() const
{
    return dynamic_cast<TileObjectSubData*>(ExtraData.get());
}
}
