#pragma once

#include "platform/net/LocalServer.h"
#include "standin/server/Visit.h"
#include "standin/server/books/Books.h"

namespace standin
{
// One posted form: a call or a batch of them, which takes effect as a whole or not at all, and only once.
class PostedCalls
{
public:
    using Response = platform::LocalServer::Response;

    // Reads it; what can't be read is refused when it is answered.
    PostedCalls(Books& books, const platform::LocalServer::Request& request);

    Response Answer();
    Response Refuse(const Refusal& refusal);

    const std::vector<Visit::Call>& Calls() const { return _calls; }
    int Error() const { return _error; }
    int64_t PlayerId() const { return _playerId; } // 0 unless a call has found its player

private:
    void Read();
    std::string FormKey() const;
    platform::JsonNode RunOnce();
    platform::JsonNode RunAll();
    void BringPrices(platform::JsonNode& answer);
    Response Send(platform::JsonNode data) const;

    Books& _books;
    const platform::LocalServer::Request& _request;
    std::string _deviceId;
    std::vector<Visit::Call> _calls;
    bool _isBatch = false;
    std::optional<Refusal> _unreadable;
    std::string _current; // The call that an error is about.
    int _error = 0;
    int64_t _playerId = 0;
};
}
