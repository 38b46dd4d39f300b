#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/DateTime.h"
#include "platform/data/NamedEnum.h"
#include "xpromo/statics/StaticBase.h"

#include <string>

namespace game::CrossPromotion
{
// A promotion that pays more for a while, and has the badge and the first place of the popup.
struct SpecialOffer final : StaticBase
{
    NAMED_MEMBER_ENUM(EConditionType, int, None, XpromoDone, StageClear);
    NAMED_MEMBER_ENUM(EType, int, Highlight = 1, Link);

    int id = 0;
    int src_app_id = 0;
    int dest_app_id = 0;
    int related_xpromo_id = 0; // below 1 for none
    int condition_type = 0;
    int condition_value = 0; // The promotion that must be complete, or the last stage that sees the offer.
    int type = 0;
    std::string reward_item_ids; // "kind:item:amount"
    std::string reward_key;
    std::string started;
    std::string ended;
    int timer = 0; // 1 counts down to `ended`
    std::string speech_bubble;
    int badge_label = 0;
    std::string banner_url;
    std::string reward_icon;
    std::string app_icon;
    std::string banner_text;
    std::string link_url;
    std::string google_c_ver;
    int google_chk = 0;
    std::string ios_c_ver;
    int ios_chk = 0;

    // On iOS nothing is available. Dates that can't be read count as past.
    bool IsAvailable(platform::DateTime now) const;

    JSON_FIELDS(id, src_app_id, dest_app_id, related_xpromo_id, condition_type, condition_value, type,
                reward_item_ids, reward_key, started, ended, timer, speech_bubble, badge_label, banner_url,
                reward_icon, app_icon, banner_text, link_url, google_c_ver, google_chk, ios_c_ver, ios_chk)
};
}
