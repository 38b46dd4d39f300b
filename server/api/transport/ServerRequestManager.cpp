#include "server/api/transport/ServerRequestManager.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/scene/Global.h"
#include "platform/time/Timers.h"
#include "server/api/ServerAppPort.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ErrorMsgs.h"

using namespace platform;

namespace game
{
namespace
{
using ProjectExtensions::Locale;
using ServerStatics::ErrorMsgs;
using Type = ErrorMsgs::Type;

constexpr float FIRST_RETRY_DELAY = 0.1f;
// The caller has words of its own for this one, whatever the table says.
constexpr std::string_view CALLERS_OWN_ERROR = "E_FAMILY_JOIN_GAP";
// Their texts come from the host platform, ready to be shown.
constexpr int PLUMO_CONFIRM_ERROR_CODES[] = {520, 521, 522};

ErrorMsgs RowOf(const ServerDatas::Error& error)
{
    const int code = QelExtensionMethod::IntValue(error.code);
    const auto row = Statics::Instance().error_msgs.Find(code);
    return row ? *row : ErrorMsgs().Set(code, error.msg, Type::NONE);
}

bool ComesFromHost(const ErrorMsgs& row)
{
    return std::ranges::count(PLUMO_CONFIRM_ERROR_CODES, row.code) > 0;
}

EAlertPicture PictureOf(const ErrorMsgs& row)
{
    if (ComesFromHost(row))
        return EAlertPicture::Usual;
    switch (static_cast<Type>(row.type))
    {
    case Type::SHOWPOPUP_RETRY:
    case Type::SHOWPOPUP_CONFIRM:
        return row.code < 0 ? EAlertPicture::Offline : EAlertPicture::Trouble; // below 0 are the client's own
    case Type::GOTO_TITLE:
    case Type::BLACK_LIST_USER:
        return EAlertPicture::Locked;
    default:
        return EAlertPicture::Usual;
    }
}

void PutCoverAside()
{
    if (const SimpleLoading* cover = SimpleLoading::GetSimpleLoading())
        cover->GetObject().SetActive(false);
}

void BringCoverBack()
{
    const SimpleLoading* cover = SimpleLoading::GetSimpleLoading();
    if (!cover || cover->GetObject().IsActive())
        return;
    SimpleLoading::Hide();
    SimpleLoading::Show();
}

// Whoever covers the screen may be waiting for a call behind the failed one, so his cover would never be
// lifted off the alert. It comes back when the alert has gone, unless he has lifted it by then.
void KeepUncovered(PopupSimple& alert)
{
    const auto link = std::make_shared<Subscription::Link>();
    Timers::Every(0, link,
                  [link, alert = Ref(&alert)]
                  {
                      if (alert)
                          return PutCoverAside();
                      link->ended = true;
                      BringCoverBack();
                  });
}

void AlertThen(const AlertText& text, std::function<void(ServerAppPort&)> leave)
{
    PopupSimple::Alert(text, KeepUncovered,
                       [leave = std::move(leave)](const HashtablePtr&) { leave(ServerAppPort::Current()); });
}

void UpdateInStore(ServerAppPort& app)
{
    app.GotoMarket();
    app.Quit();
}

// Popups may be cleared away without a word to whoever waits for them. `swept` is called then, unless
// the link has ended; it has to end the link.
PopupSimple::Created Watch(Subscription::LinkPtr link, std::function<void()> swept)
{
    return [link = std::move(link), swept = std::move(swept)](PopupSimple& popup)
    {
        KeepUncovered(popup);
        Timers::Every(0, link,
                      [alert = Ref<PopupSimple>(&popup), swept]
                      {
                          if (!alert)
                              swept();
                      });
    };
}
}

ServerRequestManager& ServerRequestManager::Instance()
{
    static Global<ServerRequestManager> instance;
    return *instance;
}

void ServerRequestManager::Init(EDeploy deploy, EOSKey osKey, std::string deviceUniqueId)
{
    _endedCall = {};
    Initialize(Statics::Instance(), ServerModel::Instance(), deploy, osKey, std::move(deviceUniqueId));
}

bool ServerRequestManager::CheckError(const ServerRequestData& call)
{
    const ServerDatas::Error error = *_modelData->error();
    const ErrorMsgs row = RowOf(error);
    const auto type = static_cast<Type>(row.type);
    if (row.msg == CALLERS_OWN_ERROR || type < Type::SHOWPOPUP_RETRY || type > Type::SHOWINDICATOR)
        return true;

    const std::string words = ComesFromHost(row) ? error.msg : Locale(row.msg);
    const AlertText text{words, PictureOf(row)};
    if (type == Type::SHOWPOPUP_RETRY && call.retryCount > 0) // the first time it is sent again by itself
    {
        AskForRetry(call, text);
        return false;
    }
    SimpleLoading::Hide();
    if (type >= Type::GOTO_TITLE && type < Type::SHOWINDICATOR)
        _endedCall = call.callback;
    switch (type)
    {
    case Type::SHOWPOPUP_RETRY:
        AsyncRetryRequest(call, FIRST_RETRY_DELAY);
        return false;
    case Type::SHOWPOPUP_CONFIRM:
        Confirm(call, text);
        return false;
    case Type::GOTO_TITLE:
        AlertThen(text, &ServerAppPort::GotoTitle);
        return false;
    case Type::EXIT_GAME:
    case Type::BLACK_LIST_USER:
        AlertThen(text, &ServerAppPort::Quit);
        return false;
    case Type::MIN_CLIENT_UPDATE:
        AlertThen(text, UpdateInStore);
        return false;
    case Type::INVALID_DEVICE_ID:
        ServerAppPort::Current().ShowMaintenance(words, [] { ServerAppPort::Current().GotoTitle(); });
        return false;
    default:
        PopupNoticeText::Toast(words);
        return true;
    }
}

void ServerRequestManager::AskForRetry(const ServerRequestData& call, const AlertText& text)
{
    PutCoverAside();
    const Subscription::LinkPtr hold = HoldLine();
    const auto retry = [this, call] { AsyncRetryRequest(call, 0); };
    const auto closed = [hold, retry](const HashtablePtr&)
    {
        if (!hold->IsOpen())
            return;
        BringCoverBack();
        retry();
    };
    PopupSimple::ForceAlert(text, Watch(hold, retry), closed, Locale("BT_RETRY"));
}

// The calls behind the failed one leave when the alert has gone.
void ServerRequestManager::Confirm(const ServerRequestData& call, const AlertText& text)
{
    const auto wait = std::make_shared<Subscription::Link>();
    const auto goOn = [this, wait, session = _session, callback = call.callback]
    {
        wait->ended = true;
        if (!session->IsOpen())
            return;
        if (FailAfterAlert && callback) // nobody waits for a log
        {
            FailAfterAlert();
            Refuse(callback);
        }
        StartNextCall();
    };
    PopupSimple::Alert(text, Watch(wait, goOn), [goOn](const HashtablePtr&) { goOn(); });
}
}
