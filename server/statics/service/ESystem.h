/*
 * Gives keys of the systems table a name at compile time. A constant is handed to
 * Systems::GetValue, GetOrDefault or Require, which look up the table by its text, so the
 * constant's own name plays no part at run time. A changed literal therefore still compiles and
 * shows only as a fallback value, or as std::out_of_range from Require. The views point at string
 * literals and stay valid for the whole run. A key can be looked up without a constant here, as
 * royal_chest_count is in the example in Systems.h.
 */
#pragma once

#include <string_view>

// Keys of the table `systems`, spelled as the server spells them.
namespace game::ESystem
{
// ---- Stores and versions
constexpr std::string_view MARKET_URL_IOS = "market_url_ios";
// Each store has its own row. The look-up doesn't go from one store's key to another's, so a
// missing row gives the caller's fallback even if the other two are present.
constexpr std::string_view MARKET_URL_AOS = "market_url_aos";
constexpr std::string_view MARKET_URL_ONESTORE = "market_url_onestore";
// A dotted version has to be read as text. As a double, 1.10 would equal 1.1 and come before 1.9.
constexpr std::string_view IOS_REVIEW_VERSION = "ios_review_version";
// The constant ends in EVENT, the key in events. Copy the literal, not the name, when adding the
// row to a table.
constexpr std::string_view IOS_REVIEW_DISABLE_EVENT = "ios_review_disable_events";
constexpr std::string_view IOS_MARKET_VERSION = "ios_market_version";
// The platform is aos here, android in android_min_client_version and google in
// coupon_version_google, so one key can't be built from another by swapping the platform's name.
constexpr std::string_view AOS_MARKET_VERSION = "aos_market_version";
constexpr std::string_view COUPON_VERSION_APPLE = "coupon_version_apple";
constexpr std::string_view COUPON_VERSION_GOOGLE = "coupon_version_google";
constexpr std::string_view REMOTE_REPORT_CLIENT_VERSION = "remote_report_client_version";
constexpr std::string_view OUTSTORE_ENABLE_VERSION = "outstore_enable_version";
constexpr std::string_view OUTSTORE_EXAMINE_VERSION = "outstore_examine_version";
constexpr std::string_view ANDROID_MIN_CLIENT_VERSION = "android_min_client_version";
constexpr std::string_view IOS_MIN_CLIENT_VERSION = "ios_min_client_version";

// ---- Addresses
constexpr std::string_view SETTING_POLICIES_URL = "setting_policies_url";
constexpr std::string_view SETTING_FACEBOOK_URL = "setting_facebook_url";
// The odd spelling belongs to the key. Changing it in the literal alone would make the look-up
// miss the server's row.
constexpr std::string_view SETTING_INSTARGRAM_URL = "setting_instargram_url";
constexpr std::string_view BUNDLE_CDN_DEV_URL = "bundle_cdn_dev_url";
constexpr std::string_view BUNDLE_CDN_SERVICE_URL = "bundle_cdn_service_url";
// Uploads have four rows, for dev, stable, stage and service, and the downloads below have the
// same four. A new environment needs a key in both groups.
constexpr std::string_view CDN_DEV_THUMBNAIL_UPLOAD_URL = "cdn_dev_thumbnail_upload_url";
constexpr std::string_view CDN_STABLE_THUMBNAIL_UPLOAD_URL = "cdn_stable_thumbnail_upload_url";
constexpr std::string_view CDN_STAGE_THUMBNAIL_UPLOAD_URL = "cdn_stage_thumbnail_upload_url";
constexpr std::string_view CDN_SERVICE_THUMBNAIL_UPLOAD_URL = "cdn_service_thumbnail_upload_url";
// Only dev has a parameter row of this form. The path parameter that follows names no environment.
constexpr std::string_view CDN_DEV_THUMBNAIL_UPLOAD_URL_PARAM = "cdn_dev_thumbnail_upload_url_param";
constexpr std::string_view CDN_THUMBNAIL_URL_PATH_PARAM = "cdn_thumbnail_url_path_param";
constexpr std::string_view CDN_DEV_THUMBNAIL_DOWNLOAD_URL = "cdn_dev_thumbnail_download_url";
constexpr std::string_view CDN_STABLE_THUMBNAIL_DOWNLOAD_URL = "cdn_stable_thumbnail_download_url";
constexpr std::string_view CDN_STAGE_THUMBNAIL_DOWNLOAD_URL = "cdn_stage_thumbnail_download_url";
constexpr std::string_view CDN_SERVICE_THUMBNAIL_DOWNLOAD_URL = "cdn_service_thumbnail_download_url";
constexpr std::string_view POLICIES_CHANGE_NOTI_URL = "policies_change_noti_url";
constexpr std::string_view WITHDRAWAL_RIGHT_URL = "withdrawal_right_url";
constexpr std::string_view SERVICE_CENTER = "service_center";
constexpr std::string_view CS_DOM_ID_FOR_PLUMO_ID = "cs_dom_id_for_plumo_id";
// SettingsInfo has a column of the same name. That one is read from a settings row chosen by
// client version, this one from a single row of systems, so a change to one doesn't reach the
// other.
constexpr std::string_view CS_DOM_ID_FOR_DEVICE_MODEL = "cs_dom_id_for_device_model";
constexpr std::string_view CS_DOM_ID_FOR_DEVICE_CLIENT_VERSION = "cs_dom_id_for_device_client_version";
constexpr std::string_view FACEBOOK_APP_LINK = "facebook_app_link";
constexpr std::string_view FACEBOOK_APP_LINK_EU = "facebook_app_link_eu";
constexpr std::string_view NOTICE_DEV_URL = "notice_dev_url";
constexpr std::string_view NOTICE_SERVICE_URL = "notice_service_url";
constexpr std::string_view CDN_DEV_URL = "cdn_dev_url";
constexpr std::string_view CDN_SERVICE_URL = "cdn_service_url";
// SUFFIX is only in the constant's name; the key is plain help_url. The same holds for the two
// notice constants below.
constexpr std::string_view HELP_URL_SUFFIX = "help_url";
// NoticeData::GetUrl puts the content server's root before this value and "?tag=" with the
// notice's type_val after it. With the value "board" and the tag "7" the page is the root followed
// by "board?tag=7". A value that held a query of its own would end up with two question marks.
constexpr std::string_view NOTICE_URL_SUFFIX = "notice_url";
constexpr std::string_view NOTICE_META_URL_SUFFIX = "notice_meta_url";
constexpr std::string_view NOTICE_META_CHECK_INTERVAL = "notice_meta_check_interval";

// ---- Hearts
constexpr std::string_view HEART_GIFT_INTERVAL = "heart_gift_interval";
constexpr std::string_view HEART_GIFT_MAX = "heart_gift_max";
constexpr std::string_view HEART_REQUEST_INTERVAL = "heart_request_interval";
constexpr std::string_view HEART_REQUEST_MAX = "heart_request_max";
// Reads the same row as HEART_CHARGE_TIMER. A change to the key has to be made in both literals,
// or the two names would read different rows.
constexpr std::string_view HEART_TIME = "heart_charge_timer";
constexpr std::string_view HEART_CHARGE_TIMER = "heart_charge_timer";
constexpr std::string_view HEART_MAX = "heart_charge_max";
// Shares its row with HEART_MAX. Read as an int32_t with a fallback of 5, a missing row gives 5,
// but a row that says "five" gives 0.
constexpr std::string_view HEART_CHARGE_MAX = "heart_charge_max";
constexpr std::string_view HEART_VIEW_LIMIT = "heart_view_limit";
constexpr std::string_view HEART_PIECE_MAX_COUNT = "heart_piece_max_count";

// ---- Friends
constexpr std::string_view INVITE_FRIEND_INTERVAL = "invite_friend_interval";
constexpr std::string_view DAILY_INVITABLE_FRIEND_LIMIT = "daily_invitable_friend_limit";
constexpr std::string_view INVITE_REQUEST_MAX = "invite_request_max";
constexpr std::string_view INVITE_CAMPAIGN_VERSION = "invite_campaign_version";
constexpr std::string_view FRIEND_SET_CACHE_PERIOD = "friend_set_cache_period";
constexpr std::string_view SLEEP_USER_INTERVAL = "sleep_user_interval";
// The constant is shortened, while the key spells out facebook_friend_list. A search for the key's
// words won't find the places that use the constant.
constexpr std::string_view FB_FLIST_UPDATE_INTERVAL_MIN = "facebook_friend_list_update_interval_min";
constexpr std::string_view FRIEND_LIST_GS_SEND_INTERVAL_MIN = "friend_list_gs_send_interval_min";
constexpr std::string_view FACEBOOK_WIDTH_HEIGHT_PIXEL = "facebook_width_height_pixel";
// This key ends in _mins, the two interval keys above in _min. Both endings occur in the table's
// keys, so neither can be assumed for a new one.
constexpr std::string_view CACHED_FRIENDS_UPDATE_INTERVAL_MINS = "cached_friends_update_interval_mins";

// ---- Notifications
constexpr std::string_view COMBACK_PUSH_START_TIME_MIN = "comeback_push_start_time_min";
// The constant above is spelled COMBACK, though its key has the full comeback. Search for
// comeback_push, not COMEBACK_PUSH, to find all of these keys.
constexpr std::string_view COMEBACK_PUSH_ENABLE = "comeback_push_enable";
constexpr std::string_view COMEBACK_PUSH_INTERVAL_MIN = "comeback_push_interval_min";
constexpr std::string_view NOT_ALLOW_PUSH_SEND_START = "not_allow_push_send_start";
constexpr std::string_view NOT_ALLOW_PUSH_SEND_END = "not_allow_push_send_end";

// ---- Ads
constexpr std::string_view AD_AOS_MOPUB_REWARD_VIDEO_AD_UNIT_IDS = "ad_aos_mopub_reward_video_ad_unit_ids";
constexpr std::string_view AD_IOS_MOPUB_REWARD_VIDEO_AD_UNIT_IDS = "ad_ios_mopub_reward_video_ad_unit_ids";
constexpr std::string_view AD_AOS_MOPUB_INTERSTITIAL_AD_UNIT_IDS = "ad_aos_mopub_interstitial_ad_unit_ids";
constexpr std::string_view AD_IOS_MOPUB_INTERSTITIAL_AD_UNIT_IDS = "ad_ios_mopub_interstitial_ad_unit_ids";
constexpr std::string_view AD_AOS_MOPUB_TEST_DEVICE_ID = "ad_aos_mopub_test_device_id";
// The aos and ios keys of a pair differ in three letters. Nothing in the look-up ties a key to the
// running platform; the caller has to pick the right one.
constexpr std::string_view AD_IOS_MOPUB_TEST_DEVICE_ID = "ad_ios_mopub_test_device_id";
constexpr std::string_view ENABLE_SOOMLA = "enable_soomla";
constexpr std::string_view ADVERTISEMENT_LIMIT_STAGE = "advertisement_limit_stage";
// Advertisement rows have an `enable` column as well, one for each ad. This key is a single row
// beside them. Read as an int32_t, a word such as "true" is no number and gives 0.
constexpr std::string_view ADVERTISEMENT_ENABLE = "advertisement_enable";

// ---- Guilds
constexpr std::string_view TEAM_CHEST_COUNT = "team_chest_count";
constexpr std::string_view TEAM_CHEST_REWARD = "team_chest_reward";
constexpr std::string_view TEAM_TOURNAMENT_REWARD = "team_tournament_reward";
constexpr std::string_view FAM_BADGE_COUNT = "fam_badge_count";
// The key has a double l, unlike the other family keys here. The constant has the usual spelling,
// so the two don't match letter for letter.
constexpr std::string_view FAMILY_UNLOCK_LEVEL = "familly_unlock_level";
constexpr std::string_view FAM_SHOP_INIT_TIME_1 = "fam_shop_init_time_1";
// These two are numbered from 1, so code that builds the key from an index has to add one.
constexpr std::string_view FAM_SHOP_INIT_TIME_2 = "fam_shop_init_time_2";
constexpr std::string_view MIN_FAMILY_NAME = "min_family_name";
constexpr std::string_view MAX_FAMILY_NAME = "max_family_name";
constexpr std::string_view MIN_FAMILY_INFO = "min_family_info";
// The lower and upper bounds are separate rows. The look-up doesn't check that the minimum is
// below the maximum.
constexpr std::string_view MAX_FAMILY_INFO = "max_family_info";
constexpr std::string_view FAMILY_CREATE_FEE_CASH = "family_create_fee_cash";
constexpr std::string_view FAM_CHAT_COOLTIME = "fam_chat_cooltime";

// ---- Bundles
constexpr std::string_view ICON_PACK_ADD_KEY_VAL_COSTUME_SETS = "icon_pack_add_key_val_costume_sets";
// Its text is the beginning of icon_pack_add_key_val_costume_sets, yet it is a key of its own. A
// search by prefix would mix up the two.
constexpr std::string_view ICON_PACK_ADD_KEY_VAL_COSTUME = "icon_pack_add_key_val_costume";
constexpr std::string_view ICON_PACK_ADD_KEY_VAL_SKILL = "icon_pack_add_key_val_skill";
constexpr std::string_view ICON_PACK_ADD_KEY_VAL_BLOCK = "icon_pack_add_key_val_block";
constexpr std::string_view ICON_PACK_ADD_KEY_VAL_IP_BANNER = "icon_pack_add_key_val_ip_banner";
constexpr std::string_view ICON_PACK_ADD_KEY_VAL_IP_LOGO = "icon_pack_add_key_val_ip_logo";
constexpr std::string_view ICON_PACK_ADD_KEY_VAL_IP_CHAR = "icon_pack_add_key_val_ip_char";
constexpr std::string_view BUNDLE_NAME_UI_COMMON = "bundle_name_ui_common";
constexpr std::string_view BUNDLE_NAME_EVENT_LUCKYBOX = "bundle_name_event_luckybox";

// ---- Which tutorials may be skipped
constexpr std::string_view PT_INTRO_SKIP = "PT_INTRO_SKIP";
// The tutorial keys are in capitals, constant and literal alike, whereas the other groups have
// keys in small letters. Keep the case when adding one.
constexpr std::string_view PT_TUTORIAL_CUT_SCENE_SKIP = "PT_TUTORIAL_CUT_SCENE_SKIP";
constexpr std::string_view PT_TUTORIAL_DIALOG_SKIP = "PT_TUTORIAL_DIALOG_SKIP";
constexpr std::string_view PT_TUTORIAL_INGAME_PLAY_SKIP = "PT_TUTORIAL_INGAME_PLAY_SKIP";
constexpr std::string_view PT_TUTORIAL_ROYAL_PLAY_SKIP = "PT_TUTORIAL_ROYAL_PLAY_SKIP";
constexpr std::string_view PT_TUTORIAL_ITEM_SKIP = "PT_TUTORIAL_ITEM_SKIP";
constexpr std::string_view PT_TUTORIAL_QUEST_SKIP = "PT_TUTORIAL_QUEST_SKIP";
constexpr std::string_view PT_TUTORIAL_EVENT_SKIP = "PT_TUTORIAL_EVENT_SKIP";

// ---- Stages and their rewards
constexpr std::string_view INGAME_ROCKET_LIMIT = "ingame_rocket_limit";
constexpr std::string_view MISSION_TIME_DIVISION = "mission_time_division";
constexpr std::string_view AUTO_MISSION_POPUP_STAGE = "auto_mission_popup_stage";
// If the value is a list, Systems::arrayValue splits it, but doesn't trim: "3, 5" split at the
// comma gives "3" and " 5", with the blank kept.
constexpr std::string_view EPISODE_LAST_MISSION_IDS = "episode_last_mission_ids";
constexpr std::string_view EPISODE_LIMIT = "episode_limit";
constexpr std::string_view MISSION_TIMER = "mission_timer";
constexpr std::string_view STAR_CHEST_NUM = "star_chest_num";
// Differs from star_chest_num just above by a few letters, and both would be accepted by the same
// call. Check the literal when a chest's number looks wrong.
constexpr std::string_view STAGE_CHEST_NUM = "stage_chest_num";
constexpr std::string_view STAR_TOURNAMENT_REWARD = "star_tournament_reward";
constexpr std::string_view STAR_TOURNAMENT_RANK_LIMIT = "star_tournament_rank_limit";
constexpr std::string_view BLOCK_POINT = "block_point";
constexpr std::string_view SPECIAL_BLOCK_POINT = "special_block_point";
constexpr std::string_view MISSION_POINT = "mission_point";
constexpr std::string_view STAGE_CLEAR_REWARD_NORMAL = "stage_clear_reward_normal";
constexpr std::string_view STAGE_CLEAR_REWARD_HARD = "stage_clear_reward_hard";
// There is one row for each of three difficulties, and no row that stands for all of them. A
// further difficulty needs a key of its own.
constexpr std::string_view STAGE_CLEAR_REWARD_VERY_HARD = "stage_clear_reward_very_hard";
constexpr std::string_view WINNING_STREAK_FIRST_ITEMS = "winning_streak_first_items";
constexpr std::string_view WINNING_STREAK_SECOND_ITEMS = "winning_streak_second_items";
constexpr std::string_view WINNING_STREAK_THIRD_ITEMS = "winning_streak_third_items";
constexpr std::string_view STAGE_ENABLE_LIMIT_GOOGLE = "stage_enable_limit_google";
// The stores are google and apple here, as in the coupon versions, not aos and ios.
constexpr std::string_view STAGE_ENABLE_LIMIT_APPLE = "stage_enable_limit_apple";
constexpr std::string_view BLITZ_ATTACK_COUNT = "blitz_attack_count";
constexpr std::string_view BLITZ_UNLOCK_LEVEL = "blitz_unlock_level";
constexpr std::string_view REVIEW_STAGE = "review_stage";
constexpr std::string_view SKILL_UNLOCK_LEVEL = "skill_unlock_level";

// ---- All else
constexpr std::string_view PLUMO_ERROR_CODE = "plumo_error_code";
constexpr std::string_view CASH_TREE_OFFER_DAYS = "cash_tree_offer_days";
constexpr std::string_view WORLD_CAMERA_INIT_INDEX = "world_camera_init_index";
constexpr std::string_view MAX_BUTTERFLY_COUNT_WORLDMAP = "max_butterfly_count_worldmap";
constexpr std::string_view MAX_BIRD_COUNT_WORLDMAP = "max_bird_count_worldmap";
constexpr std::string_view SERVER_MODEL_FORCE_UPDATE = "server_model_force_update";
constexpr std::string_view NEW_USER_BONUS = "new_user_bonus";
constexpr std::string_view NEW_USER_FREE_ITEM = "new_user_free_item";
constexpr std::string_view COIN_VIEW_LIMIT = "coin_view_limit";
constexpr std::string_view MONEY_EXCHANGE = "money_exchange";
constexpr std::string_view ATTEND_REWARD_MAX = "attend_reward_max";
constexpr std::string_view ATTEND_LEVEL_MAX = "attend_level_max";
constexpr std::string_view MIN_PROFILE_NAME = "min_profile_name";
// As with the family's names, the minimum and the maximum are two rows that are read
// independently.
constexpr std::string_view MAX_PROFILE_NAME = "max_profile_name";
constexpr std::string_view OPEN_PACKAGE_TERM = "open_package_term";
constexpr std::string_view SERVER_MODEL_CACHE_UPDATE_INTERVAL_MINS =
    "server_model_cache_update_interval_mins";
// This key counts in msec, while the cache interval above it counts in mins. Neither look-up
// converts, so the caller must apply the unit: 1500 here would be one and a half seconds.
constexpr std::string_view REQ_PAGE_INFO_COOLTIME_MSEC = "req_page_info_cooltime_msec";
constexpr std::string_view SHOP_DAILY_REWARD = "shop_daily_reward";
}
