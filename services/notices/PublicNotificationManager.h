/*
 * Supplies the base class with its download step; the override is private, so outside code can't
 * call it on this type.
 */
#pragma once

#include "services/notices/BasePublicNotificationManager.h"

namespace game
{
// The game's notices, fetched over HTTP.
class PublicNotificationManager final : public BasePublicNotificationManager
{
public:
    static PublicNotificationManager& instance();

private:
    platform::Routine CoDownloadData(std::optional<std::string>& body, std::string url, int timeoutSeconds,
                                     QELYAD::EWebRequestHeaderType type) override;
};
}
