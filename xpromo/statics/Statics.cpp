/*
 * Keeps the promotion tables in memory and a copy in the cache folder. Parse goes through an
 * answer by table name, notes the versions and hands the rows to ParseTable, which replaces whole
 * tables and rebuilds the lists by source app. A saved copy is a JSON object of the same form and
 * goes through Parse again when it is loaded. The lookups read only the memory, and give null or
 * an empty list for what isn't there.
 */
#include "xpromo/statics/Statics.h"

#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "xpromo/helpers/Util.h"

#include <algorithm>

using platform::JsonNode;

namespace game::CrossPromotion
{
namespace
{
// Told when no saved copy can be read; the tables in memory then stay as they are.
constexpr std::string_view NO_VERSIONS = R"({"0":0})";

std::string TableCachePath()
{
    return platform::Paths::TemporaryCache() + "/XPromoStatic";
}

// The member pointer names the field that becomes the key: with &App::id, an app whose id is 7 is
// stored under 7. A row that can't be decoded is logged but still goes in.
template <class Key, class Row>
void ParseSet(const JsonNode& rows, Statics::Set<Key, Row>& table, Key Row::* key)
{
    table.Clear();
    for (const JsonNode& item : rows.Items())
    {
        auto row = std::make_shared<Row>();
        if (!Util::DecodeTo(item, *row))
            platform::Log::Warning(platform::Format(
                "[CrossPromotion.Statics._ParseSet] Failed to decode. {0}", ShortClassName(typeid(Row))));
        // Has to run before the row is stored, since the table holds its rows as const.
        row->PostParse();
        table.Set((*row).*key, row);
    }
}

template <class Row>
void ParseList(const JsonNode& rows, Statics::List<Row>& table)
{
    table.clear();
    for (const JsonNode& item : rows.Items())
    {
        auto row = std::make_shared<Row>();
        Util::DecodeTo(item, *row);
        row->PostParse();
        table.push_back(row);
    }
}

template <class Row>
RowPtr<Row> FindRow(const Statics::Set<int, Row>& table, int id)
{
    // The result shares ownership, so the caller's row outlives a later Parse that clears the
    // table.
    const auto* row = table.Find(id);
    return row ? *row : nullptr;
}
}

void Statics::Parse(const JsonNode& object, bool save)
{
    if (!object.IsObject())
        return;
    for (const auto& [name, table] : object.Members())
    {
        if (!table.IsObject())
            continue;
        // The version is noted even when no rows came with it: a table sent as {"version": 4,
        // "data": []} keeps its old rows and counts as version 4.
        _versions.Set(name, table["version"].Int());
        if (table["data"].Size() > 0 && table["data"].IsArray())
            ParseTable(name, table["data"]);
    }
    if (save)
        SaveToLocal(object);
}

void Statics::ParseTable(std::string_view name, const JsonNode& rows)
{
    if (name == "system")
        ParseSet(rows, systemSet, &Static::Systems::key);
    else if (name == "ui_text")
        ParseSet(rows, uiTextSet, &UiText::id);
    else if (name == "app_weight")
        ParseSet(rows, appWeightsSet, &AppWeights::id);
    else if (name == "app")
        ParseSet(rows, appSet, &App::id);
    else if (name == "app_frequency")
        ParseSet(rows, appFrequencySet, &AppFrequency::id);
    else if (name == "error_msgs")
        ParseSet(rows, errMsgSet, &Static::ErrorMsgs::code);
    else if (name == "banner")
        ParseSet(rows, bannerSet, &Banner::id);
    else if (name == "special_offer")
        ParseList(rows, specialOffers);
    else if (name == "xpromo")
    {
        ParseSet(rows, xpromoSet, &Xpromo::id);
        // These lists share the rows of xpromoSet and have to be rebuilt with it, or lookups by
        // source app would go on finding the replaced rows. Rows 5, 2 and 9 with the sources 1, 3
        // and 1 give 1: [5, 9] and 3: [2].
        _xpromoSetBySrcId.Clear();
        for (const auto& [id, xpromo] : xpromoSet)
            _xpromoSetBySrcId[xpromo->src_app_id].push_back(xpromo);
    }
    else if (name == "xpromo_order")
    {
        ParseList(rows, xpromoOrders);
        // Rebuilt for the same reason, from the list that was just read.
        _xpromoOrderSetBySrcId.Clear();
        for (const auto& order : xpromoOrders)
            _xpromoOrderSetBySrcId[order->src_app_id].push_back(order);
    }
}

// ---- Versions and the copy on the device

std::optional<std::string> Statics::GetLocalSavedVersions()
{
    const auto saved = LoadFromLocal();
    if (!saved)
        return std::string(NO_VERSIONS);
    // Not saved again, as this is what the file already holds.
    Parse(*saved, false);
    return GetVersions();
}

std::optional<std::string> Statics::GetVersions() const
{
    // A saved copy that names no tables also ends here, if nothing was parsed before.
    if (_versions.IsEmpty())
        return std::nullopt;
    JsonNode versions = JsonNode::Object();
    for (const auto& [name, version] : _versions)
        versions.Set(name, version);
    return versions.ToText();
}

// The tables can be fetched again, so a full disk only costs time.
void Statics::SaveToLocal(const JsonNode& object)
try
{
    using namespace platform::Files;
    Write(TableCachePath(), object.ToBinary(), Access::EVERYONE, Flush::LATER);
}
catch (const std::exception& error)
{
    platform::Log::Warning(std::string("[CrossPromotion.Statics.SaveToLocal] ") + error.what());
}

std::optional<JsonNode> Statics::LoadFromLocal()
try
{
    // A file that isn't there leaves a null node, which is no object; it ends as nullopt, just
    // like bytes that throw while they are decoded.
    const auto bytes = platform::Files::Read(TableCachePath());
    JsonNode node = bytes ? JsonNode::FromBinary(*bytes) : JsonNode();
    return node.IsObject() ? std::optional(std::move(node)) : std::nullopt;
}
catch (const std::exception&)
{
    return std::nullopt;
}

// ---- Rows

RowPtr<App> Statics::GetApp(int appId) const
{
    return FindRow(appSet, appId);
}

RowPtr<Xpromo> Statics::GetXpromo(int id) const
{
    return FindRow(xpromoSet, id);
}

RowPtr<Xpromo> Statics::GetXpromo(std::string_view id) const
{
    // A text that is no number counts as 0, so it finds nothing unless a row has that id.
    return GetXpromo(Util::IntValue(id));
}

RowPtr<Xpromo> Statics::GetXpromo(platform::DateTime now, int srcAppId, int destAppId,
                                  RequiredKey requiredKey, const std::vector<std::string>& tiers) const
{
    // Availability is checked for all promotions of the source app, then the first in table order
    // wins.
    const List<Xpromo> open = GetXpromos(now, srcAppId, destAppId, requiredKey, tiers);
    return open.empty() ? nullptr : open.front();
}

Statics::List<Xpromo> Statics::GetXpromos(platform::DateTime now, int srcAppId, int destAppId,
                                          RequiredKey requiredKey,
                                          const std::vector<std::string>& tiers) const
{
    List<Xpromo> open;
    // The new list shares the rows. RequiredKey::NONE lets promotions with any key through.
    std::ranges::copy_if(GetXpromos(srcAppId), std::back_inserter(open), [&](const auto& xpromo)
                         { return xpromo->IsAvailable(srcAppId, destAppId, requiredKey, now, tiers); });
    return open;
}

const Statics::List<Xpromo>& Statics::GetXpromos(int srcAppId) const
{
    // Static because a reference to it is returned. A reference to a stored list holds only until
    // the next xpromo table is parsed, so copy the list to keep it longer.
    static const List<Xpromo> NONE;
    const auto* list = _xpromoSetBySrcId.Find(srcAppId);
    return list ? *list : NONE;
}

RowPtr<Xpromo> Statics::GetEmptyXpromo(int srcAppId, int destAppId) const
{
    const auto& list = GetXpromos(srcAppId);
    // Only the target app counts here: the reference may be switched off or out of date, since
    // CreateEmptyXpromo resets the id, dates, versions and tiers in its copy.
    const auto reference =
        std::ranges::find_if(list, [&](const auto& xpromo) { return xpromo->dest_app_id == destAppId; });
    return reference == list.end() ? nullptr : Xpromo::CreateEmptyXpromo(**reference);
}
}
