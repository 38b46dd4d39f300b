/*
 * Keeps the table of boosts, draws one by chance and follows it until it is spent. A draw picks a
 * grade by the configured chances, then a boost within it, and keeps it only once the server has
 * agreed. ClearFromServer reports the use as a match begins, and ClearBoost drops the boost
 * afterwards. A report that fails is noted on the device, so that LoadCurrentBoost can repeat it.
 */
#include "versus/league/boosts/RoyalBoostController.h"

#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/time/Random.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/Systems.h"

#include <array>
#include <numeric>
#include <sstream>

namespace game
{
using EBoostType = RoyalBoost::EBoostType;
using EBoostGrade = RoyalBoost::EBoostGrade;

namespace
{
RoyalBoost MakeBoost(int id, EBoostType type, EBoostGrade grade, float value)
{
    // The keys go by type, not by id: boosts 1, 7, 10 and 13 are all IncreaseTime, so they share
    // their texts and differ in the value put into them.
    const std::string number = std::to_string(static_cast<int>(type));
    return {.id = id,
            .title = "BOOST_NAME_" + number,
            .desc = "BOOST_DESC_" + number,
            .desc_s = "BOOST_DESC_S_" + number,
            .type = type,
            .grade = grade,
            .value = value};
}

// The boost that has been used while the server still holds it, else 0. Kept on the device.
constexpr Setting<int> UNTOLD_USE{"BOOST_USE_UNTOLD"};

// Nobody waits for it amid a match.
void TellOfUsedBoost(int id)
{
    const auto told = [id](bool success)
    {
        if (success || id != 0) // Who has had none this time may still owe the last one.
            UserConfig::Instance().SetKey(UNTOLD_USE, success ? 0 : id);
    };
    Server::Instance().royal_boost_use(request::Unseen(told));
}
}

std::span<const RoyalBoost> RoyalBoostController::Boosts()
{
    using enum EBoostType;
    constexpr EBoostGrade Common = EBoostGrade::Common;
    constexpr EBoostGrade Rare = EBoostGrade::Rare;
    constexpr EBoostGrade Unique = EBoostGrade::Unique;
    constexpr EBoostGrade Legend = EBoostGrade::Legend;
    // GetBoostData finds a row by its place, so the ids must run from 1 without gaps. Each grade
    // needs at least one row, or DrawRandomBoost has nothing to pick and at throws.
    static const std::array BOOSTS{
        MakeBoost(1, IncreaseTime, Common, 5),
        MakeBoost(2, IncreaseCounterRate, Common, 2),
        MakeBoost(3, AdditionalAttackPoint, Common, 1),
        MakeBoost(4, AdditionalContributePoint, Common, 1),
        MakeBoost(5, AdditionalKillBonusTime, Common, 1),
        MakeBoost(6, AdditionalRemainFiveBonusTime, Rare, 3),
        MakeBoost(7, IncreaseTime, Rare, 10),
        MakeBoost(8, IncreaseBombDamage, Rare, 2),
        MakeBoost(9, AttackPointRecoverBonus, Rare, 3),
        MakeBoost(10, IncreaseTime, Unique, 30),
        MakeBoost(11, SummonSpecialBlockRate, Unique, 10),
        MakeBoost(12, AttackImmuneRate, Unique, 10),
        MakeBoost(13, IncreaseTime, Legend, 60),
        MakeBoost(14, MultipleAttack, Legend, 2),
    };
    return BOOSTS;
}

std::optional<RoyalBoost> RoyalBoostController::GetBoostData(int id)
{
    if (id < 1 || id > GetBoostCount())
        return {};
    return Boosts()[id - 1];
}

RoyalBoostController::Chances RoyalBoostController::GetChances()
{
    return ParseChances(ServerStatics::Systems::GetValue("royal_boost_rate", "700:250:45:5"));
}

RoyalBoostController::Chances RoyalBoostController::ParseChances(const std::string& rates)
{
    // Begins with zeros, so a short text leaves the last grades at 0: "700:300" gives 700, 300, 0,
    // 0. Parts after the fourth are ignored.
    Chances chances{};
    std::istringstream text(rates);
    std::string chance;
    for (size_t grade = 0; grade < chances.size() && std::getline(text, chance, ':'); ++grade)
        chances[grade] = QelExtensionMethod::ToInt(chance);
    return chances;
}

int RoyalBoostController::GetBoostRate(EBoostGrade grade, const Chances& chances)
{
    // Adds up from the grade's own place to the end: by the default rates Rare gives 250 + 45 + 5
    // = 300. The grade must not be None, which would begin before the array.
    return std::accumulate(chances.begin() + static_cast<int>(grade) - 1, chances.end(), 0);
}

EBoostGrade RoyalBoostController::GradeOf(int drawn, const Chances& chances)
{
    // The best grade is tried first, since the sums grow towards the common ones: by the default
    // rates 30 lies within Unique's 50 and also within Rare's 300.
    for (const EBoostGrade grade : {EBoostGrade::Legend, EBoostGrade::Unique, EBoostGrade::Rare})
        if (drawn <= GetBoostRate(grade, chances))
            return grade;
    return EBoostGrade::Common;
}

void RoyalBoostController::DrawRandomBoost(ECostType payment, const Answered& answered)
{
    const EBoostGrade grade = GradeOf(platform::Random::Range(0, 1000), GetChances());
    std::vector<RoyalBoost> candidates;
    for (const RoyalBoost& boost : Boosts())
    {
        if (boost.grade == grade)
            candidates.push_back(boost);
    }
    const RoyalBoost drawn = candidates.at(platform::Random::Range(0, static_cast<int>(candidates.size())));
    const auto bought = [this, drawn, answered](bool success)
    {
        if (success)
        {
            UserConfig::Instance().SetKey(UNTOLD_USE, 0); // The new one has taken its place.
            CurrentBoost = drawn;
            // Otherwise the next ClearBoost would drop the boost just drawn.
            _isUsed = false;
            NextBoost.Send(CurrentBoost);
        }
        answered(success);
    };
    Server::Instance().royal_boost(bought, drawn.id, static_cast<int>(payment));
}

void RoyalBoostController::ClearFromServer()
{
    // CurrentBoost stays set, so GetCurrentBoostValue still answers during the match, though the
    // listeners already hear of none.
    _isUsed = true;
    NextBoost.Send({});
    TellOfUsedBoost(CurrentBoost ? CurrentBoost->id : 0);
}

void RoyalBoostController::ClearBoost()
{
    // Drops the boost only after ClearFromServer; without a match begun, it is kept for the next
    // one.
    if (std::exchange(_isUsed, false))
        CurrentBoost.reset();
}

void RoyalBoostController::LoadCurrentBoost()
{
    const int id = QelExtensionMethod::ToInt(ServerModel::Instance().GetUserFlag(KEY_CURRENT_ROYAL_BOOST));
    // With 7 both in the flag and in the note, boost 7 is spent: it is reported again and not
    // loaded. With 9 in the flag and 7 in the note, 9 is loaded.
    if (id != 0 && UserConfig::Instance().GetKey(UNTOLD_USE) == id)
        TellOfUsedBoost(id);
    else
        CurrentBoost = GetBoostData(id);
}
}
