#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/QelAppController.h"
#include "platform/time/Subject.h"
#include "versus/league/boosts/RoyalBoost.h"

#include <array>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace game
{
// All boosts, and the one that the player has drawn for his next quick match. The server takes it back as
// that match begins; here it helps until he leaves it.
class RoyalBoostController final : public BaseController
{
public:
    using Answered = std::function<void(bool success)>;
    using EBoostGrade = RoyalBoost::EBoostGrade;
    enum class ECostType : uint8_t
    {
        Coin,
        Chip,
    };

    // The player's flag that holds the boost's id.
    static constexpr std::string_view KEY_CURRENT_ROYAL_BOOST = "boost";

    static RoyalBoostController& GetController()
    {
        return QelAppController::Instance().GetOrRegister<RoyalBoostController>();
    }

    // The boost for the next match, each time that it changes: the one that he has drawn, or none.
    platform::Subject<std::optional<RoyalBoost>> NextBoost;
    std::optional<RoyalBoost> CurrentBoost;
    // 0 unless the present boost is of that type. It doesn't ask whether boosts apply.
    float GetCurrentBoostValue(RoyalBoost::EBoostType type) const
    {
        return CurrentBoost && CurrentBoost->type == type ? CurrentBoost->value : 0;
    }
    void DrawRandomBoost(ECostType payment, const Answered& answered);
    void ClearFromServer(); // Called as his match begins.
    void ClearBoost();      // Called as he leaves it, however that came.

    // ---- The table
    static std::span<const RoyalBoost> Boosts(); // In the order of their ids, which begin at 1.
    static int GetBoostCount() { return static_cast<int>(Boosts().size()); }
    static std::optional<RoyalBoost> GetBoostData(int id);

    // ---- The draw
    using Chances = std::array<int, 4>; // In thousandths, from common to legend.
    static Chances GetChances();
    static Chances ParseChances(const std::string& rates); // Reads "700:250:45:5".
    // The highest number that brings that grade or a better one, of those from 0 to 999.
    static int GetBoostRate(EBoostGrade grade, const Chances& chances = GetChances());
    static EBoostGrade GradeOf(int drawn, const Chances& chances);

    void Init() override { LoadCurrentBoost(); }

private:
    void LoadCurrentBoost();

    bool _isUsed = false; // The server has taken it back.
};
}
