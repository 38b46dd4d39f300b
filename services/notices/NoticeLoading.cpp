// The notice file, who sees what of it, and its pictures.
#include "framework/core/files/UserConfig.h"
#include "platform/data/Files.h"
#include "platform/data/Preferences.h"
#include "platform/device/Log.h"
#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/Guard.h"
#include "services/MakerSettings.h"
#include "services/notices/BasePopupPublicNotification.h"
#include "services/notices/BasePublicNotificationManager.h"
#include "services/notices/PublicNotificationImageData.h"

#include <algorithm>

namespace game
{
using platform::DateTime;
using platform::JsonNode;
using platform::Preferences;
using platform::Routine;
using platform::Sprite;
using QELYAD::EWebRequestHeaderType;

namespace
{
constexpr std::string_view VERSION_KEY = "PUBLIC_NOTIFICATION_VERSION";
constexpr std::string_view DATA_KEY = "PUBLIC_NOTIFICATION_DATA";
constexpr std::string_view HIDDEN_KEY = "PUBLIC_NOTIFICATION_UNVISIBLE_TODAY";
// Stands both for nothing stored and for a version file without "updated". The two compare equal,
// so no data file is fetched then.
constexpr const char* NO_VERSION = "0";

// What one player hides for the day, the next has yet to see.
std::string OwnHiddenKey()
{
    return UserConfig::Instance().NamesOf(HIDDEN_KEY).front();
}

// For "version", DEV gives /version_dev.json and STAGE /version_stage.json. Every other level,
// UNKNOWN included, gives the plain /version.json.
std::string UrlOf(const std::string& file, QELYAD::EDeploy deploy)
{
    const char* level = deploy == QELYAD::EDeploy::DEV     ? "_dev"
                        : deploy == QELYAD::EDeploy::STAGE ? "_stage"
                                                           : "";
    return MakerSettings::Instance().noticeHost + "/" + file + level + ".json";
}

// No text, text that can't be parsed and JSON that isn't an object all come out as none, so
// callers need a single check.
std::optional<JsonNode> ObjectIn(const std::optional<std::string>& text)
{
    std::optional<JsonNode> node = text ? JsonNode::TryParse(*text) : std::nullopt;
    return node && node->IsObject() ? node : std::nullopt;
}

// Of two with one id, the first stays.
template <class Record>
void ReadRecords(const JsonNode& table, platform::OrderedMap<int, Record>& records)
{
    for (const JsonNode& node : table["data"].Items())
    {
        // Built before the checks because the id that they look for is read by the record itself.
        const Record record(node);
        if (node.IsObject() && !records.Contains(record.id))
            records.Set(record.id, record);
    }
}

// Without file contents the picture is empty, and so is the sprite; callers test for that. At 100
// pixels per unit, a picture 300 pixels wide measures 3 units.
Sprite CreateSprite(const std::optional<std::string>& file)
{
    constexpr float PIXELS_PER_UNIT = 100;
    const platform::Texture texture(file ? platform::Image::Decode(*file, platform::Image::WEB_PIXELS)
                                         : platform::Image());
    return texture ? Sprite::Whole(texture, {0.5f, 0.5f}, PIXELS_PER_UNIT) : Sprite();
}
}

// Has to come before LoadData, since it empties the records, and before Reset, which calls the
// clock given here without checking for it.
void BasePublicNotificationManager::Initialize(NowFunc now, PromotionCheck isAvailableXpromo,
                                               Opener openXpromo)
{
    ClearData();
    _now = std::move(now);
    _isAvailableXpromo = std::move(isAvailableXpromo);
    _openXpromo = std::move(openXpromo);
    platform::Log::Info("[PublicNotification] Version: " + std::string(Version));
}

// The stored file and the entries hidden for today are left alone; only what was read or queued
// from the file goes.
void BasePublicNotificationManager::ClearData()
{
    _notices.Clear();
    _queue.clear();
    _apps.Clear();
    _appsOfMarket.clear();
}

void BasePublicNotificationManager::Log(std::string_view text) const
{
    if (logEnable)
        platform::Log::Info(text);
}

// ---- The file

void BasePublicNotificationManager::LoadData(const Done& done, QELYAD::EDeploy deploy, int timeoutSeconds)
{
    // Ends an earlier load or a running sequence first, so that two routines don't fill or empty
    // the same records.
    StopRoutines();
    if (_popup) // It belongs to a start-up that was given up.
        _popup->GetObject().Destroy();
    // These entries are read nowhere else, so they stay those of the player at the time of the
    // load. Reset needs them for its choice.
    LoadTodayVisibleIgnoreNode();
    StartRoutine(CoLoadData(done, deploy, timeoutSeconds));
}

Routine BasePublicNotificationManager::CoLoadData(Done done, QELYAD::EDeploy deploy, int timeoutSeconds)
{
    // Cleared before the download, so a load that fails leaves empty lists and not those of the
    // load before.
    ClearData();
    // An exception ends up in the log and not in the caller: `done` comes after the block, so
    // whoever waits for the load goes on without notices.
    try
    {
        co_await CoUpdateAndRead(deploy, timeoutSeconds);
    }
    catch (const std::exception&)
    {
        platform::Log::Exception("BasePublicNotificationManager::CoLoadData");
    }
    if (done)
        done();
}

// Fetches the small version file first and the data file only if the version has changed. Both new
// and kept data are then read from the preferences, so they take the same path.
Routine BasePublicNotificationManager::CoUpdateAndRead(QELYAD::EDeploy deploy, int timeoutSeconds)
{
    Log("[PublicNotificationManager:CoLoadData] 버전 JSON 다운로드");
    std::optional<std::string> text;
    co_await CoDownloadData(text, UrlOf("version", deploy), timeoutSeconds, EWebRequestHeaderType::JSON);
    const std::optional<JsonNode> versionFile = ObjectIn(text);
    // Without a valid version file the stored data isn't read either, and the lists stay empty.
    if (!versionFile)
    {
        platform::Log::Error(text ? "[public notification] version text is null or empty!"
                                  : "[BasePublicNotificationManager] Failed to download version text.");
        co_return;
    }

    const std::string version = versionFile->Has("updated") ? (*versionFile)["updated"].Text() : NO_VERSION;
    // Any difference counts, not just a higher version: with "12" stored, a served "11" fetches
    // the data too. That lets the server go back to older data.
    if (version != Preferences::Current().Text(VERSION_KEY, NO_VERSION))
    {
        Log("[PublicNotificationManager:CoLoadData] 데이터 JSON 다운로드");
        // Emptied because a download without an answer leaves it untouched; the version file would
        // then pass the check below as the data.
        text.reset();
        co_await CoDownloadData(text, UrlOf("static", deploy), timeoutSeconds, EWebRequestHeaderType::JSON);
        if (!ObjectIn(text))
        {
            platform::Log::Error("[public notification] public notification data text is null or empty!");
            co_return;
        }
        // Stored only once the text has proved to be an object, and together with its version.
        // After a bad download the old pair stays, so the next load tries again.
        Preferences::Current().Set(DATA_KEY, *text);
        Preferences::Current().Set(VERSION_KEY, version);
        Preferences::Current().Save();
    }
    ReadStoredFile();
}

void BasePublicNotificationManager::ReadStoredFile()
{
    Log("[PublicNotificationManager:CoLoadData] 저장된 JSON 로드");
    const JsonNode file = ObjectIn(Preferences::Current().Text(DATA_KEY)).value_or(JsonNode());
    ReadRecords(file["notification"], _notices);
    ReadRecords(file["app_data"], _apps);
}

// ---- Hidden for today

void BasePublicNotificationManager::LoadTodayVisibleIgnoreNode()
{
    _hiddenToday = ObjectIn(Preferences::Current().Text(OwnHiddenKey())).value_or(JsonNode::Object());
}

// Hiding a notice again replaces its earlier time. The entry is saved at once, so it outlasts a
// restart, but a queue that is already built doesn't change.
void BasePublicNotificationManager::SetIgnoreVisibleToday(int id)
{
    if (!_now)
        return platform::Log::Error("[PublicNotificationManager.SetIgnoreVisibleToday] Not initialized.");
    _hiddenToday.Set(std::to_string(id), _now().ToText());
    Preferences::Current().Set(OwnHiddenKey(), _hiddenToday.ToText());
    Preferences::Current().Save();
}

bool BasePublicNotificationManager::IsPublicNotificationVisible(int id, const DateTime& now) const
{
    // The calendar date decides, not the hours passed: hidden on 5 March at 23:50, a notice is
    // back on 6 March at 00:00. One that was never hidden, or whose time can't be read, counts as
    // hidden at the earliest date and is visible.
    const std::optional<DateTime> hidden = DateTime::Parse(_hiddenToday[std::to_string(id)].Text());
    return hidden.value_or(DateTime::MIN).Date() < now.Date();
}

// ---- The queue

void BasePublicNotificationManager::Reset(const NoticeAudience& audience)
{
    // A player without a tier is given as one empty text. With no tiers at all, the market and the
    // queue of the last Reset stay as they were.
    if (audience.tiers.empty())
        return platform::Log::Error("[PublicNotificationManager.Reset] Tiers is null or empty.");
    _market = audience.market;
    // Taken once, so that all notices are judged by the same moment even if midnight passes during
    // the loop.
    const DateTime now = _now();
    _queue.clear();
    for (const auto& [id, notice] : _notices)
    {
        // The queue gets copies. Showing takes them off one by one while _notices stays whole, so
        // a later Reset can queue them again.
        if (notice.IsMeantFor(audience, now) && IsPublicNotificationVisible(id, now))
            _queue.push_back(notice);
    }
    std::ranges::stable_sort(_queue, {}, &PublicNotificationData::order);

    // CoOpenAppOrMarket relies on this list holding apps of one market only.
    _appsOfMarket.clear();
    for (const auto& [id, app] : _apps)
    {
        if (app.market == _market)
            _appsOfMarket.push_back(app);
    }
}

const PublicNotificationData* BasePublicNotificationManager::PickPublicNotificationData() const
{
    // The pointer leads into the queue and is good only until that notice is taken off or the
    // queue is cleared.
    return _queue.empty() ? nullptr : &_queue.front();
}

void BasePublicNotificationManager::NextPublicNotificaionData()
{
    if (!_queue.empty())
        _queue.pop_front();
}

const PublicNotificationAppData* BasePublicNotificationManager::GetAppData(int appId) const
{
    // Finds nothing before the first Reset. Records are kept by id, so app_id may occur more than
    // once; the first one is given.
    const auto found = std::ranges::find(_appsOfMarket, appId, &PublicNotificationAppData::app_id);
    return found == _appsOfMarket.end() ? nullptr : &*found;
}

// ---- Pictures. A cache that can't be read or written costs a download, not the picture.

void BasePublicNotificationManager::GetImage(const ImageLoaded& inCallback, int id, int timeoutSeconds)
{
    if (!inCallback)
        throw std::invalid_argument("[PublicNotificationManager:GetImage] inCallback is null.");
    // An unknown id is still answered, with an empty sprite, so the caller doesn't wait in vain.
    const PublicNotificationData* notice = _notices.Find(id);
    if (!notice)
        return inCallback({});

    const PublicNotificationImageData image{id, notice->viewUrl};
    Sprite cached;
    const auto readCache = [&]
    {
        image.EnterInIndex();
        cached = CreateSprite(platform::Files::Read(image.cachedFilePath()));
    };
    platform::Guarded(*this, "GetImage", readCache);
    // A cached picture reaches the callback before GetImage returns; callers must be ready for
    // that.
    if (cached)
        return inCallback(cached);
    _imageDownload.Stop();
    // Address and path are passed as copies because `image` is gone once this method returns, long
    // before the download ends.
    _imageDownload =
        StartRoutine(CoDownloadImage(inCallback, image.imageUrl, image.cachedFilePath(), timeoutSeconds));
}

Routine BasePublicNotificationManager::CoDownloadImage(ImageLoaded callback, std::string url,
                                                       std::string path, int timeoutSeconds)
{
    std::optional<std::string> file;
    co_await CoDownloadData(file, url, timeoutSeconds, EWebRequestHeaderType::IMAGE);
    // Decoded before it is stored, so a file that yields no picture doesn't get into the cache.
    // The callback is told either way, with an empty sprite after a failure.
    const Sprite sprite = CreateSprite(file);
    if (sprite)
        platform::Guarded(*this, "CoDownloadImage", [&] { platform::Files::Write(path, *file); });
    callback(sprite);
}
}
