#pragma once

#include <memory>
#include <optional>
#include <string>

namespace platform
{
class JsonNode;
}

namespace game
{
// What the game knows of a stage beside its board.
struct StageRow
{
    int stage_id = 0;
    std::string group = "a";
    int difficulty = 0;
    int moves = 0;
    int score_1 = 0;
    int score_2 = 0;
    int score_3 = 0;
    // The ids of items that may not be used, separated by commas.
    std::string item_lock = {};

    // The stars that a score earns, 0 to 3.
    int CalcScoreLevel(int score) const;
};

// Where stages come from: tables `map_data` and `stage`, by stage number.
class StageTable
{
public:
    virtual ~StageTable() = default;

    // The stage in its stored form.
    virtual std::optional<std::string> GetMapData(int stage) const = 0;
    virtual std::optional<StageRow> GetStage(int stage) const = 0;

    // The stages that were built with the program, until others take their place.
    static StageTable& Instance();
    static void Use(std::unique_ptr<StageTable> table);
};

// Both tables in one JSON object, as the game server sends them. A stage may have several rows: then
// the kept value "stage_group" tells which one is played, else group "a".
class JsonStageTable : public StageTable
{
public:
    explicit JsonStageTable(const platform::JsonNode& tables);
    ~JsonStageTable() override;

    std::optional<std::string> GetMapData(int stage) const override;
    std::optional<StageRow> GetStage(int stage) const override;

private:
    std::unique_ptr<platform::JsonNode> _tables;
};
}
