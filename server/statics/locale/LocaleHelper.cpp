/*
 * Sets up a LocaleUrl for this game and supplies the cipher for its texts. Configure hands over
 * the folders and both cipher functions before it calls Init. Encryption and decryption fetch the
 * same pass phrase, so what one writes the other can read.
 */
#include "server/statics/locale/LocaleHelper.h"

#include "framework/core/bytes/AES.h"
#include "framework/core/files/PassPhrases.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QELCommon.h"
#include "platform/data/Format.h"
#include "server/statics/locale/LocaleUrl.h"

namespace game
{
namespace
{
constexpr std::string_view APP_TAG = "zq8w";

std::string PassPhrase()
{
    return PassPhrases::Of("statics");
}
}

std::string LocaleHelper::CACHE_PATH()
{
    return platform::Format("{0}/{1}", QELCommon::localSavePath(), CACHE_FOLDER_ID);
}

std::string LocaleHelper::PACKAGE_PATH()
{
    return platform::Format("{0}/{1}", QELCommon::streamingAssetPath(), PACKAGE_FOLDER_ID);
}

void LocaleHelper::Configure(LocaleUrl& locale, EPlatformType platform, bool autoSave)
{
    locale.LocalFolder = CACHE_PATH();
    // With the byte ciphers set and no text ciphers, LocaleUrl works in its CustomBytes style and
    // doesn't use the app tag as a pass phrase.
    locale.CustomEncryptByBytes = EncryptText;
    locale.CustomDecryptByBytes = DecryptText;
    locale.SetBuiltInConfig(ELocaleBuiltInStyle::StreamingAssets, PACKAGE_PATH(), autoSave);
    // A device set to Japanese starts in ko, because ja isn't supported here.
    locale.Init(APP_TAG, QelBuildSettings::Deploy(), platform, {ELocaleCode::ko, ELocaleCode::en},
                ELocaleCode::ko);
}

std::optional<Bytes> LocaleHelper::EncryptText(std::span<const uint8_t> bytes)
{
    return AES::Encrypt(bytes, PassPhrase());
}

std::optional<Bytes> LocaleHelper::DecryptText(std::span<const uint8_t> bytes)
{
    return AES::Decrypt(bytes, PassPhrase());
}

std::optional<std::string> LocaleHelper::LoadFromBytes(std::span<const uint8_t> bytes)
{
    const auto plain = DecryptText(bytes);
    return plain ? std::optional(std::string(AsText(*plain))) : std::nullopt;
}
}
