/*
 * Writes the data of one impression as text, either as JSON or as a plain line.
 */
#include "services/ads/mediation/QELMoPubImpressionData.h"

#include "platform/data/Format.h"
#include "platform/data/JsonNode.h"

namespace game::QELYAD::Ads
{
std::string QELMoPubImpressionData::ToJsonString() const
{
    // Each value goes through a node, so that strings come out as JSON strings while rev stays a
    // number.
    const auto json = [](const platform::JsonNode& value) { return value.ToText(); };
    return platform::Format(
        R"({{ "net": {0}, "adg": {1}, "rev": {2}, "prec": {3}, "adt_nm": {4}, "adt_fmt": {5}, "cntr": {6} }})",
        json(net), json(adg), json(rev), json(prec), json(adt_nm), json(adt_fmt), json(cntr));
}

std::string QELMoPubImpressionData::ToString() const
{
    return platform::Format("net: {0}, adg: {1}, rev: {2}, prec: {3}, adt_nm: {4}, adt_fmt: {5}, cntr: {6}",
                            net, adg, rev, prec, adt_nm, adt_fmt, cntr);
}
}
