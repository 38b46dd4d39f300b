#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace platform
{
class JsonNode;
}

namespace game
{
struct StageData;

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
    std::string item_lock;

    // The stars that a score earns, 0 to 3.
    int CalcScoreLevel(int score) const;
};

// Where stages come from. Variants of a stage are told apart by their group; a stage with a single
// variant has it in every group.
class StageTable
{
public:
    virtual ~StageTable() = default;

    // The stage in its stored form.
    virtual std::optional<std::string> GetMapData(int stage, std::string_view group) const = 0;
    virtual std::optional<StageRow> GetStage(int stage, std::string_view group) const = 0;

    // The stages that were built with the program, until others take their place.
    static StageTable& Instance();
    static void Use(std::unique_ptr<StageTable> table);
};

// Tables `map_data` and `stage` in one JSON object, as the game server sends them.
class JsonStageTable : public StageTable
{
public:
    explicit JsonStageTable(const platform::JsonNode& tables);
    ~JsonStageTable() override;

    std::optional<std::string> GetMapData(int stage, std::string_view group) const override;
    std::optional<StageRow> GetStage(int stage, std::string_view group) const override;

private:
    std::unique_ptr<platform::JsonNode> _tables;
};

// None when the table has no such stage. A stage that can't be read or played is an error.
std::shared_ptr<StageData> LoadStageData(int stage, std::string_view group = "a");
}
