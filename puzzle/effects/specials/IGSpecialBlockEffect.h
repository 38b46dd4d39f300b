#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

namespace platform
{
class Camera;
}

namespace game
{
// A special block goes off, alone or combined with another. The rules know its range and have chosen the
// targets of its projectiles; the effect tells them when.
//
// Flying ones are in SpecialFlights.cpp, lines and blasts in SpecialBlasts.cpp, and the mirror ball is in
// SpecialBeams.cpp.
class IGSpecialBlockEffect : public IGRemovalEffect
{
public:
    void Dispose() override;

private:
    platform::Routine Co_Remove() override;
    platform::Routine Co_Single();
    platform::Routine Co_Combination();
    platform::Routine Co_FlashCombination();
    void PaintUnder(int index);
    void PostRange(bool includePaint);
    void PostOwnTrigger() { PostTrigger(Target(), Info().CombineIndex); }
    void Lift(bool lifted); // Shows the block's look over all others.

    // ---- The 22 casts, and its bullets fly
    struct Flight
    {
        int castType;
        int bulletType;
        uint8_t range; // The kind whose range opens where the first bullet lands; 0 for none.
    };
    platform::Routine Co_Special22(Flight flight);
    platform::Routine Co_Special22FxCastStart(EffectPiece cast, Flight flight);
    platform::Routine Co_Special22FxCastEnd(EffectPiece cast, int bulletType);
    void Special22FxCastEnd(const EffectPiece& cast);
    platform::Routine Co_Special22FxBulletStart(int from, int bulletType);
    platform::Routine Co_Special22FxBulletEnd(std::vector<EffectPiece> bullets, float tail);
    platform::Routine Co_Special22FxRemove(uint8_t range);

    // ---- Lines and blasts
    platform::Routine Co_Special4L();
    platform::Routine Co_Special4LMultiple(int lines); // So many rows, and as many columns.
    platform::Routine Co_EndLines(ClipTimes block, float beamTime);
    platform::Routine Co_Special5TL(int castType);
    platform::Routine Co_Special7T();
    platform::Routine Co_Blast(const IGResources& entry, std::string_view clip);

    // ---- The mirror ball
    platform::Routine Co_Special5LFxBulletStart();
    platform::Routine Co_Special5LFxBulletEnd(EffectPiece beam, float beamTime, int target);
    platform::Routine Co_SendBeams();
    void Strike(int target, uint8_t newKind);
    void RemoveStruck();
    platform::Routine Co_Special5L_5LFxCast();
    platform::Routine Co_JoinMirrorBalls();
    void GiveCameraBack();

    platform::Ref<platform::Camera> _hudCamera; // Set while another camera draws the HUD.
};
}
