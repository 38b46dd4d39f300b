#pragma once

#include "tests/player/Journey.h"

// The evening of the third of March, a Tuesday, when the events with gifts are on.
class GiftJourney : public Journey
{
protected:
    static constexpr double HOUR = 3600;
    static constexpr double DAY = 24 * HOUR;
    static constexpr int FIRST_OF_LEAGUE = player::Player::LAST_STAGE + 1;
    // The stage's button for who has cleared them all, while the league's stage is unknown, and without a
    // league.
    static inline const std::string UNKNOWN_STAGE = "STAGE " + std::to_string(FIRST_OF_LEAGUE);
    static inline const std::string NO_STAGE_YET = UNKNOWN_STAGE + " Coming Soon";

    GiftJourney() { clock->SetDate("2026-03-03 12:00"); }

    // As an adult who has cleared the stages before that one, with the popups of his arrival closed.
    void ArriveAt(int stage, const standin::GameServer::Change& change = {})
    {
        const auto prepare = [=](standin::Player& books)
        {
            books.SkipTo(stage);
            books.profile.age = 30;
            books.profile.ageTold = books.created;
            if (change)
                change(books);
        };
        server.StartPlayersWith(prepare);
        player.SignInAsGuest().ReachHome();
        player.Wait(2).FindWayHome();
    }
    void PassUntil(const char* momentInSeoul)
    {
        const int64_t ticks = platform::DateTime::Parse(momentInSeoul).value().Ticks() - clock->utcTicks;
        clock->Advance(static_cast<double>(ticks) / platform::TimeSpan::TICKS_PER_SECOND - 9 * HOUR);
    }
    void ComeBackAfter(double seconds)
    {
        phone.Quit();
        clock->Advance(seconds);
        player.Restart();
    }
    int64_t CountOf(const std::string& item) const { return Books().items[item].count; }
};
