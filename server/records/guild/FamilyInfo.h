#pragma once

#include "server/records/base/ExpireChecker.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A guild, as everybody may see it.
struct FamilyInfo : Record<FamilyInfo>, ExpireChecker
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, name);
    RECORD_FIELD(std::string, desc);
    RECORD_FIELD(std::string, badge);
    RECORD_FIELD(std::string, type);           // Is "2" for a closed one.
    RECORD_FIELD(std::string, req_user_stage); // The stage that a player must have reached to join.
    RECORD_FIELD(std::string, level);
    RECORD_FIELD(std::string, exp);
    RECORD_FIELD(std::string, left_member_cnt); // Free places.
    RECORD_FIELD(std::string, master_user_id);
    RECORD_FIELD(std::string, created);

    enum class EFamilyJoinType
    {
        NONE,
        PUBLIC,
        PRIVATE,
    };
    // The state of the button that joins it.
    enum class EFamilyJoinState
    {
        READY,
        WAIT,
        NOT_READY,
    };

    // Both include the times of its expiry.
    void DecodeFromJson(const platform::JsonNode& inNode) override;
    platform::JsonNode EncodeAsJson() const override;
    std::string_view ExpType() const override { return "ServerDatas.FamilyInfo"; }

    // Called when the player has left it: all but the leader's id is forgotten. Publishes nothing.
    void SetEmpty();

    // ---- What the texts said at the last decoding or InitializeValue
    void InitializeValue();
    int64_t FamilyInfoId() const { return _values.id; }
    bool hasFamily() const { return _values.id > 0; }
    int ReqUserStage() const { return _values.reqUserStage; }
    int Level() const { return _values.level; }
    int Exp() const { return _values.exp; }
    int MaxMemberCount() const { return _values.maxMembers; }
    int CurrentMemberCount() const;
    EFamilyJoinType JoinType() const { return _values.joinType; }

    // ---- Given by the interface, not used by the game
    int LeftMemberCnt() const { return _values.leftMembers; }

private:
    struct Values
    {
        int64_t id = -1;
        int reqUserStage = 1;
        int level = 0;
        int exp = 0;
        int leftMembers = 0;
        int maxMembers = 0;
        EFamilyJoinType joinType = EFamilyJoinType::PUBLIC;
    };

    Values _values;
};
}
