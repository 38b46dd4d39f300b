/*
 * Finds banned words in a text and masks them if asked to. A check loads the lists it needs, cuts
 * the text into words, runs one list or both over them, and joins them again if a hit was masked.
 * A word is kept as written, for masking, and cleaned, for searching. Both lists work on the same
 * words, so the second sees the masks of the first.
 */
#include "services/words/Machine_Default.h"

#include "platform/data/Text.h"

namespace game::QelBannedWords
{
namespace
{
// Letters, digits, combining marks, and connectors other than the underscore.
bool IsWordCharacter(char16_t character)
{
    // The category is that of one UTF-16 unit. Halves of a surrogate pair are neither letters nor
    // digits, so characters outside the basic plane drop out.
    const std::string_view category = platform::UnicodeCategory(character);
    return category.starts_with('L') || category == "Nd" || category == "Mn" || category == "Mc" ||
           (category == "Pc" && character != u'_');
}

std::u16string Clean(std::u16string word)
{
    std::erase_if(word, [](char16_t character) { return !IsWordCharacter(character); });
    return word;
}

bool Load(CheckData_Default& data, const PathDataPack& pack)
{
    return data.IsLoaded() ||
           data.Init(pack.Meta.LocalFile, pack.Token.LocalFile, Machine_Base::TokenPoolCapacity);
}

constexpr char16_t WORD_START = u'.';

// A cleaned text holds no dot. So the one that is put before it lets a banned word say that it counts only
// where the text begins: ".mate" in "mates", but not in "tomate".
std::optional<TokenData_Default::Hit> FindToken(CheckData_Default& data, const std::u16string& cleaned)
{
    const std::u16string text = WORD_START + cleaned;
    // The first list with a hit ends the search, so the hit is the leftmost of its own list, not
    // necessarily of all the lists.
    for (const MetaData_Default* node : data.FindMetaDatas(text))
        if (const auto hit = data.GetTokens(*node).FindIn(text))
            return hit;
    return std::nullopt;
}
}

void Machine_Default::_Release()
{
    _checkDataWord.Release();
    _checkDataSpecialWord.Release();
}

bool Machine_Default::_Check(const Query& query, std::string& text)
{
    // An empty text is answered before a file is touched. False also stands for a list that can't
    // be loaded.
    if (text.empty() || !Load(_checkDataWord, Urls().WordPath))
        return false;
    if (query.withSpecialWords && !Load(_checkDataSpecialWord, Urls().SpecialWordPath))
        return false;

    std::vector<WordData> words = MakeWordData(text);
    bool found = CheckBannedWord(_checkDataWord, query, words);
    if (query.withSpecialWords)
        found |= CheckBannedWord(_checkDataSpecialWord, query, words);
    if (found && query.replacement)
        text = WordDataToStr(words);
    return found;
}

bool Machine_Default::CheckBannedWord(CheckData_Default& data, const Query& query,
                                      std::vector<WordData>& words)
{
    // Pairs go first, while the words still have their letters: a mask set by CheckWord would hide
    // a token that runs across the border of two words.
    bool found = query.style == ECheckStyle::CAREFULLY && CheckPairs(data, query, words);
    // A pair tells of one hit only, and its other word may be banned as well.
    for (WordData& word : words)
        found |= CheckWord(data, query, word);
    return found;
}

bool Machine_Default::CheckPairs(CheckData_Default& data, const Query& query, std::vector<WordData>& words)
{
    bool found = false;
    for (size_t right = 1; right < words.size(); ++right)
    {
        const EBannedWordPos position = HasBannedWord(data, words[right - 1], words[right]);
        if (position == EBannedWordPos::None)
            continue;
        found = true;
        if (position != EBannedWordPos::Right)
            Mask(words[right - 1], query);
        if (position != EBannedWordPos::Left)
            Mask(words[right], query);
    }
    return found;
}

bool Machine_Default::CheckWord(CheckData_Default& data, const Query& query, WordData& word)
{
    if (!FindToken(data, word.Cleaned))
        return false;
    Mask(word, query);
    return true;
}

// Joins the words without their separator, so a token split by a space or line break is found. For
// "ab" and "cd" the text is ".abcd" and `end` is 3, the place of "c". A hit at 3 is Right; one at
// 2 with length 2 reaches 4 and is Both; one at 1 with length 2 stops at 3 and is Left.
Machine_Default::EBannedWordPos Machine_Default::HasBannedWord(CheckData_Default& data, const WordData& left,
                                                               const WordData& right)
{
    const auto hit = FindToken(data, left.Cleaned + right.Cleaned);
    if (!hit)
        return EBannedWordPos::None;
    const size_t end = 1 + left.Cleaned.size(); // The start's mark stands before it.
    if (hit->position >= end)
        return EBannedWordPos::Right;
    return hit->position + hit->length > end ? EBannedWordPos::Both : EBannedWordPos::Left;
}

// The mask counts the punctuation too.
void Machine_Default::Mask(WordData& word, const Query& query)
{
    if (!query.replacement)
        return;
    const std::u16string piece = platform::ToUtf16(*query.replacement);
    std::u16string mask;
    for (size_t i = 0; i < word.Word.size(); ++i)
        mask += piece;
    // Later searches read Cleaned, so it must follow the mask. A mask of "*" cleans to nothing.
    word.Cleaned = Clean(mask);
    word.Word = std::move(mask);
}

std::vector<Machine_Default::WordData> Machine_Default::MakeWordData(std::string_view input)
{
    // Starting with one word keeps the result from ever being empty. Two spaces in a row give an
    // empty word between them, so WordDataToStr can restore both.
    std::vector<WordData> words(1);
    for (const char16_t character : platform::ToUtf16(input))
    {
        if (character == u' ' || character == u'\n')
        {
            words.back().Separator = character;
            words.emplace_back();
        }
        else
            words.back().Word += character;
    }
    for (WordData& word : words)
        word.Cleaned = Clean(word.Word);
    return words;
}

std::string Machine_Default::WordDataToStr(const std::vector<WordData>& words)
{
    std::u16string text;
    for (const WordData& word : words)
    {
        text += word.Word;
        if (word.Separator)
            text += word.Separator;
    }
    return platform::ToUtf8(text);
}
}
