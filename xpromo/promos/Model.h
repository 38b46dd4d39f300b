#pragma once

#include "platform/data/JsonNode.h"
#include "platform/data/OrderedMap.h"
#include "xpromo/promos/UserPromo.h"

#include <memory>
#include <string>
#include <string_view>

namespace game::CrossPromotion
{
using UserPromoPtr = std::shared_ptr<UserPromo>;

// The player's promotions. Answers add and replace them; none ever goes.
class Model
{
public:
    platform::OrderedMap<std::string, UserPromoPtr> userPromoSet;   // Keyed by their own id.
    platform::OrderedMap<int, UserPromoPtr> userPromoSetByXPromoID; // Has none that has expired.
    platform::OrderedMap<int, float> userPromoAppWeightByAppId;     // What the completed promotions count.

    // Takes the "xpromo_set" of an answer, after its tables.
    bool Parse(const platform::JsonNode& object);

    UserPromoPtr GetUserPromo(std::string_view id) const;
    UserPromoPtr GetUserPromo(int id) const { return GetUserPromo(std::to_string(id)); }

    // ---- Given by the interface, not used by the game
    // Takes it as a text. False for none.
    bool ParseServerResponse(std::string_view text);

private:
    void IndexByXPromo();
    void AddUpWeights();
};
}
