#pragma once

#include <string>

namespace game::ServerDatas
{
struct FamilyInfo;

// A guild's texts as they were at one moment.
struct FamilyValue
{
    explicit FamilyValue(const FamilyInfo& guild);

    std::string id;
    std::string name;
    std::string desc;
    std::string badge;
    std::string type;
    std::string req_user_stage;
    std::string level;
    std::string exp;
    std::string left_member_cnt;
    std::string master_user_id;
    std::string created;
};
}
