// The stages that come with the game.
#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/scene/Global.h"
#include "puzzle/model/kinds/Catalogue.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/TriggerToData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/text/StageText.h"
#include "tests/server/FillTable.h"

using namespace game;

namespace
{
constexpr auto FOLDER = "resources/stages";

std::vector<StageSheet> ReadAll()
{
    std::vector<StageSheet> sheets;
    for (const std::string& name : platform::Files::List(FOLDER))
    {
        // The number is taken from the digits at the start of the name; stoi throws if there are
        // none. The numbering test expects the sheets as 1, 2, 3 and so on, so it relies on the
        // order in which List gives the names.
        if (name.ends_with(".stage"))
            sheets.push_back(ReadStageText(*platform::Files::Read(FOLDER + ("/" + name)), std::stoi(name)));
    }
    return sheets;
}

// Every view as the game gets it: out of the stored text.
std::vector<std::shared_ptr<ViewData>> ReadViews()
{
    std::vector<std::shared_ptr<ViewData>> views;
    for (const StageSheet& sheet : ReadAll())
    {
        for (auto& view : StageData::FromStoredText(sheet.stage->ToStoredText())->FindDataAll<ViewData>())
            views.push_back(std::move(view));
    }
    return views;
}

// What a view tells of a cell beside type and value.
bool HasWhatBelongsTo(const ThingKind& kind, const ViewData& view, int index)
{
    // A chain needs a path through the cell, anything else larger than a cell needs sub data for
    // this very cell, and a warp has to be one end of a pair. Other kinds need nothing more.
    if (kind.extent == ThingKind::CHAIN)
        return view.ExistData<ObjectGroupIndicesData>([index](const auto& path)
                                                      { return path.Contains(index); });
    if (kind.extent != ThingKind::CELL)
        return view.ExistData<TileObjectSubData>([index](const auto& part) { return part.Index == index; });
    const bool isWarp = kind.layer == ETileObjectAttr::TRIGGER && ETriggerObjectType::IsWarpPoint(kind.type);
    return !isWarp || view.ExistData<TriggerFromToData>([index](const auto& warp)
                                                        { return warp.From == index || warp.To == index; });
}
}

TEST(Stages, HoldEveryKindOfObjectWithWhatBelongsToIt)
{
    const auto views = ReadViews();
    const auto isThere = [&](const ThingKind& kind)
    {
        for (const auto& view : views)
        {
            for (int index = 0; index < view->TileCount(); ++index)
            {
                // The first cell found with this type decides, whatever the answer; later ones
                // aren't looked at. A kind that no view has ends in false.
                if (view->GetTileObjectType(kind.layer, index) == kind.type)
                    return HasWhatBelongsTo(kind, *view, index);
            }
        }
        return false;
    };
    // No stage has clouds, roads or characters.
    constexpr int LAYERS[] = {ETileObjectAttr::BLOCK,   ETileObjectAttr::BLOCK_SUB,
                              ETileObjectAttr::BOARD,   ETileObjectAttr::OBSTACLE,
                              ETileObjectAttr::TRIGGER, ETileObjectAttr::BOUNDARY};
    for (const ThingKind& kind : ThingKinds::ALL)
    {
        if (std::ranges::count(LAYERS, kind.layer) > 0)
            EXPECT_TRUE(isThere(kind)) << kind.layer << " " << kind.text;
    }
}

TEST(Stages, TheirManualKnowsEveryName)
{
    const std::string manual = *platform::Files::Read(FOLDER + std::string("/README.md"));
    for (const ThingKind& kind : ThingKinds::ALL)
    {
        // What a block carries is listed with "with" before its name. Only the opening quote is
        // part of the search, so a number may follow the name.
        const std::string carried = kind.layer == ETileObjectAttr::BLOCK_SUB ? "with " : "";
        EXPECT_TRUE(manual.find('`' + carried + std::string(kind.name)) != manual.npos) << kind.name;
    }
}

TEST(Stages, AreNumberedFromOneAndHaveEverythingToPlay)
{
    // Goes up by one for each stage, so a gap makes the stages after it fail. At the end it is the
    // number of stages, and asking for at least 12 also keeps an empty folder from passing.
    int number = 0;
    for (const auto& [stage, row] : ReadAll())
    {
        SCOPED_TRACE(row.stage_id);
        EXPECT_EQ(row.stage_id, ++number);
        EXPECT_TRUE(0 < row.score_1 && row.score_1 < row.score_2 && row.score_2 < row.score_3);
        const auto colours = stage->FindData<ViewData>()->SpawnData->RespawnTypes.size();
        EXPECT_TRUE(colours >= 4 && colours <= 6);
        EXPECT_FALSE(
            stage->GetData<TileObjectMapData>(stage->FindData<MissionData>()->ExtraId)->Data.empty());
    }
    EXPECT_GE(number, 12);
}

TEST(Stages, AreLoadedByNumberAndGroup)
{
    const StageSheet sheet = ReadAll().front();
    // Its 5 turns show in the checks below which row was loaded.
    StageData noBoard;
    noBoard.TurnCount = 5;
    const auto row = [](int id, int stage, const char* group, const StageData& data)
    {
        // Doubled braces come out as single ones, as in the last row below, which is written
        // without Format.
        return platform::Format("{{id: {0}, stage_id: {1}, group: {2}, data: \"{3}\"}},", id, stage, group,
                                data.ToStoredText());
    };
    // Stage 3 has one row, stage 4 has one for each of the groups a and b, stage 6 has a row
    // without data, and stage 5 has none.
    FillTable("map_data", row(1, 3, "b", *sheet.stage) + row(2, 4, "a", noBoard) +
                              row(3, 4, "b", *sheet.stage) + "{id: 4, stage_id: 6}");

    // A single row is there for every group.
    EXPECT_EQ(IGData::LoadStageData(3)->TurnCount, sheet.row.moves);
    // No group has been set here, and the row of group a, the first one for stage 4, is taken.
    EXPECT_EQ(IGData::LoadStageData(4)->TurnCount, 5);
    IGData::NonClearInfo::Set<std::string>("stage_group", "b");
    EXPECT_EQ(IGData::LoadStageData(4)->TurnCount, sheet.row.moves);
    IGData::NonClearInfo::Set<std::string>("stage_group", "");
    // Null stands both for a stage without a row and for a row without data.
    EXPECT_EQ(IGData::LoadStageData(5), nullptr);
    EXPECT_EQ(IGData::LoadStageData(6), nullptr);
    platform::Globals::EndAll();
}
