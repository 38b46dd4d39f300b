#pragma once

#include "platform/data/DateTime.h"
#include "platform/data/JsonNode.h"

#include <functional>
#include <string>

namespace standin
{
// The tables of the promotion server, written in `resources/web/promotion.example.com/tables.json`.
class PromotionTables
{
public:
    PromotionTables();

    // {name: {version, data}} of those whose versions are others than the ones given. Their
    // dates are in UTC, as `now` is.
    platform::JsonNode News(const platform::JsonNode& versions, const std::string& language,
                            platform::DateTime now) const;

    // The row as the file has it; none for an unknown id.
    const platform::JsonNode& Promotion(int64_t xpromo) const { return Find("xpromo", "id", xpromo); }
    const platform::JsonNode& OfferOf(int64_t xpromo) const
    {
        return Find("special_offer", "related_xpromo_id", xpromo);
    }

private:
    void Complete(const char* table, const std::function<void(platform::JsonNode&)>& change);
    const platform::JsonNode& Find(const char* table, const char* column, int64_t value) const;

    platform::JsonNode _tables;
};
}
