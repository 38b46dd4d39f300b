#pragma once

#include <string>

namespace standin
{
class Call;

// What a player wins he takes himself, for as long as the game shows it to him. What he hasn't taken by then
// comes by mail as soon as he is there again. So whoever keeps a record that will be replaced, and may hold
// something that he has earned, says in the same file what that is:
//
//     const Prizes STAR_PRIZE{MissedStarPrize};
class Prizes
{
public:
    // Gives the goods that the caller has won and can't take any more, and notes in his books that he has had
    // them. Mostly there are none.
    using Missed = std::string (*)(Call&);

    explicit Prizes(Missed missed);

    // Is called before any call of his is answered, and so before a record of his is replaced.
    static void SendMissed(Call& call);
};
}
