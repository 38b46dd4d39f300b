#pragma once

#include "framework/core/collections/Hashtable.h"
#include "platform/data/DateTime.h"

#include <any>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Versions, dates, paths, Korean particles and other small common things.
namespace game::QELCommon
{
// ---- Versions: three whole numbers with dots between them; what is missing or unreadable is 0
// 1 if the current one is higher, else 0 or -1
int CheckVersion(std::string_view current, std::string_view target);
// 2.5.1 as 2005001, for comparing ranges. A missing version is an error in the log and 0.
float ChangeVersionToFloat(std::string_view version);
double ChangeVersionToDouble(std::string_view version);
const std::string& CLIENT_VERSION();
// The client's own version against the target, number by number: -1 when the client is older.
// Unlike CheckVersion, 1 when either of them has fewer than three numbers.
int CompareVersion(std::string_view target);

// ---- Dates
constexpr platform::DateTime Time1970 = platform::DateTime::UNIX_EPOCH;
inline const platform::DateTime Time1970Utc = Time1970.WithKind(platform::DateTime::Kind::UTC);
constexpr int timeZone = 9; // The hours from UTC to local time: Korea's, wherever the phone is.

// ---- Paths and the names that stand for the phone's system
constexpr std::string_view osKey = "aos";
constexpr std::string_view AssetBundleOSKey = osKey;
constexpr std::string_view serverOsKey = "a";
constexpr int32_t notchScreenType = 0;
constexpr bool IsNotchScreen = false;
constexpr bool isEnoughMaxCache = true;
std::string localSavePath();
std::string streamingAssetPath();
std::string AssetBundleRootPath();
std::string CdnRootPath();
const std::string& DeviceUniqueIdentifier();
void SetDeviceUniqueIdentifier(std::string id);

// ---- Korean
bool IsHangulSyllable(char32_t character);
bool IsKorean(char32_t character); // True for a syllable or a single letter.

// ---- Tables and texts
HashtablePtr HashOf(std::vector<std::any> keysAndValues);
// Hash("from", userId, "blockType", 3): the parameters of a popup or an observed event.
template <class... T>
HashtablePtr Hash(T&&... keysAndValues)
{
    return HashOf({Hashtable::Box(std::forward<T>(keysAndValues))...});
}
std::string ListToString(const std::vector<std::string>& texts); // Separated by commas.

// ---- Given by the interface, not used by the game
bool CheckEnableVersion(std::string_view current, std::string_view start, std::string_view end);
// Signs: "*" any, ">>" above the target, ">" at least, "=" equal, "<" at most, "<<" below.
bool CheckEnableVersionWithCheckSign(std::string_view current, std::string_view target,
                                     std::string_view sign);

// Each text is parsed once and then remembered. Throws for what is no date.
platform::DateTime GetParseDate(const std::string& text);
// Whether the first "05:00" (say) after the latest time has come.
bool PassedResetTime(const platform::DateTime& current, const platform::DateTime& latest,
                     std::string_view resetTime);
bool CheckEnableDate(const platform::DateTime& current, const platform::DateTime& start,
                     const platform::DateTime& end);
platform::DateTime ConvertToLocalTime(const platform::DateTime& utcTime);
platform::DateTime ConvertToUTCTime(const platform::DateTime& localTime);

std::string streamingAssetBundlePath();
std::string cdnAssetbundlePath();
std::string LocalDataAssetbundlePath();
bool HasFinalConsonant(char32_t syllable);
bool IsValidCharacter(int code); // True for ASCII and any Korean.
// The form of a particle that fits the word before it: after "사과", "을" becomes "를".
std::string Josa(std::string_view word, std::string_view particle);
std::string GetJosa(std::string_view particle, bool hasFinalConsonant);

template <class T>
void Swap(T& a, T& b)
{
    std::swap(a, b);
}
// Lengths of both count UTF-16 units.
std::string Truncate(std::string_view text, int start, int length);
std::string StringCut(std::string_view text, int limit, std::string_view replacement);
// The first "type:item:count" anywhere in the text; false and zeros when there is none.
bool ExtractItemID(std::string_view text, int32_t& type, int32_t& item, int64_t& count);
// "₩1,200" as "₩" and "1,200".
void SeperatePriceString(std::string_view price, std::string& symbol, std::string& number, bool& symbolFirst);
}
