/*
 * Turns text into basic values, vectors and runs of numbers. The scalar overloads hand a parser's
 * optional result to Take, and the vector ones build on NumbersFromText, which in turn reads each
 * piece as a float. Where an overload gives false, the caller's value stays as it was.
 */
#include "platform/scene/template/FromText.h"

#include "platform/data/Numbers.h"

namespace platform
{
namespace
{
template <class T>
bool Take(std::optional<T> parsed, T& value)
{
    value = parsed.value_or(value);
    return parsed.has_value();
}
}

bool FromText(std::string_view text, bool& value)
{
    return Take(ParseBool(text), value);
}

bool FromText(std::string_view text, int64_t& value)
{
    return Take(ParseNumber<int64_t>(text), value);
}

bool FromText(std::string_view text, float& value)
{
    return Take(ParseNumber<float>(text), value);
}

bool FromText(std::string_view text, double& value)
{
    return Take(ParseNumber<double>(text), value);
}

bool FromText(std::string_view text, std::string& value)
{
    value = text;
    return true;
}

bool FromText(std::string_view text, Vec2& value)
{
    std::array<float, 2> numbers;
    if (NumbersFromText(text, numbers) != 2)
        return false;
    value = {numbers[0], numbers[1]};
    return true;
}

bool FromText(std::string_view text, Vec3& value)
{
    // Zeroed because two numbers are enough: "3 4" gives 3, 4, 0. The -1 for bad text fails the
    // test below as well.
    std::array<float, 3> numbers{};
    if (NumbersFromText(text, numbers) < 2)
        return false;
    value = {numbers[0], numbers[1], numbers[2]};
    return true;
}

int NumbersFromText(std::string_view text, std::span<float> numbers)
{
    constexpr std::string_view GAPS = " ,\t\n";
    size_t count = 0;
    for (size_t begin = text.find_first_not_of(GAPS); begin != text.npos;)
    {
        const size_t end = std::min(text.find_first_of(GAPS, begin), text.size());
        // The count is compared first, so a surplus number is never written past the end. Numbers
        // read before a failure stay in the span. Text of gaps alone gives 0, and several gaps in
        // a row count as one.
        if (count == numbers.size() || !FromText(text.substr(begin, end - begin), numbers[count++]))
            return -1;
        begin = text.find_first_not_of(GAPS, end);
    }
    return static_cast<int>(count);
}
}
