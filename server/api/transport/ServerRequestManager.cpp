#include "server/api/transport/ServerRequestManager.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/scene/Global.h"
#include "server/api/ServerAppPort.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ErrorMsgs.h"

using namespace platform;

namespace game
{
namespace
{
using ProjectExtensions::Locale;
using request::Failure;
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
        // Codes below 0 are the client's own.
        return row.code < 0 ? EAlertPicture::Offline : EAlertPicture::Trouble;
    case Type::GOTO_TITLE:
    case Type::BLACK_LIST_USER:
        return EAlertPicture::Locked;
    default:
        return EAlertPicture::Usual;
    }
}

bool EndsSession(Type type)
{
    return type >= Type::GOTO_TITLE && type <= Type::INVALID_DEVICE_ID;
}

// Hears true when the popup has closed, and false where it was swept away with all others.
QelPopup::Closed Ended(const request::Callback& callback)
{
    return [heard = request::Surely(callback)](const HashtablePtr&) { heard(true); };
}

void Leave(Type type)
{
    ServerAppPort& app = ServerAppPort::Current();
    if (type == Type::GOTO_TITLE || type == Type::INVALID_DEVICE_ID)
        return app.GotoTitle();
    if (type == Type::MIN_CLIENT_UPDATE)
        app.GotoMarket();
    app.Quit();
}
}

ServerRequestManager& ServerRequestManager::Instance()
{
    static Global<ServerRequestManager> instance; // It outlives the session, whose end only drops the calls.
    return *instance;
}

void ServerRequestManager::Init(EDeploy deploy, EOSKey osKey, std::string deviceUniqueId)
{
    _endedCalls.clear();
    Initialize(Statics::Instance(), ServerModel::Instance(), deploy, osKey, std::move(deviceUniqueId));
}

bool ServerRequestManager::CheckError(const ServerRequestData& call)
{
    const ServerDatas::Error error = *_modelData->error();
    const ErrorMsgs row = RowOf(error);
    const auto type = static_cast<Type>(row.type);
    if (row.msg == CALLERS_OWN_ERROR || type < Type::SHOWPOPUP_RETRY || type > Type::SHOWINDICATOR)
        return true;

    const bool isExtra = call.callback.OnFailure() >= (FailsAfterAlert ? Failure::LEAVABLE : Failure::UNSEEN);
    const bool isUnseen = isExtra && !EndsSession(type);
    // What covers the screen stays. All other calls wait meanwhile, so a server that is silent or down isn't
    // asked twice for what the player can do without.
    const bool isLeft = isUnseen && call.isHopeless;
    if (type == Type::SHOWPOPUP_RETRY && call.retryCount == 0 && !isLeft)
    {
        AsyncRetryRequest(call, FIRST_RETRY_DELAY);
        return false;
    }
    // An alert would go with the scene. The next start tells of what still fails.
    if (ServerAppPort::Current().IsLeaving())
    {
        _endedCalls.push_back(call.callback);
        StartNextCall();
        return false;
    }
    return isUnseen || TellPlayer(call, error, row);
}

bool ServerRequestManager::TellPlayer(const ServerRequestData& call, const ServerDatas::Error& error,
                                      const ErrorMsgs& row)
{
    const auto type = static_cast<Type>(row.type);
    const std::string words = ComesFromHost(row) ? error.msg : Locale(row.msg);
    const AlertText text{words, PictureOf(row)};
    if (type == Type::SHOWPOPUP_RETRY)
    {
        call.callback.OnFailure() == Failure::LEAVABLE ? OfferRetry(call, text) : AskForRetry(call, text);
        return false;
    }
    SimpleLoading::Hide(); // The caller may never hear of this, and so can't hide it.
    if (type == Type::SHOWPOPUP_CONFIRM)
        Confirm(call, text);
    else if (type == Type::SHOWINDICATOR)
        PopupNoticeText::Toast(words);
    else
        EndSession(call, type, text);
    return type == Type::SHOWINDICATOR;
}

// The game can't go on without this call. Who doesn't want to try again can only leave the game.
void ServerRequestManager::AskForRetry(const ServerRequestData& call, const AlertText& text)
{
    const auto closed = [this, call, hold = HoldLine()](bool)
    {
        if (hold->IsOpen())
            AsyncRetryRequest(call, 0);
    };
    const auto created = [](PopupSimple& alert)
    { alert.SetBackKeyAction([] { ServerAppPort::Current().AskToQuit(); }); };
    PopupSimple::ForceAlert(text, created, Ended(closed), Locale("BT_RETRY"));
}

// He may also close the alert, and go without what he wanted to see.
void ServerRequestManager::OfferRetry(const ServerRequestData& call, const AlertText& text)
{
    const auto answered = [this, call, hold = HoldLine()](bool triesAgain)
    {
        if (!hold->IsOpen())
            return;
        if (triesAgain)
            return AsyncRetryRequest(call, 0);
        StopRequest();
        Refuse(call.callback);
        StartNextCall();
    };
    const request::Callback decided = request::Surely(answered); // One that is swept away counts as closed.
    PopupSimple::ConfirmOneButton(
        text, [decided] { decided(true); }, [decided] { decided(false); }, {}, false, "BT_RETRY");
}

// The calls behind the failed one leave when the alert has gone.
void ServerRequestManager::Confirm(const ServerRequestData& call, const AlertText& text)
{
    const auto closed = [this, session = _session, callback = call.callback](bool)
    {
        if (!session->IsOpen())
            return;
        if (FailsAfterAlert)
            Refuse(callback);
        StartNextCall();
    };
    PopupSimple::Alert(text, {}, Ended(closed));
}

// One alert is enough, however many calls fail behind it. Where it is swept away unread, the game goes to the
// title: the next start meets the same trouble, and tells of it.
void ServerRequestManager::EndSession(const ServerRequestData& call, Type type, const AlertText& text)
{
    _endedCalls.push_back(call.callback);
    if (_endedCalls.size() > 1)
        return;
    const auto closed = Ended([type](bool isRead) { Leave(isRead ? type : Type::GOTO_TITLE); });
    if (type == Type::INVALID_DEVICE_ID)
        ServerAppPort::Current().ShowMaintenance(std::string(text.text), [closed] { closed({}); });
    else
        PopupSimple::Alert(text, {}, closed);
}
}
