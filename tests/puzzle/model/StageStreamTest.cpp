/*
 * Checks the binary form of a stage, plain and compressed. Written exports a stage into bytes, and
 * ReadFrom imports them through a new stream, so reading starts at the first byte. The stages in
 * the resources are compared by their JSON text; SmallStage holds kinds which that form lacks, so
 * its fields are checked one by one.
 */
#include "framework/core/bytes/QELStream.h"
#include "platform/data/Files.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/IntroCameraData.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TriggerToData.h"
#include "puzzle/model/text/StageText.h"

using namespace game;

namespace
{
Bytes Written(const StageData& stage, bool compressed)
{
    QELStream stream;
    stage.ExportToStream(stream, compressed);
    return stream.bytes();
}

StageData ReadFrom(const Bytes& bytes)
{
    QELStream stream(bytes);
    StageData stage;
    stage.ImportFromStream(stream);
    return stage;
}

StageData SmallStage()
{
    const auto view = std::make_shared<ViewData>();
    const auto road = std::make_shared<RoadData>();
    road->Indices = {3, 300};
    const auto trigger = std::make_shared<TriggerChangeRoadData>();
    trigger->RoadOrder = 7;
    view->Data = {road, trigger};
    StageData stage;
    stage.Data = {view};
    return stage;
}

TEST(StageStream, EveryStageSurvivesTheRoundTrip)
{
    for (const std::string& name : platform::Files::List("resources/stages"))
    {
        if (!name.ends_with(".stage"))
            continue;
        const auto stage = ReadStageText(*platform::Files::Read("resources/stages/" + name), 0).stage;
        for (const bool compressed : {false, true})
            EXPECT_EQ(ReadFrom(Written(*stage, compressed)).ExportToJson().ToText(),
                      stage->ExportToJson().ToText())
                << name;
    }
}

TEST(StageStream, HasItsBytesWhereOtherReadersLook)
{
    StageData stage;
    stage.TurnCount = 20;
    stage.Data = {std::make_shared<MissionData>()};
    const Bytes bytes = Written(stage, false);
    using namespace std::string_literals;
    // Numbers have their low byte first: 0x14 is the TurnCount of 20, 0x12 the 18 letters of the
    // name, and 0x1b the 27 bytes that follow it up to the end. The s suffix is needed because a
    // plain literal would end at its first zero byte.
    EXPECT_EQ(std::string(bytes.begin(), bytes.end()),
              "DGSS\x08\0\x1b\0\0\0\x14\0\x01\0\x12\0Match3.MissionData\0\xff\xff"s);
}

TEST(StageStream, CarriesKindsThatTheJsonFormDoesNot)
{
    const StageData stage = ReadFrom(Written(SmallStage(), true));
    EXPECT_THAT(stage.FindDataInView<RoadData>()->Indices, testing::ElementsAre(3, 300));
    EXPECT_EQ(stage.FindDataInView<TriggerChangeRoadData>()->RoadOrder, 7);
    EXPECT_EQ(stage.FindDataInView<TriggerChangeRoadData>()->To, -1);
}

TEST(StageStream, AnIntroPathIsWrittenButNotReadBack)
{
    IntroCameraData path;
    path.Indices = {5, 12};
    QELStream written;
    path.ExportToStream(written);
    EXPECT_EQ(written.length(), 6);

    QELStream stream(written.bytes());
    path.Indices = {7};
    // The bytes are used up although the path doesn't change; otherwise whatever follows in a
    // stream would be read from the wrong place.
    path.ImportFromStream(stream);
    EXPECT_EQ(path.Indices, std::vector{7});
    EXPECT_EQ(stream.bytesAvailable(), 0);
}

TEST(StageStream, RefusesWhatIsCutOffOrNewer)
{
    Bytes bytes = Written(SmallStage(), false);
    // Every shorter length has to fail, down to no bytes at all. The full length is left out
    // because it reads well.
    for (size_t length = 0; length < bytes.size(); ++length)
        EXPECT_THROW(ReadFrom(Bytes(bytes.begin(), bytes.begin() + length)), std::exception) << length;

    // Byte 4 is the low byte of the version, right after the four letters.
    bytes[4] = StageData::VERSION - 1;
    EXPECT_NO_THROW(ReadFrom(bytes));
    bytes[4] = StageData::VERSION + 1;
    EXPECT_THROW(ReadFrom(bytes), StageDataError);
}
}
