#pragma once

#include "platform/data/DateTime.h"
#include "platform/data/JsonNode.h"
#include "platform/data/OrderedMap.h"
#include "xpromo/statics/App.h"
#include "xpromo/statics/AppFrequency.h"
#include "xpromo/statics/AppWeights.h"
#include "xpromo/statics/Banner.h"
#include "xpromo/statics/ErrorMsgs.h"
#include "xpromo/statics/SpecialOffer.h"
#include "xpromo/statics/Systems.h"
#include "xpromo/statics/UiText.h"
#include "xpromo/statics/Xpromo.h"
#include "xpromo/statics/XpromoOrder.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game::CrossPromotion
{
// The promotion server's tables. Their rows keep the order in which they came, which decides wherever the
// first that fits is taken.
class Statics
{
public:
    template <class Key, class Row>
    using Set = platform::OrderedMap<Key, RowPtr<Row>>;
    template <class Row>
    using List = std::vector<RowPtr<Row>>;
    template <class Row>
    using SetBySrcId = platform::OrderedMap<int, List<Row>>;

    Set<std::string, Static::Systems> systemSet;
    Set<std::string, UiText> uiTextSet;
    Set<int, AppWeights> appWeightsSet;
    Set<int, App> appSet;
    Set<int, Xpromo> xpromoSet;
    Set<int, AppFrequency> appFrequencySet;
    Set<int, Static::ErrorMsgs> errMsgSet;
    Set<int, Banner> bannerSet;
    List<SpecialOffer> specialOffers;
    List<XpromoOrder> xpromoOrders;

    // Takes over the tables of an answer, {name: {version, data}}. Those without rows stay as they are.
    void Parse(const platform::JsonNode& object, bool save);

    // Loads the tables that were saved last, and tells their versions as GetVersions does.
    std::optional<std::string> GetLocalSavedVersions();
    // {"app":3,"xpromo":12}; none while no table has come.
    std::optional<std::string> GetVersions() const;

    static void SaveToLocal(const platform::JsonNode& object);
    static std::optional<platform::JsonNode> LoadFromLocal();

    RowPtr<App> GetApp(int appId) const;
    RowPtr<Xpromo> GetXpromo(int id) const;
    RowPtr<Xpromo> GetXpromo(std::string_view id) const;
    // The first promotion that is open, and all of them.
    RowPtr<Xpromo> GetXpromo(platform::DateTime now, int srcAppId, int destAppId, RequiredKey requiredKey,
                             const std::vector<std::string>& tiers) const;
    List<Xpromo> GetXpromos(platform::DateTime now, int srcAppId, int destAppId, RequiredKey requiredKey,
                            const std::vector<std::string>& tiers) const;
    const List<Xpromo>& GetXpromos(int srcAppId) const;
    RowPtr<Xpromo> GetEmptyXpromo(int srcAppId, int destAppId) const;

    const SetBySrcId<XpromoOrder>& XpromoOrderSetBySrcId() const { return _xpromoOrderSetBySrcId; }

    // ---- Given by the interface, not used by the game
    const SetBySrcId<Xpromo>& XpromoSetBySrcId() const { return _xpromoSetBySrcId; }

private:
    void ParseTable(std::string_view name, const platform::JsonNode& rows);

    SetBySrcId<Xpromo> _xpromoSetBySrcId;
    SetBySrcId<XpromoOrder> _xpromoOrderSetBySrcId;
    platform::OrderedMap<std::string, int> _versions;
};
}
