/*
 * Reads the text of a stage into its data and its table row. Read goes through the lines once:
 * plain settings and the key take effect at once, while views, targets and drops are kept as
 * entries with their line numbers. After the last line AddView builds each view, gives it the
 * drops and, for the first view, checks the targets against what it holds. Faults are thrown as
 * StageTextError, and ReadStageText puts the current line number in front. The entries point into
 * the text, which must outlive the reader.
 */
#include "puzzle/model/text/StageText.h"

#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/text/BoardText.h"

#include <cctype>
#include <limits>
#include <map>
#include <ranges>
#include <span>

namespace game
{
namespace
{
using Layer = ETileObjectAttr;
using ObjectData = TileObjectMapData::ObjectData;

std::vector<int> ToNumbers(std::string_view text, size_t atLeast, int least = 0,
                           int most = std::numeric_limits<int>::max())
{
    // `atLeast` is how many numbers must stand here; `least` and `most` are passed on as the
    // bounds of each. Further numbers are no error: the caller decides what to do with them.
    std::vector<int> numbers;
    for (const std::string_view word : SplitText(text, " "))
        numbers.push_back(ReadStageNumber(word, least, most));
    if (numbers.size() < atLeast)
        throw StageTextError("here stand " + std::to_string(atLeast) + " numbers");
    return numbers;
}

// The first word and what follows it.
std::pair<std::string_view, std::string_view> CutWord(std::string_view text)
{
    // Without a space the whole text is the first word and the rest is empty. "20 block 3" gives
    // "20" and "block 3".
    const size_t end = std::min(text.find(' '), text.size());
    return {text.substr(0, end), platform::Trim(text.substr(end))};
}

// What stands behind a block's name in the text: the colour, but for special blocks.
uint8_t NumberOf(const ObjectData& block)
{
    return EBlockObjectType::IsMacaron(block.Type) ? block.SubTypeValue : block.TypeValue;
}

bool HasNumberOf(const ObjectData& object, const Thing& target)
{
    // Only a block whose kind needs a number is told apart by it; for other targets the kind alone
    // decides.
    const bool isNumbered = target.kind->layer == Layer::BLOCK && target.kind->value == ThingKind::NEEDED;
    return !isNumbered || NumberOf(object) == NumberOf(target.object);
}

bool IsOfTarget(const Thing& thing, const Thing& target)
{
    return thing.kind == target.kind && HasNumberOf(thing.object, target);
}

// How many of a target a view holds.
int CountSupply(const Thing& target, const ViewData& view, const std::vector<PlacedThing>& things)
{
    // A path counts once, however many cells it covers.
    if (target.kind->extent == ThingKind::CHAIN)
        return static_cast<int>(view.FindDataAll<ObjectGroupIndicesData>().size());
    // A carried target is no thing of its own on the board: it is found by the SubType of the
    // block that carries it.
    const bool isCarried = target.kind->layer == Layer::BLOCK_SUB;
    const bool isSquare = target.kind->extent == ThingKind::SQUARE; // Squares are emptied piece by piece.
    int count = 0;
    for (const auto& [index, thing] : things)
    {
        if (isCarried ? thing->object.SubType == target.kind->type : IsOfTarget(*thing, target))
            count += isSquare ? thing->object.TypeValue : 1;
    }
    // Each of the four cells of a square has added the full TypeValue. A square with a value of 3
    // adds up to 12 and counts as 3.
    return isSquare ? count / 4 : count;
}

bool Holds(const std::vector<PlacedThing>& things, int layer, uint8_t type)
{
    return std::ranges::any_of(
        things, [&](const PlacedThing& placed)
        { return placed.thing->kind->layer == layer && placed.thing->kind->type == type; });
}

// What a spawner makes comes again and again, but for what stands before a `then`. A piece's content doesn't.
bool ComesOnce(size_t place, const ViewData& view)
{
    const std::vector<SpawnAssignData>& made = view.SpawnData->AssignData;
    const int source = made[place].Index;
    // Entries of all sources share one list, so an end mark counts only if it has the same source
    // and comes later. In "can then any" the can stands before the mark and comes once; "any"
    // stands behind it and repeats.
    return !EObstacleObjectType::IsSpawnable(view.GetObstacleType(source)) ||
           std::ranges::any_of(made | std::views::drop(place), [source](const SpawnAssignData& later)
                               { return later.End && later.Index == source; });
}

// How many more blocks like the target can come, or more that carry it, than the board holds at first.
int CountComing(const Thing& target, const ViewData& view, const std::vector<PlacedThing>& things)
{
    constexpr int ENDLESS = std::numeric_limits<int>::max();
    const uint8_t type = target.kind->type;
    const bool isCarried = target.kind->layer == Layer::BLOCK_SUB;
    // Notes are looked for from another obstacle than other carried things. One such obstacle on
    // the board is enough to make the supply endless.
    const uint8_t source = EBlockObjectSubType::IsNote(type) ? EObstacleObjectType::INSTRUMENT
                                                             : EObstacleObjectType::WASHING_MACHINE;
    if (isCarried ? Holds(things, Layer::OBSTACLE, source)
                  : EBlockObjectType::IsNormal(type) || EBlockObjectType::IsSpecial(type))
        return ENDLESS;
    int count = 0;
    for (size_t i = 0; i < view.SpawnData->AssignData.size(); ++i)
    {
        const ObjectData& made = view.SpawnData->AssignData[i].ObjectData;
        if (isCarried ? made.SubType != type : made.Type != type || !HasNumberOf(made, target))
            continue;
        // A single repeating entry settles it, whatever was counted so far.
        if (!ComesOnce(i, view))
            return ENDLESS;
        ++count;
    }
    return count;
}

// What a spawner shows to tell what it makes.
ObjectData ToIcon(const ObjectData& object)
{
    // A plain block that carries something is shown as the thing it carries; any other object is
    // shown as it is.
    if (object.SubType == 0 || object.Type != EBlockObjectType::NORMAL)
        return object;
    return {.Attribute = Layer::BLOCK_SUB, .Type = object.SubType, .TypeValue = 1};
}

// A number alone is a block of that colour, as on the board.
Thing ReadFalling(std::string_view text)
{
    // "3" is read as "block 3", while "can" goes through unchanged.
    const bool isColour = platform::ParseNumber<int>(text).has_value();
    Thing thing = Thing::Read((isColour ? "block " : "") + std::string(text));
    if (thing.kind->layer != Layer::BLOCK || EBlockObjectType::IsGhost(thing.kind->type))
        throw StageTextError("\"" + std::string(thing.kind->name) + "\" doesn't fall");
    return thing;
}

// What comes again and again.
std::span<const SpawnAssignData> RepeatedPart(const std::vector<SpawnAssignData>& sequence)
{
    // Searching backwards finds the last end mark, and base() is the place right after it. Without
    // a mark that is the beginning, so everything repeats. The span points into the vector, which
    // must stay alive and unchanged.
    const auto start = std::ranges::find(sequence | std::views::reverse, true, &SpawnAssignData::End).base();
    return {start, sequence.end()};
}

// Whether blocks of any colour come again and again.
bool BringsAny(const std::vector<SpawnAssignData>& sequence)
{
    return std::ranges::any_of(RepeatedPart(sequence),
                               [](const SpawnAssignData& item)
                               {
                                   // NONE is the type of the empty entry that ReadSequence leaves
                                   // for "any".
                                   const uint8_t type = item.ObjectData.Type;
                                   return type == EBlockObjectType::NONE || EBlockObjectType::IsRandom(type);
                               });
}

// Of fixed colours alone, the same matches would fall for ever.
bool ComesToRest(const std::vector<SpawnAssignData>& sequence)
{
    const auto isFixed = [](const SpawnAssignData& item)
    { return EBlockObjectType::IsNormal(item.ObjectData.Type); };
    // A sequence without plain coloured blocks passes here, even if it brings no "any"; GoesOn
    // looks at that for the board as a whole.
    return std::ranges::none_of(RepeatedPart(sequence), isFixed) || BringsAny(sequence);
}

// Where no column brings blocks to match, the board fills with what can't be moved away.
bool GoesOn(const ViewData& view)
{
    // The list of the view mixes the entries of all sources, so they are sorted by source first.
    // RepeatedPart then sees only the end marks of one spawner.
    std::map<int, std::vector<SpawnAssignData>> sequences;
    for (const SpawnAssignData& item : view.SpawnData->AssignData)
        sequences[item.Index].push_back(item);
    // One good spawner is enough for the whole board. A spawner without entries counts as one that
    // brings any colour.
    for (int index = 0; index < view.TileCount(); ++index)
        if (EObstacleObjectType::IsSpawnable(view.GetObstacleType(index)) &&
            (!sequences.contains(index) || BringsAny(sequences[index])))
            return true;
    return false;
}

// What a spawner makes: things with commas between them. What stands before `then` comes once; what
// follows, or all without a `then`, comes again and again.
std::vector<SpawnAssignData> ReadSequence(std::string_view text)
{
    constexpr int MOST_ALIKE = 99;
    std::vector<SpawnAssignData> sequence;
    for (const std::string_view part : SplitText(text, " then "))
    {
        // The mark stands between two parts, never at the front. "can then any" becomes three
        // entries: can, end mark, any. With several `then`, only what follows the last one
        // repeats.
        if (!sequence.empty())
            sequence.emplace_back().End = true;
        for (const std::string_view item : SplitText(part, ","))
        {
            // "can x2" is cut into "can" and "2"; without " x" the whole item is the name and the
            // count is 1.
            const size_t end = std::min(item.find(" x"), item.size());
            const Thing thing = ReadFalling(item.substr(0, end));
            SpawnAssignData data;
            if (thing.kind->name != "any") // An empty entry makes a block of any colour.
                data.ObjectData = thing.object;
            else if (thing.object.SubType != 0)
                throw StageTextError("what carries something as it falls needs a colour");
            if (data.ObjectData.SubTypeValue > 1)
                throw StageTextError("spawners make only macarons of colour 1");
            data.SubTypeAddedRatio = data.ObjectData.SubType != 0 ? 1 : 0;
            const int count = end < item.size() ? ReadStageNumber(item.substr(end + 2), 1, MOST_ALIKE) : 1;
            // A count becomes that many equal entries, so CountComing can count entries one by
            // one.
            sequence.insert(sequence.end(), count, data);
        }
    }
    if (!ComesToRest(sequence))
        throw StageTextError("the board never rests unless \"any\" falls again and again, too");
    return sequence;
}

// What a spawner announces: the first thing that isn't a plain block, of those that come again and again.
const SpawnAssignData* FindShown(const std::vector<SpawnAssignData>& sequence)
{
    // The result points into the given sequence and is null if there is nothing but plain blocks
    // and "any".
    const auto repeated = RepeatedPart(sequence);
    const auto isShown = [](const SpawnAssignData& item)
    {
        const ObjectData& object = item.ObjectData;
        // Type 0 is the entry for any colour. A plain block is worth showing only if it carries
        // something.
        return object.Type != 0 && (!EBlockObjectType::IsNormal(object.Type) || object.SubType != 0);
    };
    const auto shown = std::ranges::find_if(repeated, isShown);
    return shown == repeated.end() ? nullptr : &*shown;
}

int FindSpawner(const ViewData& view, int column)
{
    // The first and the last column of the view are its border, so a view of 11 columns takes 1 to
    // 9 here. The search goes down the column and the topmost spawner wins.
    if (column > 0 && column < view.Col - 1)
    {
        for (int index = column; index < view.TileCount(); index += view.Col)
        {
            if (EObstacleObjectType::IsSpawnable(view.GetObstacleType(index)))
                return index;
        }
    }
    throw StageTextError("column " + std::to_string(column) + " has no spawner");
}

// Holds the state of one reading. Read adds to the fields without clearing them, so each text
// needs a reader of its own.
class StageReader
{
public:
    explicit StageReader(int stageNumber);

    StageSheet Read(std::string_view text);
    // After an exception this is still the line that was being worked on.
    int Line() const { return _line; }

private:
    // A statement that has to wait until the whole text is read. Its line is kept so that a later
    // error can name it; `text` points into the source.
    struct Entry
    {
        int line;
        std::string_view text;
        std::vector<std::string> rows; // The rows of a view.
    };

    void ReadLine(std::string_view line);
    void ReadStatement(std::string_view name, std::string_view text);
    void ReadKey(std::string_view text);

    void AddView(const Entry& entry);
    void AddDrop(std::string_view text, ViewData& view);
    void AddTarget(std::string_view text, const ViewData& view, const std::vector<PlacedThing>& things);
    void AddLimit(std::string_view text);

    int _line = 0;
    // The last statement that wasn't indented; it decides what indented lines mean.
    std::string_view _section;
    // Each BoardText is given this key and its placed things are pointers, so the key must not
    // change while a view is being built.
    BoardText::Key _key;
    std::vector<uint8_t> _colours;
    bool _isFixed = false; // Every game begins with the same board.
    std::vector<Entry> _views;
    std::vector<Entry> _targetTexts;
    std::vector<Entry> _drops;

    const std::shared_ptr<StageData> _stage = std::make_shared<StageData>();
    const std::shared_ptr<MissionObjectMapData> _targets = std::make_shared<MissionObjectMapData>();
    const std::shared_ptr<SpawnerObjectMapData> _limits = std::make_shared<SpawnerObjectMapData>();
    ServerStatics::Stage _row;
};

StageReader::StageReader(int stageNumber)
{
    _stage->StageNum = _row.stage_id = stageNumber;
    // These letters work without a key: 'o' for any colour and '1' to '6' for the blocks of those
    // colours. A line of the key may still replace them.
    _key['o'] = {Thing::Read("any")};
    for (int colour = 1; colour <= 6; ++colour)
        _key[static_cast<char>('0' + colour)] = {Thing::Read("block " + std::to_string(colour))};
}

StageSheet StageReader::Read(std::string_view text)
{
    while (!text.empty())
    {
        const size_t end = std::min(text.find('\n'), text.size());
        ++_line;
        ReadLine(text.substr(0, end));
        // The last line may lack its line break. Then `end` is the size of the text, and one more
        // would reach past it.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    // Moves of 0 are treated like a missing statement, since 0 is also what tells that none was
    // read.
    if (_views.empty() || _targetTexts.empty() || _row.moves == 0)
        throw StageTextError("a stage needs \"view\", \"collect\" and \"moves\"");

    // Views wait until here because the key, colours, drops and targets may stand below them in
    // the text.
    for (const Entry& view : _views)
        AddView(view);
    const auto mission = std::make_shared<MissionData>();
    mission->Mode = EMissionMode::COLLECT_MISSION_OBJECT;
    // With one view at place 0 the mission goes to 1 and the targets to 2: size 1 plus 1. The
    // order of the insert below has to agree with this.
    mission->ExtraId = static_cast<int>(_stage->Data.size()) + 1; // The targets come next.
    _stage->Data.insert(_stage->Data.end(), {mission, _targets, _limits});
    _stage->TurnCount = _row.moves;
    return {_stage, _row};
}

// Indented lines belong to the statement above them.
void StageReader::ReadLine(std::string_view line)
{
    // Only the end is trimmed, which also removes a carriage return. The spaces in front must
    // stay, for they mark indented lines and place the cells of a view.
    while (!line.empty() && std::isspace(static_cast<unsigned char>(line.back())))
        line.remove_suffix(1);
    if (line.empty() || line.front() == '#')
        return;
    if (line.front() != ' ')
    {
        // A "view" statement adds its entry before any indented line can follow, so there is a
        // last view for the rows to join.
        const auto [name, text] = CutWord(line);
        _section = name;
        ReadStatement(name, text);
    }
    else if (_section == "view")
        _views.back().rows.emplace_back(line);
    else if (_section == "key")
        ReadKey(platform::Trim(line));
    else
        throw StageTextError("nothing is indented under \"" + std::string(_section) + "\"");
}

void StageReader::ReadStatement(std::string_view name, std::string_view text)
{
    constexpr int HARDEST = 2;
    constexpr int MOST_COLOURS = EConfig::Balance::RESPAWN_NORMAL_BLOCK_MAX_COUNT;
    if (name == "moves")
        _row.moves = ToNumbers(text, 1)[0];
    else if (name == "difficulty")
        _row.difficulty = ToNumbers(text, 1, 0, HARDEST)[0];
    else if (name == "stars")
    {
        // Three scores are needed, in the order of the stars.
        const std::vector<int> scores = ToNumbers(text, 3);
        std::tie(_row.score_1, _row.score_2, _row.score_3) = std::tuple(scores[0], scores[1], scores[2]);
    }
    else if (name == "locked")
    {
        // The items are joined with commas, so 1 and 4 become "1,4". A second statement adds to
        // the list.
        for (const int item : ToNumbers(text, 1))
            _row.item_lock += (_row.item_lock.empty() ? "" : ",") + std::to_string(item);
    }
    else if (name == "colours")
    {
        // At least four colours must be named. Without this statement the list stays empty and
        // goes to BoardText like that.
        for (const int colour : ToNumbers(text, 4, 1, MOST_COLOURS))
            _colours.push_back(static_cast<uint8_t>(colour));
    }
    else if (name == "fixed")
        _isFixed = true;
    else if (name == "collect")
        _targetTexts.push_back({_line, text, {}});
    else if (name == "drop")
        _drops.push_back({_line, text, {}});
    else if (name == "most")
        AddLimit(text);
    else if (name == "view")
        _views.push_back({_line, text, {}});
    else if (name != "key")
        throw StageTextError("\"" + std::string(name) + "\" is unknown");
}

// Reads "B = box 2, ice 1".
void StageReader::ReadKey(std::string_view text)
{
    // The rest has to begin with an equals sign and a space, which are cut off before the things
    // are split at the commas.
    const auto [letter, rest] = CutWord(text);
    if (letter.size() != 1 || !rest.starts_with("= "))
        throw StageTextError("the key tells of one letter a line: B = box 2");
    std::vector<Thing>& things = _key[letter[0]];
    // A letter that is told of again, or that had a meaning from the start, loses its former
    // things.
    things.clear();
    for (const std::string_view part : SplitText(rest.substr(2), ","))
        things.push_back(Thing::Read(part));
}

void StageReader::AddView(const Entry& entry)
{
    _line = entry.line;
    // The smallest indent of all rows is cut from each of them, so the rows keep their places
    // relative to each other. Of rows with 4 and 5 spaces, the second keeps one. Blank lines never
    // become rows, so each has a first letter.
    size_t indent = std::string::npos;
    for (const std::string& row : entry.rows)
        indent = std::min(indent, row.find_first_not_of(' '));
    std::vector<std::string> rows = entry.rows;
    for (std::string& row : rows)
        row.erase(0, indent);

    // The second view of stage 12 gets 1201. Views of a stage thus differ, and the same text gives
    // the same boards again.
    const auto seed = static_cast<uint64_t>(_row.stage_id) * 100 + _stage->Data.size();
    BoardText board(_key, _colours);
    const std::shared_ptr<ViewData> view = board.Build(rows, seed);
    if (!_isFixed && _stage->Data.empty()) // Only the first view is dealt when a game starts.
        board.LeaveColoursOpen();
    view->ViewNum = static_cast<int>(_stage->Data.size());
    // The drops go to every view, so each view needs a spawner in each column they name.
    for (const Entry& drop : _drops)
    {
        _line = drop.line;
        AddDrop(drop.text, *view);
    }
    // Without drops there is nothing to check. An error here names the line of the last drop.
    if (!_drops.empty() && !GoesOn(*view))
        throw StageTextError(
            "no column brings \"any\" again and again, so nothing could be matched any more");
    if (_stage->Data.empty()) // `all` counts what the first view holds.
    {
        for (const Entry& target : _targetTexts)
        {
            _line = target.line;
            AddTarget(target.text, *view, board.Things());
        }
    }
    // The view is added last: until here the size of the list serves as its number, and an empty
    // list marks the first view.
    _stage->Data.push_back(view);
}

// Reads "1 9: can x2, any then any, special 1".
void StageReader::AddDrop(std::string_view text, ViewData& view)
{
    const size_t colon = text.find(':');
    if (colon == text.npos)
        throw StageTextError("a drop names columns and what falls there: 1 9: any x6, can");
    // The sequence is read once and must live through the loop, because `shown` points into it.
    const std::vector<SpawnAssignData> sequence = ReadSequence(text.substr(colon + 1));
    const SpawnAssignData* shown = FindShown(sequence);
    for (const int column : ToNumbers(text.substr(0, colon), 1))
    {
        const int spawner = FindSpawner(view, column);
        // Each spawner gets its own copy with its own index: "1 9: can x2" adds two entries for
        // column 1 and two for column 9.
        for (SpawnAssignData item : sequence)
        {
            item.Index = spawner;
            view.SpawnData->AssignData.push_back(std::move(item));
        }
        if (!shown)
            continue;
        const auto icon = std::make_shared<InitializeSpawnMapData>();
        icon->Index = spawner;
        icon->Data = {ToIcon(shown->ObjectData)};
        view.Data.push_back(icon);
    }
}

// Reads "20 block 3" or "all ice".
void StageReader::AddTarget(std::string_view text, const ViewData& view,
                            const std::vector<PlacedThing>& things)
{
    const auto [count, name] = CutWord(text);
    const Thing target = Thing::ReadTarget(name);
    const int supply = CountSupply(target, view, things);
    ObjectData& object = _targets->Data.emplace_back(target.object);
    // "all" takes the supply of the first view, which may be 0 and is then refused below.
    object.Count = count == "all" ? supply : ReadStageNumber(count, 1);

    // Pieces of the board and obstacles don't fall, so nothing more of them comes. Only an endless
    // kind may be asked for beyond its supply, and only if the board holds at least one.
    const bool isPiece = target.kind->layer == Layer::BOARD || target.kind->layer == Layer::OBSTACLE;
    const bool isEndless = isPiece && target.kind->endless && supply > 0;
    const int coming = isPiece ? 0 : CountComing(target, view, things);
    // With 20 wanted and 15 on the board, 5 more have to come; if only 4 do, the target is
    // refused. An endless supply is the largest int, which no difference exceeds.
    if (object.Count == 0 || (object.Count - supply > coming && !isEndless))
        throw StageTextError("the board holds " + std::to_string(supply) + " of \"" + std::string(name) +
                             "\"" + (coming > 0 ? ", and " + std::to_string(coming) + " more come" : ""));
    if (EBlockObjectType::IsGotoGoal(object.Type) && object.Attribute == Layer::BLOCK &&
        !Holds(things, Layer::TRIGGER, ETriggerObjectType::GOAL_POINT))
        throw StageTextError("\"" + std::string(name) + "\" needs a \"goal point\"");
}

// Reads "4 can".
void StageReader::AddLimit(std::string_view text)
{
    const auto [count, name] = CutWord(text);
    // The object is stored first and gets its count afterwards, in place. No board is needed for
    // this, so the statement is read at once.
    _limits->Data.push_back(Thing::Read(name).object);
    _limits->Data.back().Count = ReadStageNumber(count, 1);
}
}

StageSheet ReadStageText(std::string_view text, int stageNumber)
{
    // The reader lives outside the try block so that the handler can still ask it for the line.
    StageReader reader(stageNumber);
    try
    {
        return reader.Read(text);
    }
    catch (const StageTextError& error)
    {
        throw StageTextError("line " + std::to_string(reader.Line()) + ": " + error.what());
    }
}
}
