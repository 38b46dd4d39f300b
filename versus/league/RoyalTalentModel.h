#pragma once

#include "platform/data/OrderedMap.h"
#include "platform/scene/Ref.h"
#include "platform/time/Subject.h"
#include "platform/time/Task.h"
#include "server/api/calls/Arguments.h"
#include "versus/league/RoyalTalent.h"

#include <functional>
#include <map>
#include <optional>
#include <string>

namespace game
{
// The table of talents, and what the player may buy. His levels are the server's, in the model's talent_set:
// this class only asks it for more.
class RoyalTalentModel final : public platform::Mortal
{
public:
    using ETalentType = RoyalTalent::ETalentType;
    using Counts = platform::OrderedMap<ETalentType, int>;
    using Accepts = std::function<bool(ETalentType type)>;
    using Answered = std::function<void(bool success)>;

    static constexpr int MAX_UPGRADE_OFFSET = 10; // Levels that one purchase may add.

    // Rows of the table `systems`, read by each new model.
    static inline int STATIC_TALENT_MAX_LEVEL = 10;         // For one talent.
    static inline int STATIC_TALENT_TOTAL_LEVEL_STAGE = 10; // Cleared stages for each level.
    // The prices are those of the present table.
    static int STATIC_TALENT_COST();     // For the first level.
    static int STATIC_TALENT_COST_ADD(); // More for each that he has.
    static int TOTAL_MAX_LEVEL();

    RoyalTalentModel(); // Asks the server for the levels.
    ~RoyalTalentModel() override { EndLife(); }

    // ---- Talents. None where the table has no such row.
    const RoyalTalent* GetStaticTalent(ETalentType inType, int inLevel) const;
    const RoyalTalent* GetMyTalent(ETalentType inType) const;

    // ---- Levels. All talents share one limit, which grows with the stages that he has cleared.
    static bool IsKnown(); // Until the server has told his levels, none is sold.
    int GetTotalLevel() const;
    bool IsMaxTotalLevel() const { return GetTotalLevel() >= TOTAL_MAX_LEVEL(); }
    static int GetLevelLimit(int inClearedStage);
    int GetUpgradableLevelCount(int inClearedStage) const;
    static int GetUpgradeCost(int inTargetLevel); // The price of the level that makes his total so high.
    // His current stage has to lie beyond this one before he can buy another level.
    static int GetStageLimitToLevelUp(int inCurrentTotalLevel);
    std::optional<ETalentType> GetRandomTalent(const Accepts& inPredicate = {}) const;

    // ---- Purchases: they are gathered, and sent together.
    void UpdateMyTalent(ETalentType inType, int inLevelUpCount);
    int GetWillUpdateOffset(ETalentType inType) const; // Levels that the server hasn't confirmed yet.
    // Nothing is sent, and nothing answered, while none is gathered.
    void SaveServerData(const Answered& ended = {});
    platform::Task<bool> Task_SaveServerData();
    static void LoadLevels(const request::Callback& heard);
    platform::Task<> LoadServerData();
    platform::Task<bool> Task_LoadServerData();
    platform::Task<> TEST_ResetServerData(); // Takes all levels away.

    // The total level, after each purchase that the server has accepted.
    platform::Subject<int> OnServerUpdated;

private:
    void CreateStatics();
    void OnSaved(const Counts& sent, bool success);

    std::map<ETalentType, std::map<int, RoyalTalent>> staticData;
    Counts updateParam; // Not yet sent.
    Counts _underway;   // Sent, and not yet answered.
};

namespace RoyalTalentModelExtension
{
void TryAddOrSummation(RoyalTalentModel::Counts& inDict, RoyalTalent::ETalentType inKey, int inValue);
// A JSON object of texts, by the types' numbers, and a line end. Empty for no counts.
std::string Obj2String(const RoyalTalentModel::Counts& inDict);
}
}
