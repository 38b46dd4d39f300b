/*
 * Turns the words of the command line into a Request, which then steers the whole preview. Read
 * takes the picture and the subject by their place, collects plain words as names and hands each
 * option with its value to Set. Set converts the value, with Numbers for lists of cells. Whatever
 * does not fit throws, and no half-filled Request gets out.
 */
#include "tools/preview/Request.h"
#include "framework/core/text/StringHelper.h"

#include <stdexcept>

namespace preview
{
namespace
{
// The count must match exactly: "3,4" does for a tap, while a swap wants four numbers. std::stoi
// throws by itself on a part that is no number.
std::vector<int> Numbers(const std::string& text, size_t count)
{
    std::vector<int> numbers;
    for (const std::string_view number : game::StringHelper::Split(text, ','))
        numbers.push_back(std::stoi(std::string(number)));
    if (numbers.size() != count)
        throw std::invalid_argument(text + " should be " + std::to_string(count) + " numbers");
    return numbers;
}

// An option given twice keeps its last value, except for moves, which pile up in the order they
// are to be made.
void Set(Request& request, const std::string& option, const std::string& value)
{
    // At least one frame, so that 0 or -3 still gives a picture.
    if (option == "frames")
        request.frames = std::max(1, std::stoi(value));
    else if (option == "columns")
        request.columns = std::stoi(value);
    else if (option == "from")
        request.from = std::stof(value);
    else if (option == "seconds")
        request.seconds = std::stof(value);
    else if (option == "zoom")
        request.zoom = std::stof(value);
    else if (option == "size")
        request.size = std::stoi(value);
    else if (option == "seed")
        request.seed = std::stoi(value);
    else if (option == "crop")
        request.crop = Numbers(value, 4);
    else if (option == "swap" || option == "tap" || option == "hit")
        request.moves.push_back({option, Numbers(value, option == "swap" ? 4 : 2)});
    else
        throw std::invalid_argument("unknown option --" + option);
}
}

Request Request::Read(const std::vector<std::string>& arguments)
{
    // The size is tested first, so arguments[1] exists when it is compared.
    if (arguments.size() < 3 || (arguments[1] != "clip" && arguments[1] != "game"))
        throw std::invalid_argument("what is to be shown?");
    Request request;
    request.picture = arguments[0];
    request.subject = arguments[1];
    for (size_t i = 2; i < arguments.size(); ++i)
    {
        const std::string& word = arguments[i];
        // "a.png game 12 --swap 1,1,2,1 --seed 7" gives the name 12, one move and the seed 7.
        // --auto is tested before the step to the next word, because it alone takes no value.
        if (!word.starts_with("--"))
            request.names.push_back(word);
        else if (word == "--auto")
            request.isAuto = true;
        else if (++i < arguments.size())
            Set(request, word.substr(2), arguments[i]);
        else
            throw std::invalid_argument(word + " needs a value");
    }
    // Three words can still lack a name, as in "a.png clip --auto".
    if (request.names.empty())
        throw std::invalid_argument("which template or stage?");
    return request;
}

// The defaults in brackets repeat those in Request and have to change with them.
const char* Request::Help()
{
    return R"(preview PICTURE.png clip TEMPLATE [CLIP...]   a row of frames for each clip; without names, for all
  TEMPLATE       its path, or the name of a template of the board: FX1_Cross
  --size N       the square that is seen, in units (160)
preview PICTURE.png game STAGE                frames of a game, from its last move on
  STAGE          a number, or the file of a stage's text
  --swap X,Y,X,Y  --tap X,Y  --hit X,Y        moves, each once the board rests; the first cell is 1,1
  --auto         the automatic player plays
  --crop X,Y,X,Y only these cells
  --seed N
for both:
  --frames N (8)  --columns N  --zoom F (1)  --from SECONDS  --seconds SECONDS
)";
}
}
