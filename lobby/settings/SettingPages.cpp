#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/web/PopupWebView.h"
#include "lobby/settings/PopupSetting.h"
#include "platform/device/DeviceInfo.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/SettingsInfo.h"
#include "services/notices/NoticeHelper.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;
using ServerStatics::SettingsInfo;

namespace
{
// Without a row for this client all its addresses are empty, which the web view tells the player.
SettingsInfo Links()
{
    const auto row = ServerStatics::SettingsInfoExtension::Get(Statics::Instance().settings_info);
    return row ? *row : SettingsInfo();
}

// Both go in as literals, so that no quote in them can end the statement.
std::string FillElement(const std::string& id, const std::string& value)
{
    return "document.getElementById(" + JsonNode(id).ToText() + ").value = " + JsonNode(value).ToText() +
           "; ";
}
}

void PopupSetting::OnShowPolicy()
{
    PopupWebView::OpenPopup(Links().terms_of_service, Locale("POPUP_OPTION_TERMS_POLICY"));
}

void PopupSetting::OnShowPrivacy()
{
    PopupWebView::OpenPopup(Links().privacy_policy, Locale("POPUP_OPTION_TERMS_POLICY"));
}

void PopupSetting::OnShowSupport(Closed closed)
{
    const SettingsInfo links = Links();
    const std::string script =
        "function applyParam() { " +
        FillElement(links.cs_dom_id_for_pid, ServerModel::Instance().user_id().value_or("")) +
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
    PopupWebView::OpenPopup(QELCommon::CdnRootPath() +
                                Statics::Instance().GetSystemsValue(ESystem::NOTICE_URL_SUFFIX),
                            Locale("POPUP_NOTICE_TITLE"), false, true);
}
}
