#pragma once

#include "native/push/PushServicePort.h"
#include "standin/phone/PhoneFile.h"

namespace standin
{
// What the push service knows of this device.
struct PushRegistration : PhoneFile<PushRegistration>
{
    static constexpr std::string_view FILE = "push.json";

    std::string token;
    std::vector<std::string> topics;
    JSON_FIELDS(token, topics)
};

// Gives a made-up token and keeps the topics. Nothing is ever pushed.
class PushService final : public game::PushServicePort
{
public:
    void Listen(Listener listener) override;
    void CheckAndFixDependencies(std::function<void(game::EPushDependencies)> done) override;
    void Subscribe(const std::string& topic) override;
    void Unsubscribe(const std::string& topic) override;
};
}
