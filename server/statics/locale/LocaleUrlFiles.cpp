/*
 * Does the file work of LocaleUrl: it names the device's copies, reads and writes them, and
 * applies the cipher. Load tries the copy first and then the package, while Save writes to the
 * path that MakeLocalPath gave. Nothing in a file tells whether it is encrypted, so reader and
 * writer both rely on MustEncrypt for copies and both use the cipher for packaged files. Inner
 * steps report failure as an empty string, which their callers turn into a log line or no texts.
 */
#include "assets/web/WebRequestHelper.h"
#include "framework/core/bytes/AES.h"
#include "framework/core/bytes/MD5.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "server/statics/locale/LocaleLog.h"
#include "server/statics/locale/LocaleUrl.h"

namespace game
{
using platform::Format;
using platform::JsonNode;
using platform::Log;
using EEncryptStyle = LocaleUrl::EEncryptStyle;
namespace Files = platform::Files;
namespace Paths = platform::Paths;

namespace
{
// A text cipher wins if both kinds are set.
EEncryptStyle StyleOf(const LocaleUrl::TextCipher& byText, const LocaleUrl::BytesCipher& byBytes)
{
    if (byText)
        return EEncryptStyle::CustomText;
    return byBytes ? EEncryptStyle::CustomBytes : EEncryptStyle::Default;
}

std::string Apply(const LocaleUrl::BytesCipher& cipher, std::string_view content)
{
    // A failed cipher gives an empty string, which ParseTexts and WriteFile take as failure.
    return std::string(AsText(cipher(AsBytes(content)).value_or(Bytes())));
}

// Without dots, no address leads out of the folder.
std::string NameOf(std::string_view address)
{
    constexpr std::string_view MARK = "locale/";
    const size_t mark = address.rfind(MARK);
    // An address ending in "locale/en/v2.json" gives "en/v2_json", keeping the subfolder. One
    // without the mark is named by its hash.
    if (mark == address.npos)
        return EncryptExtension::MD5(address);
    std::string name(address.substr(mark + MARK.size()));
    std::ranges::replace(name, '.', '_');
    return name;
}

// Empty for a file that can't be read.
std::string ReadFile(const std::string& path)
{
    try
    {
        return Files::Read(path).value_or("");
    }
    catch (const platform::FileError& error)
    {
        Log::Error(error.what());
        return {};
    }
}

std::optional<JsonNode> ParseTexts(std::string_view text, ELocaleCode code)
{
    auto texts = JsonNode::TryParse(text, JsonNode::EmptyTexts::KEEP);
    if (texts && texts->IsObject())
        return texts;
    // Both callers have checked that the file had content, so an empty text here means that
    // decryption failed.
    Log::Error(text.empty() ? "[LocaleUrl.Load] Failed to decrypt text."
                            : Format("[LocaleUrl.Load] Failed to parse json. code: \"{0}\"", code));
    return std::nullopt;
}
}

std::string LocaleUrl::MakeLocalPath(std::string_view address) const
{
    // Save and _TryLoadFromLocalCache both check for this empty path.
    if (QelExtensionMethod::IsNullOrEmpty(address))
        return {};
    std::string folder = LocalFolder;
    if (folder.empty())
        folder = Platform == EPlatformType::iOS ? Paths::TemporaryCache() : Paths::PersistentData();
    if (!folder.ends_with('/') && !folder.ends_with('\\'))
        folder += '/';
    // Deploy belongs to the name because it also decides on encryption: a build with another value
    // looks for its own file and doesn't take a plain copy for an encrypted one.
    const std::string name = Format("{0}_{1}", NameOf(address), Deploy);
    return folder + (MustEncrypt() ? EncryptExtension::MD5(name) : name);
}

EEncryptStyle LocaleUrl::EncryptStyle() const
{
    // The two directions are chosen separately, so custom ciphers must be set in matching pairs.
    // With only the encrypting one set, reading would fall back to AES under the app's name.
    return StyleOf(CustomEncryptByText, CustomEncryptByBytes);
}

EEncryptStyle LocaleUrl::DecryptStyle() const
{
    return StyleOf(CustomDecryptByText, CustomDecryptByBytes);
}

std::string LocaleUrl::Encrypt(std::string_view text) const
{
    if (EncryptStyle() == EEncryptStyle::Default)
        return AES::Encrypt(text, _appName);
    return EncryptStyle() == EEncryptStyle::CustomText ? CustomEncryptByText(text)
                                                       : Apply(CustomEncryptByBytes, text);
}

std::string LocaleUrl::Decrypt(std::string_view content) const
{
    if (DecryptStyle() == EEncryptStyle::Default)
        return AES::Decrypt(content, _appName);
    return DecryptStyle() == EEncryptStyle::CustomText ? CustomDecryptByText(content)
                                                       : Apply(CustomDecryptByBytes, content);
}

// The path is taken by value because a coroutine would keep only a reference to a caller's string
// that may be gone when it resumes.
platform::Task<LocaleUrl::Texts> LocaleUrl::Load(std::string localPath, ELocaleCode code) const
{
    if (Texts texts = _TryLoadFromLocalCache(localPath, code))
        co_return texts;
    co_return co_await _TryLoadFromBuiltIn(code);
}

LocaleUrl::Texts LocaleUrl::_TryLoadFromLocalCache(const std::string& path, ELocaleCode code) const
{
    // A copy that was never downloaded is a normal case and isn't logged.
    if (path.empty() || !Files::Exists(path))
        return std::nullopt;
    const std::string content = ReadFile(path);
    if (!content.empty())
        return ParseTexts(MustEncrypt() ? Decrypt(content) : content, code);
    const bool namesPath = MustEncrypt() && DecryptStyle() == EEncryptStyle::CustomText;
    Log::Error(Format("[LocaleUrl.Load] Cannot open file. code: \"{0}\"",
                      namesPath ? std::string_view(path) : platform::EnumName(code)));
    return std::nullopt;
}

platform::Task<LocaleUrl::Texts> LocaleUrl::_TryLoadFromBuiltIn(ELocaleCode code) const
{
    LocaleLog::Verbose("_TryLoadFromBuiltIn", Format("Begin. code: {0}", code));
    std::string content = co_await ReadBuiltIn(code);
    // Only a missing or empty file leads to the default language; one that fails to decrypt or
    // parse doesn't. The caller isn't told of the switch, so _currentCode may name another
    // language than the texts.
    if (content.empty())
    {
        Log::Error(
            Format("[LocaleUrl.Load] Not found Built-In file. code: \"{0}\". try load Default code.", code));
        code = _defaultCode;
        content = co_await ReadBuiltIn(code);
    }
    // Decrypted whatever Deploy is, unlike the device's copies.
    if (!content.empty())
        co_return ParseTexts(Decrypt(content), code);
    Log::Error(Format("[LocaleUrl.Load] Not found Built-In file. code: \"{0}\"", code));
    co_return std::nullopt;
}

platform::Task<std::string> LocaleUrl::ReadBuiltIn(ELocaleCode code) const
{
    // Resources are read as "en.txt" from a file, streaming assets requested as "en.json".
    // TrySaveBuiltInFile must use the same endings.
    if (_builtInConfig.Style == ELocaleBuiltInStyle::Resources)
    {
        const auto path = Paths::FindResource(Format("{0}{1}.txt", _builtInConfig.LoadPath, code));
        co_return path ? ReadFile(*path) : "";
    }
    const std::string address = Format("{0}{1}.json", _builtInConfig.LoadPath, code);
    const auto answer = co_await WebRequestHelper::GetPackagedData(address, TIMEOUT_MS);
    co_return answer ? answer->text : "";
}

void LocaleUrl::Save(const UrlData& url, const JsonNode& texts) const
{
    if (url.LocalPath.empty())
        return Log::Error("[LocaleUrl.Save] localPath is null or empty.");
    LocaleLog::Verbose("Save", "Begin. " + url.LocalPath);
    const std::string content = texts.ToText();
    // Both writes share this block, so if the device's copy can't be written, the packaged file
    // isn't touched either.
    try
    {
        if (MustEncrypt())
            WriteFile(url.LocalPath, content);
        else
            Files::Write(url.LocalPath, content);
        if (_builtInConfig.AutoSave)
            TrySaveBuiltInFile(content, url.Code);
    }
    catch (const platform::FileError& error)
    {
        Log::Error(Format("[LocaleUrl.Save] Failed to save.\n{0}", error.what()));
    }
}

void LocaleUrl::WriteFile(const std::string& path, std::string_view text) const
{
    // If encryption yields nothing, nothing is written and an existing file keeps its content.
    if (const std::string content = Encrypt(text); !content.empty())
        Files::Write(path, content);
    else if (EncryptStyle() == EEncryptStyle::CustomBytes)
        Log::Error("[LocaleUrl.WriteFile] Failed to Encrypt (Custom, Bytes)");
}

void LocaleUrl::TrySaveBuiltInFile(std::string_view text, ELocaleCode code) const
{
    if (Platform != EPlatformType::Editor)
        return;
    const char* ending = _builtInConfig.Style == ELocaleBuiltInStyle::Resources ? "txt" : "json";
    WriteFile(Format("{0}{1}.{2}", _builtInConfig.SavePath, code, ending), text);
}
}
