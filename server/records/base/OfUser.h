#pragma once

#include "framework/core/text/QelExtensionMethod.h"

namespace game::ServerDatas
{
// An entry that knows its user only by its key in a set. Whoever lists the set hands that in.
struct OfUser
{
    std::string user_id;

    void SetUserId(std::string_view id)
    {
        if (!QelExtensionMethod::IsNullOrEmpty(id))
            user_id = id;
    }
};
}
