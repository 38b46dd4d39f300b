/*
 * Holds one typed container for each table that the server can send, and only declares the row
 * types. QelServerStatics visits the containers through ForEachTable and fills the one whose name
 * equals that in the JSON, so a member's name is part of the format. Code elsewhere looks rows up
 * by key or filters them.
 */
#pragma once

#include "server/statics/table/StaticTable.h"

// Whoever reads a row includes its header.
namespace game::ServerStatics
{
// A declaration is enough to name a row in StaticTable, which spares those who include this header
// all the row headers. Decoding a row or reading its columns needs the complete type.
struct Advertisement;
struct AdvertisementTier;
struct AgeGate;
struct AiProfile;
struct AssetbundleUrl;
struct AttendRewardS2;
struct ChatMsg;
struct Episode;
struct EpisodeComment;
struct EpisodeCutscene;
struct ErrorMsgs;
struct EventMsg;
struct EventReward;
struct Events;
struct FamilyLevel;
struct FamilyRankingReward;
struct FamilyShop;
struct FamilyShopSlotData;
struct HomeIcon;
struct Item;
struct ItemPackage;
struct Maintenance;
struct MapData;
struct Message;
struct NoticeData;
struct Payment;
struct Pocket;
struct RoyalGrade;
struct RoyalScoreRule;
struct SettingsInfo;
struct Sound;
struct Stage;
struct Systems;
struct TimeMission;
struct Tutorial;

// The tables, under the names by which the server sends them.
struct StaticTables
{
    // The second argument is the type of the key, which has to suit the row's KEY_COLUMN: text
    // here, as rows are found by a setting's name. Tables without that argument take the
    // container's default.
    StaticTable<Systems, std::string> systems;
    StaticTable<Advertisement> advertisement;
    StaticTable<AdvertisementTier> advertisement_tier;
    // Several rows may share a group, so a daily card is drawn from the group and not found by its
    // key.
    StaticTable<AttendRewardS2> attend_reward_s2;
    // Statics drops the rows meant for other clients after each parse, here and in events, payment
    // and notice_data. A missing row can therefore mean that it isn't for this client.
    StaticTable<AssetbundleUrl> assetbundle_url;
    StaticTable<AgeGate, std::string> age_gate;
    StaticTable<ChatMsg> chat_msg;
    StaticTable<Episode> episode;
    StaticTable<EpisodeCutscene> episode_cutscene;
    StaticTable<EpisodeComment> episode_comment;
    StaticTable<ErrorMsgs> error_msgs;
    StaticTable<Events> events;
    // Keyed by the id of the event, unlike event_reward, where the event's id is an ordinary
    // column.
    StaticTable<EventMsg> event_msg;
    StaticTable<EventReward> event_reward;
    StaticTable<FamilyLevel> family_level;
    StaticTable<FamilyRankingReward> family_ranking_reward;
    StaticTable<FamilyShop> family_shop;
    StaticTable<FamilyShopSlotData> family_shop_slot_data;
    StaticTable<HomeIcon> home_icon;
    StaticTable<Item> item;
    StaticTable<ItemPackage> item_package;
    StaticTable<Maintenance> maintenance;
    StaticTable<Message> message;
    StaticTable<NoticeData> notice_data;
    StaticTable<RoyalScoreRule> royal_score_rule;
    StaticTable<RoyalGrade> royal_grade;
    StaticTable<TimeMission> time_mission;
    StaticTable<Tutorial> tutorial;
    StaticTable<Payment> payment;
    StaticTable<Pocket> pocket;
    StaticTable<Stage> stage;
    StaticTable<MapData> map_data;
    StaticTable<SettingsInfo> settings_info;
    StaticTable<Sound, std::string> sound;
    StaticTable<AiProfile> ai_profile;
};
}
