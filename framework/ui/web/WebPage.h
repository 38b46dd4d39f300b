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
    // An image with such an address is one of the game's illustrations. Other images aren't shown.
    static constexpr std::string_view ILLUSTRATION = "illustration:";

    struct Paragraph
    {
        std::string text;
        bool isHeading = false;
        std::string link = {};         // one of those above
        std::string illustration = {}; // its name, in place of a text
        std::string language = {};     // the `lang` of the element that it stands in
        bool operator==(const Paragraph&) const = default;
    };

    std::string title;
    std::vector<Paragraph> paragraphs;

    // Leaves out what is written in other languages, unless nothing is written in this one.
    void KeepLanguage(std::string_view language);

    // As browsers do, it takes nothing in HTML for an error.
    static WebPage Read(std::string_view html);
};
}
