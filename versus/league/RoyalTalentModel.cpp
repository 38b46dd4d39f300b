/*
 * Builds a table with the value of each talent at each level, works out limits and prices, and
 * carries purchases to the server. The player's levels are not stored here but read from
 * ServerModel at each call. A purchase is gathered in updateParam by UpdateMyTalent, moved to
 * _underway by SaveServerData, and taken out again by OnSaved when the answer comes. The limits
 * read in CreateStatics are static, so a new model changes them for everyone.
 */
#include "versus/league/RoyalTalentModel.h"

#include "framework/core/collections/CollectionExtension.h"
#include "framework/core/waits/Answer.h"
#include "platform/data/JsonNode.h"
#include "platform/device/Log.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "server/records/versus/Talent.h"
#include "server/statics/service/Systems.h"

namespace game
{
using platform::Ref;
using platform::Task;
using ServerStatics::Systems;
using ETalentType = RoyalTalent::ETalentType;

namespace
{
// TOTAL_MAX_LEVEL counts these rows and ValueAt searches them, so a new talent type needs a row of
// its own.
struct Growth
{
    ETalentType type;
    float tenths;   // What each level adds.
    int textNumber; // In the keys of its name and description.
};

// The texts of the last two have changed places.
constexpr Growth TALENTS[]{
    {ETalentType::IncreaseTime, 2, 1},
    {ETalentType::IncreaseCounterRate, 5, 2},
    {ETalentType::IncreaseBombDamage, 2, 3},
    {ETalentType::AdditionalAttackPoint, 2, 4},
    {ETalentType::AdditionalContributePoint, 2, 5},
    {ETalentType::AdditionalRemainFiveBonusTime, 2, 6},
    {ETalentType::AdditionalKillBonusTime, 2, 7},
    {ETalentType::AttackImmuneRate, 10, 9},
    {ETalentType::SummonSpecialBlockRate, 10, 8},
};

// The same number names a talent in the server's set and in what is sent, so IncreaseCounterRate
// is "2" in both.
std::string KeyOf(ETalentType type)
{
    return std::to_string(static_cast<int>(type));
}
}

float RoyalTalent::ValueAt(ETalentType type, int level)
{
    // IncreaseCounterRate grows by 5 tenths, so level 3 gives 5 * 3 / 10 = 1.5. The type must have
    // a row in TALENTS, since the result of the search is used directly.
    return std::ranges::find(TALENTS, type, &Growth::type)->tenths * static_cast<float>(level) / 10;
}

bool RoyalTalent::IsMaxLevelWith(int inWillUpdateLevel) const
{
    return level + inWillUpdateLevel >= RoyalTalentModel::STATIC_TALENT_MAX_LEVEL;
}

RoyalTalentModel::RoyalTalentModel()
{
    // The task of the load isn't awaited, so the model can be in use before the levels arrive;
    // GetMyTalent then gives the rows of level 0.
    CreateStatics();
    LoadServerData();
}

void RoyalTalentModel::CreateStatics()
{
    STATIC_TALENT_MAX_LEVEL = Systems::GetValue("talent_max_level", 10);
    STATIC_TALENT_TOTAL_LEVEL_STAGE = Systems::GetValue("talent_total_level_stage", 10);

    staticData.clear();
    for (const Growth& talent : TALENTS)
    {
        const std::string text = std::to_string(talent.textNumber);
        // Level 0 has a row too, with the value 0, so that a talent which hasn't been bought is
        // still found. The rows end at MAX_LEVEL, whatever the limit in the systems table says.
        for (int level = 0; level <= RoyalTalent::MAX_LEVEL; ++level)
            staticData[talent.type][level] = {.id = static_cast<int>(talent.type),
                                              .name = "ABILITY_NAME_" + text,
                                              .desc = "ABILITY_DESC_" + text,
                                              .type = talent.type,
                                              .level = level,
                                              .value = RoyalTalent::ValueAt(talent.type, level)};
    }
}

// ---- Talents

const RoyalTalent* RoyalTalentModel::GetStaticTalent(ETalentType inType, int inLevel) const
{
    // The pointer leads into staticData: it holds while this model lives and CreateStatics doesn't
    // run again.
    const auto levels = staticData.find(inType);
    if (levels == staticData.end())
        return nullptr;
    const auto row = levels->second.find(inLevel);
    return row == levels->second.end() ? nullptr : &row->second;
}

const RoyalTalent* RoyalTalentModel::GetMyTalent(ETalentType inType) const
{
    const auto talents = ServerModel::Instance().talent_set();
    const auto mine = talents ? talents->Find(KeyOf(inType)) : nullptr;
    return GetStaticTalent(inType, mine ? mine->Level() : 0);
}

// ---- Levels

int RoyalTalentModel::TOTAL_MAX_LEVEL()
{
    // With a limit of 10 and nine talents this is 90.
    return STATIC_TALENT_MAX_LEVEL * static_cast<int>(std::size(TALENTS));
}

int RoyalTalentModel::GetTotalLevel() const
{
    int total = 0;
    if (const auto talents = ServerModel::Instance().talent_set())
        for (const auto& [key, talent] : *talents)
            total += talent->Level();
    return total;
}

int RoyalTalentModel::GetLevelLimit(int inClearedStage)
{
    // One level is open from the start, and each full step of stages adds another: 35 cleared
    // stages at 10 a level give 3 + 1 = 4. A step of 0 is caught because it would divide by zero.
    const int earned =
        STATIC_TALENT_TOTAL_LEVEL_STAGE == 0 ? 0 : inClearedStage / STATIC_TALENT_TOTAL_LEVEL_STAGE;
    // The inner max keeps the upper bound from falling below 0, as clamp is undefined when its
    // bounds are crossed.
    return std::clamp(earned + 1, 0, std::max(0, TOTAL_MAX_LEVEL()));
}

int RoyalTalentModel::GetUpgradableLevelCount(int inClearedStage) const
{
    // Without the set the total would read as 0, and levels would be offered that he may already
    // have.
    if (!IsKnown())
        return 0;
    return std::clamp(GetLevelLimit(inClearedStage) - GetTotalLevel(), 0, MAX_UPGRADE_OFFSET);
}

int RoyalTalentModel::STATIC_TALENT_COST()
{
    return Systems::GetValue("talent_cost", 50);
}

int RoyalTalentModel::STATIC_TALENT_COST_ADD()
{
    return Systems::GetValue("talent_cost_add", 0);
}

int RoyalTalentModel::GetUpgradeCost(int inTargetLevel)
{
    // The first level costs the base price alone. With a base of 50 and 5 more for each level, the
    // third costs 50 + 5 * 2 = 60.
    return STATIC_TALENT_COST() + STATIC_TALENT_COST_ADD() * (inTargetLevel - 1);
}

int RoyalTalentModel::GetStageLimitToLevelUp(int inCurrentTotalLevel)
{
    // The counterpart of GetLevelLimit: a total of 3 at 10 stages a level gives 30, and 30 cleared
    // stages raise the limit to 4.
    return inCurrentTotalLevel * STATIC_TALENT_TOTAL_LEVEL_STAGE;
}

std::optional<ETalentType> RoyalTalentModel::GetRandomTalent(const Accepts& inPredicate) const
{
    // Starts from all types and strikes out those that the predicate refuses; an empty predicate
    // refuses none.
    std::vector<ETalentType> accepted = platform::EnumValues<ETalentType>();
    std::erase_if(accepted, [&](ETalentType type) { return inPredicate && !inPredicate(type); });
    if (accepted.empty())
        return std::nullopt;
    return CollectionExtension::GetRandom(accepted);
}

// ---- Purchases

void RoyalTalentModel::UpdateMyTalent(ETalentType inType, int inLevelUpCount)
{
    RoyalTalentModelExtension::TryAddOrSummation(updateParam, inType, inLevelUpCount);
}

int RoyalTalentModel::GetWillUpdateOffset(ETalentType inType) const
{
    const int* gathered = updateParam.Find(inType);
    const int* sent = _underway.Find(inType);
    return (gathered ? *gathered : 0) + (sent ? *sent : 0);
}

// What is sent is no longer gathered, so that the next purchase doesn't pay for it again.
void RoyalTalentModel::SaveServerData(const Answered& ended)
{
    if (updateParam.IsEmpty())
        return;
    const Counts sent = std::exchange(updateParam, {});
    // Added up rather than assigned, since an earlier send of the same talent may still be waiting
    // for its answer.
    for (const auto& [type, count] : sent)
        RoyalTalentModelExtension::TryAddOrSummation(_underway, type, count);
    // The answer may come after the model has been released. The Ref then skips OnSaved, while the
    // caller still hears the result.
    const auto answered = [model = Ref(this), sent, ended](bool success)
    {
        if (model)
            model->OnSaved(sent, success);
        if (ended)
            ended(success);
    };
    Server::Instance().atalent_inc(request::Surely(answered), RoyalTalentModelExtension::Obj2String(sent));
}

void RoyalTalentModel::OnSaved(const Counts& sent, bool success)
{
    // Takes away just what this send had added, so counts of other sends stay. After a failure
    // they are not gathered again: the purchase has to be made anew.
    for (const auto& [type, count] : sent)
        RoyalTalentModelExtension::TryAddOrSummation(_underway, type, -count);
    if (success)
        OnServerUpdated.Send(GetTotalLevel());
}

Task<bool> RoyalTalentModel::Task_SaveServerData()
{
    // SaveServerData doesn't call back when nothing is gathered, so waiting for it would never
    // end.
    if (updateParam.IsEmpty())
        co_return false;
    co_return co_await AwaitGame<bool>([this](const auto& done) { SaveServerData(done); });
}

Task<> RoyalTalentModel::LoadServerData()
{
    if (!co_await Task_LoadServerData())
        platform::Log::Error("[RoyalTalentModel] Load ServerData failed");
}

Task<bool> RoyalTalentModel::Task_LoadServerData()
{
    return AwaitGame<bool>([](const auto& done) { LoadLevels(done); });
}

void RoyalTalentModel::LoadLevels(const request::Callback& heard)
{
    Ask(
        {{EServerModelUpdateEventKey::talent_set}},
        [](const auto& answered) { Server::Instance().atalent(answered); }, heard);
}

bool RoyalTalentModel::IsKnown()
{
    return bool{ServerModel::Instance().talent_set()};
}

Task<> RoyalTalentModel::TEST_ResetServerData()
{
    // Gathered purchases are dropped first, so that what is sent is exactly the negative of each
    // level: a talent at 4 goes out as -4.
    updateParam.Clear();
    for (const auto& [key, talent] : *ServerModel::Instance().talent_set())
        UpdateMyTalent(static_cast<ETalentType>(platform::ParseNumber<int>(key).value_or(0)),
                       -talent->Level());
    co_await Task_SaveServerData();
}

namespace RoyalTalentModelExtension
{
void TryAddOrSummation(RoyalTalentModel::Counts& inDict, ETalentType inKey, int inValue)
{
    inDict[inKey] += inValue;
}

std::string Obj2String(const RoyalTalentModel::Counts& inDict)
{
    if (inDict.IsEmpty())
        return {};
    platform::JsonNode counts = platform::JsonNode::Object();
    for (const auto& [type, count] : inDict)
        counts.Set(KeyOf(type), std::to_string(count));
    // One level of IncreaseTime and two of AttackImmuneRate become the keys "1" and "8" with the
    // texts "1" and "2".
    return counts.ToText() + '\n';
}
}
}
