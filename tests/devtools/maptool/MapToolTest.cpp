/*
 * Covers four separate helpers of the map tool: the log of played games, the focus that moves
 * between fields, the shortcut that shortens a list of values, and the reader of a recorded end of
 * a game. The fixture makes the tool's scene the active one and works inside the test's own
 * directory, so files with relative names are written there.
 */
#include "devtools/DeveloperSettings.h"
#include "devtools/maptool/IGLogManager.h"
#include "devtools/maptool/MapToolFields.h"
#include "devtools/maptool/MessagePackTestManager.h"
#include "framework/core/settings/EScene.h"
#include "platform/input/Input.h"
#include "platform/ui/Label.h"
#include "platform/ui/TextField.h"
#include "puzzle/ports/PlayLogPort.h"
#include "realtime/frame/MsgPacketFormatter.h"
#include "tests/platform/FreshStart.h"

#include <filesystem>

namespace game
{
namespace
{
using platform::Input;
using platform::Key;
using platform::TextField;

class MapToolTest : public FreshStart
{
protected:
    MapToolTest()
    {
        platform::World::Current().SetActiveScene(std::string(EScene::IGMT_SCENE));
        std::filesystem::create_directories(home);
        std::filesystem::current_path(home);
    }
    // The working directory belongs to the whole process, so it has to be put back for later
    // tests.
    ~MapToolTest() override { std::filesystem::current_path(_before); }

    // The object is created inactive and switched on last, so the field already has its label when
    // it becomes active.
    static TextField& Field(const std::string& name)
    {
        platform::Object& object = platform::Object::Create(name, nullptr, false);
        auto& field = object.Add<TextField>();
        field.label = &platform::Object::Create("Label", &object).Add<platform::Label>();
        object.SetActive(true);
        return field;
    }

private:
    // Initialised before the constructor's body changes the directory.
    const std::filesystem::path _before = std::filesystem::current_path();
};

TEST_F(MapToolTest, EachGameIsOneLineAndOnlyInTheTool)
{
    const std::array<std::string, 6> game{"3", "900", "Clear", "20", "4", "16"};
    const auto lines = []
    {
        const std::string text = *platform::Files::Read(std::string(IGLogManager::FILE));
        // Skips the first line. Without any line break, find gives npos, npos + 1 is 0, and the
        // whole text is returned.
        return text.substr(text.find('\n') + 1);
    };
    // Nothing has been initialised yet, so this call must not even create the file.
    PlayLogPort::Current().WritePlayLog(game);
    EXPECT_FALSE(std::filesystem::exists(IGLogManager::FILE));

    IGLogManager::Instance().Initialize();
    PlayLogPort::Current().WritePlayLog(game);
    // The same game is reported again, and the log must still have a single line for it.
    PlayLogPort::Current().WritePlayLog(game);
    EXPECT_EQ(lines(), "3\t900\tClear\t20\t4\t16\t\n");
    platform::World::Current().SetActiveScene(std::string(EScene::MATCH3_PUZZLE_SCENE));
    // Outside the tool's scene the log stays unchanged, even for a new game.
    PlayLogPort::Current().WritePlayLog({"4"});
    EXPECT_EQ(lines(), "3\t900\tClear\t20\t4\t16\t\n");
}

TEST_F(MapToolTest, FocusGoesFromFieldToFieldByTheirNumbers)
{
    // Created in the wrong order on purpose. Compared as text, "Field_10" would also come before
    // "Field_2"; by number 2 goes first. "Name" has no number and gets no turn, so after 10 the
    // focus returns to 2.
    const TextField& last = Field("Field_10");
    const TextField& first = Field("Field_2");
    Field("Name");
    auto& master = platform::Object::Create("Master").Add<MapToolTabMaster>();
    // Before FindAllInputField the master knows no fields, and the call has to do nothing.
    master.FocusNextInputField();
    EXPECT_FALSE(first.IsEdited());
    master.FindAllInputField();
    for (const TextField* next : {&first, &last, &first})
    {
        master.FocusNextInputField();
        EXPECT_TRUE(next->IsEdited());
    }
}

TEST_F(MapToolTest, CtrlAndTheRightButtonTakeAwayTheLastValue)
{
    TextField& field = Field("Field_1");
    field.GetObject().Add<MapToolInputField>();
    field.text = "1,2,3";
    const auto click = [this]
    {
        Input::Current().PressKey(Key::MENU, true);
        Input::Current().PressKey(Key::MENU, false);
        Frames(2);
    };
    click();
    EXPECT_EQ(*field.text, "1,2,3");
    // Control stays down for the whole loop. Each click then cuts the text at its last comma,
    // "1,2,3" to "1,2" to "1", and a value without a comma goes entirely.
    Input::Current().PressKey(Key::CONTROL, true);
    for (const char* left : {"1,2", "1", ""})
    {
        click();
        EXPECT_EQ(*field.text, left);
    }
}

TEST_F(MapToolTest, ARecordedEndOfAGameIsRead)
{
    DeveloperSettings::Instance().finishFrame = home + "/finish.bin";
    // The file doesn't exist yet, and that is an exception, not an empty result.
    EXPECT_THROW(MessagePackTestManager::LoadOnShoutBlitzGameFinishPacket(), std::runtime_error);
    const MsgMap rank = Payload({{"uid", "7"}, {"grade", 1}, {"until_tm", 5}, {"rank", 1}});
    MsgPacket packet;
    packet.Topic = "quick:1";
    packet.Event = "shout";
    // The message is packed by itself before it goes into the packet, so reading has to undo two
    // layers. The rank's "uid" comes back as id.
    packet.Message = Payload(
        {{"m_type", "FINISH_GAME"}, {"name", "room"}, {"body", "-"}, {"tm", 5}, {"ranked", MsgList{rank}}});
    platform::Files::Write(home + "/finish.bin", MsgPacketFormatter::Serialize(packet));
    const auto finish = MessagePackTestManager::LoadOnShoutBlitzGameFinishPacket();
    ASSERT_TRUE(finish);
    EXPECT_EQ(finish->GetRank().at(0).id, "7");
}
}
}
