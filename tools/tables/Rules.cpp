/*
 * Holds, as constant data, what the cells, rows and settings of the game's tables have to fulfil.
 * Small builders make a Rule, named constants keep the rules that come back often, and the arrays
 * bind them to columns and settings by name. Two more arrays say which cells tell rows apart and
 * which rows must exist. The functions at the end lend the arrays out as spans, which stay valid
 * as long as the program runs. No table is read here: only the predicates look at a cell's text,
 * and they are reached through the `knows` pointer of a WORDS rule.
 */
#include "tools/tables/Rules.h"

#include "framework/core/news/EObserverEventKey.h"
#include "framework/core/settings/BuildEnums.h"
#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "server/statics/service/Message.h"
#include "server/statics/story/EpisodeCutscene.h"
#include "versus/league/RoyalTalent.h"

#include <algorithm>

namespace tables
{
using Kind = Rule::Kind;

namespace
{
// Both bounds belong to the range: Number(0) takes 0 to INT32_MAX, Number(1, 5) takes 1 to 5. As
// isNeeded is set, an empty cell doesn't pass for 0.
constexpr Rule Number(int least, int most = INT32_MAX)
{
    return {.kind = Kind::NUMBER, .number = least, .most = most, .isNeeded = true};
}

// `number` is a count here and no bound: Numbers(3) fits "3:3:3" but not "3:3". `most` keeps its
// default, which has no meaning for this kind.
constexpr Rule Numbers(int count)
{
    return {.kind = Kind::NUMBERS, .number = count, .isNeeded = true};
}

// Carries the count as Numbers does; the kind of its own adds a demand on the values. With
// Weights(2), "0:5" leaves something to draw, "0:0" doesn't.
constexpr Rule Weights(int count)
{
    return {.kind = Kind::WEIGHTS, .number = count, .isNeeded = true};
}

// isNeeded stays false, so the cell may be empty. `table` is a view, so the name has to outlive
// the rule, as a literal does.
constexpr Rule RowsOf(std::string_view table)
{
    return {.kind = Kind::ROWS, .table = table};
}

// Takes an enumerator by its name or by a number. The test is whether a number could be read, not
// what it is, so "0" passes too, and a number isn't compared with the values of the enum.
template <class Enum>
bool IsNamed(std::string_view word)
{
    return platform::EnumValue<Enum>(word) || platform::ParseNumber<int>(word);
}

// Upper and lower case make no difference: "ALL" passes as "all", and "Google" is looked up as
// "google".
bool IsMarket(std::string_view word)
{
    return platform::EqualsNoCase(word, "all") || platform::EqualsNoCase(word, NO_MARKET) ||
           platform::EnumValue<game::EMarket>(platform::ToLower(word));
}

// Compares the whole word, case included. An action that mails shall use has to be added to this
// list as well, or its word stays unknown to the rule of the "btn" column.
bool IsActionOfMail(std::string_view word)
{
    using game::ServerStatics::Message;
    constexpr std::string_view ACTIONS[] = {Message::BA_ACCEPT, Message::BA_ACCEPT_POPUP,
                                            Message::BA_AD_WATCH, Message::BA_FAMILY_MOVE,
                                            Message::BA_UPDATE};
    return std::ranges::find(ACTIONS, word) != std::end(ACTIONS);
}

// `knows` has to be a plain function, such as IsMarket or one instance of IsNamed, because a
// constexpr Rule keeps only its pointer. The predicates compare their whole argument, so they
// expect one word at a time, already split at the commas.
constexpr Rule Words(bool (*knows)(std::string_view), bool isNeeded = true)
{
    return {.kind = Kind::WORDS, .knows = knows, .isNeeded = isNeeded};
}

// Demands nothing. In the lists of settings it still has a use: it makes a key known whose value
// has no fixed form.
constexpr Rule ANY{};
// Also serves for switches and for times that may be 0.
constexpr Rule COUNT = Number(0);
// For values where 0 would make no sense, such as a price or a maximum.
constexpr Rule ONE_AT_LEAST = Number(1);
// Sets no bounds, so those of Rule hold: 0 is the least, and parts such as "1.5" are welcome.
constexpr Rule HOURS{.kind = Kind::DECIMAL, .isNeeded = true};
constexpr Rule DATE{.kind = Kind::DATE, .isNeeded = true};
// Differs from DATE only in that the cell may stay empty; what does stand there still has to be a
// date.
constexpr Rule DATE_OR_NONE{.kind = Kind::DATE};
constexpr Rule VERSION{.kind = Kind::VERSION, .isNeeded = true};
constexpr Rule ADDRESS{.kind = Kind::ADDRESS, .isNeeded = true};
// Not needed, so an empty cell is as good as "-". CheckShop is stricter where goods are paid for.
constexpr Rule GOODS{.kind = Kind::GOODS};
constexpr Rule TEXT_KEY{.kind = Kind::TEXT_KEY};
constexpr Rule COUNTED{.kind = Kind::COUNTED};

// A column that isn't listed has no rule beyond the type that its Schema gives it. Names are
// compared as text, so a column renamed in the game's row has to be renamed here too. The blank in
// "family_policy_url " has to stay: TableBook trims names only to find a column and stores the
// cell under the untrimmed name. The fourth value limits a rule to one row: in "age_gate" only
// MAX_AGE has to be 99 or more, while other rows of "value" are free.
constexpr ColumnRule COLUMNS[] = {
    {"advertisement", "item_ids", GOODS},
    {"attend_reward_s2", "card_item_ids", GOODS},
    {"chat_msg", "item_ids1", GOODS},
    {"chat_msg", "item_ids2", GOODS},
    {"event_reward", "reward_items1", GOODS},
    {"family_level", "attend_reward", GOODS},
    {"family_level", "donation_reward", GOODS},
    {"family_ranking_reward", "item_ids", GOODS},
    {"family_shop", "cost", GOODS},
    {"family_shop", "item_ids", GOODS},
    {"item", "value", GOODS},
    {"item_package", "item_ids", GOODS},
    {"item_package", "family_item_ids", GOODS},
    {"message", "item_ids", GOODS},
    {"tutorial", "item_ids", GOODS},

    {"events", "start", DATE},
    {"events", "end", DATE},
    {"events", "ui_out", DATE},
    {"events", "event_time", COUNT},
    {"payment", "max_pay_count_updated", DATE_OR_NONE},

    {"events", "min_ver", VERSION},
    {"events", "max_ver", VERSION},
    {"episode", "version", VERSION},

    {"settings_info", "terms_of_service", ADDRESS},
    {"settings_info", "privacy_policy", ADDRESS},
    {"settings_info", "family_policy_url ", ADDRESS}, // The server's key ends with a blank.
    {"settings_info", "customer_service_url", ADDRESS},

    {"events", "market", Words(IsMarket)},
    {"payment", "market", Words(IsMarket)},
    {"home_icon", "type", Words(IsNamed<game::ESideUIType>)},
    {"message", "btn", Words(IsActionOfMail)},
    {"episode_cutscene", "face", Words(IsNamed<game::ServerStatics::EpisodeCutscene::EFace>, false)},

    {"payment", "price", ONE_AT_LEAST},
    {"payment", "won", ONE_AT_LEAST},
    {"payment", "item_package_id", RowsOf("item_package")},
    {"pocket", "item_id", RowsOf("item")},
    {"family_shop_slot_data", "item_pocket", RowsOf("family_shop")},
    {"family_shop_slot_data", "cost_type_rate", Weights(2)},
    {"advertisement_tier", "payment_amount", Numbers(2)},
    {"age_gate", "value", Number(99), "MAX_AGE"}, // Who is older can only close the age gate.

    {"family_shop_slot_data", "id", COUNTED},
    {"family_level", "level", COUNTED},
    {"ai_profile", "id", COUNTED},

    {"chat_msg", "msg", TEXT_KEY},
    {"episode", "episode_name", TEXT_KEY},
    {"episode", "content", TEXT_KEY},
    {"episode", "tag", TEXT_KEY},
    {"episode_comment", "main_text", TEXT_KEY},
    {"episode_cutscene", "desc", TEXT_KEY},
    {"error_msgs", "msg", TEXT_KEY},
    {"item", "name", TEXT_KEY},
    {"item", "desc", TEXT_KEY},
    {"item_package", "name", TEXT_KEY},
    {"message", "msg", TEXT_KEY},
    {"message", "popup_msg", TEXT_KEY},
    {"payment", "name", TEXT_KEY},
    {"pocket", "name", TEXT_KEY},
};

// A pair counts, not each cell alone: two payments may share a market while their market_item_id
// differ. Where the same column is named twice, as in "royal_grade", the pair is equal as soon as
// that one cell is, so the column has to be unique by itself.
constexpr UniqueCells UNIQUE_CELLS[] = {
    {"payment", "market", "market_item_id"},
    {"event_reward", "event_id", "grade"},
    {"family_ranking_reward", "type", "rank_num"},
    {"royal_grade", "grade", "grade"},
    {"home_icon", "type", "type"},
};

// Keys are text even where the column holds numbers, as TableBook files its rows by the text of
// the key. Package 600 is also FREE_CONTINUE in Shop.cpp, which frees it from having a price; the
// two have to change together.
constexpr NeededRow NEEDED_ROWS[] = {
    {"error_msgs", "-9999"}, // No answer, and one that can't be read
    {"error_msgs", "-8888"},
    {"settings_info", "1"}, // The addresses of terms, privacy and support
    {"age_gate", "BASIS_AGE_KR"},
    {"family_shop", "1"},    // Lies where a slot has nothing else to offer.
    {"item_package", "600"}, // The free continue
    {"message", "1"},        // Hearts, goods, the welcome, thanks and prizes
    {"message", "2"},
    {"message", "3"},
    {"message", "51"},
    {"message", "9002"},
};

// That a row is needed doesn't mean that its value is: "shop_daily_reward" must exist, but GOODS
// lets it be empty. "royal_chest_reward:silver" has a colon inside and not at its end, so it is
// one whole key and no prefix. The upper bound of "talent_max_level" comes from the game's own
// constant and follows when that changes.
constexpr SettingRule NEEDED_SETTINGS[] = {
    {"android_min_client_version", VERSION},
    {"market_url_google", ADDRESS},
    {"market_url_onestore", ADDRESS},
    {"cdn_dev_url", ADDRESS},
    {"cdn_service_url", ADDRESS},

    {"heart_charge_timer", ONE_AT_LEAST},
    {"heart_charge_max", ONE_AT_LEAST},
    {"heart_gift_interval", COUNT},
    {"heart_request_interval", COUNT},
    {"heart_request_timer", COUNT},
    {"invite_friend_interval", COUNT},
    {"friend_set_cache_period", COUNT},
    {"sleep_user_interval", COUNT},

    {"star_chest_num", ONE_AT_LEAST},
    {"shop_daily_reward", GOODS},
    {"attend_reward_max", ONE_AT_LEAST},
    {"attend_level_max", ONE_AT_LEAST},
    {"familly_unlock_level", COUNT},
    {"blitz_unlock_level", COUNT},
    {"skill_unlock_level", COUNT},
    {"family_join_cool_time", COUNT},

    {"talent_max_level", Number(1, game::RoyalTalent::MAX_LEVEL)}, // Levels behind it would do nothing.
    {"talent_total_level_stage", ONE_AT_LEAST},
    {"talent_cost", COUNT},
    {"royal_boost_cost", GOODS},
    {"royal_chest_init_time", COUNT},
    {"royal_chest_time_cost", COUNT},
    {"royal_chest_count", Numbers(3)},
    {"royal_chest_reward:silver", GOODS},
    {"royal_chest_reward:gold", GOODS},
    {"royal_chest_reward:platinum", GOODS},
};

// Only the row may be missing; if it is there, its rule holds, so "open_package_term" can be left
// out but can't be 0. "coupon:" ends with a colon and covers keys such as "coupon:ABC", but not
// "coupon_version_google", which has a rule of its own. The switches ending in "_enable" that use
// COUNT take any number from 0 up, not just 0 and 1.
constexpr SettingRule OTHER_SETTINGS[] = {
    {"new_user_bonus", GOODS},
    {"new_user_free_item", GOODS},
    {"stage_clear_reward_normal", GOODS},
    {"stage_clear_reward_hard", GOODS},
    {"stage_clear_reward_very_hard", GOODS},
    {"coupon:", GOODS},
    {"coupon_version_google", VERSION},
    {"aos_market_version", VERSION},
    {"monitor_url", ADDRESS},
    {"notice_url", ANY},
    {"notice_meta_url", ANY},

    {"advertisement_enable", COUNT},
    {"advertisement_limit_stage", COUNT},
    {"google_rewarded_video_ad_unit_ids", ANY},
    {"google_interstitial_ad_unit_ids", ANY},
    {"onestore_rewarded_video_ad_unit_ids", ANY},
    {"onestore_interstitial_ad_unit_ids", ANY},
    {"google_test_device_ids", ANY},
    {"onestore_test_device_ids", ANY},
    {"review_stage", ANY},
    {"invite_campaign_version", ANY},
    {"winning_streak_first_items", ANY},
    {"winning_streak_second_items", ANY},
    {"winning_streak_third_items", ANY},
    {"continue_item_with_block", ANY},
    {"stage_enable_limit_google", COUNT},
    {"continue_origin_cost", COUNT},
    {"talent_cost_add", COUNT},
    {"open_package_term", ONE_AT_LEAST},
    {"fam_badge_count", ONE_AT_LEAST},
    {"family_create_fee_cash", COUNT},
    {"fam_shop_init_time_1", Numbers(3)},
    {"fam_shop_init_time_2", Numbers(3)},
    {"min_family_name", COUNT},
    {"max_family_name", ONE_AT_LEAST},
    {"min_family_info", COUNT},
    {"max_family_info", ONE_AT_LEAST},
    {"min_profile_name", COUNT},
    {"max_profile_name", ONE_AT_LEAST},
    {"daily_invitable_friend_limit", COUNT},
    {"fam_chat_cooltime", Numbers(2)},
    {"family_chat_enable", COUNT},

    {"quick_game_enable", COUNT},
    {"family_game_enable", COUNT},
    {"royal_boost_rate", Weights(4)},
    {"royal_bot_targeting_level_condition", Numbers(7)},
    {"royal_bot_targeting_rule", ANY},
    {"royal_attack_point", ANY},
    {"test_royal_bomb_explode_time", ANY},
    {"blitz_bomb_bonus_time", ANY},
    {"blitz_ko_bonus_time", ANY},
    {"blitz_counterattack_rate", ANY},
    {"blitz_attack_reduction_time", ANY},
    {"blitz_attack_reduction_time_30", ANY},
    {"blitz_attack_reduction_time_40", ANY},
    {"blitz_attack_reduction_time_50", ANY},
    {"blitz_attack_reduction_time_60", ANY},
    {"blitz_counterattack_reduction_time", ANY},
    {"blitz_counterattack_reduction_time_30", ANY},
    {"blitz_counterattack_reduction_time_40", ANY},
    {"blitz_counterattack_reduction_time_50", ANY},
    {"blitz_counterattack_reduction_time_60", ANY},
    {"blitz_timer", ANY},
    {"blitz_timer_30", ANY},
    {"blitz_timer_40", ANY},
    {"blitz_timer_50", ANY},
    {"blitz_timer_60", ANY},
    {"profile_size_5", ANY},
    {"profile_size_10", ANY},
    {"profile_size_15", ANY},
    {"profile_size_20", ANY},
    {"profile_size_25", ANY},
    {"profile_size_30", ANY},

    {"comeback_push_enable", Numbers(7)},
    {"comeback_push_interval_min", COUNT},
    {"not_allow_push_send_start", COUNT},
    {"not_allow_push_send_end", COUNT},

    {"loading_tip_time", COUNT},
    {"notice_meta_check_interval", HOURS},
    {"req_page_info_cooltime_msec", COUNT},
    {"server_model_cache_update_interval_mins", COUNT},
    {"cached_friends_update_interval_mins", COUNT},
    {"remote_report_client_version", VERSION},
    {"user_profile_update_interval", COUNT},
    {"background_out_sec", ONE_AT_LEAST},
    {"continuous_playing_sec", ONE_AT_LEAST},
    {"session_update_interval_sec", COUNT},
    {"stage_log_enable", COUNT},
    {"dev_editor_enable", COUNT},
    {"PT_INTRO_SKIP", COUNT},
    {"PT_TUTORIAL_CUT_SCENE_SKIP", COUNT},
    {"PT_TUTORIAL_INGAME_PLAY_SKIP", COUNT},
    {"PT_TUTORIAL_ROYAL_PLAY_SKIP", COUNT},
    {"PT_TUTORIAL_ITEM_SKIP", COUNT},
};
}

// The span takes its length from the array, so a new entry needs no change here. The same holds
// for the functions below.
std::span<const ColumnRule> RulesOfColumns()
{
    return COLUMNS;
}

std::span<const UniqueCells> CellsOfOneRow()
{
    return UNIQUE_CELLS;
}

std::span<const NeededRow> NeededRows()
{
    return NEEDED_ROWS;
}

// Kept apart from the other settings because a missing row matters only for these; a key moves
// between the two arrays when the game gains or loses a default for it.
std::span<const SettingRule> RulesOfNeededSettings()
{
    return NEEDED_SETTINGS;
}

std::span<const SettingRule> RulesOfOtherSettings()
{
    return OTHER_SETTINGS;
}
}
