#pragma once

#include "server/api/calls/Arguments.h"

namespace game
{
// One builder for each line of calls/*.def. The line
//
//     CALL(STAGE_FAIL, stage_fail, USER NUMBER(STAGE_ID) JSON(ATTR_SET))
//
// declares
//
//     JsonNode stage_fail(Callback callback, Number STAGE_ID, Json ATTR_SET, Flag isBatch = false);
//
// A builder queues its call and returns nothing. With `isBatch` it sends nothing, drops the callback and
// returns the call as an entry for Server::batch.
class QelServer
{
public:
    using Callback = request::Callback;

    const platform::JsonNode EMPTY_JSON_CLASS = platform::JsonNode::Object();

#define USER
#define PARAMETER(kind, name) request::kind name,
#define CALL(method, builder, parameters)                                                                    \
    platform::JsonNode builder(Callback callback, parameters request::Flag isBatch = false);
#include "server/api/calls/Calls.def"

protected:
    QelServer() = default;
    ~QelServer() = default;
};
}
