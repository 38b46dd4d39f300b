/*
 * Passes freshly decoded goods on to the display and tells whether the hearts are full.
 */
#include "server/records/player/AdventureUserAttr.h"

#include "server/model/ServerModel.h"
#include "server/model/time/HeartSimulator.h"
#include "server/records/ports/DisplayedAttrPort.h"

namespace game::ServerDatas
{
void AdventureUserAttr::DecodeFromJson(const platform::JsonNode& inNode)
{
    using enum DisplayedAttrPort::EAttrType;
    Record::DecodeFromJson(inNode);
    DisplayedAttrPort& display = DisplayedAttrPort::Current();
    // Shows the fields and not the node, so the base must decode first.
    display.SetAttr(Cash, _cash);
    display.SetAttr(Heart, _heart);
    display.SetAttr(ContrbutePoint, _coin);
}

bool AdventureUserAttr::IsHeartFull() const
{
    // Hearts above the cap count as full too.
    return _heart >= ServerModel::Instance().heartSimulator().maxHeartByTime;
}
}
