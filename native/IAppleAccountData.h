/*
 * A read-only view of an Apple account, which lets callers read the phone's answer without
 * depending on the message class that holds it.
 */
#pragma once

#include "native/messages/NativeEnums.h"

#include <string>

namespace game::QelNativeExtention
{
class IAppleAccountData
{
public:
    virtual ~IAppleAccountData() = default;

    virtual std::string StatusDetailMessage() const = 0;
    virtual std::string Id() const = 0;
    virtual std::string Email() const = 0;
    virtual std::string UserFullName() const = 0;
    virtual EAppleAccountStatus Status() const = 0;
};
}
