/*
 * Records the last code, data and clip it is given instead of drawing them, while ClipTimePort
 * answers for clip lengths and event times.
 */
#include "puzzle/view/HeadlessDisplayObject.h"

#include "puzzle/model/TileObject.h"
#include "puzzle/view/ClipTimePort.h"
#include "puzzle/view/ETileDrawType.h"

namespace game
{
void HeadlessDisplayObject::Clear()
{
    TileDisplayObject::Clear();
    TypeDrawn = SubTypeDrawn = 0;
    DrawnWith.clear();
    PlayedClip.clear();
}

void HeadlessDisplayObject::DrawType(uint8_t drawType, const DrawData& data)
{
    TypeDrawn = drawType;
    // Empty data keeps what came before, so DrawnWith may belong to an older code than TypeDrawn.
    if (!data.empty())
        DrawnWith = data;
    if (drawType == ETileDrawType::CHANGED_TO_STAUS || drawType == ETileDrawType::TO_EMPTY)
        StartRoutine(Co_Settle());
}

platform::Routine HeadlessDisplayObject::Co_Settle()
{
    // Waiting a frame lets the caller of DrawType finish its step before the state changes.
    co_await platform::NextFrame();
    GetTileObject().ChangeStateTo(ETileObjectState::IDLE);
}

void HeadlessDisplayObject::PlayTypeAnimation(const std::vector<std::string_view>& names, bool)
{
    // Only the last clip of a row counts: after create and idle, lengths are those of idle.
    if (!names.empty())
        PlayedClip = names.back();
}

float HeadlessDisplayObject::GetTypeCurrentAnimatorLength() const
{
    return ClipTimePort::Current().Length(PlayedClip);
}

float HeadlessDisplayObject::GetTypeCurrentAnimatorEventLength(std::string_view event) const
{
    return ClipTimePort::Current().EventTime(PlayedClip, event);
}
}
