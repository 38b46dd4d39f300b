#pragma once

#include "tests/player/Evening.h"

#include <memory>

// A journey that may go wrong anywhere, and what must be true after it all the same. The player tries each
// step again until he has what it promises. So whatever he has paid in vain, or got twice, shows at the end.
class Errand : public player::Evening
{
public:
    struct Kind
    {
        const char* name;
        std::unique_ptr<Errand> (*begin)(const std::string& folder);

        template <class T>
        static Kind Of(const char* name)
        {
            return {name, [](const std::string& folder) -> std::unique_ptr<Errand>
                    { return std::make_unique<T>(folder); }};
        }
    };
    static std::vector<Kind> All();
    static std::vector<Kind> WithGoods();    // Errands.cpp
    static std::vector<Kind> WithGifts();    // GiftErrands.cpp
    static std::vector<Kind> WithRaces();    // RaceErrands.cpp
    static std::vector<Kind> WithAccounts(); // AccountErrands.cpp
    static std::vector<Kind> WithGuilds();   // GuildErrands.cpp
    static std::vector<Kind> WithMatches();  // LeagueErrands.cpp

    explicit Errand(const std::string& folder);
    virtual ~Errand() = default;

    virtual void Prepare() { player.FindWayHome(); } // while nothing goes wrong yet
    virtual void Run() = 0;                          // it ends on the home page
    virtual void CheckBooks() const = 0;
    void CheckCounters();
    int Setbacks() const { return _setbacks; } // tries that came to nothing

protected:
    static constexpr int STAGE = 7;
    static constexpr int HEARTS = 5;
    static constexpr int COINS = 200;

    void StartWith(const standin::GameServer::Change& change);
    // Far from midnight, when the coins and chests of a day are replaced.
    void ComeAtNoon();
    // Else one who taps whatever he can reach finds coins and items there.
    static void LeaveNoGifts(standin::Player& books);
    // From the home page back to it. Without a condition he has to get through all of the step.
    void Insist(const std::function<void()>& step, const player::Player::Condition& isDone = {});
    // For what the server hasn't been told, or has done unheard. The game puts that right when it starts.
    void StartAgainUntil(const player::Player::Condition& isSettled);
    int64_t Owned(const std::string& item) const { return Books().items[item].count; }

private:
    int _setbacks = 0;
};
