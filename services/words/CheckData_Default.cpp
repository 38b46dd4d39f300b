/*
 * Loads a tree of characters from the meta file and reads the word lists it points to from the
 * token file on demand. Init must succeed first: it builds the tree, then finds where the token
 * file's header ends, and all list offsets count from there. A check asks FindMetaDatas for the
 * nodes a text leads to and GetTokens for each node's list, which comes from a small cache or from
 * the open file.
 */
#include "services/words/CheckData_Default.h"

#include "services/words/MachineURL.h"
#include "services/words/WordLog.h"

#include <bit>

namespace game::QelBannedWords
{
using platform::JsonNode;

namespace
{
// The number by which the log tells them apart; 0 for a sound file.
int FaultOf(const std::string& text, const std::optional<JsonNode>& json)
{
    // The order matters: the JSON may be looked into only once it is known to have parsed.
    if (text.empty())
        return 1;
    if (!json)
        return 2;
    if (!json->Has("c"))
        return 3;
    return (*json)["c"].Items().empty() ? 4 : 0;
}
}

bool CheckData_Default::Init(const std::string& metaPath, const std::string& tokenPath, size_t capacity)
{
    Release();
    _tokenPoolCapacity = capacity;
    // Opened at its end, so that tellg gives the length in bytes: 2000 bytes make 1000 units.
    _tokenFile.open(tokenPath, std::ios::binary | std::ios::ate);
    if (!_tokenFile)
    {
        Warn("Machine_Default._Check", "토큰 파일을 찾을 수 없습니다. file: " + tokenPath);
        return false;
    }
    _tokenFileSize = _tokenFile.tellg() / TOKEN_CHUNK_SIZE;
    // The tree comes first because it also sets _beginMetaKey, which the header search needs.
    if (InitMetaDatas(metaPath) && !CalcTokenHeaderSize())
        Warn("CheckData_Default.CalcTokenHeaderSize", "토큰 파일이 손상되었습니다. file: " + tokenPath);
    return IsLoaded();
}

bool CheckData_Default::InitMetaDatas(const std::string& path)
{
    const auto refuse = [&](const std::string& reason)
    {
        Warn("CheckData_Default.InitMetaDatas", reason + " file: " + path);
        return false;
    };
    const auto text = PathData::ReadText(path);
    if (!text)
        return refuse("메타 파일을 찾을 수 없습니다.");
    const auto json = JsonNode::TryParse(*text);
    if (const int fault = FaultOf(*text, json))
        return refuse(platform::Format("메타 파일이 손상되었습니다. CODE:{0}.", fault));
    _metaDatas = MetaData_Default::DeserializeChilds((*json)["c"], &_beginMetaKey);
    return !_metaDatas.empty() || refuse("메타 파일로드에 실패했습니다.");
}

bool CheckData_Default::CalcTokenHeaderSize()
{
    constexpr int64_t PIECE = 256;
    // The key is a single unit, so it can't be split between two pieces. Found at place 10 of the
    // second piece, it gives a header of 266 units; setting that size makes IsLoaded true and ends
    // the loop.
    for (int64_t first = 0; first < _tokenFileSize && !IsLoaded(); first += PIECE)
    {
        const std::u16string piece = ReadUnits(first, std::min(PIECE, _tokenFileSize - first));
        if (piece.empty())
            break;
        if (const size_t place = piece.find(_beginMetaKey); place != piece.npos)
            _tokenHeaderSize = first + static_cast<int64_t>(place);
    }
    return IsLoaded();
}

std::u16string CheckData_Default::ReadUnits(int64_t first, int64_t count)
{
    static_assert(std::endian::native == std::endian::little);
    std::u16string units(count, 0);
    // A failed read leaves the stream in an error state, in which seekg would do nothing.
    _tokenFile.clear();
    _tokenFile.seekg(first * TOKEN_CHUNK_SIZE);
    _tokenFile.read(reinterpret_cast<char*>(units.data()), count * TOKEN_CHUNK_SIZE);
    return _tokenFile ? units : u"";
}

std::vector<const MetaData_Default*> CheckData_Default::FindMetaDatas(std::u16string_view text) const
{
    std::vector<const MetaData_Default*> nodes;
    for (size_t start = 0; start + 1 < text.size(); ++start)
    {
        const MetaData_Default* node = FindMetaData(text.substr(start));
        if (node && std::ranges::find(nodes, node) == nodes.end())
            nodes.push_back(node);
    }
    return nodes;
}

const MetaData_Default* CheckData_Default::FindMetaData(std::u16string_view suffix) const
{
    // Goes down one level per character. With a tree a-b-c, "abcd" stops at the leaf c, "ab" ends
    // at the inner node b, and "abx" gives null.
    const MetaData_Default* node = nullptr;
    for (const char16_t character : suffix)
    {
        const MetaData_Default::Nodes& level = node ? node->Childs : _metaDatas;
        if (level.empty())
            break;
        const auto found = level.find(character);
        if (found == level.end())
            return nullptr;
        node = &found->second;
    }
    return node;
}

const TokenData_Default& CheckData_Default::GetTokens(const MetaData_Default& node)
{
    for (auto& [key, tokens] : _cachedTokenDatas)
    {
        if (key != &node)
            continue;
        ++tokens.Frequency;
        return tokens;
    }
    // A full cache gives up its least used list. The test for empty keeps erase away from the end
    // iterator when the capacity is 0.
    if (!_cachedTokenDatas.empty() && _cachedTokenDatas.size() >= _tokenPoolCapacity)
        _cachedTokenDatas.erase(std::ranges::min_element(_cachedTokenDatas, {}, [](const auto& entry)
                                                         { return entry.second.Frequency; }));

    const int64_t available = _tokenFileSize - _tokenHeaderSize;
    // Compared by subtraction, so that huge values can't overflow a sum. With 1000 units
    // available, offset 990 and size 20 fail, since only 10 are left.
    const bool isInside = node.Offset >= 0 && node.TotalSize >= 0 && node.Offset <= available &&
                          node.TotalSize <= available - node.Offset;
    const std::u16string list = isInside ? ReadUnits(_tokenHeaderSize + node.Offset, node.TotalSize) : u"";
    return _cachedTokenDatas.emplace_back(&node, TokenData_Default(list)).second;
}
}
