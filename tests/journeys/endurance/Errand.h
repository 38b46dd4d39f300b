#pragma once

#include "tests/player/Evening.h"

#include <memory>

// A journey that may go wrong anywhere, and what must be true after it all the same.
class Errand : public player::Evening
{
public:
    static constexpr int STAGE = 6;
    static constexpr int HEARTS = 5;
    static constexpr int COINS = 200;

    explicit Errand(const std::string& folder);
    virtual ~Errand() = default;

    virtual void Prepare() { player.FindWayHome(); } // while nothing goes wrong yet
    virtual void Run() = 0;                          // it ends on the home page
    // He has paid for nothing that he didn't get, and got nothing twice.
    virtual void CheckBooks() const = 0;
    void CheckCounters();

protected:
    void StartWith(const std::map<std::string, standin::Player::Item>& items);
    int64_t Owned(const std::string& item) const { return Books().items[item].count; }
};

std::unique_ptr<Errand> Shopping(const std::string& folder);
std::unique_ptr<Errand> FirstVictory(const std::string& folder);
std::unique_ptr<Errand> Defeat(const std::string& folder);
