#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
class TileObject;

// While an item or a skill is aimed, all that it could hit stands above the HUD's dimmer. It stays until
// it is removed.
class IGGuideDestroyableBlockObjectEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect();
    void Dispose() override;

    // ---- Given by the interface, not used by the game
    // Plays on a lifted piece of that layer, type and cell, until ClearPrevAnimationObject.
    void PlayObjectAnimation(int layer, uint8_t type, int index, std::string_view clip);
    void ClearPrevAnimationObject();
    // A piece that isn't on the board, in the place of a cell, until the guide ends.
    template <class T>
    T& CreateTileObject(const IGResources& resources, int index, uint8_t type, uint8_t typeValue,
                        uint8_t subType = 0, uint8_t subTypeValue = 0)
    {
        return static_cast<T&>(MakeTileObject(resources, index, type, typeValue, subType, subTypeValue));
    }

private:
    TileObject& MakeTileObject(const IGResources& resources, int index, uint8_t type, uint8_t typeValue,
                               uint8_t subType, uint8_t subTypeValue);
    void LiftTargets();
    void LiftCell(int index);
    void Lift(TileObject* object);

    std::vector<platform::Ref<TileObject>> _liftedObjects;
    std::vector<TileObject*> _playAnimationObjects;
    std::vector<TileObject*> _createdObjects;
};
}
