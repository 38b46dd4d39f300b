#include "standin/server/GameServer.h"

#include "platform/data/Numbers.h"
#include "platform/net/HttpClient.h"
#include "platform/net/WebSocket.h"
#include "platform/scene/Guard.h"
#include "standin/server/wire/Reception.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

using namespace platform;

namespace standin
{
namespace
{
constexpr int64_t TICKS_PER_MILLISECOND = 10'000;
constexpr std::chrono::milliseconds TIME_BETWEEN_ROOM_STEPS{50};

int64_t RealTime()
{
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

struct HeldAnswer
{
    uint64_t call;
    int64_t until;
};
}

// The server's thread and whoever steers it take turns. The game's clock belongs to the game's thread,
// so the server has one of its own.
struct GameServer::Inside
{
    Inside(const std::string& home, uint16_t port) : books(home), http(port)
    {
        books.roomsHost = "127.0.0.1:" + std::to_string(http.Port());
        http.Route("/", [this](const LocalServer::Request& request) { return Serve(request); });
        LeadToRooms();
        roomsTime = std::jthread([this](const std::stop_token& end) { RunRooms(end); });
    }

    void LeadToRooms()
    {
        LocalServer::SocketHandlers handlers;
        handlers.admits = [this](const LocalServer::Request& request)
        {
            const auto lock = TakeTurn();
            hasServed = true;
            return reception.rooms.Admits(request);
        };
        handlers.opened = [this](const Rooms::Peer& peer, const LocalServer::Request& request)
        {
            const auto lock = TakeTurn();
            reception.rooms.Open(peer, request);
        };
        handlers.received = [this](const Rooms::Peer& peer, const std::string& message, bool)
        {
            const auto lock = TakeTurn();
            reception.rooms.Hear(peer, message);
        };
        handlers.closed = [this](const Rooms::Peer& peer)
        {
            const auto lock = TakeTurn();
            reception.rooms.Close(peer);
        };
        http.Socket(Rooms::SOCKET, handlers);
    }

    [[nodiscard]] std::unique_lock<std::mutex> TakeTurn()
    {
        std::unique_lock lock(turn);
        if (!isTimeSet)
            books.now.time = RealTime();
        return lock;
    }

    LocalServer::Response Serve(const LocalServer::Request& request)
    {
        const auto lock = TakeTurn();
        hasServed = true;
        Reception::Outcome outcome = reception.Receive(request);
        if (answerTakes > 0)
            outcome.leaves = std::max(outcome.leaves, books.now.time + answerTakes);
        if (outcome.leaves != 0)
        {
            const auto call = ParseNumber<uint64_t>(request.headers.Get(HttpClient::CALL));
            held.push_back({.call = call.value_or(0), .until = outcome.leaves});
            outcome.response.isHeld = [this, leaves = outcome.leaves] { return IsBefore(leaves); };
        }
        return std::move(outcome.response);
    }

    // In the rooms something happens also while nobody asks, but not before the first request: until then a
    // test may still set the clock.
    void RunRooms(const std::stop_token& end)
    {
        std::mutex mutex;
        std::unique_lock sleep(mutex);
        std::condition_variable_any never;
        while (!end.stop_requested())
        {
            Guarded(reception.rooms, "Advance", [this] { AdvanceRooms(); });
            never.wait_for(sleep, end, TIME_BETWEEN_ROOM_STEPS, [] { return false; });
        }
    }

    void AdvanceRooms()
    {
        const auto lock = TakeTurn();
        if (!isTimeSet && hasServed)
            reception.rooms.Advance();
    }

    bool IsBefore(int64_t time)
    {
        const auto lock = TakeTurn();
        return books.now.time < time;
    }

    // Those for which the game still waits.
    size_t CountHeld()
    {
        std::erase_if(held, [this](const HeldAnswer& answer)
                      { return answer.until <= books.now.time || !HttpClient::IsUnderWay(answer.call); });
        return held.size();
    }

    Player Open(int64_t playerId)
    {
        if (std::optional<Player> player = books.Open(playerId))
            return std::move(*player);
        throw std::out_of_range("The server has no player " + std::to_string(playerId));
    }

    std::mutex turn;
    standin::Books books;
    Reception reception{books};
    bool isTimeSet = false;
    bool hasServed = false;
    int64_t answerTakes = 0; // Milliseconds on a slow line.
    std::vector<HeldAnswer> held;
    LocalServer http; // Its thread ends before what it uses.
    std::jthread roomsTime;
};

GameServer::GameServer(const std::string& home, uint16_t port) : _inside(std::make_unique<Inside>(home, port))
{
}

GameServer::~GameServer() = default;

std::string GameServer::Url() const
{
    return _inside->http.Url();
}

void GameServer::SetTime(DateTime utc)
{
    const auto lock = _inside->TakeTurn();
    _inside->isTimeSet = true;
    _inside->books.now = {.time = (utc - DateTime::UNIX_EPOCH).ticks / TICKS_PER_MILLISECOND};
    _inside->reception.rooms.Advance();
}

bool GameServer::IsAnswering() const
{
    const auto lock = _inside->TakeTurn();
    return HttpClient::CountOnWire() > _inside->CountHeld() || !WebSocket::IsIdle() ||
           !_inside->reception.rooms.IsIdle();
}

bool GameServer::OwesAnswer() const
{
    const auto lock = _inside->TakeTurn();
    return _inside->reception.isCallUnanswered || _inside->CountHeld() > 0;
}

void GameServer::StartPlayersWith(Change change)
{
    const auto lock = _inside->TakeTurn();
    _inside->books.startWith = std::move(change);
}

int64_t GameServer::LatestPlayer() const
{
    const auto lock = _inside->TakeTurn();
    return _inside->reception.latestPlayer;
}

Player GameServer::Books(int64_t playerId) const
{
    const auto lock = _inside->TakeTurn();
    return _inside->Open(playerId);
}

void GameServer::ChangeBooks(int64_t playerId, const Change& change)
{
    const auto lock = _inside->TakeTurn();
    Player player = _inside->Open(playerId);
    if (player.hearts >= _inside->books.FullHearts()) // Hearts that it takes away begin to grow now.
        player.heartsChanged = _inside->books.now.time;
    change(player);
    _inside->books.ledger.Save(player);
}

void GameServer::SlowDown(double seconds)
{
    const auto lock = _inside->TakeTurn();
    _inside->answerTakes = static_cast<int64_t>(seconds * Moment::SECOND);
}

void GameServer::Spoil(Fault fault)
{
    const auto lock = _inside->TakeTurn();
    _inside->reception.faults.Add(std::move(fault));
}

void GameServer::EndFaults()
{
    const auto lock = _inside->TakeTurn();
    _inside->reception.faults.Clear();
}

void GameServer::KeepVisits()
{
    const auto lock = _inside->TakeTurn();
    _inside->reception.faults.visits.emplace();
}

std::vector<Visit> GameServer::Visits() const
{
    const auto lock = _inside->TakeTurn();
    return _inside->reception.faults.visits.value_or(std::vector<Visit>());
}
}
