/*
 * Turns the testers' relaxed JSON into the lists and scores that the automatic player and the
 * harness read. Parse() empties the object, insists on the list of patterns and then hands each
 * section to a small reader. The readers differ in how strict they are: an unknown pattern is
 * logged and left out, an incomplete value or a wisdom without an id is passed over, while a
 * repeated type or a wisdom with a wrong index throws.
 */
#include "puzzle/autoplay/IGAPConfigParser.h"

#include "platform/data/JsonNode.h"
#include "platform/device/Log.h"
#include "puzzle/match/IGMatchMaster.h"

#include <stdexcept>

namespace game
{
using platform::JsonNode;

namespace
{
constexpr std::string_view K_MATCHABLE_PATTERNS = "matchablePatterns";
constexpr std::string_view K_PATTERNS = "patterns";
constexpr std::string_view K_COMBINES = "combines";
constexpr std::string_view K_SPECIALS = "specials";
constexpr std::string_view K_MAX_PLAY = "maxPlayCount";
constexpr std::string_view K_WINNING_STREAK = "winningStreak";
constexpr std::string_view K_WISDOMS = "wisdoms";

Cell ReadCell(const JsonNode& node)
{
    return {node[size_t(0)].Int(), node[size_t(1)].Int()};
}

std::vector<Cell> ReadCells(const JsonNode& columns, const JsonNode& rows)
{
    // Columns and rows come as two parallel lists: [0, 1] and [2, 3] give the cells (0, 2) and (1,
    // 3). Lists of different length can't be paired.
    if (columns.Size() != rows.Size())
        throw std::runtime_error("IGAPConfigParser: a cell lacks its column or its row");
    std::vector<Cell> cells;
    for (size_t i = 0; i < columns.Size(); ++i)
        cells.push_back({columns[i].Int(), rows[i].Int()});
    return cells;
}
}

void IGAPConfigParser::Parse(std::string_view text)
{
    *this = {};
    // Leaves the defaults, among them a MaxPlayCount of 0, with which
    // IGAPController::PossibleContinue() is false.
    if (text.empty())
        return;
    const JsonNode config = JsonNode::ParseRelaxed(text);
    if (!config[K_MATCHABLE_PATTERNS][K_PATTERNS].IsArray())
        throw std::runtime_error("IGAPConfigParser: matchablePatterns with its patterns is missing");
    ReadPatterns(config[K_MATCHABLE_PATTERNS][K_PATTERNS]);
    // Three cases: without the key the limit stays 0, with the key but no `value` it is 100, else
    // it is the given number.
    if (config.Has(K_MAX_PLAY))
        MaxPlayCount = config[K_MAX_PLAY].Has("value") ? config[K_MAX_PLAY]["value"].Int() : 100;
    for (const JsonNode& streak : config[K_WINNING_STREAK].Items())
        WinningStreaks.push_back(streak.Text());
    SingePatterns = ReadValues(config[K_SPECIALS]);
    CombinePatterns = ReadValues(config[K_COMBINES]);
    for (const JsonNode& wisdom : config[K_WISDOMS].Items())
    {
        if (wisdom.Has("id"))
            WisdomsPatterns.push_back(ReadWisdom(wisdom));
    }
    // Highest score first. The sort is stable, so wisdoms of equal score keep their order in the
    // text.
    std::ranges::stable_sort(WisdomsPatterns, std::greater(), &Wisdom::score);
}

// Finds a pattern by the name of the class that it was in the tester's tools; what stands before it is its
// place.
void IGAPConfigParser::ReadPatterns(const JsonNode& patterns)
{
    for (const JsonNode& pattern : patterns.Items())
    {
        const std::string& path = pattern.Text();
        // "MatchableMethod.M4_S1" becomes "M4_S1". Without a separator find_last_of gives npos,
        // and npos + 1 wraps to 0, so the whole text is the name.
        const std::string name = path.substr(path.find_last_of(".+:") + 1);
        const auto& methods = IGMatchMaster::MATCHABLE_METHOD;
        const auto method = std::ranges::find(methods, name, &MatchableMethod::Name);
        // The list holds pointers into the table of IGMatchMaster, not copies, so they are good
        // only as long as that table stays in place.
        if (method != methods.end())
            MatchablePatterns.push_back(&*method);
        else
            platform::Log::Error("매치 가능 패턴 `" + path + "`의 정의를 찾을수 없습니다!");
    }
}

std::map<int, int> IGAPConfigParser::ReadValues(const JsonNode& list)
{
    std::map<int, int> values;
    for (const JsonNode& entry : list.Items())
    {
        if (!entry.Has("type") || !entry.Has("value"))
            continue;
        // emplace never overwrites: its `second` is false when the type is already there, which is
        // how a repeated type is noticed.
        if (!values.emplace(entry["type"].Int(), entry["value"].Int()).second)
            throw std::runtime_error("IGAPConfigParser: type " + entry["type"].Text() + " comes twice");
    }
    return values;
}

IGAPConfigParser::Wisdom IGAPConfigParser::ReadWisdom(const JsonNode& node)
{
    Wisdom wisdom{.id = node["id"].Int(),
                  .score = node["score"].Int(),
                  .from_index = node["from_index"].Int(),
                  .from_pos = ReadCells(node["from_pos_x"], node["from_pos_y"]),
                  .to_pos = ReadCell(node["to_pos"]),
                  .spec_block_pos = ReadCell(node["spec_block_pos"]),
                  .same_pos = {}};
    if (node.Has("same_pos_x") && node.Has("same_pos_y"))
        wisdom.same_pos = ReadCells(node["same_pos_x"], node["same_pos_y"]);
    // The index must name an entry of `from_pos`: with one cell only 0 passes, and with an empty
    // list nothing does.
    if (wisdom.from_index < 0 || wisdom.from_index >= std::ssize(wisdom.from_pos))
        throw std::runtime_error("IGAPConfigParser: wisdom " + node["id"].Text() + " moves no block");
    return wisdom;
}
}
