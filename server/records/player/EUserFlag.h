/*
 * Names the flag keys in one place, so that a lookup does not depend on a text typed by hand.
 */
#pragma once

#include <string_view>

// The keys of the player's flags, for ServerModel::GetUserFlag.
namespace game::EUserFlag
{
// The text is what is looked up, not the constant's name. Renaming a constant is harmless, but
// another text or another case asks for a different flag.
constexpr std::string_view TUTORIAL_CLEAR = "TUTORIAL_CLEAR";
constexpr std::string_view D1_RETENTION = "D1_RETENTION";
constexpr std::string_view D7_RETENTION = "D7_RETENTION";
constexpr std::string_view FAM_OPERATIONAL_POLICY = "FAM_OPERATIONAL_POLICY";
constexpr std::string_view FAMILY_LEAVE = "family_leave";
constexpr std::string_view FAMILY_STAND_BY = "family_stand_by";
constexpr std::string_view ROYAL_TEST_CNT = "royal_test_cnt";
// Here the text says more than the name.
constexpr std::string_view TOP_LEAGUE_SEASON = "top_league_season_reward";
constexpr std::string_view SHOP_DAILY = "shop_daily";
constexpr std::string_view OPEN_PACKAGE_END_TIME = "OPEN_PACKAGE_END_TIME";
constexpr std::string_view OPEN_STARCOLLECOTR_SEASON = "open_starcollector_season";
constexpr std::string_view LAST_HEART_SEND = "last_heart_send";
constexpr std::string_view USER_SHOW_CUTSCENE_STAGE = "user_show_cutscene_stage";
constexpr std::string_view USER_SHOW_FIRST_ATTEND = "user_show_frist_attend";
}
