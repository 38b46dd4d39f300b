/*
 * Works out where each word file lies on the server and on the device, and converts between their
 * byte forms. MachineURL picks the server by deployment and builds two packs of three files;
 * SetVersion then moves the meta and token addresses into a version's folder. ToStored and
 * ReadText are a pair for the UTF-8 files: one adds the mark, the other takes it off.
 */
#include "services/words/MachineURL.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "services/words/FIleNameGenerator.h"

namespace game::QelBannedWords
{
namespace
{
constexpr std::string_view UTF8_MARK = "\xEF\xBB\xBF";
constexpr std::string_view UTF16_MARK = "\xFF\xFE";

struct WordSettings
{
    static constexpr std::string_view SettingsAssetName = "WordSettings";

    std::string developmentUrl;
    std::string deliveryUrl;

    JSON_FIELDS(developmentUrl, deliveryUrl)
};

std::string ServerUrlOf(EDeploy deploy)
{
    const WordSettings settings = LoadSettings<WordSettings>().value_or(WordSettings{});
    // Every deployment other than DEV uses the delivery server.
    return deploy == EDeploy::DEV ? settings.developmentUrl : settings.deliveryUrl;
}
}

// LocalFile reads the member FileName, as the parameter has been moved from by then; FileName must
// therefore stay declared before it.
PathData::PathData(std::string serverUrl, std::string fileName, bool isUnicode)
    : FileName(std::move(fileName)),
      LocalFile(platform::Paths::PersistentData() + "/" + FileName),
      IsUnicode(isUnicode),
      _serverUrl(std::move(serverUrl))
{
    SetVersion(-1);
}

void PathData::SetVersion(int version)
{
    // Version 3 gives "server/3/name" and -1 gives "server/name". Version 0 is a folder like any
    // other, not the root.
    Url = platform::Format(version < 0 ? "{0}/{2}" : "{0}/{1}/{2}", _serverUrl, version, FileName);
}

std::string PathData::ToStored(std::string_view bytes) const
{
    const std::string_view mark = IsUnicode ? UTF16_MARK : UTF8_MARK;
    // The mark is added only where it is missing, so bytes that already carry it don't get a
    // second one.
    return std::string(bytes.starts_with(mark) ? "" : mark).append(bytes);
}

std::optional<std::string> PathData::ReadText(const std::string& path)
{
    try
    {
        const auto bytes = platform::Files::Read(path);
        return bytes ? std::optional(std::string(WithoutMark(*bytes))) : std::nullopt;
    }
    catch (const platform::FileError&)
    {
        return std::nullopt;
    }
}

std::string_view PathData::WithoutMark(std::string_view text)
{
    return text.starts_with(UTF8_MARK) ? text.substr(UTF8_MARK.size()) : text;
}

PathDataPack::PathDataPack(const std::string& serverUrl, const std::string& baseName)
    : Version(serverUrl, baseName + ".ver", false),
      Meta(serverUrl, baseName + ".meta", false),
      Token(serverUrl, baseName + ".token", true)
{
}

void PathDataPack::SetVersion(int version)
{
    Meta.SetVersion(version);
    Token.SetVersion(version);
}

MachineURL::MachineURL(const InitParam& param, int wordVersion, int specialWordVersion)
    : ServerUrl(ServerUrlOf(param.Deploy)),
      WordPath(ServerUrl,
               FIleNameGenerator::GetWordFileName(param.MachineStyle, param.WordStyle, param.CustomWordKey)),
      SpecialWordPath(ServerUrl, FIleNameGenerator::GetSpeiclWordFileName(
                                     param.MachineStyle, param.SpecialWordStyle, param.CustomSpecialWordKey))
{
    WordPath.SetVersion(wordVersion);
    SpecialWordPath.SetVersion(specialWordVersion);
}
}
