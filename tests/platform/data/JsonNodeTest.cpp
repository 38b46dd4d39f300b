/*
 * Covers JsonNode as a tree that is parsed, read, changed and written again. Nodes keep the order
 * and spelling of their source, and the typed readers turn that text into numbers or booleans on
 * request, with zero or empty where nothing fits. Strict and relaxed parsing are both checked, as
 * are the limits on nesting and on the number of values.
 */
#include "platform/data/JsonNode.h"

#include <gmock/gmock.h>

using namespace platform;
using namespace std::string_literals;

TEST(JsonNode, TextKeepsOrderAndSpelling)
{
    const std::string text = R"({"z":1.50,"a":[true,null,"x\"\\\n가"],"m":{"n":-0,"k":1e3}})";
    EXPECT_EQ(JsonNode::Parse(text).ToText(), text);
    // A repeated key takes the later value but keeps the place of the first.
    EXPECT_EQ(JsonNode::Parse(R"({"b":1,"a":2,"b":3})").ToText(), R"({"b":3,"a":2})");
}

TEST(JsonNode, EverySimpleValueReadsAsItsText)
{
    const JsonNode node = JsonNode::Parse(R"([1.50, true, null, "a\u0041", {"b": 1}, [2]])");
    // There is one text more than the list has values: the last index lies past the end and must
    // read as empty, like the object and the list before it.
    const std::vector<std::string> texts{"1.50", "true", "null", "aA", "", "", ""};
    for (size_t i = 0; i < texts.size(); ++i)
        EXPECT_EQ(node[i].Text(), texts[i]) << i;
}

TEST(JsonNode, NumbersThatDontParseReadZero)
{
    struct Case
    {
        const char* text;
        int asInt;
        int64_t asLong;
        int asByte;
        double asDouble;
    };
    // Out of range reads as zero and is not wrapped, so 300 gives the byte 0 and not 44.
    // 9007199254740993 is 2^53 + 1, which a double cannot hold, so it becomes the even neighbour
    // ending in 992.
    for (const Case& c : std::vector<Case>{{" +12 ", 12, 12, 12, 12},
                                           {"-1", -1, -1, 0, -1},
                                           {"300", 300, 300, 0, 300},
                                           {"2.5", 0, 0, 0, 2.5},
                                           {"1e3", 0, 0, 0, 1000},
                                           {"1,234.5", 0, 0, 0, 1234.5},
                                           {"9007199254740993", 0, 9007199254740993, 0, 9007199254740992.0},
                                           {"99999999999999999999", 0, 0, 0, 1e20},
                                           {"", 0, 0, 0, 0},
                                           {"12x", 0, 0, 0, 0},
                                           {"nan", 0, 0, 0, 0}})
    {
        const JsonNode node(c.text);
        EXPECT_EQ(node.Int(), c.asInt) << c.text;
        EXPECT_EQ(node.Long(), c.asLong) << c.text;
        EXPECT_EQ(node.Byte(), c.asByte) << c.text;
        EXPECT_EQ(node.Double(), c.asDouble) << c.text;
        EXPECT_EQ(node.Float(), static_cast<float>(c.asDouble)) << c.text;
    }
}

TEST(JsonNode, BoolReadsAnyOtherTextAsTrue)
{
    // Even 0 and null count as true here, since they are neither empty nor a spelling of false.
    for (const char* text : {"true", "True", " TRUE", "1", "0", "null"})
        EXPECT_TRUE(JsonNode(text).Bool()) << text;
    for (const char* text : {"false", "FALSE", ""})
        EXPECT_FALSE(JsonNode(text).Bool()) << text;
}

TEST(JsonNode, AbsentReadsAsEmpty)
{
    const JsonNode node = JsonNode::Parse(R"({"list":[1],"none":null,"dropped":""})");
    // A missing key gives a node that can be asked further, so a whole chain needs no checks in
    // between.
    EXPECT_EQ(node["nothing"]["deeper"][7]["still"].Int(), 0);
    EXPECT_EQ(node["nothing"].Items().size(), 0u);
    EXPECT_TRUE(node["nothing"].IsNone());
    EXPECT_TRUE(node["none"].IsNull());
    // Parse leaves out members with an empty text unless KEEP is passed.
    EXPECT_FALSE(node.Has("dropped"));
    EXPECT_TRUE(JsonNode::Parse(R"({"kept":""})", JsonNode::EmptyTexts::KEEP).Has("kept"));
}

TEST(JsonNode, ValuesWithoutKeyGetOneOfTheirOwn)
{
    JsonNode node = JsonNode::Object();
    // The key that Add makes up must stay unique after a removal. If it came from the size alone,
    // the second Add would get the same key as the first and overwrite it. Setting an empty key
    // also adds a value.
    node.Set("a", 1).Add("first").Remove("a");
    node.Add("second").Set("", "third");
    ASSERT_EQ(node.Size(), 3u);
    EXPECT_EQ(node[0].Text() + node[1].Text() + node[2].Text(), "firstsecondthird");
    EXPECT_FALSE(node.Has(""));
}

TEST(JsonNode, CopiesAreIndependent)
{
    JsonNode node = JsonNode::Parse(R"({"a":{"b":1}})");
    const JsonNode copy = node;
    // Find gives access to the node inside the tree, so this changes the original in place; the
    // copy must not share that child.
    node.Find("a")->Set("b", 2);
    EXPECT_EQ(node["a"]["b"].Int(), 2);
    EXPECT_EQ(copy["a"]["b"].Int(), 1);
}

TEST(JsonNode, BrokenTextNamesTheLine)
{
    // The last text nests 100,000 lists and must fail without exhausting the stack. The message
    // shows 20 characters at most, so that a failure stays readable.
    for (const std::string& text : {""s, "{"s, "{\"a\":1}}"s, "[1,]"s, "{a:1}"s, std::string(100'000, '[')})
        EXPECT_FALSE(JsonNode::TryParse(text)) << text.substr(0, 20);
    try
    {
        JsonNode::Parse("{\n\"a\": 1,\n\"b\" 2}");
        FAIL();
    }
    catch (const JsonError& error)
    {
        EXPECT_THAT(error.what(), testing::HasSubstr("line 3"));
    }
}

TEST(JsonNode, AShortTextDoesNotFillTheMemory)
{
    // Writes count - 1 times a zero with a comma and then the last zero, all on one line. Three
    // million values take about 6 MB of text, but far more as nodes.
    const auto withValues = [](size_t count)
    {
        std::string text = "[";
        for (; count > 1; --count)
            text += "0,";
        return text + "0]";
    };
    EXPECT_EQ(JsonNode::Parse(withValues(1'000'000)).Size(), 1'000'000u);
    EXPECT_THAT([&] { JsonNode::Parse(withValues(3'000'000)); },
                testing::ThrowsMessage<JsonError>("JSON line 1: There are too many values."));
}

TEST(JsonNode, HalfCharactersDontSpoilTheRest)
{
    // The first text is an escaped backslash followed by plain letters, so it is no half
    // character. A lone half becomes U+FFFD and the b after it survives; the two halves together
    // give one character.
    const JsonNode node = JsonNode::Parse(R"(["\\ud83d","a\ud83d","\udc36b","\ud83d\udc36",1])");
    EXPECT_EQ(node.ToText(), "[\"\\\\ud83d\",\"a\uFFFD\",\"\uFFFDb\",\"\U0001F436\",1]");
    // The text ends right after a first half, where looking for the second must not run past the
    // end.
    EXPECT_FALSE(JsonNode::TryParse(R"(["\ud83d)"));
}

TEST(JsonNode, RelaxedFormOfEditedFiles)
{
    const JsonNode node = JsonNode::ParseRelaxed(R"(// the whole file
{
    name: Big Bad Wolf,   // his name
    site: https://example.org/a
    /* gone: 1,
       too: 2 */,
    "quoted // key": "a, b", count: 007, size: -1.50,
    true: [true, null, it's, 3,],
})");
    EXPECT_EQ(node.ToText(),
              R"({"name":"Big Bad Wolf","site":"https://example.org/a","quoted // key":"a, b",)"
              R"("count":"007","size":-1.50,"true":[true,null,"it's",3]})");
}

TEST(JsonNode, RelaxedFormTakesStrictText)
{
    // Comment signs inside quotes belong to the text.
    const std::string text = R"({"a":[1,-2.5e3,"x//y \" /* z */",false],"b":{}})";
    EXPECT_EQ(JsonNode::ParseRelaxed(text).ToText(), text);
    EXPECT_THROW(JsonNode::ParseRelaxed("{a: \"open"), JsonError);
    EXPECT_THROW(JsonNode::ParseRelaxed("{a: 1 /* open"), JsonError);
}
