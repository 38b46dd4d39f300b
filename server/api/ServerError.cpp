/*
 * Copies the error fields an object has and leaves the others as they were.
 */
#include "server/api/ServerError.h"

namespace game::ServerDatas
{
void Error::DecodeFromJson(const platform::JsonNode& json)
{
    for (const auto& [key, field] : {std::pair{"code", &code}, {"msg", &msg}, {"data", &data}, {"api", &api}})
    {
        if (json.Has(key))
            *field = json[key].Text();
    }
}
}
