#pragma once

#include "framework/core/bytes/Bytes.h"
#include "framework/core/settings/BuildEnums.h"
#include "platform/data/Format.h"
#include "platform/data/JsonNode.h"
#include "platform/time/Task.h"
#include "server/statics/locale/ELocaleCode.h"
#include "server/statics/locale/LocaleBuiltInConfig.h"

#include <functional>
#include <map>
#include <optional>
#include <span>

namespace game
{
// The texts of the player's language. The table `locale` tells each language's address; the device
// keeps a copy of what that address gave, and the package has texts for when it has none.
// Whatever fails is logged and leaves the loaded texts as they are. It must outlive its tasks.
class LocaleUrl
{
public:
    static constexpr std::string_view KEY_CUR_CODE = "locale_cur_code";

    struct UrlData
    {
        ELocaleCode Code;
        std::string URL;
        std::string LocalPath;
    };
    enum class EEncryptStyle
    {
        Default, // AES under the app's tag, as Base64.
        CustomText,
        CustomBytes,
    };
    using TextCipher = std::function<std::string(std::string_view)>;
    using BytesCipher = std::function<std::optional<Bytes>(std::span<const uint8_t>)>;

    // ---- Setting up, before the table `locale` comes: the names of the copies depend on it
    EDeploy Deploy = EDeploy::DEV;
    EPlatformType Platform = EPlatformType::Unknown;
    std::string LocalFolder;
    TextCipher CustomEncryptByText, CustomDecryptByText;
    BytesCipher CustomEncryptByBytes, CustomDecryptByBytes;

    void SetBuiltInConfig(ELocaleBuiltInStyle style, std::string_view path, bool autoSave);
    std::optional<ELocaleCode> ChosenCode; // Holds for this run alone.
    // The current language is the chosen one, else the remembered one, else the device's.
    void Init(std::string_view appName, EDeploy deploy, EPlatformType platform,
              std::vector<ELocaleCode> supportedCodes, ELocaleCode defaultCode);
    void Release() { _appName.clear(); }
    bool IsInited() const;

    ELocaleCode CurrentCode() const { return _currentCode; }
    bool IsSupportedCode(ELocaleCode code) const;
    ELocaleCode SystemLanguageToLocalCode(std::string_view language) const;

    // ---- Texts
    // Null where there is none; it holds until other texts are loaded.
    const std::string* FindText(std::string_view key) const;
    // The key itself where there is none. A text that doesn't fit its arguments comes back as it is.
    template <class... Arguments>
    std::string GetText(std::string_view key, const Arguments&... arguments) const
    {
        return FormatText(key, std::array<platform::FormatArgument, sizeof...(Arguments)>{arguments...});
    }

    // ---- Loading
    void DecodeUrls(const platform::JsonNode& table);
    // The current language, from the device's copy or else from the package.
    platform::Task<bool> LoadFromLocalAsync();
    // Downloads, saves and loads that language, unless the device has it already.
    platform::Task<bool> UpdateLocale(ELocaleCode code);
    // Whether the device has a readable copy of the language's current address.
    bool IsLastestVersion(ELocaleCode code) const;
    // Makes these the current language and its texts.
    void UseTexts(ELocaleCode code, platform::JsonNode texts);

    // ---- Files
    std::string MakeLocalPath(std::string_view address) const;
    bool MustEncrypt() const { return Deploy > EDeploy::DEV_STABLE; } // Packaged files are always encrypted.
    EEncryptStyle EncryptStyle() const;
    EEncryptStyle DecryptStyle() const;

    // ---- Given by the interface, not used by the game
    platform::Task<> LoadFromLocal(std::function<void(bool)> done);

private:
    using Texts = std::optional<platform::JsonNode>;
    static constexpr int TIMEOUT_MS = 30'000;

    std::string FormatText(std::string_view key, std::span<const platform::FormatArgument> arguments) const;
    const UrlData* FindUrl(ELocaleCode code) const;
    bool CanUpdate(ELocaleCode code) const;

    platform::Task<Texts> Load(std::string localPath, ELocaleCode code) const;
    Texts _TryLoadFromLocalCache(const std::string& path, ELocaleCode code) const;
    platform::Task<Texts> _TryLoadFromBuiltIn(ELocaleCode code) const;
    platform::Task<std::string> ReadBuiltIn(ELocaleCode code) const;
    std::string Decrypt(std::string_view content) const;
    std::string Encrypt(std::string_view text) const;

    void Save(const UrlData& url, const platform::JsonNode& texts) const;
    void WriteFile(const std::string& path, std::string_view text) const;
    void TrySaveBuiltInFile(std::string_view text, ELocaleCode code) const;

    std::string _appName;
    ELocaleCode _currentCode = ELocaleCode::ko;
    ELocaleCode _defaultCode = ELocaleCode::ko;
    int _version = -1;
    platform::JsonNode _localeJson;
    std::vector<ELocaleCode> _supportedCodes;
    std::map<ELocaleCode, UrlData> _urlDatas;
    LocaleBuiltInConfig _builtInConfig;
};
}
