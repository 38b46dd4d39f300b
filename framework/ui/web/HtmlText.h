#pragma once

#include <string>
#include <string_view>

namespace game
{
// Text that is read out of HTML, character by character. "&amp;" becomes "&", and runs of spaces count as
// one.
class HtmlText
{
public:
    void Begin(std::string_view text) { _text = text; }
    void Take(std::string_view& html); // Takes the next character off `html`.
    std::string TakeAll();             // Empties it. Spaces at the ends are left out.

    // The value of an attribute, "href=" say, in a tag that begins with its name.
    static std::string ValueIn(std::string_view tag, std::string_view attribute);

private:
    void Append(std::string_view character);

    std::string _text;
};
}
