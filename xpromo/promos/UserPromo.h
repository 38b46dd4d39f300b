#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/DateTime.h"
#include "xpromo/promos/PromoEnums.h"

#include <string>

namespace game::CrossPromotion
{
// The player's part in one promotion, from when he accepts it until it is complete or canceled.
struct UserPromo
{
    static constexpr int SHOWED_WAS_REWARDED_VALUE = 999; // The value once the reward has been shown.

    std::string id;
    std::string platform_id;
    int promo_id = 0;
    std::string val;
    int type = 0;
    int status = 0;
    std::string dest_app_result;
    std::string expired; // In the server's local time; empty for never.
    std::string created;
    std::string modified;
    int added = 0;             // 1 only keeps the promotion from being given twice.
    bool valueChanged = false; // Changed on this device, and not yet answered by the server.

    void PostDecode();
    Status GetStatus() const { return _status; }
    RequestType GetRequestType() const { return _requestType; }

    int Value() const;
    void SetValue(int value);
    bool IsAheadOf(const UserPromo& answer) const; // Whether it knows more than the server has heard of.
    bool ShowedWasRewarded() const;
    bool IsPreventDuplicationPromo() const { return added == 1; }
    // `now` is the server's local time. On iOS nothing expires; dates that can't be read count as past.
    bool IsExpired(platform::DateTime now) const;

    JSON_FIELDS(id, platform_id, promo_id, val, type, status, dest_app_result, expired, created, modified,
                added, valueChanged)

    // ---- Given by the interface, not used by the game
    bool EqualsStatus(Status other) const { return status == static_cast<int>(other); }
    std::string Description() const;

private:
    RequestType _requestType = RequestType::None;
    Status _status = Status::none;
};
}
