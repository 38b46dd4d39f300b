/*
 * Declares enums through the two macros and checks that names and values can be looked up in both
 * directions, at namespace level and inside a class.
 */
#include "platform/data/NamedEnum.h"

using namespace platform;

namespace
{
constexpr int NONE = 7; // The same name as an enumerator must not matter.

// The values are 0, 5, 6, 16, 21 and 21. Later ones refer to earlier ones, and two share a value,
// so a value may have several names but gives back one.
NAMED_ENUM(EShape, uint8_t, NONE, ROUND = 5, SQUARE, /* a comment */ HEX = 0x10, BOTH = ROUND | HEX,
           LAST = BOTH);

struct Owner
{
    NAMED_MEMBER_ENUM(State, int, LOST = -1, FOUND);
};
}

TEST(NamedEnum, NamesBothWays)
{
    const std::vector<std::pair<std::string_view, EShape>> expected{
        {"NONE", EShape::NONE}, {"ROUND", EShape::ROUND}, {"SQUARE", EShape::SQUARE},
        {"HEX", EShape::HEX},   {"BOTH", EShape::BOTH},   {"LAST", EShape::LAST}};
    EXPECT_EQ(EnumValues<EShape>().size(), expected.size());
    for (const auto& [name, value] : expected)
        EXPECT_EQ(EnumValue<EShape>(name), value) << name;

    EXPECT_EQ(EnumName(EShape::SQUARE), "SQUARE");
    EXPECT_EQ(EnumName(EShape::LAST), "BOTH"); // The first of two names.
    // NONE is the constant 7 here, so this is 99, which no enumerator has; the name is then empty.
    EXPECT_EQ(EnumName(static_cast<EShape>(NONE + 92)), "");
    EXPECT_EQ(EnumValue<EShape>("round"), std::nullopt);

    EXPECT_EQ(EnumName(Owner::State::LOST), "LOST");
    EXPECT_EQ(EnumValue<Owner::State>("FOUND"), Owner::State::FOUND);
}
