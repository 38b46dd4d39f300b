/*
 * Keeps the local word files in place and up to date, and guards the checks that a concrete
 * machine carries out. Init sets the paths, copies the built-in files if some are missing, reads
 * the local versions and only then lets the machine load. CheckVersionAsync compares those
 * versions with the server's; its pack then goes to UpdateVersionAsync, which replaces the sets
 * that differ. Trouble with files or downloads ends in a warning.
 */
#include "services/words/Machine_Base.h"

#include "assets/web/WebRequestHelper.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "services/words/WordLog.h"

#include <filesystem>

namespace game::QelBannedWords
{
using platform::Task;
namespace Files = platform::Files;

namespace
{
// Applies to each request by itself, so a set of three files may take three times as long.
constexpr int DOWNLOAD_MILLISECONDS = 30'000;
constexpr const char* BESIDE = ".t";

bool IsComplete(const PathDataPack& pack)
{
    return std::ranges::all_of(pack.Files(),
                               [](const PathData* file) { return Files::Exists(file->LocalFile); });
}

void CopyBuiltInToLocal(const PathDataPack& pack)
{
    constexpr std::string_view WHERE = "Machine_Base._CopyBuiltInToLocal";
    try
    {
        for (const PathData* file : pack.Files())
        {
            if (!platform::Paths::FindResource(file->FileName))
                return Warn(WHERE, "빌트인 파일을 찾지못했습니다. \"" + file->FileName + "\"");
            Files::Write(file->LocalFile, file->ToStored(platform::Paths::ReadResource(file->FileName)));
        }
    }
    catch (const platform::FileError& error)
    {
        Warn(WHERE, error.what());
    }
}

int LocalVersionOf(const PathDataPack& pack)
{
    // A missing or malformed version file counts as version 0.
    const auto file =
        Machine_Base::ParseVersionString(PathData::ReadText(pack.Version.LocalFile).value_or(""));
    return file ? file->Version : 0;
}

// Without a proper answer the server counts as having the local version.
Task<> AskVersion(std::string url, VersionData& version)
{
    constexpr std::string_view WHERE = "Machine_Base._CheckVersionAsync";
    const auto answer = co_await WebRequestHelper::GetData(url, DOWNLOAD_MILLISECONDS);
    if (!answer)
        co_return Warn(WHERE, "버전파일 다운로드에 실패했습니다. url: " + url);
    if (answer->text.empty())
        co_return Warn(WHERE, "다운로드한 버전파일이 손상되었습니다. url: " + url);
    const auto file = Machine_Base::ParseVersionString(PathData::WithoutMark(answer->text));
    if (!file)
        co_return Warn(WHERE, "다운로드한 버전파일이 정상적이지 않습니다. url: " + url);
    version.ServerVersion = file->Version;
    version.DownloadSize = file->DownloadSize;
    version.HasNewVersion = version.ServerVersion != version.LocalVersion;
}

Task<> Replace(const PathDataPack& pack)
{
    constexpr std::string_view WHERE = "Machine_Base._UpdateVersionAsync";
    try
    {
        // All three files are first written under temporary names. A download that fails halfway
        // thus leaves the set in use untouched, and the next attempt overwrites the leftovers.
        for (const PathData* file : pack.Files())
        {
            const auto answer = co_await WebRequestHelper::GetData(file->Url, DOWNLOAD_MILLISECONDS);
            if (!answer)
                co_return Warn(WHERE, "파일 다운로드에 실패했습니다. " + file->Url);
            if (answer->text.empty())
                co_return Warn(WHERE, "다운로드한 파일이 손상되었습니다. " + file->Url);
            Files::Write(file->LocalFile + BESIDE, file->ToStored(answer->text));
        }
        // The version goes last: if this is cut short, the next start finds the old one and tries again.
        for (const PathData* file : {&pack.Token, &pack.Meta, &pack.Version})
            std::filesystem::rename(file->LocalFile + BESIDE, file->LocalFile);
    }
    catch (const std::runtime_error& error)
    {
        Warn(WHERE, error.what());
    }
}
}

bool Machine_Base::Init(const InitParam& param)
{
    _initParam = param;
    // The zeros don't matter for the local paths or for the version files' addresses; an update
    // builds its own addresses with the server's versions.
    _machineUrl.emplace(param, 0, 0);
    TryCopyBuiltInToLocal();
    LoadLocalVersion();
    _isInited = _Init();
    return _isInited;
}

void Machine_Base::Release()
{
    // Cleared first, so that the public calls refuse from here on; the paths and parameters are
    // dropped only after _Release has run.
    _isInited = false;
    _Release();
    _machineUrl.reset();
    _initParam = {};
}

void Machine_Base::TryCopyBuiltInToLocal() const
{
    // One missing file is enough to copy both sets again, which also puts the built-in files over
    // a downloaded set. The versions are read after this, so they match what now lies on the
    // device.
    if (IsComplete(Urls().WordPath) && IsComplete(Urls().SpecialWordPath))
        return;
    CopyBuiltInToLocal(Urls().WordPath);
    CopyBuiltInToLocal(Urls().SpecialWordPath);
}

void Machine_Base::LoadLocalVersion()
{
    _wordVersion = LocalVersionOf(Urls().WordPath);
    _specialWordVersion = LocalVersionOf(Urls().SpecialWordPath);
}

std::optional<Machine_Base::VersionFileData> Machine_Base::ParseVersionString(std::string_view text)
{
    // The first line is the version and the second the download size: "12" and "3.5" give version
    // 12 and size 3.5. Further lines are ignored.
    const auto lines = StringHelper::Split(text, '\n');
    if (lines.size() < 2)
        return std::nullopt;
    return VersionFileData{QelExtensionMethod::ToInt(lines[0]), QelExtensionMethod::ToFloat(lines[1])};
}

bool Machine_Base::RequireInit(std::string_view function) const
{
    if (!_isInited)
        Warn(platform::Format("Machine_Base.{0}", function), "머신이 초기화되지 않았습니다.");
    return _isInited;
}

Task<VersionDataPack> Machine_Base::CheckVersionAsync()
{
    // Each set starts with the server version equal to the local one and nothing new, so a request
    // that fails reads as "no update".
    VersionDataPack pack{{_wordVersion, _wordVersion}, {_specialWordVersion, _specialWordVersion}};
    if (!RequireInit("CheckVersionAsync"))
        co_return pack;
    const MachineURL urls = Urls(); // The machine may be released meanwhile.
    co_await AskVersion(urls.WordPath.Version.Url, pack.Word);
    co_await AskVersion(urls.SpecialWordPath.Version.Url, pack.SpecialWord);
    co_return pack;
}

Task<> Machine_Base::UpdateVersionAsync(VersionDataPack pack)
{
    if (!RequireInit("UpdateVersionAsync"))
        co_return;
    // Built from _initParam before the first wait, because Release resets that member. With server
    // version 8 the meta and token files come from the folder "8".
    const MachineURL urls(_initParam, pack.Word.ServerVersion, pack.SpecialWord.ServerVersion);
    if (pack.Word.HasNewVersion)
        co_await Replace(urls.WordPath);
    if (pack.SpecialWord.HasNewVersion)
        co_await Replace(urls.SpecialWordPath);
    // Replace only warns when it fails, so this line is reached whether or not the files were
    // exchanged.
    _PostUpdateVersion(pack);
}

bool Machine_Base::Check(ECheckStyle style, bool withSpecialWords, std::string_view input)
{
    // _Check works on a string it may change, so it gets a copy; without a replacement only the
    // result counts.
    std::string text(input);
    return RequireInit(__func__) && _Check({style, withSpecialWords, std::nullopt}, text);
}

bool Machine_Base::CheckAndReplace(ECheckStyle style, bool withSpecialWords, std::string_view input,
                                   std::string_view replacement, std::string& output)
{
    // If the machine isn't initialised, the output is the input unchanged.
    output = input;
    return RequireInit(__func__) && _Check({style, withSpecialWords, replacement}, output);
}
}
