/*
 * Runs two features whose answers are missing against a server that is down and then up again, and
 * counts how often each is asked. Live plays the seconds of a lobby, and Refresh counts the
 * questions and answers them from isServerDown.
 */
#include "lobby/scene/MissingAnswers.h"

#include "framework/core/waits/AwaitedCallbacks.h"
#include "shell/features/LobbyFeature.h"
#include "tests/lobby/InLobby.h"

namespace game
{
namespace
{
bool isServerDown = false;

// The number only makes two separate types, each with statics of its own.
template <int>
class Kite final : public LobbyFeature
{
public:
    static inline int asked = 0;
    static inline bool isMissing = false;

private:
    void Refresh(AwaitedCallbacks& answers) override
    {
        ++asked;
        // This can only clear the flag: with the server up, the feature that is asked misses
        // nothing any more.
        isMissing &= isServerDown;
        answers.Expect()(!isServerDown);
    }
    bool Misses() const override { return isMissing; }
};
using RedKite = Kite<1>;
using BlueKite = Kite<2>;

JOINS_LOBBY(RedKite, {})
JOINS_LOBBY(BlueKite, {})

class MissingAnswersTest : public InLobby
{
protected:
    void Live(int seconds)
    {
        for (int second = 0; second < seconds; ++second)
        {
            Frames(60);
            missing.ExpectNew();
            if (missing.AreDue(true))
                player.StartRoutine(missing.Co_AskAgain(true));
        }
    }

    MissingAnswers missing;
    platform::Behaviour& player = platform::Object::Create("Player").Add<platform::Behaviour>();
};

TEST_F(MissingAnswersTest, WhileTheServerIsDownOneAsksForAll)
{
    constexpr int MINUTE = 60;
    isServerDown = RedKite::isMissing = BlueKite::isMissing = true;
    Live(10 * MINUTE);
    RedKite::asked = BlueKite::asked = 0;
    Live(20 * MINUTE);
    // One question in two minutes for both features together: 20 / 2 = 10.
    EXPECT_NEAR(RedKite::asked + BlueKite::asked, 10, 1);

    isServerDown = false;
    RedKite::asked = BlueKite::asked = 0;
    Live(2 * MINUTE + 5);
    EXPECT_EQ(RedKite::asked, 1);
    EXPECT_EQ(BlueKite::asked, 1);
}
}
}
