#pragma once

#include "puzzle/model/stage/BaseDataList.h"
#include "puzzle/model/stage/ViewData.h"

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

namespace game
{
// A stage text that can't be read, with the code that the client reports.
struct StageDataError : std::runtime_error
{
    static constexpr int NOT_A_STAGE = 1000;
    static constexpr int NOT_PLAYABLE = 1001;
    static constexpr int VERSION_TOO_NEW = 1010;

    StageDataError(int code, const std::string& message) : std::runtime_error(message), Code(code) {}

    const int Code;
};

// One stage: its turn budget and, in any order, its views, its mission, the targets and the spawned kinds.
// While it is played it stays as it is, but for its number and for the colours in boxes that leave theirs to
// chance.
struct StageData : IBaseData, BaseDataList
{
    static constexpr int32_t ID = 1397966660; // Its bytes spell DGSS.
    static constexpr uint8_t VERSION = 8;     // The version of the binary form.

    int32_t StageNum = 0;
    int32_t TurnCount = 0;

    // The matches of all views, view by view.
    template <class T>
    std::vector<std::shared_ptr<T>> FindDataAllInView(const Predicate<T>& predicate = nullptr) const
    {
        std::vector<std::shared_ptr<T>> found;
        for (const auto& view : FindDataAll<ViewData>())
        {
            for (auto& match : view->FindDataAll<T>(predicate))
                found.push_back(std::move(match));
        }
        return found;
    }

    // Throws for a stage that can't be played: one that lacks a view, a mission or its targets, or
    // whose sizes, offsets or cells lie outside of what a board can be.
    void CheckPlayable() const;

    // The text of a row of the stage table.
    static std::shared_ptr<StageData> FromStoredText(std::string_view text);
    std::string ToStoredText() const;

    platform::JsonNode ExportToJson() const override;
    // Fills a new, empty stage.
    void ImportFromJson(const platform::JsonNode& node) override;

    // ---- Given by the interface, not used by the game
    // The first match in the first view that holds one.
    template <class T>
    std::shared_ptr<T> FindDataInView(const Predicate<T>& predicate = nullptr) const
    {
        for (const auto& view : FindDataAll<ViewData>())
        {
            if (auto found = view->FindData<T>(predicate))
                return found;
        }
        return nullptr;
    }

    // The binary form doesn't carry the stage's number.
    void ExportToStream(QELStream& stream, bool compressed = true) const;
    void ImportFromStream(QELStream& stream);
};

// What the stage asks the player to collect; none without a mission.
const TileObjectMapData* FindMissionTargets(const StageData& stage);
}
