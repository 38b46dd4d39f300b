// pack_words RESOURCES CONTENT NAME.words
// Makes the three files of a set of banned words: those that come with the game, and the server's.
#include "platform/data/Files.h"
#include "platform/data/Numbers.h"
#include "tools/words/WordFiles.h"

#include <filesystem>
#include <iostream>
#include <sstream>

namespace
{
using namespace platform;

struct WordList
{
    // 0 means that no valid version was read, which Read refuses at its end.
    int version = 0;
    std::vector<std::string> words;
};

// The filter strips texts of all else, and never begins a search at their last character.
bool CanBeFound(std::string_view word)
{
    // The comparison gives 0 or 1, so at most one closing mark is cut off before the letters are
    // judged.
    const std::u16string units =
        ToUtf16(word.substr(0, word.size() - word.ends_with(tools::WordFiles::END_OF_WORD)));
    const auto isKept = [](char16_t unit)
    { return UnicodeCategory(unit)[0] == 'L' || UnicodeCategory(unit) == "Nd"; };
    return units.size() >= 2 && std::ranges::all_of(units, isKept);
}

// The filter tells upper from lower case.
void Add(std::string_view word, std::vector<std::string>& words)
{
    // 1 if the word has an opening mark, else 0. The mark is set aside so that the capital goes to
    // the first letter; a closing mark stays in `letters`.
    const size_t first = word.starts_with(tools::WordFiles::START_OF_WORD);
    const std::string mark(word.substr(0, first)), letters(word.substr(first));
    if (!CanBeFound(letters))
        throw std::runtime_error("'" + std::string(word) +
                                 "' is not two or more letters and digits, with or without dots around them");
    // "cat" is added as "cat", "CAT" and "Cat", each with the opening mark if there was one. A
    // word of digits such as "18" comes out the same three times.
    for (const std::string& written :
         {letters, ToUpper(letters), ToUpper(letters.substr(0, 1)) + letters.substr(1)})
        words.push_back(mark + written);
}

WordList Read(const std::string& path)
{
    constexpr std::string_view VERSION = "version ";
    WordList list;
    std::istringstream lines(Files::ReadExisting(path));
    for (std::string line; std::getline(lines, line);)
    {
        const std::string word(Trim(line));
        if (word.empty() || word.starts_with('#'))
            continue;
        // A number that can't be read gives 0 and so ends in the error below. If there are several
        // such lines, the last one counts.
        if (word.starts_with(VERSION))
            list.version = ParseNumber<int>(word.substr(VERSION.size())).value_or(0);
        else
            Add(word, list.words);
    }
    if (list.version < 1 || list.words.empty())
        throw std::runtime_error("it needs a line 'version N' and a word");
    return list;
}
}

int main(int count, char** arguments)
{
    // The program's name is the first of the four. A wrong call returns 2, a failure while packing
    // 1.
    if (count != 4)
    {
        std::cerr << "usage: pack_words RESOURCES CONTENT NAME.words\n";
        return 2;
    }
    const std::string resources = arguments[1], content = arguments[2], source = arguments[3];
    try
    {
        // The whole list is read and packed before the first file is written, so a refused word
        // leaves the files of an earlier run as they were.
        const WordList list = Read(source);
        const tools::WordFiles files(list.words);
        // The slash is part of the name, as it is joined straight to a folder: "lists/bad.words"
        // gives "/bad".
        const std::string name = "/" + std::filesystem::path(source).stem().string();
        const std::string version = std::to_string(list.version);
        // Two lines: the version, then the size of both data files together. With 100 and 250
        // bytes the second line is "350".
        const std::string versionFile =
            version + "\n" + std::to_string(files.meta.size() + files.token.size()) + "\n";
        // The server's data go to a folder named after the version, so a new version doesn't
        // overwrite an older one there; the game's own folder holds just one set.
        for (const std::string& folder : {resources, content + "/" + version})
        {
            Files::Write(folder + name + ".meta", files.meta);
            Files::Write(folder + name + ".token", files.token);
        }
        // Written after the data, so that whoever reads the new version in CONTENT finds its
        // folder already filled. These files lie above the folders of the versions, where their
        // path stays the same.
        for (const std::string& folder : {resources, content})
            Files::Write(folder + name + ".ver", versionFile);
    }
    catch (const std::exception& error)
    {
        std::cerr << source << ": " << error.what() << "\n";
        return 1;
    }
}
