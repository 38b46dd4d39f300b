/*
 * Makes a request record sendable as an IQelNativeCall. The action's name is read straight from
 * the record, while the parameter text is the whole record as JSON, with the action in it again.
 */
#pragma once

#include "native/messages/EQelNativeAction.h"
#include "native/messages/IQelNativeCall.h"
#include "native/messages/QelNativeCallData.h"

namespace game
{
template <std::derived_from<QelNativeCallData_Base> T>
class QelNativeCall : public IQelNativeCall
{
public:
    // Takes a finished record, whose action the caller must have filled in.
    explicit QelNativeCall(T record) : _record(std::move(record)) {}
    // The record's fields in their order.
    template <class... Fields>
    explicit QelNativeCall(EQelNativeAction action, Fields... fields)
        : _record{{std::string(platform::EnumName(action))}, std::move(fields)...}
    {
    }

    std::string GetAction() const override { return _record.action; }
    std::string GetParamString() const override { return ToNode(_record).ToText(); }

private:
    T _record;
};

// For actions without fields.
using QelNativeCallSimple = QelNativeCall<QelNativeCallData_Base>;
}
