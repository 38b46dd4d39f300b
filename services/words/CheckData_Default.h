#pragma once

#include "services/words/MetaData_Default.h"
#include "services/words/TokenData_Default.h"

#include <fstream>

namespace game::QelBannedWords
{
// One set of files, ready for checks: its tree, and the lists that were needed most. The token file is
// never read whole. It stays open, so an update can't put another one under the tree.
class CheckData_Default
{
public:
    // False, with a warning, for files that are missing or broken.
    bool Init(const std::string& metaPath, const std::string& tokenPath, size_t capacity);
    void Release() { *this = {}; }
    bool IsLoaded() const { return _tokenHeaderSize >= 0; }

    // The nodes that the text's suffixes lead to, each once. The last character begins no search.
    std::vector<const MetaData_Default*> FindMetaDatas(std::u16string_view text) const;
    // Valid until the next call. Empty for a list that lies outside the file.
    const TokenData_Default& GetTokens(const MetaData_Default& node);

private:
    static constexpr int64_t TOKEN_CHUNK_SIZE = 2;

    bool InitMetaDatas(const std::string& path);
    bool CalcTokenHeaderSize();
    const MetaData_Default* FindMetaData(std::u16string_view suffix) const;
    std::u16string ReadUnits(int64_t first, int64_t count);

    MetaData_Default::Nodes _metaDatas;
    char16_t _beginMetaKey = 0; // The token file's header ends where this first occurs.
    std::ifstream _tokenFile;
    int64_t _tokenFileSize = 0; // Both sizes are in UTF-16 units.
    int64_t _tokenHeaderSize = -1;
    size_t _tokenPoolCapacity = 0;
    std::vector<std::pair<const MetaData_Default*, TokenData_Default>> _cachedTokenDatas;
};
}
