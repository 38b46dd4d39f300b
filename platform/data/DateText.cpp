#include "platform/data/DateTime.h"
#include "platform/data/Text.h"

namespace platform
{
namespace
{
constexpr int64_t POWERS_OF_TEN[]{1, 10, 100, 1000, 10'000, 100'000, 1'000'000, 10'000'000};
constexpr int FRACTION_DIGITS = 7; // A second's digits, down to one tick.

// Reads numbers and signs from the front of a text.
class Scanner
{
public:
    explicit Scanner(std::string_view text) : _text(text) {}

    bool IsAtEnd() const { return _text.empty(); }

    std::optional<int> Number(size_t minDigits, size_t maxDigits)
    {
        size_t count = 0;
        int value = 0;
        for (; count < maxDigits && count < _text.size() && IsDigit(_text[count]); ++count)
            value = value * 10 + (_text[count] - '0');
        if (count < minDigits)
            return std::nullopt;
        _text.remove_prefix(count);
        return value;
    }

    // The next character when it is one of these, else 0.
    char Sign(std::string_view signs)
    {
        if (_text.empty() || signs.find(_text[0]) == std::string_view::npos)
            return 0;
        const char sign = _text[0];
        _text.remove_prefix(1);
        return sign;
    }

    // A fraction of a second in ticks; further digits are skipped.
    std::optional<int> Fraction()
    {
        const size_t before = _text.size();
        const std::optional<int> value = Number(1, FRACTION_DIGITS);
        if (!value)
            return std::nullopt;
        const size_t digits = before - _text.size();
        while (Sign("0123456789"))
            continue;
        return static_cast<int>(*value * POWERS_OF_TEN[FRACTION_DIGITS - digits]);
    }

private:
    std::string_view _text;
};

struct Parts
{
    int year = 1;
    int month = 1;
    int day = 1;
    int hour = 0;
    int minute = 0;
    int second = 0;
    int ticks = 0;

    std::optional<DateTime> ToDate() const
    {
        try
        {
            return DateTime(year, month, day, hour, minute, second) + TimeSpan{ticks};
        }
        catch (const std::out_of_range&)
        {
            return std::nullopt;
        }
    }
};

// Takes the next piece off the pattern: a run of one letter that stands for a part (its letter and
// length), or one plain character (0 and the character).
struct Piece
{
    char letter = 0;
    size_t length = 0;
    char plain = 0;
};

class PatternReader
{
public:
    explicit PatternReader(std::string_view pattern) : _pattern(pattern) {}

    std::optional<Piece> Next()
    {
        while (!_pattern.empty() && _pattern[0] == '\'')
        {
            _isQuoted = !_isQuoted;
            _pattern.remove_prefix(1);
        }
        if (_pattern.empty())
            return std::nullopt;
        const char c = _pattern[0];
        size_t length = 1;
        const bool isPart = !_isQuoted && std::string_view("yMdHmsf").find(c) != std::string_view::npos;
        if (isPart)
            length = std::min(_pattern.find_first_not_of(c), _pattern.size());
        _pattern.remove_prefix(length);
        return isPart ? Piece{c, length, 0} : Piece{0, 0, c};
    }

private:
    std::string_view _pattern;
    bool _isQuoted = false;
};

int PartOf(const DateTime& date, const Piece& piece)
{
    switch (piece.letter)
    {
    case 'y':
        return piece.length > 2 ? date.Year() : date.Year() % 100;
    case 'M':
        return date.Month();
    case 'd':
        return date.Day();
    case 'H':
        return date.Hour();
    case 'm':
        return date.Minute();
    case 's':
        return date.Second();
    default:
        const size_t digits = std::min<size_t>(piece.length, FRACTION_DIGITS);
        return static_cast<int>(date.Ticks() % TimeSpan::TICKS_PER_SECOND /
                                POWERS_OF_TEN[FRACTION_DIGITS - digits]);
    }
}

bool ReadPart(Scanner& scanner, const Piece& piece, Parts& parts)
{
    static const std::map<char, int Parts::*> MEMBERS{{'y', &Parts::year},   {'M', &Parts::month},
                                                      {'d', &Parts::day},    {'H', &Parts::hour},
                                                      {'m', &Parts::minute}, {'s', &Parts::second}};
    const size_t maxDigits = piece.length == 1 ? 2 : piece.length;
    const std::optional<int> value =
        scanner.Number(piece.length, std::min<size_t>(maxDigits, FRACTION_DIGITS));
    if (!value)
        return false;
    if (piece.letter == 'f')
        parts.ticks = static_cast<int>(*value * POWERS_OF_TEN[FRACTION_DIGITS - piece.length]);
    else
        parts.*MEMBERS.at(piece.letter) = piece.letter == 'y' && piece.length == 2 ? 2000 + *value : *value;
    return true;
}

bool ReadDate(Scanner& scanner, Parts& parts)
{
    const auto year = scanner.Number(4, 4);
    const char separator = scanner.Sign("-/.");
    const auto month = scanner.Number(1, 2);
    if (!year || !separator || !month || !scanner.Sign({&separator, 1}))
        return false;
    const auto day = scanner.Number(1, 2);
    parts.year = *year;
    parts.month = *month;
    parts.day = day.value_or(0);
    return day.has_value();
}

bool ReadTime(Scanner& scanner, Parts& parts)
{
    const auto hour = scanner.Number(1, 2);
    if (!hour || !scanner.Sign(":"))
        return false;
    const auto minute = scanner.Number(1, 2);
    const auto second = scanner.Sign(":") ? scanner.Number(1, 2) : 0;
    const auto ticks = scanner.Sign(".") ? scanner.Fraction() : 0;
    if (!minute || !second || !ticks)
        return false;
    parts.hour = *hour;
    parts.minute = *minute;
    parts.second = *second;
    parts.ticks = *ticks;
    return true;
}
}

std::string DateTime::ToText(std::string_view pattern) const
{
    std::string text;
    PatternReader reader(pattern);
    while (const std::optional<Piece> piece = reader.Next())
    {
        if (!piece->letter)
        {
            text += piece->plain;
            continue;
        }
        const std::string digits = std::to_string(PartOf(*this, *piece));
        text.append(piece->length - std::min(piece->length, digits.size()), '0');
        text += digits;
    }
    return text;
}

std::optional<DateTime> DateTime::ParseExact(std::string_view text, std::string_view pattern)
{
    Parts parts;
    Scanner scanner(text);
    PatternReader reader(pattern);
    while (const std::optional<Piece> piece = reader.Next())
        if (piece->letter ? !ReadPart(scanner, *piece, parts) : !scanner.Sign({&piece->plain, 1}))
            return std::nullopt;
    return scanner.IsAtEnd() ? parts.ToDate() : std::nullopt;
}

std::optional<DateTime> DateTime::Parse(std::string_view text)
{
    Parts parts;
    Scanner scanner(Trim(text));
    if (!ReadDate(scanner, parts))
        return std::nullopt;
    if (scanner.Sign("T "))
    {
        while (scanner.Sign(" "))
            continue;
        if (!ReadTime(scanner, parts))
            return std::nullopt;
    }

    std::optional<DateTime> date = parts.ToDate();
    const char zone = scanner.Sign("Z+-");
    if (!date || !zone)
        return scanner.IsAtEnd() ? date : std::nullopt;
    int offset = 0;
    if (zone != 'Z')
    {
        const auto hours = scanner.Number(2, 2);
        scanner.Sign(":");
        offset = (hours.value_or(0) * 60 + scanner.Number(2, 2).value_or(0)) * (zone == '-' ? -1 : 1);
        if (!hours)
            return std::nullopt;
    }
    if (!scanner.IsAtEnd())
        return std::nullopt;
    const int64_t ticks = date->Ticks() - TimeSpan::FromMinutes(offset).ticks;
    if (ticks < MIN.Ticks() || ticks > MAX.Ticks())
        return std::nullopt;
    return FromTicks(ticks, Kind::UTC);
}
}
