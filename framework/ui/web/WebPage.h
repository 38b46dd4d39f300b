#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game
{
// What there is to read on a web page.
struct WebPage
{
    struct Paragraph
    {
        std::string text;
        bool isHeading = false;
        bool operator==(const Paragraph&) const = default;
    };

    std::string title;
    std::vector<Paragraph> paragraphs;

    // As browsers do, it takes nothing in HTML for an error.
    static WebPage Read(std::string_view html);
};
}
