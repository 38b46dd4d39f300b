/*
 * Holds a piece's kind and state and keeps its look in step with them. OnCreated must run first,
 * since it finds the look that the other methods call without a check. Whenever the type or
 * subtype changes, the matching components are worked out again from the layer and the new values.
 */
#include "puzzle/model/TileObject.h"

#include "platform/time/Time.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
void TileObject::OnCreated()
{
    IGBaseObject::OnCreated();
    _look = Get<TileDisplayObject>();
    // The link goes both ways, so the look can read the piece it draws.
    _look->_tileObject = this;
}

void TileObject::Initialize(int index, uint8_t type, uint8_t typeValue, uint8_t subType, uint8_t subTypeValue)
{
    _index = index;
    _type = type;
    _typeValue = typeValue;
    _subType = subType;
    _subTypeValue = subTypeValue;
    FrameCount = SwapFrameCount = platform::Time::Frame();
    _mainComponent = ETileObjectComponent::ToMainComponent(_attribute, type, typeValue);
    _subComponent = ETileObjectComponent::ToSubComponent(_attribute, subType, subTypeValue);
    // Set directly, so an overridden ChangeStateTo does not run here. The look follows last, when
    // the piece's own fields already hold their new values.
    _state = ETileObjectState::IDLE;
    _look->Initialize();
}

void TileObject::Clear()
{
    // Kind, cell and state stay as they were until the next Initialize.
    ExtraId = -1;
    _look->Clear();
}

void TileObject::ChangeTypeTo(uint8_t type, uint8_t typeValue, uint8_t drawType)
{
    _type = type;
    _typeValue = typeValue;
    _mainComponent = ETileObjectComponent::ToMainComponent(_attribute, type, typeValue);
    // The renderers are chosen even when nothing is to be drawn.
    _look->SetTypeRenderers();
    if (drawType)
        _look->DrawType(drawType);
}

void TileObject::ChangeSubTypeTo(uint8_t subType, uint8_t subTypeValue, uint8_t drawType)
{
    _subType = subType;
    _subTypeValue = subTypeValue;
    _subComponent = ETileObjectComponent::ToSubComponent(_attribute, subType, subTypeValue);
    _look->SetSubTypeRenderers();
    if (drawType)
        _look->DrawSubType(drawType);
}

void TileObject::SetDepth(float z)
{
    const platform::Vec3& position = Position();
    SetPosition({position.x, position.y, z});
}
}
