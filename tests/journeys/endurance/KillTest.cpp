/*
 * Kills the game's process at a drawn frame, life after life, and checks at each start that what
 * the player noted still holds. Each life is a death test in a process of its own, so only the
 * folder carries anything over to the next. Most lives arm the kill, compare the notes with the
 * server's books and play on until the signal comes. A failed check throws, so the process does
 * not end by SIGKILL and the test fails.
 */
#include "framework/core/files/UserConfig.h"
#include "platform/data/Files.h"
#include "platform/data/JsonNode.h"
#include "tests/journeys/endurance/Stretch.h"
#include "tests/player/Journey.h"

#include <csignal>
#include <random>
#include <thread>

using namespace platform;

namespace
{
constexpr int STARTS_ON_A_PHONE = 10;
constexpr int LONGEST_LIFE = 6000; // frames
constexpr int LONGEST_START = 400; // every third life ends within these

// One life of the game's process, server and all. What the screen confirms to the player he notes in a
// file of his own, and at the next start he looks whether it is still true.
class Life : public player::Evening
{
public:
    // Lives 0, 10, 20 and so on begin with Files::NONE, the nine after each with Files::KEPT. The
    // base is built before the notes are read, so the notes are those that it has left in the
    // folder.
    Life(const std::string& folder, int number)
        : Evening(folder, number % STARTS_ON_A_PHONE == 0 ? Files::NONE : Files::KEPT),
          _notesFile(folder + "/notes.json"),
          _notes(JsonNode::Parse(platform::Files::Read(_notesFile).value_or("{}")))
    {
        clock->Advance(number * 24 * 3600);
        phone.settings.seed = number;
        server.StartPlayersWith([](standin::Player& books) { books.SkipTo(FIRST_STAGE); });
    }

    // In the midst of that frame or soon after it, wherever each thread then is.
    void KillAt(int frame, std::chrono::microseconds delay)
    {
        // The count is the lambda's own copy: with frame 2, two frames pass and the third starts
        // the thread. The thread starts before step(), so that the signal can fall inside the
        // frame.
        phone.aroundFrame = [frame, delay](const std::function<void()>& step) mutable
        {
            if (frame-- == 0)
                std::thread([delay] { std::this_thread::sleep_for(delay), std::raise(SIGKILL); }).detach();
            step();
        };
    }

    void StartAndCheck()
    {
        player.FindWayHome();
        // The books may be ahead of a note, since a kill can fall between the two: 3 purchases
        // against a note of 2 are fine, 1 is a loss. The same goes for stages.
        Require(Books().stage >= _notes["stage"].Long(), "a cleared stage is lost");
        Require(Purchases() >= _notes["purchases"].Long(), "a purchase is lost");
        Require(_notes["player"].IsNone() || _notes["player"].Long() == Books().id, "he is somebody else");
        Require(_notes["music"].Text().empty() || _notes["music"].Text() == Music(), "a setting is lost");
        Require(player.Reads("TXT_Cash") == Format("{0:#,##0}", Books().coins),
                "his coins are not those of the books");
        Require(phone.TakeComplaints().empty(), "the log has errors");
        Note("player", Books().id);
    }

    [[noreturn]] void PlayOn()
    {
        for (;;)
        {
            SwitchMusic();
            Buy();
            if (Books().stage <= player::Player::LAST_STAGE)
                PlayStage();
        }
    }

private:
    static constexpr int FIRST_STAGE = 4;

    static void Require(bool holds, const char* otherwise)
    {
        if (!holds)
            throw std::runtime_error(otherwise);
    }
    static std::string Music()
    {
        return game::UserConfig::Instance().GetKey(game::UserConfig::MUSIC) ? "on" : "off";
    }
    int64_t Purchases() const
    {
        int64_t count = 0;
        for (const auto& [product, times] : Books().purchases)
            count += std::ssize(times);
        return count;
    }
    void Note(const std::string& key, const JsonNode& value)
    {
        _notes.Set(key, value);
        // Written out at once, for a killed process gets no later chance.
        platform::Files::Write(_notesFile, _notes.ToText());
    }

    void SwitchMusic()
    {
        // Emptied before the tap: if the kill comes before the second note, either setting is
        // right and the next start accepts both.
        Note("music", "");
        player.Tap("BTN_Setting").Tap("BTN_Music");
        Note("music", Music());
        player.ReachHome();
    }

    void Buy()
    {
        const int64_t before = Purchases();
        player.Tap("ShopButton").Tap("BTN_Buy").Tap("BTN_StoreBuy").WaitFor("PopupPaymentSucess");
        // Noted only once the popup has confirmed it, so a purchase cut off earlier is not
        // demanded of the next life.
        Note("purchases", before + 1);
        player.FindWayHome();
    }

    void PlayStage()
    {
        // Read before the game, since a win moves the books on: from stage 7 the note becomes 8.
        const int stage = Books().stage;
        if (Books().hearts == 0)
            player.LetHoursPass(1).ReachHome();
        player.EnterStage().Play(player::BoardSense::Aim::WIN);
        if (player::Sight::TopPopup() == "PopupGameResult")
            Note("stage", stage + 1);
        player.ReachHome();
    }

    const std::string _notesFile;
    JsonNode _notes;
};

void LiveUntilKilled(const std::string& folder, int number)
{
    std::mt19937 dice(number);
    Life life(folder, number);
    const bool isLast = number % STARTS_ON_A_PHONE == STARTS_ON_A_PHONE - 1;
    // The kill is not armed yet, so nothing cuts this check short. The other lives can be killed
    // during their start too.
    if (isLast) // it looks at all that the others have left
        life.StartAndCheck();
    // Life 3 draws a frame from 0 to 399, life 4 one from 0 to 5999.
    const int frames = number % 3 == 0 ? LONGEST_START : LONGEST_LIFE;
    life.KillAt(static_cast<int>(dice() % frames), std::chrono::microseconds(dice() % 2000));
    if (!isLast)
        life.StartAndCheck();
    life.PlayOn();
}
}

TEST(KilledAtAnyMoment, ItStartsAgainAndNothingConfirmedIsLost)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe"); // a new process for each life
    const std::string folder = testing::TempDir() + "killed";
    for (int number = 0; number < Stretch(STARTS_ON_A_PHONE, 200); ++number)
        EXPECT_EXIT(LiveUntilKilled(folder, number), testing::KilledBySignal(SIGKILL), "")
            << "life " << number;
}
