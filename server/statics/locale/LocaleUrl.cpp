/*
 * Holds one set of texts in _localeJson, answers look-ups from it and decides when to replace it.
 * Init picks the language, then DecodeUrls turns the table into an address and a file path per
 * language. After that LoadFromLocalAsync reads the device's copy or the package, and UpdateLocale
 * downloads. Without Init both refuse; without DecodeUrls the first has only the package and the
 * second fails. UpdateLocale leaves _currentCode as it is, whereas UseTexts sets language and
 * texts together.
 */
#include "server/statics/locale/LocaleUrl.h"

#include "assets/web/WebRequestHelper.h"
#include "framework/core/files/LocalCache.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Log.h"
#include "server/statics/locale/LocaleLog.h"

namespace game
{
using platform::Format;
using platform::JsonNode;
using platform::Log;
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
constexpr std::string_view NAMELESS_APP = "unnamed";
constexpr std::pair<std::string_view, ELocaleCode> LANGUAGES[] = {
    {"English", ELocaleCode::en},
    {"Japanese", ELocaleCode::ja},
    {"Thai", ELocaleCode::th},
    {"Chinese", ELocaleCode::zh_trad},
};

bool Fail(std::string_view message, Log::Source source = Log::Source::current())
{
    Log::Error(message, source);
    return false;
}

bool FailUninitialised(std::string_view operation)
{
    return Fail(Format(
        "[LocaleUrl.{0}] The \"LocalUrl\" has not been initialized. Please initialize it first.", operation));
}

// Nothing is returned while the cache isn't ready or has no entry, so that the device's language
// can decide. A stored number that names no language, such as 99, gives the fallback instead.
std::optional<ELocaleCode> RememberedCode(ELocaleCode fallback)
{
    const LocalCacheApp& cache = LocalCache::Instance().App;
    if (!cache.IsInited() || !cache.Has(LocaleUrl::KEY_CUR_CODE))
        return std::nullopt;
    const auto code = static_cast<ELocaleCode>(cache.Get(LocaleUrl::KEY_CUR_CODE, 0));
    return platform::EnumName(code).empty() ? fallback : code;
}

bool IsLocaleTable(const JsonNode& table)
{
    if (table.IsNone())
        return Fail("[LocaleUrl.DecodeUrls] Json is null.");
    if (!table.Has("version"))
        return Fail("[LocaleUrl.DecodeUrls] Not found version node.");
    if (!table.Has("data"))
        return Fail("[LocaleUrl.DecodeUrls] Not found data node.");
    return table["data"].IsObject() || Fail("[LocaleUrl.DecodeUrls] The cached \"data\" node.");
}

// Servers send { key: text, ... } or [ { "key": key, "data": text }, ... ]. No object for anything else.
JsonNode ParseDownload(std::string_view download)
{
    // Text that can't be parsed becomes an empty node, which UpdateLocale then rejects because it
    // is no object. The array [{"key":"a","data":"b"}] becomes {"a":"b"}; entries lacking either
    // field are skipped.
    JsonNode node = JsonNode::TryParse(download, JsonNode::EmptyTexts::KEEP).value_or(JsonNode());
    if (!node.IsArray())
        return node;
    JsonNode texts = JsonNode::Object();
    for (const JsonNode& entry : node.Items())
        if (entry.Has("key") && entry.Has("data"))
            texts.Set(entry["key"].Text(), entry["data"].Text());
    return texts;
}
}

void LocaleUrl::SetBuiltInConfig(ELocaleBuiltInStyle style, std::string_view path, bool autoSave)
{
    _builtInConfig.SetConfig(style, path, autoSave);
}

void LocaleUrl::Init(std::string_view appName, EDeploy deploy, EPlatformType platform,
                     std::vector<ELocaleCode> supportedCodes, ELocaleCode defaultCode)
{
    _appName = appName;
    Deploy = deploy;
    Platform = platform;
    _supportedCodes = std::move(supportedCodes);
    _defaultCode = defaultCode;
    // The name must be assigned before this check, which tests that very field. Bad arguments are
    // logged and replaced, so the object counts as initialised afterwards either way.
    if (!IsInited())
    {
        Log::Error("[LocalUrl.Init] appName is null or empty.");
        _appName = NAMELESS_APP;
    }
    if (_supportedCodes.empty())
    {
        Log::Error("[LocalUrl.Init] supportedCodes is null or empty.");
        _supportedCodes = {defaultCode};
    }
    // LocalCache must be ready by now, or a remembered language is passed over in favour of the
    // device's.
    _currentCode = (ChosenCode ? ChosenCode : RememberedCode(defaultCode))
                       .value_or(SystemLanguageToLocalCode(platform::DeviceInfo::Current().language));

    LocaleLog::RegisterColor();
    LocaleLog::Verbose("Init", Format("End. code: {0}", _currentCode));
}

bool LocaleUrl::IsInited() const
{
    return !IsNullOrEmpty(_appName);
}

bool LocaleUrl::IsSupportedCode(ELocaleCode code) const
{
    return std::ranges::count(_supportedCodes, code) > 0;
}

ELocaleCode LocaleUrl::SystemLanguageToLocalCode(std::string_view language) const
{
    // A language missing from the list counts as ko, and the default applies only if the result
    // isn't supported. French thus gives ko where ko is supported, even if the default is en.
    ELocaleCode code = ELocaleCode::ko;
    for (const auto& [name, itsCode] : LANGUAGES)
        if (name == language)
            code = itsCode;
    return IsSupportedCode(code) ? code : _defaultCode;
}

const std::string* LocaleUrl::FindText(std::string_view key) const
{
    // After Release this finds nothing, although the texts are still held.
    const JsonNode* text = IsInited() && !IsNullOrEmpty(key) ? _localeJson.Members().Find(key) : nullptr;
    return text ? &text->Text() : nullptr;
}

std::string LocaleUrl::FormatText(std::string_view key,
                                  std::span<const platform::FormatArgument> arguments) const
{
    const std::string* text = FindText(key);
    if (!text)
    {
        Log::Warning("no text " + std::string(key));
        return std::string(key);
    }
    try
    {
        // Without arguments the text isn't parsed as a format, so braces in it do no harm.
        return arguments.empty() ? *text : platform::FormatList(*text, arguments);
    }
    catch (const platform::FormatError& error)
    {
        Log::Error(Format("Text of \"{0}\": {1}", key, error.what()));
        return *text;
    }
}

void LocaleUrl::UseTexts(ELocaleCode code, JsonNode texts)
{
    _currentCode = code;
    _localeJson = std::move(texts);
}

void LocaleUrl::DecodeUrls(const JsonNode& table)
{
    if (!IsLocaleTable(table))
        return;
    _version = table["version"].Int();
    // Reached only with a well-formed table; a malformed one keeps the earlier addresses.
    // Languages absent from the new table lose theirs.
    _urlDatas.clear();
    for (const ELocaleCode code : platform::EnumValues<ELocaleCode>())
    {
        const JsonNode& address = table["data"][platform::EnumName(code)];
        if (address.IsNone())
            continue;
        // The path comes from the address as sent, spaces included; only the URL loses them.
        // Building the path from the stripped URL could rename existing copies.
        UrlData url{.Code = code, .URL = address.Text(), .LocalPath = MakeLocalPath(address.Text())};
        std::erase(url.URL, ' ');
        _urlDatas.emplace(code, std::move(url));
    }
    LocaleLog::Verbose("DecodeUrls", Format("End. version: {0}", _version));
}

const LocaleUrl::UrlData* LocaleUrl::FindUrl(ELocaleCode code) const
{
    return QelCollectionExtension::GetOrNull(_urlDatas, code);
}

platform::Task<bool> LocaleUrl::LoadFromLocalAsync()
{
    if (!IsInited())
        co_return FailUninitialised("LoadFromLocal");
    LocaleLog::Verbose("LoadFromLocal", Format("Begin. code: {0}", _currentCode));
    const UrlData* url = FindUrl(_currentCode);
    if (!url)
        Log::Error(Format("[LocaleUrl.LoadFromLocal] Not found URL-Data. Use Built-In Locale. code: \"{0}\"",
                          _currentCode));
    // An empty path makes Load skip the device's copy and go to the package.
    const std::string localPath = url ? url->LocalPath : "";
    Texts texts = co_await Load(localPath, _currentCode);
    if (texts)
        _localeJson = std::move(*texts);
    co_return texts.has_value();
}

platform::Task<> LocaleUrl::LoadFromLocal(std::function<void(bool)> done)
{
    const bool loaded = co_await LoadFromLocalAsync();
    if (done)
        done(loaded);
}

bool LocaleUrl::IsLastestVersion(ELocaleCode code) const
{
    // No version number is compared. The file's name derives from the address, so a new name there
    // leads to a file that doesn't exist yet. The check reads and parses the whole copy, and its
    // texts are dropped.
    const UrlData* url = FindUrl(code);
    return url && _TryLoadFromLocalCache(url->LocalPath, code);
}

bool LocaleUrl::CanUpdate(ELocaleCode code) const
{
    if (!IsInited())
        return FailUninitialised("ChangeCurrentCode");
    if (!IsSupportedCode(code))
        return Fail(Format("[LocaleUrl.UpdateLocale] Not support code. code: \"{0}\"", code));
    return FindUrl(code) || Fail(Format("[LocaleUrl.UpdateLocale] Not found URL-data. code: \"{0}\"", code));
}

platform::Task<bool> LocaleUrl::UpdateLocale(ELocaleCode code)
{
    // CanUpdate also proves that the language has an address, which the dereference of FindUrl
    // below relies on.
    if (!CanUpdate(code))
        co_return false;
    // True here means that the copy is on the device; its texts aren't loaded by this call.
    if (IsLastestVersion(code))
        co_return true;

    const UrlData url = *FindUrl(code); // A copy, because a new table may come during the download.
    LocaleLog::Verbose("UpdateLocale", "Begin. " + url.URL);
    const auto download = co_await WebRequestHelper::GetData(url.URL, TIMEOUT_MS);
    if (!download || IsNullOrEmpty(download->text))
        co_return Fail(Format("[LocalUrl.UpdateLocale] Failed to download locale. code: \"{0}\"", code));
    JsonNode texts = ParseDownload(download->text);
    if (!texts.IsObject())
        co_return Fail(Format("[LocalUrl.UpdateLocale] Failed to parse json. code: \"{0}\"", code));

    // Saving comes before the move, which would leave nothing to write. A failed save is only
    // logged, and the new texts are used all the same.
    Save(url, texts);
    _localeJson = std::move(texts);
    co_return true;
}
}
