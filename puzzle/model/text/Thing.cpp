/*
 * Turns a phrase of a stage text into a Thing, or throws a StageTextError that quotes the part at
 * fault. Read cuts the phrase at its joining words, ReadPhrase looks up the name and checks the
 * numbers, and MakeThing fills in the object data. Carry and Hold then add what goes with it, and
 * both rely on the kind that MakeThing has set. ReadTarget shares the first steps but reduces the
 * result to the form in which missions count things.
 */
#include "puzzle/model/text/Thing.h"

#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"

namespace game
{
namespace
{
using Layer = ETileObjectAttr;
using Block = EBlockObjectType;
using Obstacle = EObstacleObjectType;
using Kind = ThingKind;

constexpr int ROOM_IN_COLOUR_BOX = 9;

// Copies a kind under another name. With most at 0, ReadPhrase refuses a number behind that name,
// so the value given here is the one that MakeThing uses.
constexpr Kind InState(Kind kind, std::string_view name, int value)
{
    kind.name = name;
    kind.most = 0;
    kind.value = value;
    return kind;
}

// Names for a piece of a kind in one certain state, beside the kind's own.
constexpr Kind STATES[] = {
    InState(KindOf<Layer::BLOCK>(Block::NORMAL), "any", 0),
    InState(KindOf<Layer::BOARD>(EBoardObjectType::PAINT), "painted", EBoardObjectTypeValue::Paint::PAINT_ON),
};

// Splits at the first occurrence of the word: "box 1 holds special 2" gives "box 1" and "special
// 2". Without the word the second part is empty, which callers take as absent.
std::pair<std::string_view, std::string_view> Cut(std::string_view text, std::string_view word)
{
    const size_t at = text.find(word);
    if (at == text.npos)
        return {text, {}};
    return {platform::Trim(text.substr(0, at)), platform::Trim(text.substr(at + word.size()))};
}

// The kinds' own names are searched before those of STATES and win if both have one. An empty name
// is refused even if a kind has no name.
const Kind& FindKind(std::string_view name)
{
    for (const std::span<const Kind> kinds :
         {std::span<const Kind>(ThingKinds::ALL), std::span<const Kind>(STATES)})
    {
        const auto kind = std::ranges::find(kinds, name, &Kind::name);
        if (kind != kinds.end() && !name.empty())
            return *kind;
    }
    throw StageTextError("nothing is called \"" + std::string(name) + "\"");
}

// Does anything ever count for a mission that asks for it?
bool CanBeCollected(const Kind& kind)
{
    switch (kind.layer)
    {
    case Layer::BLOCK:
    case Layer::BOARD:
        return kind.value != 0; // A block of any colour, or a cell that is painted already.
    case Layer::BLOCK_SUB:
        return EBlockObjectSubType::IsLocateOnBlock(kind.type);
    case Layer::OBSTACLE:
        // An endless obstacle counts even without the DESTROYABLE ability.
        return kind.endless || (kind.abilities & TileObjectComponentData::DESTROYABLE) != 0;
    default:
        return false;
    }
}

struct Phrase
{
    // Refers into the tables of kinds, so MakeThing can keep its address in the Thing after the
    // phrase is gone.
    const Kind& kind;
    std::vector<int32_t> numbers;
};

// A name and the numbers behind it.
Phrase ReadPhrase(std::string_view text)
{
    // The name ends at the first digit, so no kind with a digit in its name could be found.
    // Without digits, the whole text is the name and no numbers follow.
    const size_t digits = std::min(text.find_first_of("0123456789"), text.size());
    Phrase phrase{FindKind(platform::Trim(text.substr(0, digits))), {}};
    for (const std::string_view word : SplitText(text.substr(digits), " "))
    {
        if (phrase.kind.most < 1)
            throw StageTextError("\"" + std::string(phrase.kind.name) + "\" takes no number");
        phrase.numbers.push_back(ReadStageNumber(word, 1, phrase.kind.most));
    }
    return phrase;
}

Thing MakeThing(const Phrase& phrase)
{
    const auto& [kind, numbers] = phrase;
    if (numbers.empty() && kind.value == Kind::NEEDED)
        throw StageTextError("\"" + std::string(kind.name) + "\" needs a number");

    // Without a number the kind's own value stands.
    const int value = numbers.empty() ? kind.value : numbers.front();
    Thing thing{&kind, {}, {}, nullptr};
    thing.object = {.Attribute = static_cast<uint8_t>(kind.layer),
                    .Type = kind.type,
                    .TypeValue = static_cast<uint8_t>(value)};
    if (kind.layer == Layer::OBSTACLE && kind.type == Obstacle::COLOR_BOX)
    {
        if (std::ssize(numbers) > ROOM_IN_COLOUR_BOX)
            throw StageTextError("a colour box has room for " + std::to_string(ROOM_IN_COLOUR_BOX));
        // "3 1 4" behind the name gives these three colours and a TypeValue of 3.
        thing.colours = numbers;
        thing.object.TypeValue = static_cast<uint8_t>(numbers.size()); // One hit for each colour.
    }
    else if (kind.layer == Layer::BLOCK && kind.type == Block::MACARON)
    {
        thing.object.SubType = EBlockObjectSubType::MACARON;
        // The number belongs to the sub type here: a 3 moves to SubTypeValue, and TypeValue
        // becomes 1.
        thing.object.SubTypeValue = std::exchange(thing.object.TypeValue, 1);
    }
    return thing;
}

void Carry(Thing& thing, std::string_view name)
{
    // The name is looked up whole, without ReadPhrase, so a number behind it makes it unknown.
    const Kind& sub = FindKind(name);
    // There is one sub type per block, so a block that already has one can't carry another.
    const bool hasRoom =
        thing.kind->layer == Layer::BLOCK && thing.object.SubType == EBlockObjectSubType::NONE;
    if (!hasRoom || sub.layer != Layer::BLOCK_SUB)
        throw StageTextError("\"" + std::string(thing.kind->name) + "\" can't carry \"" + std::string(name) +
                             "\"");
    thing.object.SubType = sub.type;
    thing.object.SubTypeValue = 1;
}

void Hold(Thing& thing, Thing content)
{
    const bool isBox = thing.kind->layer == Layer::OBSTACLE && thing.kind->type == Obstacle::BOX;
    // A colour is drawn for "random" when the box opens, but nobody would draw one for "any".
    if (!isBox || content.kind->layer != Layer::BLOCK || content.kind->name == "any")
        throw StageTextError("\"" + std::string(thing.kind->name) + "\" can't hold \"" +
                             std::string(content.kind->name) + "\"");
    thing.inside = std::make_shared<Thing>(std::move(content));
}
}

int ReadStageNumber(std::string_view word, int least, int most)
{
    const auto number = platform::ParseNumber<int>(word);
    if (number && least <= *number && *number <= most)
        return *number;
    // An open upper limit would only put a huge number into the message, so the range is left out.
    const bool isLimited = most < std::numeric_limits<int>::max();
    throw StageTextError(
        "\"" + std::string(word) + "\" is no number" +
        (isLimited ? " from " + std::to_string(least) + " to " + std::to_string(most) : std::string()));
}

// Empty parts are dropped, so doubled separators do no harm. The parts are views into the text,
// which must outlive them. The separator must not be empty, or the loop would never advance.
std::vector<std::string_view> SplitText(std::string_view text, std::string_view separator)
{
    std::vector<std::string_view> parts;
    while (!text.empty())
    {
        const size_t end = std::min(text.find(separator), text.size());
        if (const std::string_view part = platform::Trim(text.substr(0, end)); !part.empty())
            parts.push_back(part);
        // The last part has no separator behind it; without the limit more would be removed than
        // is left.
        text.remove_prefix(std::min(end + separator.size(), text.size()));
    }
    return parts;
}

Thing Thing::Read(std::string_view text)
{
    // Cutting at "holds" first leaves a later "with" to the content: in "box 1 holds block 3 with
    // note" the block carries the note, not the box.
    const auto [outside, inside] = Cut(text, " holds ");
    const auto [name, carried] = Cut(outside, " with ");
    Thing thing = MakeThing(ReadPhrase(name));
    if (!carried.empty())
        Carry(thing, carried);
    if (!inside.empty())
        Hold(thing, Read(inside));
    return thing;
}

Thing Thing::ReadTarget(std::string_view text)
{
    Phrase phrase = ReadPhrase(text);
    if (!CanBeCollected(phrase.kind))
        throw StageTextError("\"" + std::string(phrase.kind.name) + "\" can't be collected");
    // The numbers were already checked against the kind's limit, so a wrong one still throws.
    // Replacing them makes "ice 2" and "ice 1" the same target, and gives a number to kinds that
    // need one.
    if (phrase.kind.layer != Layer::BLOCK)
        phrase.numbers = {1}; // What takes several hits is collected with its last one.
    Thing target = MakeThing(phrase);
    // What sits on a block is asked for as a normal block with that sub type, while the target's
    // kind still points to the sub type's own.
    if (phrase.kind.layer == Layer::BLOCK_SUB)
        target.object = {
            .Attribute = Layer::BLOCK, .Type = Block::NORMAL, .SubType = phrase.kind.type, .SubTypeValue = 1};
    return target;
}
}
