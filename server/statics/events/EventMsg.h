/*
 * Declares the columns of an event's mail, keyed by the event's id and not by an id of its own.
 */
#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// The mail that goes with an event.
struct EventMsg : StaticRow<EventMsg>
{
    KEY_COLUMN(int, event_id);
    COLUMN(int, expiry_hour);
    COLUMN(int, expiry_date);
    COLUMN(std::string, end_date);
    COLUMN(int, msg_template);
    COLUMN(std::string, msg);
    COLUMN(std::string, btn1);
    COLUMN(std::string, item_ids);
    COLUMN(std::string, agreement);
};
}
