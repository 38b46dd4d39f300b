/*
 * Checks how structs become JSON and come back. JSON_FIELDS and JSON_OBJECT list the members to
 * map, ToNode and FromNode do the mapping, and the other helpers turn such types into wrapped
 * lists, files, plain lines or tab-separated tables. The test types are small, so the expected
 * texts can be written out whole.
 */
#include "framework/core/json/JSONExtension.h"
#include "framework/core/json/JsonObject.h"
#include "framework/core/json/JsonParseObject.h"
#include "framework/core/json/JsonUtilityHelper.h"
#include "framework/core/json/Obj2String.h"
#include "platform/data/Files.h"

#include <unistd.h>

using namespace game;
using platform::JsonNode;

namespace
{
enum class EShape
{
    ROUND = 1,
    SQUARE = 2,
};

struct Prize
{
    int id = 0;
    std::string name;
    JSON_FIELDS(id, name)
};

// Member order matters twice: the tests fill this type by position, and the expected text has its
// keys in the order JSON_FIELDS gives.
struct Shelf
{
    bool open = true;
    float width = 1.5f;
    int64_t since = 0;
    EShape shape = EShape::ROUND;
    std::vector<Prize> prizes;
    std::map<std::string, int> counts;
    JSON_FIELDS(open, width, since, shape, prizes, counts)
};

TEST(JsonMapping, ObjectsComeBack)
{
    // The float has to be written as 0.1, without the digits it gains as a double, and the number
    // of seconds exceeds 32 bits.
    const Shelf shelf{false, 0.1f, 6'000'000'000, EShape::SQUARE, {{1, "cup"}, {2, ""}}, {{"a", 3}}};
    const JsonNode node = ToNode(shelf);
    EXPECT_EQ(node.ToText(), R"({"open":false,"width":0.1,"since":6000000000,"shape":2,)"
                             R"("prizes":[{"id":1,"name":"cup"},{"id":2,"name":""}],"counts":{"a":3}})");
    Shelf copy;
    // Five entries stand here beforehand to show that reading replaces a list: two must remain,
    // not seven.
    copy.prizes.resize(5);
    FromNode(node, copy);
    EXPECT_EQ(ToNode(copy).ToText(), node.ToText());

    FromNode(JsonNode::Parse(R"({"width": 2})"), copy);
    EXPECT_EQ(copy.width, 2);
    EXPECT_EQ(copy.prizes.size(), 2u) << "what the text lacks stays";

    Prize prize{3, "cup"};
    // A key that is present but null empties its member, while a missing key above left the member
    // alone.
    FromNode(JsonNode::Parse(R"({"id": null, "name": null})"), prize);
    EXPECT_EQ(prize.id, 0);
    EXPECT_EQ(prize.name, "") << "and not the word null";
}

TEST(Obj2String, TellsTheFields)
{
    EXPECT_EQ(QelExtensionMethod::Obj2String(Prize{3, "cup"}), "Prize\nid:3\nname:cup\n");
    EXPECT_EQ(QelExtensionMethod::Obj2String(JsonNode::Parse("{\"a\":1}")), "{\"a\":1}\n");
}

TEST(JsonUtilityHelper, WrapsLists)
{
    EXPECT_EQ(JsonUtilityHelper::ToJson(std::vector<int>{}), R"({"items":[]})");
    EXPECT_TRUE(JsonUtilityHelper::FromJson<int>(R"({"items":[]})").empty());
    const auto prizes =
        JsonUtilityHelper::FromJson<Prize>(JsonUtilityHelper::ToJson(std::vector<Prize>{{7, "bell"}}));
    ASSERT_EQ(prizes.size(), 1u);
    EXPECT_EQ(prizes[0].name, "bell");
}

class Volume : public JsonObject
{
public:
    float music = 1;
    std::string device;
    JSON_OBJECT(music, device)
};

TEST(JsonObject, SavesItselfAsAFile)
{
    // The process id keeps runs at the same time out of each other's file.
    const std::string path = testing::TempDir() + "volume_" + std::to_string(getpid()) + ".json";
    platform::Files::Remove(path);
    Volume volume;
    EXPECT_FALSE(volume.FromFile(path));
    volume.music = 0.25f;
    volume.device = "speaker";
    EXPECT_TRUE(volume.ToFile(path));

    Volume loaded;
    EXPECT_TRUE(loaded.FromFile(path));
    EXPECT_EQ(loaded.music, 0.25f);
    EXPECT_EQ(loaded.device, "speaker");
    // Broken text and a list in place of an object are both refused, and the members keep their
    // values.
    EXPECT_FALSE(loaded.FromJson("{\"music\": "));
    EXPECT_FALSE(loaded.FromJson("[0.5]"));
    EXPECT_EQ(loaded.music, 0.25f);
    // The path is a file by now, so nothing can be written below it.
    EXPECT_FALSE(volume.ToFile(path + "/below"));
    platform::Files::Remove(path);
}

TEST(JSONExtension, FindsAKeyAnywhereBelow)
{
    const JsonNode node = JsonNode::Parse(R"({"a": [{"b": 1}, {"c": {"d": 2}}], "d": 3})");
    // A plain walk in text order would meet the nested 2 first.
    EXPECT_EQ(JSONExtension::FindRecursive(node, "d").Int(), 3) << "its own comes first";
    EXPECT_EQ(JSONExtension::FindRecursive(node["a"], "d").Int(), 2);
    EXPECT_TRUE(JSONExtension::FindRecursive(node, "x").IsNone());
}

TEST(JsonParseObject, FlatForms)
{
    struct Row
    {
        int id = 4;
        std::string name = "bell";
        bool open = true;
        double ignored = 0.5;
        JSON_FIELDS(id, name, open, ignored)
    } row;
    // The double is left out here. In the dictionary below, the number keeps its key but has an
    // empty text.
    EXPECT_EQ(JsonParseObject::EncodeToJsonClass(row).ToText(), R"({"id":4,"name":"bell","open":true})");
    const auto texts = JsonParseObject::EncodeToDictionary(row);
    EXPECT_EQ(texts.at("id"), "");
    EXPECT_EQ(texts.at("name"), "bell");

    const std::string lines = JsonParseObject::ToStringTab(row);
    EXPECT_EQ(lines, "id\tname\topen\tignored\t\n4\tbell\ttrue\t0.5\t\n");
    Row other{1, "", false, 1};
    JsonParseObject::ParseFromTsv(lines, other);
    EXPECT_EQ(other.id, 4);
    EXPECT_EQ(other.name, "bell");
    EXPECT_TRUE(other.open);
    // The table has 0.5 in this column, but reading leaves the double as it was.
    EXPECT_EQ(other.ignored, 1);
    EXPECT_THROW(JsonParseObject::ParseFromTsv("id\n4", other), std::out_of_range);
}
}
