#pragma once

#include "services/words/CheckData_Default.h"
#include "services/words/Machine_Base.h"

namespace game::QelBannedWords
{
// Cuts a text into words, strips them of punctuation, and searches them for the tokens of those lists
// that their letters lead to. Letter case counts. The files are loaded by the first check that needs them.
class Machine_Default final : public Machine_Base
{
private:
    struct WordData
    {
        std::u16string Word;
        std::u16string Cleaned;
        char16_t Separator = 0; // Follows the word; the last word has none.
    };
    enum class EBannedWordPos
    {
        None,
        Left,
        Right,
        Both,
    };

    bool _Init() override { return true; }
    void _Release() override;
    void _PostUpdateVersion(const VersionDataPack&) override { _Release(); }
    bool _Check(const Query& query, std::string& text) override;

    static bool CheckBannedWord(CheckData_Default& data, const Query& query, std::vector<WordData>& words);
    static bool CheckPairs(CheckData_Default& data, const Query& query, std::vector<WordData>& words);
    static bool CheckWord(CheckData_Default& data, const Query& query, WordData& word);
    static EBannedWordPos HasBannedWord(CheckData_Default& data, const WordData& left, const WordData& right);
    static void Mask(WordData& word, const Query& query);
    static std::vector<WordData> MakeWordData(std::string_view input);
    static std::string WordDataToStr(const std::vector<WordData>& words);

    CheckData_Default _checkDataWord;
    CheckData_Default _checkDataSpecialWord;
};
}
