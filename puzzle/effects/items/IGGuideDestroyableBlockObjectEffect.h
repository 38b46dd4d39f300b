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

    // On a lifted piece of that layer, type and cell, until ClearPrevAnimationObject.
    void PlayObjectAnimation(int layer, uint8_t type, int index, std::string_view clip);
    void ClearPrevAnimationObject();

private:
    void LiftTargets();
    void LiftCell(int index);
    void Lift(TileObject* object);

    std::vector<platform::Ref<TileObject>> _liftedObjects;
    std::vector<TileObject*> _playAnimationObjects;
};
}
