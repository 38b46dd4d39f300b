#pragma once

#include "platform/time/Routine.h"
#include "platform/time/Task.h"
#include "server/statics/service/NoticeData.h"
#include "server/statics/table/Rows.h"

#include <functional>

namespace game
{
// The notice board, a web page behind the settings: whether it has news, and its banners.
class NoticeHelper
{
public:
    static constexpr std::string_view NOTI_DATE_KEY = "noti_date";
    using Notices = ServerStatics::RowList<ServerStatics::NoticeData>;
    using Callback = std::function<void(const Notices& notices)>;

    static NoticeHelper& Instance();

    // Asks the content server for the newest notice's date, unless it has lately. It never fails.
    platform::Task<> CheckNotice();
    void SetNoticeTimeStamp(); // Called when the player has opened the board.

    // ---- Given by the interface, not used by the game
    bool IsNewNotice() const;

    // The table notice_data.
    Notices GetNoticeList() const; // Those available now, in their order.
    bool IsEnabled() const;
    bool ShowPopup() const; // Whether it is due today.
    void SetCheckedTime();
    bool ShowNewBadge() const; // Whether one has begun since SetCheckedTime.
    std::string GetNoticeUrl(int id, std::string_view campaign) const;

    // Loads the missing banners first, behind the loading overlay. One that can't be had stays none.
    void GetNoticeListWithSprite(const Callback& callback);
    void Clear();
    void ClearCallback() { _callback = {}; }

private:
    platform::Task<> Co_DownloadBanner(Callback callback);

    Notices _noticeDataList;
    Callback _callback;
};
}
