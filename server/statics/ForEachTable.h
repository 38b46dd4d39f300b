/*
 * Hands the tables of StaticTables to a visitor one by one, each with its name, so that code which
 * treats them alike needs no list of its own. The tables hold different records, so the visitor
 * has to accept each table's type, as a lambda with an auto& parameter does. Its body is compiled
 * once for each type, and the includes above the template bring in the records that it may need.
 * The tables are passed as they stand in StaticTables and not as const, so a visitor that takes
 * them by reference can fill or clear them in place.
 */
#pragma once

#include "server/statics/StaticTables.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "server/statics/content/Sound.h"
#include "server/statics/events/AttendRewardS2.h"
#include "server/statics/events/EventMsg.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/events/Events.h"
#include "server/statics/events/HomeIcon.h"
#include "server/statics/guild/ChatMsg.h"
#include "server/statics/guild/FamilyLevel.h"
#include "server/statics/guild/FamilyRankingReward.h"
#include "server/statics/guild/FamilyShop.h"
#include "server/statics/guild/FamilyShopSlotData.h"
#include "server/statics/service/AgeGate.h"
#include "server/statics/service/ErrorMsgs.h"
#include "server/statics/service/Maintenance.h"
#include "server/statics/service/Message.h"
#include "server/statics/service/NoticeData.h"
#include "server/statics/service/SettingsInfo.h"
#include "server/statics/service/Systems.h"
#include "server/statics/shop/Advertisement.h"
#include "server/statics/shop/AdvertisementTier.h"
#include "server/statics/shop/Item.h"
#include "server/statics/shop/ItemPackage.h"
#include "server/statics/shop/Payment.h"
#include "server/statics/shop/Pocket.h"
#include "server/statics/stages/MapData.h"
#include "server/statics/stages/Stage.h"
#include "server/statics/stages/TimeMission.h"
#include "server/statics/story/Episode.h"
#include "server/statics/story/EpisodeComment.h"
#include "server/statics/story/EpisodeCutscene.h"
#include "server/statics/story/Tutorial.h"
#include "server/statics/versus/AiProfile.h"
#include "server/statics/versus/RoyalGrade.h"
#include "server/statics/versus/RoyalScoreRule.h"

namespace game::ServerStatics
{
// Calls visit(name, table) for each.
template <class Visit>
void ForEachTable(StaticTables& tables, Visit visit)
{
    // The calls run one after the other in the order written, with systems first. A table that is
    // added to StaticTables is passed over until it gets a line here, and the compiler won't point
    // that out. The name is a plain literal beside the member, so a misspelt one compiles too.
    visit("systems", tables.systems);
    visit("advertisement", tables.advertisement);
    visit("advertisement_tier", tables.advertisement_tier);
    visit("attend_reward_s2", tables.attend_reward_s2);
    visit("assetbundle_url", tables.assetbundle_url);
    visit("age_gate", tables.age_gate);
    visit("chat_msg", tables.chat_msg);
    visit("episode", tables.episode);
    visit("episode_cutscene", tables.episode_cutscene);
    visit("episode_comment", tables.episode_comment);
    visit("error_msgs", tables.error_msgs);
    visit("events", tables.events);
    visit("event_msg", tables.event_msg);
    visit("event_reward", tables.event_reward);
    visit("family_level", tables.family_level);
    visit("family_ranking_reward", tables.family_ranking_reward);
    visit("family_shop", tables.family_shop);
    visit("family_shop_slot_data", tables.family_shop_slot_data);
    visit("home_icon", tables.home_icon);
    visit("item", tables.item);
    visit("item_package", tables.item_package);
    visit("maintenance", tables.maintenance);
    visit("message", tables.message);
    visit("notice_data", tables.notice_data);
    visit("royal_score_rule", tables.royal_score_rule);
    visit("royal_grade", tables.royal_grade);
    visit("time_mission", tables.time_mission);
    visit("tutorial", tables.tutorial);
    visit("payment", tables.payment);
    visit("pocket", tables.pocket);
    // This is the static table of stages; the player's own results are the records of
    // ServerDatas::Stage.
    visit("stage", tables.stage);
    visit("map_data", tables.map_data);
    visit("settings_info", tables.settings_info);
    visit("sound", tables.sound);
    // What visit returns is dropped, so a visitor can't end the walk early by returning a value.
    // It was also taken by value, so whatever it gathers must go to something that it refers to,
    // such as a variable captured by reference.
    visit("ai_profile", tables.ai_profile);
}
}
