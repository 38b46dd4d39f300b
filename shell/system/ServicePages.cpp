/*
 * Looks up the settings row at each call and opens one of its addresses in the web popup under a
 * localized title.
 */
#include "shell/system/ServicePages.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/web/PopupWebView.h"
#include "server/statics/Statics.h"

namespace game::ServicePages
{
using ProjectExtensions::Locale;
using ServerStatics::SettingsInfo;

SettingsInfo Links()
{
    const auto row = ServerStatics::SettingsInfoExtension::Get(Statics::Instance().settings_info);
    // Returned by value, so callers can read the fields without checking for a missing row.
    return row ? *row : SettingsInfo();
}

void ShowTerms()
{
    PopupWebView::OpenPopup(Links().terms_of_service, Locale("POPUP_OPTION_TERMS_POLICY"));
}

void ShowGuildRules()
{
    PopupWebView::OpenPopup(Links().family_policy_url, Locale("FAM_POLICY_TITLE"));
}
}
