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

template <class T>
bool HasDataOf(const ViewData& view, int index)
{
    if constexpr (std::is_same_v<T, TileObjectSubData>)
        return view.ExistData<T>([index](const T& data) { return data.Index == index; });
    else if constexpr (std::is_same_v<T, TriggerFromToData>)
        return view.ExistData<T>([index](const T& data) { return data.From == index || data.To == index; });
    else
        return view.ExistData<T>([index](const T& data) { return data.Contains(index); });
}
}

TEST(Stages, HoldEveryKindOfObjectWithWhatBelongsToIt)
{
    using Obstacle = EObstacleObjectType;
    const auto views = ReadViews();
    const auto isThere = [&](int layer, int type, auto hasData)
    {
        for (const auto& view : views)
        {
            for (int index = 0; index < view->TileCount(); ++index)
            {
                if (view->GetTileObjectType(layer, index) == type)
                    return hasData(*view, index);
            }
        }
        return false;
    };

    const std::pair<int, std::vector<int>> kinds[] = {
        {ETileObjectAttr::BLOCK, {1, 2, 3, 4, 5, 6, 7, 252, 253, 254}},
        {ETileObjectAttr::BLOCK_SUB, {1, 2, 3, 4}},
        {ETileObjectAttr::BOARD, {1, 2, 3}},
        {ETileObjectAttr::OBSTACLE, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20}},
        {ETileObjectAttr::TRIGGER, {1, 2, 3}},
        {ETileObjectAttr::BOUNDARY, {1, 2}},
    };
    for (const auto& [layer, types] : kinds)
    {
        for (const int type : types)
            EXPECT_TRUE(isThere(layer, type, [](const ViewData&, int) { return true; }))
                << layer << " " << type;
    }

    for (const int type : {Obstacle::CANDLE, Obstacle::FRUIT_BASKET, Obstacle::WASHING_MACHINE,
                           Obstacle::COLOR_BOX, Obstacle::FISH_BOWL})
        EXPECT_TRUE(isThere(ETileObjectAttr::OBSTACLE, type, HasDataOf<TileObjectSubData>)) << type;
    EXPECT_TRUE(isThere(ETileObjectAttr::OBSTACLE, Obstacle::ACCORDION, HasDataOf<ObjectGroupIndicesData>));
    for (const int type : {ETriggerObjectType::WARP_IN, ETriggerObjectType::WARP_OUT})
        EXPECT_TRUE(isThere(ETileObjectAttr::TRIGGER, type, HasDataOf<TriggerFromToData>)) << type;
}

TEST(Stages, AreNumberedFromOneAndHaveEverythingToPlay)
{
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
    StageData noBoard;
    noBoard.TurnCount = 5;
    const auto row = [](int id, int stage, const char* group, const StageData& data)
    {
        return platform::Format("{{id: {0}, stage_id: {1}, group: {2}, data: \"{3}\"}},", id, stage, group,
                                data.ToStoredText());
    };
    FillTable("map_data", row(1, 3, "b", *sheet.stage) + row(2, 4, "a", noBoard) +
                              row(3, 4, "b", *sheet.stage) + "{id: 4, stage_id: 6}");

    // A single row is there for every group.
    EXPECT_EQ(IGData::LoadStageData(3)->TurnCount, sheet.row.moves);
    EXPECT_EQ(IGData::LoadStageData(4)->TurnCount, 5);
    IGData::NonClearInfo::Set<std::string>("stage_group", "b");
    EXPECT_EQ(IGData::LoadStageData(4)->TurnCount, sheet.row.moves);
    IGData::NonClearInfo::Set<std::string>("stage_group", "");
    EXPECT_EQ(IGData::LoadStageData(5), nullptr);
    EXPECT_EQ(IGData::LoadStageData(6), nullptr);
    platform::Globals::EndAll();
}
