/*
 * Takes in every request, passes it to the game's calls or to the other services, and lets at most
 * one waiting fault act on it. ReceiveCalls and ReceiveOther each complete the visit, ask Faults
 * once and end in Spoiled. Some faults act before the work and replace it, such as an error code
 * or maintenance. Others, such as a lost or garbled answer, act after it, so what the request has
 * changed remains. While visits are kept, Receive also notes whether goods have moved.
 */
#include "standin/server/wire/Reception.h"

#include "platform/data/Format.h"
#include "standin/server/wire/PostedCalls.h"

namespace standin
{
namespace
{
constexpr int OK = 200;
constexpr int SERVER_ERROR = 500;
constexpr int UNAVAILABLE = 503;

// A request without a host of the game's was sent to this machine by its own address.
bool IsForCalls(const platform::LocalServer::Request& request)
{
    // A colon means that the host was given with a port.
    const std::string host = request.headers.Get("Host");
    return request.method == "POST" && request.path != Rooms::QUICK_JOIN &&
           !PromotionServer::IsMeant(request) &&
           (host.starts_with("api.") || host.find(':') != std::string::npos);
}

bool Is(const std::optional<Fault>& fault, Fault::Kind kind)
{
    return fault && fault->kind == kind;
}
}

Reception::Outcome Reception::Receive(const Request& request)
{
    Visit visit;
    visit.path = request.path;
    // Has to be taken before the request is handled, or there would be nothing to compare with
    // afterwards.
    const std::string before = GoodsOfLatestPlayer();
    Outcome outcome = IsForCalls(request) ? ReceiveCalls(request, visit) : ReceiveOther(request, visit);
    if (faults.visits)
    {
        visit.movesGoods = GoodsOfLatestPlayer() != before;
        faults.visits->push_back(std::move(visit));
    }
    return outcome;
}

// Two of these are compared. Only tests that keep visits ask for them.
std::string Reception::GoodsOfLatestPlayer() const
{
    // Without kept visits the ledger isn't asked.
    const std::optional<Player> player = faults.visits ? _books.ledger.Find(latestPlayer) : std::nullopt;
    if (!player)
        return {};
    // Coins 500, contribution 20 and three of item 7 with no endless time give "500 20 7:3:0".
    std::string goods = platform::Format("{0} {1}", player->coins, player->contribution);
    for (const auto& [id, item] : player->items)
        goods += platform::Format(" {0}:{1}:{2}", id, item.count, item.endlessUntil);
    return goods;
}

Reception::Outcome Reception::ReceiveCalls(const Request& request, Visit& visit)
{
    PostedCalls posted(_books, request);
    // Faults are matched by the names of calls too, so these must be in the visit before Take.
    visit.calls = posted.Calls();
    const std::optional<Fault> fault = faults.Take(visit);

    // With NO_ANSWER no call runs, and this empty response is replaced in Spoiled. LATE,
    // LOST_ANSWER and GARBAGE let the calls run as usual.
    Response response;
    if (Is(fault, Fault::ERROR_CODE))
        response = posted.Refuse({static_cast<Refusal::Code>(fault->code), "a test wants it so"});
    else if (Is(fault, Fault::MAINTENANCE))
        response = posted.Refuse({Refusal::MAINTENANCE, "it is closed"});
    else if (!Is(fault, Fault::NO_ANSWER))
        response = posted.Answer();

    visit.error = posted.Error();
    // A request that finds no player leaves the one before as the latest.
    if (posted.PlayerId() != 0)
        latestPlayer = posted.PlayerId();
    // Set anew by each posted form, so the next answered one clears it. A late answer counts as an
    // answer.
    isCallUnanswered =
        Is(fault, Fault::NO_ANSWER) || Is(fault, Fault::LOST_ANSWER) || Is(fault, Fault::GARBAGE);
    return Spoiled(std::move(response), fault);
}

Reception::Outcome Reception::ReceiveOther(const Request& request, Visit& visit)
{
    visit.body = request.body;
    const std::optional<Fault> fault = faults.Take(visit);

    Response response("{}"); // A beacon hears no more than this.
    // The fault's own code isn't used here: outside the calls, ERROR_CODE is always status 500.
    if (Is(fault, Fault::ERROR_CODE))
        response = {SERVER_ERROR};
    else if (Is(fault, Fault::MAINTENANCE))
        response = {UNAVAILABLE};
    else if (request.path == Rooms::QUICK_JOIN)
        response = rooms.FindGame(request);
    else if (PromotionServer::IsMeant(request))
    {
        // With NO_ANSWER the promotions stay as they were; with LOST_ANSWER they change and only
        // the answer is missing.
        if (!Is(fault, Fault::NO_ANSWER))
            response = _promotions.Answer(request);
    }
    else if (request.method != "POST")
        response = _files.Serve(request);

    // Here the error is an HTTP status, while ReceiveCalls notes the game's own codes. In both, 0
    // means none.
    visit.error = response.status == OK ? 0 : response.status;
    return Spoiled(std::move(response), fault);
}

Reception::Outcome Reception::Spoiled(Response response, const std::optional<Fault>& fault) const
{
    // The answer stays whole and gets the time at which it is due. Multiplying before the cast
    // lets parts of a second count.
    if (Is(fault, Fault::LATE))
        return {std::move(response), _books.now.time + static_cast<int64_t>(fault->seconds * Moment::SECOND)};
    // Neither valid UTF-8 nor JSON, so a client can't read any part of it as data.
    if (Is(fault, Fault::GARBAGE))
        response.body = "<\xff{\"data\": [nothing that can be read";
    if (Is(fault, Fault::NO_ANSWER) || Is(fault, Fault::LOST_ANSWER))
    {
        // Both faults look alike from outside: a body is announced and breaks off after 0 bytes.
        // They differ only in whether the work was done.
        response = Response("announced, and never sent");
        response.takesRanges = false;
        response.breaksAfter = 0;
    }
    return {std::move(response)};
}
}
