/*
 * Keeps both fields as texts, so success is no bool and must be parsed.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// How a report went.
struct ReportResult : Record<ReportResult>
{
    RECORD_FIELD(std::string, result);
    RECORD_FIELD(std::string, success);
};
}
