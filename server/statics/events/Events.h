#pragma once

#include "framework/core/time/ServerTime.h"
#include "server/statics/table/Audience.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// An event with its dates, which are those of the server's time zone.
struct Events : StaticRow<Events>
{
    KEY_COLUMN(int, id);
    COLUMN(int, event_id); // The kind of event.
    COLUMN(int, campaign);
    COLUMN(int, enabled);
    COLUMN(int, event_val1); // For the top league, the season.
    COLUMN(int, event_val2);
    COLUMN(int, min_stage);
    COLUMN(int, msg_type);
    COLUMN(std::string, title);
    COLUMN(std::string, msg_name);
    COLUMN(int, limit_per_day);
    COLUMN(std::string, item_ids);
    COLUMN(int, max_count);
    COLUMN(std::string, event_type); // Is "repeat" for a weekly event, whose dates read "monday 10:00:00".
    COLUMN(std::string, event_time);
    COLUMN(std::string, start);
    COLUMN(std::string, end);    // When playing ends.
    COLUMN(std::string, ui_out); // When the icon and the popups go.
    COLUMN(std::string, market);
    COLUMN(std::string, min_ver);
    COLUMN(std::string, max_ver);

    static constexpr std::string_view EMPTY_CONTENT = "null";

    bool CheckAvailability(const Audience& client) const;
    bool isEnabled() const { return enabled != 0; }
    // Also true before its start, below its stage, and with a date that can't be read.
    bool isExpired() const;
    static RowList<Events> GetEnabledEvents();

    // ---- Dates, those of a weekly event in this week
    std::string strStart() const { return Dated(start); }
    std::string strEnd() const { return Dated(end); }
    std::string strUI_Out() const { return Dated(ui_out); }
    // Weeks run from Sunday to Saturday. Empty for what is no weekday and time.
    static std::string GetRTConverToET(std::string_view weekdayAndTime);
    ServerTime StartDateTime() const; // In 1970 if the date can't be read.
    ServerTime EndDateTime() const;
    int GetSeasonNumber() const; // For a start on 2021-03-05 at 14:00 it is 213514.

    // ---- Below zero once it is expired
    platform::TimeSpan GetLeftTime() const;
    platform::TimeSpan GetLeftTimeByEndTime() const;

    // ---- Given by the interface, not used by the game
    bool hasTitle() const { return title != EMPTY_CONTENT; }
    bool hasRewards() const;
    std::string GetTitle() const;
    std::string GetMessage() const;
    platform::TimeSpan GetSpentTime() const;
    platform::TimeSpan GetSpentTime(ServerTime until) const { return until - StartDateTime(); }

private:
    std::string Dated(const std::string& text) const;
};
}
