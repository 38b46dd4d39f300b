#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace standin
{
// A guild of made-up people. Its members name it in their own entries.
struct Club
{
    struct Line
    {
        std::string_view speaker;
        std::string_view text; // Words, or the name of an emoji.
    };
    using Talk = std::vector<Line>;

    // They are written as a play is: "Pip: Good morning!", with an empty line between two talks.
    std::vector<Talk> Talks() const;

    std::string_view name;
    std::string_view master;
    std::string_view subMaster;
    std::string_view about;
    int badge;
    bool isClosed;
    int neededStage;
    int level;
    std::string_view talks;
};

std::span<const Club> Clubs();

// What people say to those who play. `isKorean` chooses the language, and `draw` one of several.
std::string_view Greeting(bool isKorean, size_t draw);                     // Welcomes a newcomer, who is {0}.
std::string_view Reply(std::string_view text, bool isKorean, size_t draw); // Answers what somebody has said.
}
