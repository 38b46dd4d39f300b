#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// What all mails of one type have in common.
struct Message : StaticRow<Message>
{
    KEY_COLUMN(int, id); // The mail's type.
    COLUMN(int, type);
    COLUMN(std::string, msg);       // A locale key.
    COLUMN(std::string, popup_msg); // Locale key of what is said on receiving it.
    COLUMN(std::string, item_ids);
    COLUMN(int, expiry_date); // Days after it was sent. Below 1 it never expires.
    COLUMN(std::string, icon_img);
    COLUMN(int, bg_img);
    COLUMN(std::string, btn); // One of the actions below.
    COLUMN(int, btn_img);

    static constexpr std::string_view BA_ACCEPT = "BTN_ACCEPT";
    static constexpr std::string_view BA_AD_WATCH = "BT_AD_WATCH";
    static constexpr std::string_view BA_FAMILY_MOVE = "BT_FAMILY_MOVE";
    static constexpr std::string_view BA_ACCEPT_POPUP = "BTN_ACCEPT_POPUP";
    static constexpr std::string_view BA_UPDATE = "BTN_UPDATE";
};

namespace EMailFragment
{
constexpr std::string_view USER_NAME = "{user_name}";
}
}
