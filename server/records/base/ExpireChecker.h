#pragma once

#include "platform/data/JsonNode.h"
#include "server/records/base/IExpireChecker.h"

namespace game::ServerDatas
{
// The two times of a record that goes stale.
class ExpireChecker : public IExpireChecker
{
public:
    ServerTime ExpUpdated() const final { return _expUpdated; }
    void SetExpUpdated(ServerTime time) final { _expUpdated = time; }
    ServerTime ExpExpired() const final { return _expExpired; }
    void SetExpExpired(ServerTime time) final { _expExpired = time; }
    bool IsExpired() const final;
    void UpdateExpireChecker() final;

protected:
    virtual platform::TimeSpan Lifetime() const; // Read from the table `systems`.

    // What comes without readable times, as from the server, is fresh.
    void DecodeExpiry(const platform::JsonNode& json);
    void EncodeExpiry(platform::JsonNode& json) const;

private:
    ServerTime _expUpdated;
    ServerTime _expExpired;
};
}
