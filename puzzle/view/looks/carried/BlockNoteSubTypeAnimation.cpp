/*
 * Plays the clips of a note by draw code alone, with no sound of its own. Creation and leaning
 * both run on into the idle clip, while a removal has nothing after it.
 */
#include "puzzle/view/looks/carried/BlockNoteSubTypeAnimation.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/looks/blocks/LeaningClips.h"

namespace game
{
using Clip = ETileObjectAnimation;

FIELDS(BlockNoteSubTypeAnimation)

void BlockNoteSubTypeAnimation::Draw(uint8_t drawType, TileObject&, const DrawData&)
{
    switch (drawType)
    {
    case ETileDrawType::IDLE:
        return PlayAnimation(Clip::OB_MUSICBOX_NOTE_IDLE);
    case ETileDrawType::CREATED:
        return PlayAnimation({Clip::OB_MUSICBOX_NOTE_STAY, Clip::OB_MUSICBOX_NOTE_IDLE});
    case ETileDrawType::REMOVE:
        return PlayAnimation(Clip::OB_MUSICBOX_NOTE_HIT);
    }
    // An empty name means that the code is no lean, and the note keeps its present clip.
    if (const std::string lean = LeaningClip("OB_MusicBox_note", drawType); !lean.empty())
        PlayAnimation({lean, Clip::OB_MUSICBOX_NOTE_IDLE});
}
}
