/*
 * Picks the passphrase for a file name: a setting of the build that isn't empty wins, and
 * otherwise one random secret from the local save folder serves. That fallback ignores the name,
 * so all names without a setting share it.
 */
#include "framework/core/files/PassPhrases.h"

#include "framework/core/files/PathManager.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "platform/data/Codecs.h"
#include "platform/data/Files.h"

#include <openssl/rand.h>

#include <stdexcept>

namespace game
{
namespace
{
std::string NewSecret()
{
    uint8_t bytes[24]; // 32 characters of Base64, the length of a cipher's key
    if (RAND_bytes(bytes, sizeof bytes) != 1)
        throw std::runtime_error("The system gives no random bytes");
    return platform::EncodeBase64({reinterpret_cast<const char*>(bytes), sizeof bytes});
}

std::string DeviceSecret()
{
    const std::string path = PathManager::localSavePath() + "/device.secret";
    // An empty file counts as no secret and is overwritten with a new one.
    if (auto known = platform::Files::Read(path); known && !known->empty())
        return std::move(*known);
    std::string secret = NewSecret();
    // Comes before the return, so that nothing is locked with a secret that couldn't be stored.
    platform::Files::Write(path, secret, platform::Files::Access::OWNER);
    return secret;
}
}

std::string PassPhrases::Of(std::string_view name)
{
    const auto& settings = QelBuildSettings::Instance().passPhrases;
    const auto setting = settings.find(name);
    return setting == settings.end() || setting->second.empty() ? DeviceSecret() : setting->second;
}
}
