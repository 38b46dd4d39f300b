/*
 * Shows a score at its block in the block's colour, with an opacity that the clip's triggers set
 * step by step.
 */
#include "puzzle/effects/flights/IGScoreEffect.h"

#include "framework/ui/effects/Effector.h"
#include "framework/ui/text/QELBitmapFont.h"
#include "puzzle/model/kinds/EBlockObjectType.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

Routine IGScoreEffect::Co_PlayEffect(int score)
{
    constexpr float ALPHA_STEP = 0.125f; // Taken off at each trigger of the clip.
    const auto& block = dynamic_cast<TileObject&>(*RefObject);
    const EffectPiece piece = DequeueAt(IGResources::FX_SCORE_EFFECT, block.Index());
    QELBitmapFont* font = piece ? piece.Get()->Effector().BitmapFont() : nullptr;
    if (!font)
        co_return;

    platform::Color color = EBlockObjectType::ToColor(block.Type(), block.TypeValue());
    font->tintColor = color;
    font->text = std::to_string(score);
    // Trigger n sets the alpha to n / 8: 0.125 at the first, 1 from the eighth on. The count is
    // shared, because copies of the callback would otherwise each count for themselves.
    auto fadeIn = [font, color, triggers = std::make_shared<int>()](int) mutable
    {
        color.a = std::min(ALPHA_STEP * static_cast<float>(++*triggers), 1.0f);
        font->tintColor = color;
    };
    piece.Get()->Effector().PlayAnimation("FX_block_score1", {}, fadeIn);
    co_await Seconds(piece.Get()->GetCurrentAnimatorLength());
}
}
