#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/DateTime.h"
#include "platform/data/NamedEnum.h"
#include "xpromo/statics/StaticBase.h"

#include <set>
#include <string>
#include <vector>

namespace game::CrossPromotion
{
// What the player has to do in the promoted app. NONE in a question means any.
NAMED_ENUM(RequiredKey, int, NONE = -1, install, goal_stage, play_count, app_link, MAX);

// A promotion of one app (the destination) inside another (the source), which pays the reward.
struct Xpromo final : StaticBase
{
    int id = 0;
    std::string name;
    std::string desc;
    int src_app_id = 0;
    int dest_app_id = 0;
    std::string src_description_2; // Keys of the text that tells of the reward, in either app.
    std::string dest_description_2;
    int expire_time = 0;
    int expire_day = 0; // Above 0 for a daily promotion.
    std::string reward_key;
    std::string reward_value;
    std::string rqre_key; // The name of a RequiredKey.
    int rqre_value = 0;
    int enabled = 0;
    std::string reward_icon;
    std::string banner_url;
    std::string banner_text;
    std::string banner_btn;
    std::string started;
    std::string ended;
    std::string google_c_ver;
    int google_chk = 0;
    std::string ios_c_ver;
    int ios_chk = 0;
    std::string dest_ios_c_ver;
    int dest_ios_chk = 0;
    std::string dest_google_c_ver;
    int dest_google_chk = 0;
    std::string tiers; // "PU,NPU"; empty for everyone

    // Stands for an app that has no promotion: its texts, and a time that never comes.
    static RowPtr<Xpromo> CreateEmptyXpromo(const Xpromo& reference);

    void PostParse() override;
    bool Enabled() const { return enabled == 1; }
    bool IsDailyXpromo() const { return expire_day > 0; }
    RequiredKey GetRequiredKey() const { return _requiredKey; }

    // Whether it is open between these apps. This app must be one of them.
    bool IsAvailable(int srcAppId, int destAppId, RequiredKey requiredKey, platform::DateTime now,
                     const std::vector<std::string>& playerTiers) const;
    // Dates that can't be read count as past.
    bool IsAvailableDate(platform::DateTime now) const;
    bool IsAvailableTiers(const std::vector<std::string>& playerTiers) const;
    // Whether the version of this build fits the promotion, on its source's side or its destination's.
    bool IsAvailableSrcVersion() const;
    bool IsAvailableDestVersion() const;

    JSON_FIELDS(id, name, desc, src_app_id, dest_app_id, src_description_2, dest_description_2, expire_time,
                expire_day, reward_key, reward_value, rqre_key, rqre_value, enabled, reward_icon, banner_url,
                banner_text, banner_btn, started, ended, google_c_ver, google_chk, ios_c_ver, ios_chk,
                dest_ios_c_ver, dest_ios_chk, dest_google_c_ver, dest_google_chk, tiers)

private:
    std::set<std::string> _tiers;
    RequiredKey _requiredKey = RequiredKey::NONE;
};
}
