#pragma once

#include "platform/data/JsonNode.h"

#include <string>

namespace game
{
// What the client has changed and the server has not confirmed yet.
class IOfflineData
{
public:
    virtual ~IOfflineData() = default;

    virtual const std::string& goodsActionLog() const = 0;
    virtual const std::string& data() const = 0; // The changed components as JSON text.
    virtual double heartTM() const = 0;          // In milliseconds since 1970.
    virtual double timeStamp() const = 0;        // In seconds since 1970.
    virtual int logIndex() const = 0;
    virtual int count() const = 0; // How many components have changed.

    virtual void Update(const std::string& log, const platform::JsonNode& components, double timeStamp,
                        double heartTM, int logIndex) = 0;
    virtual bool IsVailed() const = 0; // False if there is nothing to upload.
    virtual std::string GetBase64CompressedString() const = 0;
};
}
