// pack_tables <folder> <folder of the bundles> <build settings> <file of tables, texts or JSON>...
//
// Writes statics.json and locale/<language>.json into the folder, locked with the pass phrase
// "statics" of the build's settings. Refuses what would harm players, with file and line.
#include "framework/core/bytes/AES.h"
#include "platform/data/Files.h"
#include "tools/tables/Cells.h"
#include "tools/tables/Episodes.h"
#include "tools/tables/Events.h"
#include "tools/tables/Shop.h"
#include "tools/tables/TableBook.h"
#include "tools/tables/TextBook.h"

#include <iostream>

namespace Files = platform::Files;
using platform::JsonNode;
using tables::TableBook;
using tables::TextBook;

namespace
{
std::string PassPhraseOf(const std::string& settings)
{
    std::string phrase =
        JsonNode::ParseRelaxed(Files::ReadExisting(settings))["passPhrases"]["statics"].Text();
    if (phrase.empty())
        throw std::runtime_error(settings + ": passPhrases lacks \"statics\"");
    return phrase;
}

void WriteLocked(const std::string& path, const JsonNode& content, const std::string& passPhrase)
{
    const game::Bytes locked = game::AES::Encrypt(game::AsBytes(content.ToText()), passPhrase).value();
    Files::Write(path, game::AsText(locked));
}

// What is served as it stands is only read here, so that a mistake has its file's name.
void CheckJson(const std::string& path)
{
    try
    {
        JsonNode::ParseRelaxed(Files::ReadExisting(path));
    }
    catch (const platform::JsonError& error)
    {
        throw std::runtime_error(path + ": " + error.what());
    }
}

std::string ContentServerOf(const JsonNode& statics)
{
    for (const JsonNode& row : statics["systems"]["data"].Items())
        if (row["key"].Text() == "cdn_service_url")
            return row["value"].Text();
    throw std::runtime_error("The table systems lacks cdn_service_url, where the texts are served");
}

// Other texts get another address: that is how a client knows that its copy is old.
JsonNode LocaleTable(const TextBook& texts, const std::string& server)
{
    JsonNode addresses = JsonNode::Object();
    for (const std::string_view language : TextBook::LANGUAGES)
    {
        const std::string version = TableBook::Versioned(texts.Of(language))["version"].Text();
        addresses.Set(std::string(language),
                      server + "/locale/" + std::string(language) + "_" + version + ".json");
    }
    return TableBook::Versioned(std::move(addresses));
}

void Pack(const std::string& folder, const std::string& bundles, const std::string& passPhrase,
          std::span<char*> sources)
{
    TableBook book;
    TextBook texts;
    for (const std::string source : sources)
    {
        if (source.ends_with(".json"))
        {
            CheckJson(source);
            continue;
        }
        const auto sheet = tables::ReadSheet(source, Files::ReadExisting(source));
        if (source.ends_with(".texts"))
            texts.Add(sheet);
        else
            book.Add(sheet);
    }
    tables::CheckCells(book, texts);
    tables::CheckCopies(book);
    tables::CheckNeeded(book);
    tables::CheckShop(book);
    tables::CheckEvents(book);
    tables::CheckEpisodes(book, bundles);
    JsonNode statics = book.ToStatics();
    statics.Set("locale", LocaleTable(texts, ContentServerOf(statics)));
    WriteLocked(folder + "/statics.json", statics, passPhrase);
    for (const std::string_view language : TextBook::LANGUAGES)
        WriteLocked(folder + "/locale/" + std::string(language) + ".json", texts.Of(language), passPhrase);
}
}

int main(int count, char** arguments)
{
    try
    {
        if (count < 5)
            throw std::runtime_error("pack_tables <folder> <folder of the bundles> <build settings> <file of "
                                     "tables, texts or JSON>...");
        Pack(arguments[1], arguments[2], PassPhraseOf(arguments[3]), {arguments + 4, arguments + count});
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
