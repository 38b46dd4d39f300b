/*
 * An edition is a language code and a shape joined by a hyphen, and PhoneOf finds it by building
 * each of the ten combinations and comparing. A new row in either table therefore adds its
 * editions without further code.
 */
#include "tests/tour/Edition.h"

namespace tour
{
namespace
{
struct Language
{
    std::string code;
    std::string name;
    std::string country;
};

struct Shape
{
    std::string name;
    int width;
    int height;
    // Shapes that name neither notch nor chin have none.
    float notch = 0;
    float chin = 0;
};

const Language LANGUAGES[]{{"ko", "Korean", "KR"}, {"en", "English", "US"}};
const Shape SHAPES[]{
    {"plain", 720, 1280},        {"tall", 720, 1600, 88, 60}, {"wide", 960, 1280},
    {"long", 720, 1845, 88, 60}, {"square", 1235, 1280},
};
}

player::Handset::Settings PhoneOf(std::string_view edition)
{
    for (const Language& language : LANGUAGES)
    {
        for (const Shape& shape : SHAPES)
        {
            // "ko-tall" matches the first language and the second shape: Korean, 720 by 1600,
            // notch 88, chin 60. Case counts.
            if (edition == language.code + "-" + shape.name)
                return {.language = language.name,
                        .country = language.country,
                        .drawn = player::Handset::Drawn::FOR_PICTURES,
                        .width = shape.width,
                        .height = shape.height,
                        .notch = shape.notch,
                        .chin = shape.chin};
        }
    }
    throw std::invalid_argument("there is no edition " + std::string(edition));
}
}
