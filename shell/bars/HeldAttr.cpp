/*
 * Raises what AttrHelper holds back of an attribute, then lowers it by each share that lands.
 */
#include "shell/bars/HeldAttr.h"

namespace game
{
HeldAttr::HeldAttr(AttrHelper::EAttrType type, int64_t count)
    : _attrs(AttrHelper::Instance()), _type(type), _left(count)
{
    if (_attrs)
        _attrs->HoldBack(_type, _left);
}

void HeldAttr::Land(int64_t share)
{
    _left -= share;
    if (_attrs)
        _attrs->HoldBack(_type, -share);
}
}
