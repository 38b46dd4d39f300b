#pragma once

#include "realtime/channel/RealTimeAddress.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace game
{
// The key to the realtime servers, which the game server issues together with their addresses. It
// is kept in memory only.
class TokenStore
{
public:
    // The token is empty if there is none to be had.
    using Callback = std::function<void(const std::string& token, bool isNew)>;

    // Answers at once while the last token holds. Otherwise it asks the game server.
    void GetTokenAsync(Callback callback);
    void PublishToken(std::function<void(bool succeeded)> callback);
    void InitExpire(); // Forgets the token.

    bool CheckExpire() const; // A new token is needed.
    const std::string& WsToken() const { return _wsToken; }
    // None until the first token has come.
    const std::optional<RealTimeAddress>& Address() const { return _address; }

    // ---- Given by the interface, not used by the game
    int64_t Expired() const { return _expire; }

private:
    void TakeFromModel();

    int64_t _expire = 0; // seconds since 1970; 0 for no token
    std::string _wsToken;
    std::optional<RealTimeAddress> _address;
};
}
