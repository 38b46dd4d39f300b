/*
 * Chooses the bullet for a range, sends it to its target along a curve and lays out the beams of
 * rows and columns. The functions keep no state between calls. Beams are taken through the effect
 * that is passed in, while a bullet is brought along by the caller.
 */
#include "puzzle/effects/specials/SpecialPieces.h"

#include "puzzle/effects/flights/IGBezier.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
using Coordinate = IGData::Coordinate;
using Special = EBlockObjectTypeValue::Special;

int BulletType(uint8_t range)
{
    // Relies on the order of the kind values: everything below the 4L, 0 included, takes the plain
    // bullet. From the 4L on, the 5TL takes 3 and the rest take 2.
    if (range < Special::SPECIAL_4L)
        return 1;
    return range == Special::SPECIAL_5TL ? 3 : 2;
}

void FlyBullet(const EffectPiece& bullet, int target, float seconds)
{
    if (!bullet)
        return;
    platform::Object& object = *bullet.GetObject();
    IGBezier::it().PlayBezier6(object, {.Duration = seconds,
                                        .Start = object.WorldPosition(),
                                        .End = IGBaseEffect::CellPosition(target),
                                        .Rotate = true});
}

float ShowLines(IGBaseEffect& effect, int index, int lines, std::string_view clip)
{
    // Parallel beams are laid from the cell outwards, to both sides in turn.
    struct Bundle
    {
        float rotation;
        uint32_t sides[2];
    };
    constexpr Bundle BUNDLES[] = {{90, {EDirection::RIGHT, EDirection::LEFT}},
                                  {0, {EDirection::TOP, EDirection::BOTTOM}}};

    float seconds = 0;
    for (const Bundle& bundle : BUNDLES)
    {
        for (int line = 0; line < lines; ++line)
        {
            // The distance runs 0, 1, 1, 2, 2 while the sides alternate. With three lines the
            // first bundle covers the cell itself, one to the left and one to the right.
            const int cell = Coordinate::GetIndexByDirRange(index, (line + 1) / 2, bundle.sides[line % 2]);
            if (cell < 0 || !Coordinate::ContainsScreen(cell))
                continue;
            const EffectPiece beam = effect.DequeueAt(IGResources::FX_BLOCK_SPECIAL_4L, cell);
            beam.SetRotation(bundle.rotation);
            seconds = beam.Play(clip).length;
        }
    }
    // Stays 0 if not a single beam could be laid.
    return seconds;
}
}
