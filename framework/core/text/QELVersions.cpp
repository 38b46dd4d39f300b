/*
 * Compares dotted version texts, in two ways. CheckVersion and the range and sign tests above it
 * weigh the first three parts into one number, with missing parts as 0. CompareVersion sets the
 * client's own version against a target part by part, and needs three parts on both sides. Both
 * start from Read.
 */
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/device/Log.h"

namespace game
{
namespace
{
struct Version
{
    std::array<int, 3> parts{};
    int count = 0; // How many parts the text has.
};

Version Read(std::string_view text)
{
    Version version;
    // With <= an empty part at the end is counted too: "1.2." has three parts, and an empty text
    // has one. Parts after the third are counted but not kept.
    for (size_t start = 0; start <= text.size(); ++version.count)
    {
        const size_t end = std::min(text.find('.', start), text.size());
        if (version.count < 3)
            version.parts[version.count] = QelExtensionMethod::ToInt(text.substr(start, end - start));
        start = end + 1;
    }
    return version;
}
}

int QELCommon::CheckVersion(std::string_view current, std::string_view target)
{
    const double difference = ChangeVersionToDouble(current) - ChangeVersionToDouble(target);
    return (difference > 0) - (difference < 0);
}

bool QELCommon::CheckEnableVersion(std::string_view current, std::string_view start, std::string_view end)
{
    return CheckVersion(current, start) >= 0 && CheckVersion(current, end) <= 0;
}

// The doubled signs are strict and the single ones include equality: for equal versions ">" holds
// and ">>" doesn't. An unknown sign gives false.
bool QELCommon::CheckEnableVersionWithCheckSign(std::string_view current, std::string_view target,
                                                std::string_view sign)
{
    const int order = CheckVersion(current, target);
    return sign == "*" || (sign == ">>" && order > 0) || (sign == ">" && order >= 0) ||
           (sign == "=" && order == 0) || (sign == "<" && order <= 0) || (sign == "<<" && order < 0);
}

float QELCommon::ChangeVersionToFloat(std::string_view version)
{
    if (!QelExtensionMethod::IsNullOrEmpty(version))
        return static_cast<float>(ChangeVersionToDouble(version));
    platform::Log::Error("버전 정보가 누락됐습니다. 스태틱의 버전 정보가 정상적으로 입력되지 않았습니다!");
    return 0;
}

double QELCommon::ChangeVersionToDouble(std::string_view version)
{
    const auto [major, minor, patch] = Read(version).parts;
    // "1.2.3" becomes 1002003. The order holds while minor and patch stay below 1000, since
    // "1.1000.0" would weigh as much as "2.0.0".
    return major * 1'000'000.0 + minor * 1'000.0 + patch;
}

const std::string& QELCommon::CLIENT_VERSION()
{
    return QelBuildSettings::CLIENT_VERSION();
}

int QELCommon::CompareVersion(std::string_view target)
{
    const Version client = Read(CLIENT_VERSION());
    const Version other = Read(target);
    // A text with fewer than three parts makes the client count as the newer one, whatever the
    // numbers say.
    if (client.count < 3 || other.count < 3)
        return 1;
    return client.parts == other.parts ? 0 : client.parts < other.parts ? -1 : 1;
}
}
