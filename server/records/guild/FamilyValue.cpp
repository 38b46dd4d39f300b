/*
 * Copies a guild's texts one by one into strings of its own, so that later changes to the guild,
 * such as SetEmpty, don't alter them.
 */
#include "server/records/guild/FamilyValue.h"

#include "server/records/guild/FamilyInfo.h"

namespace game::ServerDatas
{
FamilyValue::FamilyValue(const FamilyInfo& guild)
    : id(guild.id()),
      name(guild.name()),
      desc(guild.desc()),
      badge(guild.badge()),
      type(guild.type()),
      req_user_stage(guild.req_user_stage()),
      level(guild.level()),
      exp(guild.exp()),
      left_member_cnt(guild.left_member_cnt()),
      master_user_id(guild.master_user_id()),
      created(guild.created())
{
}
}
