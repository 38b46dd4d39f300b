/*
 * Compares stored times to tell whether the notice board has news, and hands out the rows of the
 * notice table, with their banners if asked. CheckNotice stores the newest date of the served
 * list, and IsNewNotice holds it against the time that SetNoticeTimeStamp left. The popup and its
 * badge go by a separate time, which SetCheckedTime writes. A request for banners keeps its rows
 * and one callback in the object until the loading is through.
 */
#include "services/notices/NoticeHelper.h"

#include "assets/webimage/UrlImageLoader.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/net/HttpClient.h"
#include "platform/scene/Global.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

#include <algorithm>

namespace game
{
using platform::JsonNode;
using platform::Log;
using platform::Task;
using platform::TimeSpan;
using ServerStatics::NoticeData;
using ServerStatics::Systems;

namespace
{
// Each holds milliseconds since 1970.
constexpr Setting<double> NEWEST_NOTICE{"LATEST_NOTICE_CHANGED_TIME"};
constexpr Setting<double> LIST_READ{"NOTICE_CHECKED_TIME"};
constexpr Setting<double> BOARD_OPENED{"NOTICE_TIME_STAMP"};
constexpr Setting<double> POPUP_CHECKED{"POPUP_NOTICE_LATEST_CHECKED_TIME"};

constexpr std::chrono::seconds TIMEOUT{15};

// A time more than a minute ahead of the server counts as 0, as if nothing had been stored. Left
// as it is, it would hold back checks and badges until the server's clock had caught up.
double Stored(const Setting<double>& setting)
{
    constexpr double MINUTE = 60'000;
    const double time = UserConfig::Instance().GetKey(setting);
    // A phone that was ahead wrote it.
    return time > ServerTime::Now().UnixMilliseconds() + MINUTE ? 0 : time;
}

// With an interval of 2 hours, a list read at 10:00 spares the requests until just before 12:00.
// The default of 0 hours makes no past reading recent, so the server is asked again.
bool WasListReadLately()
{
    const TimeSpan interval =
        TimeSpan::FromHours(Systems::GetValue(ESystem::NOTICE_META_CHECK_INTERVAL, 0.0));
    return Stored(LIST_READ) > 0 &&
           Stored(LIST_READ) + interval.TotalMilliseconds() > ServerTime::Now().UnixMilliseconds();
}

// Notices that are dated in the future don't count yet.
double NewestOf(const JsonNode& list, double newest)
{
    // The search starts from the date already stored, so a shorter or older list can't lower it.
    const double now = ServerTime::Now().UnixMilliseconds();
    for (const JsonNode& entry : list.Items())
    {
        // The list counts in seconds and the settings in milliseconds: 1700000000 becomes
        // 1700000000000.
        if (const double date = entry[NoticeHelper::NOTI_DATE_KEY].Double() * 1000; date <= now)
            newest = std::max(newest, date);
    }
    return newest;
}

// The loader is silent about a download that fails.
Task<> LoadBanner(ServerStatics::RowPtr<NoticeData> row, platform::Object& target)
{
    UrlImageLoader& loader = UrlImageLoader::Instance();
    if (row->BannerSprite || row->image_url.empty() || !loader.IsLoaderInited())
        co_return;
    // The signal is shared with the callback, which can outlive this coroutine if the picture
    // comes after the timeout.
    const auto arrived = std::make_shared<platform::Signal>();
    const auto take = [row, arrived](const std::string&, const platform::Texture& texture)
    {
        if (texture)
            row->BannerSprite = platform::Sprite::Whole(texture);
        // Raised for an empty texture too, so that the wait ends at once instead of running its
        // full time.
        arrived->Raise();
    };
    loader.GetImage(row->GetImageUrl(), &target, take);
    // Without the limit, one silent failure would hold up the remaining banners and the caller's
    // callback for good.
    co_await arrived->Wait(TIMEOUT.count());
}
}

NoticeHelper& NoticeHelper::Instance()
{
    static platform::Global<NoticeHelper> instance; // The notices are the same for everybody.
    return *instance;
}

// ---- The badge

Task<> NoticeHelper::CheckNotice()
{
    if (WasListReadLately())
        co_return;
    const std::string url = QELCommon::CdnRootPath() + Systems::GetValue(ESystem::NOTICE_META_URL_SUFFIX);
    const platform::HttpAnswer answer =
        co_await platform::HttpClient::Send(platform::HttpRequest::Get(url, TIMEOUT));
    // An empty body stands for an empty list, so a successful answer without notices still counts
    // as a reading.
    const std::optional<JsonNode> list =
        QelExtensionMethod::IsNullOrEmpty(answer.body) ? JsonNode::Array() : JsonNode::TryParse(answer.body);
    // A failed check stores neither time, so the next call asks again instead of waiting for the
    // interval to pass.
    if (!answer.IsSuccess() || !list || !list->IsArray())
    {
        Log::Warning("[NoticeHelper::CheckNotice] Notice Meta Request Error!! // url = " + url);
        co_return;
    }
    const double newest = NewestOf(*list, Stored(NEWEST_NOTICE));
    Log::Info("[NoticeHelper::CheckNotice] _latestChangedTime = " + platform::NumberText(newest));
    UserConfig::Instance().SetKey(NEWEST_NOTICE, newest);
    UserConfig::Instance().SetKey(LIST_READ, ServerTime::Now().UnixMilliseconds());
}

void NoticeHelper::SetNoticeTimeStamp()
{
    UserConfig::Instance().SetKey(BOARD_OPENED, ServerTime::Now().UnixMilliseconds());
}

bool NoticeHelper::IsNewNotice() const
{
    return Stored(NEWEST_NOTICE) > Stored(BOARD_OPENED);
}

// ---- The table

NoticeHelper::Notices NoticeHelper::GetNoticeList() const
{
    Notices notices =
        Statics::Instance().notice_data.Where([](const NoticeData& row) { return row.IsAvailable(); });
    // Rows with the same order keep their places from the table.
    std::ranges::stable_sort(notices, {}, [](const auto& row) { return row->order; });
    return notices;
}

bool NoticeHelper::IsEnabled() const
{
    return !Statics::Instance().IsiOSReviewMode() && !GetNoticeList().empty();
}

bool NoticeHelper::ShowPopup() const
{
    const ServerTime checked = ServerTime::FromUnixMilliseconds(Stored(POPUP_CHECKED));
    // Checked yesterday at 23:50, it is due again after midnight; checked today at 00:10, it
    // isn't. The day is that of the server's clock, not 24 hours.
    return IsEnabled() && ServerTime::Now().Midnight() > checked &&
           ServerModel::Instance().currentStage() > 1;
}

void NoticeHelper::SetCheckedTime()
{
    UserConfig::Instance().SetKey(POPUP_CHECKED, ServerTime::Now().UnixMilliseconds());
}

bool NoticeHelper::ShowNewBadge() const
{
    const auto isNew = [](const auto& row)
    {
        // A start that can't be read doesn't make a row new.
        const auto start = ServerTime::ParseUtc(row->start);
        return start && start->UnixMilliseconds() > Stored(POPUP_CHECKED);
    };
    return std::ranges::any_of(GetNoticeList(), isNew);
}

std::string NoticeHelper::GetNoticeUrl(int id, std::string_view campaign) const
{
    const auto row = Statics::Instance().notice_data.First(
        [campaign](const NoticeData& notice) { return notice.campaign == campaign && notice.IsAvailable(); });
    return row ? row->GetUrl() : "";
}

void NoticeHelper::GetNoticeListWithSprite(const Callback& callback)
{
    _noticeDataList = GetNoticeList();
    // This also holds for an empty list, which is therefore answered at once and without the
    // overlay. The callback gets a copy, so it may call Clear while it reads the rows.
    if (std::ranges::all_of(_noticeDataList,
                            [](const auto& row) { return static_cast<bool>(row->BannerSprite); }))
        callback(Notices(_noticeDataList));
    else
        Co_DownloadBanner(callback);
}

Task<> NoticeHelper::Co_DownloadBanner(Callback callback)
{
    // Kept in the object so that ClearCallback can withdraw it while the banners load. The rows
    // are copied for the same reason: Clear may empty the member in the middle of the loop.
    _callback = std::move(callback);
    const Notices notices = _noticeDataList;
    constexpr std::string_view OVERLAY = "NOTICE_BANNERS";
    const platform::Ref<SimpleLoading> overlay = &SimpleLoading::ShowByKey(OVERLAY);
    for (const auto& row : notices)
    {
        // If the overlay goes away, the remaining banners are skipped, but the callback still gets
        // all the rows.
        if (overlay)
            co_await LoadBanner(row, overlay->GetObject());
    }
    SimpleLoading::Hide(OVERLAY);
    // Taken out before Clear, which would drop it, and called last. That way a callback that asks
    // for banners again doesn't have its new request wiped.
    const Callback waiting = _callback;
    Clear();
    if (waiting)
        waiting(notices);
}

void NoticeHelper::Clear()
{
    _noticeDataList.clear();
    ClearCallback();
}
}
