#include "standin/people/Clubs.h"

#include <gtest/gtest.h>

using namespace standin;

namespace
{
// The second line of each pair is plainly about one thing, and the first is answered as if it were that one.
TEST(ClubsTest, PeopleAnswerWhatWasMeant)
{
    constexpr std::pair<std::string_view, std::string_view> LINES[]{
        {"How do I beat stage 23?", "Really?"},
        {"Has anyone won today?", "Really?"},
        {"23탄 어떻게 깼어요?", "Really?"},
        {"They told me to use bombs", "Indeed."},
        {"I'm whistling", "Indeed."},
        {"I won't be here tomorrow", "Indeed."},
        {"I can’t do it", "I lost"},
        {"Haven't cleared it yet", "I lost"},
        {"아직 못 깼어요", "I lost"},
        {"Finally. I WON!", "I did it"},
        {"드디어 깼다!", "I did it"},
        {"Hi!", "hello"},
        {"안녕하세요", "hello"},
        {"안녕히 계세요", "Good night"},
        {"thanks for the hearts", "thanks"},
        {"any hearts left", "hearts"},
    };
    for (const auto& [said, meant] : LINES)
        EXPECT_EQ(Reply(said, false, 0), Reply(meant, false, 0)) << said;
}
}
