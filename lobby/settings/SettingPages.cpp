/*
 * Opens the web pages for terms, privacy, support and notices. Support needs the most: a script
 * that fills the player's id, the device model and the client version into the page is built here
 * and handed to the web view along with the call that runs it.
 */
#include "account/profile/PlayersOwn.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/web/PopupWebView.h"
#include "lobby/settings/PopupSetting.h"
#include "platform/device/DeviceInfo.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "services/notices/NoticeHelper.h"
#include "shell/system/ServicePages.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;

namespace
{
// Both go in as literals, so that no quote in them can end the statement.
std::string FillElement(const std::string& id, const std::string& value)
{
    // The id pid with the value 42 gives document.getElementById("pid").value = "42"; and a blank,
    // so that several can follow one another.
    return "document.getElementById(" + JsonNode(id).ToText() + ").value = " + JsonNode(value).ToText() +
           "; ";
}
}

void PopupSetting::OnShowPolicy()
{
    ServicePages::ShowTerms();
}

void PopupSetting::OnShowPrivacy()
{
    PopupWebView::OpenPopup(ServicePages::Links().privacy_policy, Locale("POPUP_OPTION_TERMS_POLICY"));
}

void PopupSetting::OnShowSupport(Closed closed)
{
    const ServerStatics::SettingsInfo links = ServicePages::Links();
    // This only defines applyParam; S_JAVASCRIPT_FUNCTION below carries the call. Each id must
    // exist on the page, for assigning to a null element ends the function before the later fields
    // are filled.
    const std::string script =
        "function applyParam() { " + FillElement(links.cs_dom_id_for_pid, PlayersOwnId()) +
        FillElement(links.cs_dom_id_for_device_model, DeviceInfo::Current().model) +
        FillElement(links.cs_dom_id_for_device_client_version, QELCommon::CLIENT_VERSION()) + "}";

    using EParam = PopupWebView::EParam;
    const auto param = std::make_shared<Hashtable>();
    param->Set(EnumName(EParam::S_URL), links.customer_service_url);
    param->Set(EnumName(EParam::S_JAVASCRIPT), script);
    param->Set(EnumName(EParam::S_JAVASCRIPT_FUNCTION), "applyParam()");
    param->Set(EnumName(EParam::TITLE), Locale("POPUP_OPTION_CS"));
    PopupManager::Instance().Show<PopupWebView>({}, std::move(closed), param);
}

void PopupSetting::OnClickNotice()
{
    NoticeHelper::Instance().SetNoticeTimeStamp();
    // The two parts are joined as they stand, so a slash between them must come from one of them.
    PopupWebView::OpenPopup(QELCommon::CdnRootPath() +
                                Statics::Instance().GetSystemsValue(ESystem::NOTICE_URL_SUFFIX),
                            Locale("POPUP_NOTICE_TITLE"), false, true);
}
}
