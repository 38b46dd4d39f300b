#pragma once

#include "platform/net/LocalServer.h"
#include "standin/rooms/Rooms.h"
#include "standin/server/books/Books.h"
#include "standin/server/promotions/PromotionServer.h"
#include "standin/server/wire/Faults.h"
#include "standin/server/wire/FileShelf.h"

namespace standin
{
// Takes every request: a call, a file, the search for a game, news of a promotion or the beacon. It does to
// it what a test has ordered, and writes it down.
class Reception
{
public:
    struct Outcome
    {
        platform::LocalServer::Response response;
        int64_t leaves = 0; // The answer is held back until then.
    };

    explicit Reception(Books& books)
        : rooms(books, faults), _books(books), _promotions(books), _files(books.tables)
    {
    }

    Outcome Receive(const platform::LocalServer::Request& request);

    Faults faults;
    Rooms rooms;
    int64_t latestPlayer = 0;
    bool isCallUnanswered = false; // The game will make its last call again.

private:
    using Request = platform::LocalServer::Request;
    using Response = platform::LocalServer::Response;

    Outcome ReceiveCalls(const Request& request, Visit& visit);
    std::string GoodsOfLatestPlayer() const;
    Outcome ReceiveOther(const Request& request, Visit& visit);
    Outcome Spoiled(Response response, const std::optional<Fault>& fault) const;

    Books& _books;
    PromotionServer _promotions;
    const FileShelf _files;
};
}
