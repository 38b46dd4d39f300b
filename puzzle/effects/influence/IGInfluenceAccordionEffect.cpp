/*
 * Folds a chain of cells from the button's end towards its base. Co_Remove finds the button and
 * the cells before it, then chooses between two ways: Co_Fold, which passes the button's role to
 * the part before it, and Co_Close, which removes the button and the base together. The parts
 * share the button's cell in their ExtraId, and MakeButton renews it after a fold so that the next
 * hit finds the new button.
 */
#include "puzzle/effects/influence/IGInfluenceAccordionEffect.h"

#include "platform/data/Format.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Format;
using platform::Routine;
using platform::Seconds;

namespace
{
// `stem` is completed by the way that the accordion runs between the two cells. Gives the clip's length.
float PlayAlong(const TileObject& part, std::string_view stem, int from, int to)
{
    // The order of the cells matters, since swapping them gives the opposite direction and so
    // another clip name.
    const uint32_t direction = IGDirectionManager::GetDirectionBetweenIndexes(from, to);
    part.Look().PlayTypeAnimation(
        Format("OB_accordion_{0}_from_{1}", stem, IGDirectionManager::ToString(direction)));
    return part.Look().TypeTimes().length;
}
}

Routine IGInfluenceAccordionEffect::Co_Remove()
{
    // Whichever part was hit, its look holds the chain and its ExtraId leads to the button.
    const auto chain = std::dynamic_pointer_cast<ObjectGroupIndicesData>(Target().Look().ExtraData);
    auto* button = SharedBoard().Get<ObstacleObject>(Target().ExtraId);
    if (!chain || !button)
        co_return;
    // With the chain 12, 13, 14, 15 and the button at 14, `rest` is 12, 13; cell 15 has folded
    // before. The span points into `chain`, which this routine keeps alive while it awaits the
    // fold.
    const std::span<const int> rest(chain->Indices.begin(),
                                    std::ranges::find(chain->Indices, button->Index()));
    if (rest.empty())
        co_return;
    // One cell left means that only the base stands before the button. Co_Fold needs at least two,
    // because it reads the last but one.
    if (rest.size() == 1)
        co_await Co_Close(*button, rest.back());
    else
        co_await Co_Fold(*button, rest);
}

Routine IGInfluenceAccordionEffect::Co_Close(TileObject& button, int baseCell)
{
    PlaySfx("object_accordion_end");
    const float notesLength =
        DequeueAt(IGResources::FX_OBSTACLE_TYPE_ACCORDION, baseCell).Play("FX_accordion_remove2").length;
    std::vector<TileObject*> parts{&button};
    float duration = PlayAlong(button, "button_remove", baseCell, button.Index());
    // The base may be missing; then the button closes alone.
    if (auto* base = SharedBoard().Get<ObstacleObject>(baseCell))
    {
        parts.push_back(base);
        duration = std::max(duration, PlayAlong(*base, "keyboard_remove", baseCell, button.Index()));
    }
    co_await Seconds(duration);

    // Posted for the button alone, so the accordion counts once although two parts leave.
    PostCollected(button, -1, 1, 0);
    // Both parts are triggered before either is completed.
    for (TileObject* part : parts)
        PostTrigger(*part);
    for (TileObject* part : parts)
        PostComplete(*part);
    // The notes started with the clips, so only their remainder is left: 1.2 s of notes after 0.8
    // s of clips leaves 0.4 s.
    co_await Seconds(notesLength - duration);
}

Routine IGInfluenceAccordionEffect::Co_Fold(TileObject& button, std::span<const int> rest)
{
    constexpr int HELD_FRAMES = 7;
    co_await Seconds(PlayAlong(button, "button_start", rest.back(), button.Index()));
    float held = 0;
    for (int frame = 0; frame < HELD_FRAMES; ++frame)
    {
        co_await platform::NextFrame();
        // Adds up the real time of the held frames, which is taken off the last wait. At 60 frames
        // a second, 7 frames make about 0.12 s.
        held += platform::Time::Delta();
    }
    PostTrigger(button);
    PostComplete(button);

    // Looked up after the waits, as the board may have changed meanwhile.
    auto* next = SharedBoard().Get<ObstacleObject>(rest.back());
    if (!next)
        co_return;
    MakeButton(*next, rest);
    const float notesLength =
        DequeueAt(IGResources::FX_OBSTACLE_TYPE_ACCORDION, next->Index()).Play("FX_accordion_remove1").length;
    // For the rest 12, 13, 14 the new button is at 14 and its clip runs from 13.
    const float settling = PlayAlong(*next, "button_end", rest[rest.size() - 2], next->Index());
    co_await Seconds(std::max(notesLength, settling) - held);
    const bool isFolding = !next->MainComponent().Has(TileObjectComponentData::COMMUNITY);
    // The idle picture would cut off the clip of a further fold, so it is drawn only if the part
    // is on the board and has its COMMUNITY component.
    if (IsOnBoard(*next) && !isFolding)
        next->Look().Draw(ETileDrawType::IDLE);
}

void IGInfluenceAccordionEffect::MakeButton(TileObject& last, std::span<const int> chain)
{
    // The new button's own cell is in the chain too, so its ExtraId points to itself.
    for (const int cell : chain)
    {
        if (auto* part = SharedBoard().Get<ObstacleObject>(cell))
            part->ExtraId = last.Index();
    }
    // Looks from the button back to its neighbour, the reverse of the way its clip runs. The chain
    // must hold at least two cells.
    last.Look().Direction =
        IGDirectionManager::GetDirectionBetweenIndexes(last.Index(), chain[chain.size() - 2]);
    last.Look().DrawType(ETileDrawType::CREATED);
}
}
