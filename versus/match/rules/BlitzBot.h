#pragma once

#include "platform/data/OrderedMap.h"
#include "platform/time/Random.h"
#include "realtime/records/versus/WSBlitzGameData.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game
{
// A player as his room sees him: his clock, and what others have done to him. A bot also has a level, by
// which it attacks, blocks and strikes back. All times are milliseconds since 1970 by the room's clock.
class BlitzBot
{
public:
    using EState = WSBlitzGameData::UserData::EState;

    struct AttackData
    {
        std::string FromId;
        int AttackType = 0; // The kind of block; below 0 for a counter attack.
        int64_t Damage = 0; // What each hit costs.
        int Count = 1;
        int64_t Tm = 0; // When it was made.
    };

    std::string UserId = "Bot";
    std::string Name = "Bot";
    std::string ImageUrl; // An address, or the name of a bot's portrait.
    int64_t EndTm = 0;    // 0 before the start
    int Level = 1;        // 1 to 7
    bool IsPerson = false;
    int64_t BombBonus = 0; // What each of his bombs costs more than others'.
    const BlitzBot* AttackTarget = nullptr;
    int64_t LastServerTm = 0; // When the players were last told of him.
    bool IsOut = false;       // The players know that he has finished. Nothing brings him back.
    platform::OrderedMap<std::string, int64_t> DealingData; // Damage by attacker.
    std::vector<AttackData> AttackedList;                   // Those that are not yet in effect.

    // "bot_3t2@5" for slot 2 at level 5, with the portrait that goes with the slot.
    static BlitzBot Make(int slot, int level, int64_t now, platform::Generator& random);
    static int DrawLevel(int leagueGrade, platform::Generator& random);

    void SetLevel(int level, int64_t now, platform::Generator& random);
    int RemainTime() const { return static_cast<int>((EndTm - LastServerTm) / 1000); }
    void AddTime(int64_t milliseconds) { EndTm += milliseconds; }
    void ForceKo(int64_t now) { EndTm = now - 1000; }
    bool IsAlive(int64_t now) const { return now < EndTm; }
    // True once an interval: asking starts the next.
    bool IsAttackable(int64_t now, platform::Generator& random);
    // He counts as finished when a second or less is left.
    EState CalculateUserState(int64_t now);
    WSBlitzGameData::UserDataPtr ToBlitzUserData(int64_t now); // What the players are told.

    void AddAttackData(AttackData attack) { AttackedList.push_back(std::move(attack)); }
    void AddDealingData(const std::string& attackerId, int64_t damage);

    // ---- By the level
    int GetHealInterval(platform::Generator& random) const; // Milliseconds between two attacks.
    int GetHealCapa(platform::Generator& random) const;     // The hits of an attack. Each wins him a second.
    float GetDefenceRate() const;
    float GetCounterRate() const;
    float GetAttackStrongRate() const;
    static int GetAttackType(platform::Generator& random) { return random.Range(1, 6); }

private:
    struct Skill;
    const Skill& SkillOfLevel() const;

    int64_t _attackableTime = 0;
};
}
