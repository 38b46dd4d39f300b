#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game
{
// What there is to read on a web page.
struct WebPage
{
    // A page speaks to the game by links with these addresses. Each is a paragraph of its own.
    static constexpr std::string_view MESSAGE_LINK = "game:"; // The rest is the message.
    static constexpr std::string_view CLOSE_LINK = "javascript:window.close()";
    // An image with such an address is one of the game's illustrations. Other images aren't shown.
    static constexpr std::string_view ILLUSTRATION = "illustration:";

    struct Paragraph
    {
        std::string text;
        bool isHeading = false;
        std::string link = {};         // One of the links above.
        std::string illustration = {}; // The illustration's name, in place of a text.
        std::string language = {};     // The `lang` of the element that it stands in.
        bool operator==(const Paragraph&) const = default;
    };

    std::string title;
    std::vector<Paragraph> paragraphs;

    // Leaves out what is written in other languages, unless nothing is written in this one.
    void KeepLanguage(std::string_view language);

    // Takes nothing in HTML for an error, as browsers do.
    static WebPage Read(std::string_view html);
};
}
