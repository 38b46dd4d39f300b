#pragma once

#include "server/statics/table/StaticRow.h"
#include "server/statics/table/StaticTable.h"

namespace game::ServerStatics
{
// Where the terms and the customer service are found, for some versions of the client.
struct SettingsInfo : StaticRow<SettingsInfo>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, country_iso);
    COLUMN(std::string, ver);
    COLUMN(int, chk); // -1 for clients older than `ver`, 0 for that version, 1 for newer ones.
    COLUMN(std::string, terms_of_service);
    COLUMN(std::string, privacy_policy);
    COLUMN(std::string, service_policy);
    COLUMN(std::string, outstore_terms_of_service);
    COLUMN(std::string, outstore_privacy_policy);
    COLUMN_AS(std::string, family_policy_url, "family_policy_url "); // The server's key ends with a blank.
    COLUMN(std::string, customer_service_url);
    COLUMN(std::string, cs_dom_id_for_pid); // These three are the form's elements that the game fills in.
    COLUMN(std::string, cs_dom_id_for_device_model);
    COLUMN(std::string, cs_dom_id_for_device_client_version);

    static constexpr std::string_view DEFAULT_COUNTRY_ISO = "KR";
};

namespace SettingsInfoExtension
{
// The first row for this client's version that lists the default country.
RowPtr<SettingsInfo> Get(const StaticTable<SettingsInfo>& table);
}
}
