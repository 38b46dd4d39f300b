#pragma once

#include <memory>
#include <string_view>

namespace game
{
class Hashtable;

// A record as its owner sees it.
class IServerModelDataMessage
{
public:
    virtual ~IServerModelDataMessage() = default;

    virtual bool DirtyFlag() const = 0; // Set once an owner has taken it.
    virtual void ClearDirtyFlag() = 0;
    // The owner's stamp: the key that is published from now on when the record is changed.
    virtual void SetDirtyFlagMessage(std::string_view inMessage) = 0;
    virtual void SendDirtyFlagMessage(std::shared_ptr<Hashtable> inData = {}) const = 0;
};
}
