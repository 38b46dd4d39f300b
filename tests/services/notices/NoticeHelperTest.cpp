/*
 * Checks the notice board: the badge for new notices, the popup that is due once a day, and the
 * list with its banners. The address of the badge's data is put together from the systems table,
 * while the board's rows come from a table that FillBoard completes. Dates are moved by hand or
 * with the server's clock, since what is due depends on them.
 */
#include "services/notices/NoticeHelper.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "tests/services/ScreenTest.h"

using namespace game;
using platform::DateTime;

namespace
{
constexpr double HOUR = 3600;

class NoticeHelperTest : public ScreenTest
{
protected:
    NoticeHelperTest()
    {
        FillTable("systems", "{key: cdn_dev_url, value: \"" + server.Url("") + R"("},
            {key: notice_meta_url, value: "/meta"}, {key: notice_meta_check_interval, value: 24})");
    }

    // Adds to each row what makes it visible to any player, then sets a stage at which the popup
    // may come and a time one hour before the new year.
    void FillBoard(const std::vector<std::string>& rows)
    {
        std::string table;
        for (const std::string& row : rows)
            table += "{" + row +
                     R"(, enabled: 1, market: ALL, include_country: ALL, min_ver: "0.0.0", max_ver: "99.0.0",
                max_lv: 99, start: "2023-12-31 10:00:00", end: "2030-01-01 00:00:00"},)";
        FillTable("notice_data", table);
        ReachStage(2);
        SetLocalServerTime(DateTime(2023, 12, 31, 23, 0));
    }

    NoticeHelper& board = NoticeHelper::Instance();
};
}

TEST_F(NoticeHelperTest, TheBadgeShowsFromANoticesDateUntilTheBoardIsOpened)
{
    RunServerClock();
    const double now = ServerTime::Now().UnixSeconds();
    // Nothing is published yet, and the next answer is no list. Neither failure may start the 24
    // hours, or the third check would be skipped.
    Await(board.CheckNotice());
    Publish("/meta", "<html>");
    Await(board.CheckNotice());
    EXPECT_FALSE(board.IsNewNotice());

    // One notice lies an hour ahead and one an hour back; the 7 is no notice and must not spoil
    // the rest.
    Publish("/meta",
            platform::Format(R"([{{"noti_date": {0}}}, 7, {{"noti_date": {1}}}])", now + HOUR, now - HOUR));
    Await(board.CheckNotice());
    EXPECT_TRUE(board.IsNewNotice()) << "failures don't start the interval";
    board.SetNoticeTimeStamp();

    // The later notice's date has passed by now, but its badge waits for the next check, which is
    // due after 24 hours: not at 23, but at 25.
    clock->Advance(23 * HOUR);
    Await(board.CheckNotice());
    EXPECT_FALSE(board.IsNewNotice());
    clock->Advance(2 * HOUR);
    Await(board.CheckNotice());
    EXPECT_TRUE(board.IsNewNotice());
}

TEST_F(NoticeHelperTest, ThePopupIsDueOnceADayAlsoOverTheEndOfAYear)
{
    FillBoard({"id: 1"});
    EXPECT_TRUE(board.ShowPopup() && board.ShowNewBadge());
    board.SetCheckedTime();
    EXPECT_FALSE(board.ShowPopup() || board.ShowNewBadge());
    // Just over an hour later, but another day. The day's number in the year has fallen from 365
    // to 1, so it cannot be compared alone.
    SetLocalServerTime(DateTime(2024, 1, 1, 0, 1));
    EXPECT_TRUE(board.ShowPopup());
    ReachStage(1);
    EXPECT_FALSE(board.ShowPopup());
}

TEST_F(NoticeHelperTest, TheListArrivesAlsoWhenBannersDoNot)
{
    Loader().Init({});
    FillBoard({R"(id: 1, order: 3, image_url: "/pictures/5")", "id: 2, order: 1",
               R"(id: 3, order: 2, image_url: "/gone")"});
    std::string delivered;
    board.GetNoticeListWithSprite(
        [&](const NoticeHelper::Notices& notices)
        {
            for (const auto& notice : notices)
                delivered += platform::Format("{0}:{1} ", notice->id, notice->BannerSprite.Size().x);
        });
    EXPECT_TRUE(SimpleLoading::IsActive());
    Frames(59, 0.25); // Most of the time for which the lost banner is awaited.
    EXPECT_TRUE(RunUntil([&] { return !delivered.empty(); }));
    // Sorted by order, not by id. The widths show that only notice 1 got its banner; the one
    // without a picture and the one whose picture is missing come with an empty sprite.
    EXPECT_EQ(delivered, "2:0 3:0 1:5 ");
    EXPECT_FALSE(SimpleLoading::IsActive());
}
