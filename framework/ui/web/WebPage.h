#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game
{
// What there is to read on a web page.
struct WebPage
{
    // By links with these addresses a page speaks to the game. Each is a paragraph of its own.
    static constexpr std::string_view MESSAGE_LINK = "game:"; // the rest is the message
    static constexpr std::string_view CLOSE_LINK = "javascript:window.close()";

    struct Paragraph
    {
        std::string text;
        bool isHeading = false;
        std::string link = {}; // one of those above
        bool operator==(const Paragraph&) const = default;
    };

    std::string title;
    std::vector<Paragraph> paragraphs;

    // As browsers do, it takes nothing in HTML for an error.
    static WebPage Read(std::string_view html);
};
}
