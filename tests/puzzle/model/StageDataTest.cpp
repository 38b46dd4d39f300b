/*
 * Checks the stage model: searching items by kind, using the cell tables, and refusing bad data.
 * Some tests push JSON through Read, which compresses it for StageData::FromStoredText, so they go
 * the way of a stored stage; others fill the objects by hand. Reading and CheckPlayable are two
 * gates: the first refuses what has no stage form but turns some odd numbers into 0, the second
 * refuses a stage without, say, a view or targets. The last test writes a full stage and compares
 * what comes back.
 */
#include "puzzle/model/stage/StageData.h"
#include "platform/data/JsonNode.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/TriggerToData.h"

using namespace game;
using platform::JsonNode;

namespace
{
std::shared_ptr<ObjectGroupIndicesData> Group(int order, std::vector<int32_t> cells)
{
    auto group = std::make_shared<ObjectGroupIndicesData>();
    group->Order = order;
    group->Indices = std::move(cells);
    return group;
}

// What a stored stage becomes: the JSON form is read back through the compressed text.
std::shared_ptr<StageData> Read(std::string_view json)
{
    return StageData::FromStoredText(JsonNode::Parse(json, JsonNode::EmptyTexts::KEEP).ToCompressedBase64());
}

// The members go between the braces of a single view. At least one is needed: an empty ViewData is
// read as no view at all, and the result is then null.
std::shared_ptr<ViewData> ReadView(const std::string& members)
{
    return Read(R"({"ID":1397966660,"StageData":[{"ViewData":{)" + members + "}}]}")->FindData<ViewData>();
}
}

TEST(StageData, FindsItemsByKindAndPredicateInOrder)
{
    StageData stage;
    const auto first = std::make_shared<ViewData>();
    const auto second = std::make_shared<ViewData>();
    const auto targets = std::make_shared<MissionObjectMapData>();
    stage.Data = {first, std::make_shared<MissionData>(), targets, second};
    // The first view stays empty, so a search through the views has to go on to the second one to
    // find these.
    second->Data = {Group(1, {5}), Group(2, {6}), std::make_shared<TileObjectSubData>()};

    // A kind is found under its base, too.
    EXPECT_EQ(stage.FindData<TileObjectMapData>(), targets);
    EXPECT_EQ(stage.FindDataAll<ViewData>(), (std::vector{first, second}));
    EXPECT_TRUE(stage.FindDataAll<SpawnerObjectMapData>().empty());
    const auto isSecond = [](const ObjectGroupIndicesData& group) { return group.Order == 2; };
    EXPECT_EQ(stage.FindDataInView<ObjectGroupIndicesData>(isSecond)->Indices, std::vector<int32_t>{6});
    EXPECT_EQ(stage.FindDataAllInView<ObjectGroupIndicesData>().size(), 2u);
    EXPECT_TRUE(second->ExistData<TileObjectSubData>());
    EXPECT_FALSE(first->ExistData<TileObjectSubData>());

    // Access by position: 2 is the targets, 4 is one past the last item and gives null, and an
    // item of another kind at the place asked for throws instead of giving null.
    EXPECT_EQ(stage.GetData<TileObjectMapData>(2), targets);
    EXPECT_EQ(stage.GetData<TileObjectMapData>(4), nullptr);
    EXPECT_THROW(stage.GetData<ViewData>(2), std::bad_cast);
}

TEST(StageData, CellTablesHoldOnlyWhatTheViewHas)
{
    ViewData view;
    // Only the obstacle table exists, with two cells. Setting a block type doesn't make a new
    // table, setting cell 2 doesn't lengthen this one, and reading either gives 0.
    view.TileObjectTypeData[ETileObjectAttr::OBSTACLE] = {0, 8};
    view.SetBlockType(0, 1);
    view.SetObstacleType(0, 2);
    view.SetObstacleType(2, 2);

    EXPECT_EQ(view.GetBlockType(0), 0);
    EXPECT_EQ(view.GetObstacleType(0), 2);
    EXPECT_EQ(view.GetObstacleType(1), 8);
    EXPECT_EQ(view.GetObstacleType(2), 0);
    EXPECT_EQ(view.TileObjectTypeData.size(), 1u);
}

TEST(StageData, ObstaclesGetTheirOwnCopyOfTheSubData)
{
    const auto stored = std::make_shared<TileObjectSubData>();
    stored->Index = 12;
    stored->GroupData.ParentIndex = 12;
    stored->ColorDamageData.ColorValueArr = {3, 3, 5};

    // A colour changed in the copy doesn't reach the stored data. The copy keeps the ParentIndex
    // of its group but not its own Index, which is back at -1.
    const auto copy = TileObjectSubData::GetExtraData({stored}, 12);
    copy->ColorDamageData.ColorValueArr[0] = 0;
    EXPECT_EQ(stored->ColorDamageData.ColorValueArr[0], 3);
    EXPECT_EQ(copy->GroupData.ParentIndex, 12);
    EXPECT_EQ(copy->Index, -1);
    EXPECT_EQ(TileObjectSubData::GetExtraData({stored}, 13), nullptr);
}

TEST(StageData, SpawnerShowsAnObjectOnlyWhenItIsTheOnlyOne)
{
    const auto two = std::make_shared<InitializeSpawnMapData>();
    const auto one = std::make_shared<InitializeSpawnMapData>();
    // Both entries claim cell 4. The one with two objects is passed over although it comes first.
    two->Index = one->Index = 4;
    two->Data.resize(2);
    one->Data.resize(1);
    EXPECT_EQ(InitializeSpawnMapData::GetExtraData({two, one}, 4), one);
}

TEST(StageData, RefusesWhatIsNoStage)
{
    // In turn: no ID, a wrong ID, an item kind that the JSON form doesn't know, and a view that
    // names layer 1 twice.
    for (const char* json : {"{}", R"({"ID":0})", R"({"ID":1397966660,"StageData":[{"Road":[]}]})",
                             R"({"ID":1397966660,"StageData":[{"ViewData":{"TileObjectData":
                                {"TileObjectDataTypes":[1,1],"Type_1":[],"Value_1":[]}}}]})"})
        EXPECT_THROW(Read(json), StageDataError) << json;
    EXPECT_ANY_THROW(StageData::FromStoredText("not a stage"));
    EXPECT_EQ(Read(R"({"ID":"1397966660","TurnCount":20})")->TurnCount, 20);
}

TEST(StageData, RefusesWhatWouldFailInPlay)
{
    const auto check = [](const std::string& items)
    { Read(R"({"ID":1397966660,"StageData":[)" + items + "]}")->CheckPlayable(); };
    // Ends with a comma, so another item has to follow. The added text begins with a comma and may
    // name Row or Col again; such cases count on the later value replacing the 11.
    const auto view = [](const std::string& more)
    { return R"({"ViewData":{"Col":11,"Row":11)" + more + "}},"; };
    // The first parameter is the ExtraId, the place of the target list among the stage's items.
    // After one view the list is item 1 and the mission item 2, so "1" is right, "0" names the
    // view and "9" nothing. Without a view the list itself is item 0.
    const auto mission = [](const std::string& targets, const std::string& count = "5",
                            const std::string& layer = "1", const std::string& mode = "1")
    {
        return R"({"MissionObjectMapData":[{"Attribute":)" + layer + R"(,"Type":1,"Count":)" + count +
               R"(}]},{"MissionData":{"Mode":)" + mode + R"(,"ExtraId":)" + targets + "}}";
    };

    EXPECT_NO_THROW(check(view("") + mission("1")));
    EXPECT_NO_THROW(check(view("") + mission("1", "60", "0", "2"))) << "seconds, against others";
    // Some numbers are chosen for their sums: 11 x 47 makes 517 cells, and 11 x 2000000000 doesn't
    // fit into 32 bits, so a check that multiplies as int would be misled. An offset of 2147483647
    // overflows as soon as 1 is added. The plain board has 11 x 11 = 121 cells, so the indices
    // 5000 and 200 lie outside it, while 12 is fine.
    for (const std::string& items : {
             mission("0"),                           // There is no view.
             view("") + R"({"ViewData":{"Col":1}})", // There is no mission.
             view("") + mission("0"),                // The mission's targets are a view.
             view("") + mission("0", "5", "1", "2"), // The same where nothing is collected.
             view("") + mission("9"),                // There are no targets.
             view("") + mission("1", "0"),           // The targets ask for nothing.
             view("") + mission("1", "5", "60"),     // The targets name a layer that there isn't.
             view(R"(,"Row":0)") + mission("1"),
             view(R"(,"Row":47)") + mission("1"), // The view has more cells than lists hold.
             view(R"(,"Col":2000000000)") + mission("1"),
             view(R"(,"OffsetCol":2147483647)") + mission("1"),
             view(R"(,"LeftTopWorldCoord.y":2147483647)") + mission("1"),
             view(R"(,"TriggerFromToData":[{"From":12,"To":5000}])") + mission("1"),
             view(R"(,"ObjectGroupIndicesData":[{"Indices":[12,200]}])") + mission("1"),
         })
        EXPECT_THROW(check(items), StageDataError) << items;
}

TEST(StageData, ReadsOddNumbersLeniently)
{
    const auto stage =
        Read(R"({"ID":1397966660,"StageData":[{"MissionData":{"ExtraId":-1},"ViewData":{}}]})");
    EXPECT_EQ(stage->FindData<ViewData>(), nullptr);
    EXPECT_EQ(stage->FindData<MissionData>()->ExtraId, 0);

    // A fraction isn't rounded: 2.5 becomes 0, while the whole number 2 is kept.
    EXPECT_EQ(ReadView(R"("LeftTopWorldCoord.x":2.5,"LeftTopWorldCoord.y":2)")->LeftTopWorldCoord,
              (platform::Vec2{0, 2}));
    // An index that isn't accepted becomes 0 but keeps its place, so the list still has two
    // entries.
    EXPECT_EQ(ReadView(R"("ObjectGroupIndicesData":[{"Indices":[7,300]}])")
                  ->FindData<ObjectGroupIndicesData>()
                  ->Indices,
              (std::vector<int32_t>{7, 0}));

    // Layer 3 comes with types but without a Value_3, so the view gets no obstacle table; layer 1
    // has both lists and is kept.
    const auto layers = ReadView(R"("TileObjectData":{"TileObjectDataTypes":[1,3],
        "Type_1":[1,254],"Value_1":[6,0],"Type_3":[2]})");
    EXPECT_EQ(layers->GetBlockType(1), 254);
    EXPECT_EQ(layers->TileObjectTypeData.count(ETileObjectAttr::OBSTACLE), 0u);

    for (const auto& [text, end] :
         {std::pair{"\"True\"", true}, {"true", true}, {"1", true}, {"\"\"", false}})
        EXPECT_EQ(ReadView(std::string(R"("SpawnData":{"AssignData":[{"End":)") + text + "}]}")
                      ->SpawnData->AssignData[0]
                      .End,
                  end)
            << text;
}

TEST(StageData, ComesBackFromItsStoredText)
{
    StageData stage;
    stage.StageNum = 7;
    stage.TurnCount = 25;

    const auto view = std::make_shared<ViewData>();
    view->Col = 2;
    view->Row = 1;
    view->OffsetRow = -1;
    view->LeftTopWorldCoord = {1, 1};
    view->TileData = {{true}, {false}};
    view->TileObjectTypeData[ETileObjectAttr::BLOCK] = {1, 252};
    view->TileObjectValueData[ETileObjectAttr::BLOCK] = {3, 4};
    view->SpawnData = std::make_shared<SpawnData>();
    view->SpawnData->RespawnTypes = {1, 2, 5};
    SpawnAssignData spawn;
    spawn.Index = 1;
    spawn.End = true;
    spawn.ObjectData = {
        .Attribute = 1, .Type = 5, .TypeValue = 1, .SubType = 4, .SubTypeValue = 1, .Count = 2};
    // A quarter is exact in binary, so EXPECT_EQ can compare it after its way through text.
    spawn.SubTypeAddedRatio = 0.25f;
    view->SpawnData->AssignData = {spawn};

    const auto sub = std::make_shared<TileObjectSubData>();
    sub->Index = 1;
    sub->GroupData = {.IsParent = true, .ParentIndex = 1, .WidthSize = 2, .HeightSize = 2};
    const auto shown = std::make_shared<InitializeSpawnMapData>();
    shown->Index = 1;
    shown->Data = {spawn.ObjectData};
    const auto warp = std::make_shared<TriggerFromToData>();
    warp->From = 0;
    warp->To = 1;
    // Both ends keep their default. What comes back differs: From is -1 again, but To is read as
    // 0.
    const auto noWarp = std::make_shared<TriggerFromToData>();
    view->Data = {sub, shown, Group(0, {0, 1}), warp, noWarp};

    const auto mission = std::make_shared<MissionData>();
    mission->Mode = 1;
    // The targets are item 2 of the list below. The empty list that is left out comes after them;
    // before them it would shift their place, and ExtraId would name the wrong item.
    mission->ExtraId = 2;
    const auto targets = std::make_shared<MissionObjectMapData>();
    targets->Data = {{.Attribute = 2, .Type = 1, .TypeValue = 1, .Count = 9}};
    // A list without entries is not stored.
    stage.Data = {view, mission, targets, std::make_shared<SpawnerObjectMapData>()};

    const auto read = StageData::FromStoredText(stage.ToStoredText());
    EXPECT_EQ(read->StageNum, 7);
    EXPECT_EQ(read->TurnCount, 25);
    ASSERT_EQ(read->Data.size(), 3u);
    EXPECT_EQ(read->GetData<TileObjectMapData>(read->FindData<MissionData>()->ExtraId)->Data, targets->Data);

    const auto readView = read->FindData<ViewData>();
    EXPECT_EQ(readView->TileCount(), 2);
    EXPECT_EQ(readView->OffsetRow, -1);
    EXPECT_EQ(readView->LeftTopWorldCoord, view->LeftTopWorldCoord);
    EXPECT_TRUE(readView->TileData[0].IsAllowedControl);
    EXPECT_FALSE(readView->TileData[1].IsAllowedControl);
    EXPECT_EQ(readView->TileObjectTypeData, view->TileObjectTypeData);
    EXPECT_EQ(readView->TileObjectValueData, view->TileObjectValueData);
    EXPECT_EQ(readView->SpawnData->RespawnTypes, view->SpawnData->RespawnTypes);
    EXPECT_EQ(readView->SpawnData->AssignData[0].ObjectData, spawn.ObjectData);
    EXPECT_EQ(readView->SpawnData->AssignData[0].SubTypeAddedRatio, 0.25f);
    EXPECT_TRUE(readView->SpawnData->AssignData[0].End);
    EXPECT_TRUE(readView->FindData<TileObjectSubData>()->GroupData.IsParent);
    EXPECT_EQ(readView->FindData<InitializeSpawnMapData>()->Data, shown->Data);
    EXPECT_EQ(readView->FindData<ObjectGroupIndicesData>()->Indices, (std::vector<int32_t>{0, 1}));
    const auto warps = readView->FindDataAll<TriggerFromToData>();
    EXPECT_EQ(warps[0]->To, 1);
    // An end that leads nowhere is not stored, a start is.
    EXPECT_EQ(warps[1]->To, 0);
    EXPECT_EQ(warps[1]->From, -1);
}
