// What the manager knows of this build and this player, and what the tables say.
#include "framework/core/text/StringHelper.h"
#include "platform/data/Text.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"

#include <algorithm>
#include <array>

namespace game::CrossPromotion
{
namespace
{
std::array<int, 3> VersionParts(std::string_view version)
{
    std::array<int, 3> parts{};
    const auto texts = StringHelper::Split(version, '.');
    for (size_t i = 0; i < std::min(texts.size(), parts.size()); ++i)
        parts[i] = Util::IntValue(texts[i]);
    return parts;
}

// Arrays compare from the left, number by number: 1.10.0 is newer than 1.9.5, which a comparison
// of the texts would get wrong.
int CompareParts(std::string_view l, std::string_view r)
{
    const auto left = VersionParts(l);
    const auto right = VersionParts(r);
    return left < right ? -1 : left > right ? 1 : 0;
}
}

void Manager::SetAge(int age)
{
    if (_isSetUp)
        _age = age;
}

void Manager::SetCountryCode(std::string_view code)
{
    if (_isSetUp)
        _countryCode = platform::ToLower(code);
}

void Manager::SetTiers(const std::string& tiers)
{
    if (!_isSetUp)
        return;
    _tiers.clear();
    if (tiers.empty())
        return;
    // The whole text is what RequestUserPromos sends; the split list is what selects promotions
    // from the tables.
    _tiersStr = tiers;
    for (const std::string_view tier : StringHelper::Split(tiers, ','))
        _tiers.emplace_back(tier);
}

int Manager::CompareVersion(std::string_view targetVersion) const
{
    // This check comes first, so an empty target gives 1 even if this build has no version either.
    // A build without a version equals any other target.
    if (targetVersion.empty())
        return 1;
    return Util::IsNullOrEmpty(ClientVersion()) ? 0 : CompareParts(ClientVersion(), targetVersion);
}

int Manager::CompareVersion(std::string_view l, std::string_view r)
{
    // An empty version is the oldest: "" against "1.0" gives 0 - 1 = -1, "1.0" against "" gives 1,
    // and two empty ones give 0.
    if (l.empty() || r.empty())
        return static_cast<int>(r.empty()) - static_cast<int>(l.empty());
    return CompareParts(l, r);
}

// ---- Tables

RowPtr<Static::Systems> Manager::GetSystemValue(std::string_view key) const
{
    const auto* row = _statics.systemSet.Find(key);
    return row ? *row : nullptr;
}

std::string Manager::GetUIText(const std::string& key) const
{
    const auto* row = _statics.uiTextSet.Find(key);
    return row ? (*row)->text : key;
}

RowPtr<AppWeights> Manager::GetAppWeight(const Xpromo& xpromo) const
{
    // The rows hold the type as text, so the enum's name is compared. The first row that fits both
    // app and type wins.
    const std::string_view type = platform::EnumName(AppWeights::GetAppWeightType(xpromo));
    for (const auto& [id, row] : _statics.appWeightsSet)
        if (row->app_id == xpromo.dest_app_id && row->type == type)
            return row;
    return nullptr;
}

// ---- The player's promotions

UserPromoPtr Manager::GetUserPromo(int xpromoId) const
{
    const auto* promo = _model.userPromoSetByXPromoID.Find(xpromoId);
    return promo ? *promo : nullptr;
}

int Manager::GetUserPromoValue(std::string_view id) const
{
    const UserPromoPtr promo = GetUserPromoWithUserPromoId(id);
    // 0 stands both for an unknown promotion and for one without progress.
    return promo ? promo->Value() : 0;
}
}
