/*
 * Builds the calls that need what the inherited builders don't know: the device, the account, the
 * host platform or another user's id. Some fill the transport through Request, which empties its
 * parameters, adds the new ones in order and queues the call; the others hand completed arguments
 * to a builder of QelServer. Device and account are read at the moment of the call, and an absent
 * Text leaves its parameter out. The parameters gather in the one transport, so nothing may start
 * another call between ClearParam and RequestAPI.
 */
#include "server/api/Server.h"

#include "account/AccountManager.h"
#include "account/users/UserInfo_PLUMO.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "native/MorvelantNativeExtension.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "server/api/ServerAppPort.h"
#include "server/api/calls/EServerMethod.h"
#include "server/api/calls/EServerRequestParameter.h"
#include "server/api/transport/ServerRequestManager.h"

using namespace platform;

namespace game
{
namespace
{
using enum EServerRequestParameter;
using request::Text;

// Stands in for an absent version text only: an empty one would be sent by init as it is.
constexpr const char* NO_VERSIONS = R"({"0":0})";
constexpr const char* UNKNOWN_CARRIER = "UNKNOWN";

struct Parameter
{
    EServerRequestParameter name;
    // Any kind of argument fits, but only its text is kept. A Flag loses isSet here, so true is
    // just "True" from now on.
    request::Value value;
};

JsonNode Request(EServerMethod method, request::Callback callback,
                 std::initializer_list<Parameter> parameters, bool isBatch = false)
{
    ServerRequestManager& transport = ServerRequestManager::Instance();
    // Whatever an earlier call had left in the transport would otherwise travel with this one.
    transport.ClearParam();
    for (const auto& [name, value] : parameters)
        transport.AddParam(name, value.text);
    return transport.RequestAPI(std::move(callback), method, isBatch);
}

Text UserId()
{
    return ServerRequestManager::Instance().userId();
}

// Absent unless the host platform knows the player.
Text PlayerId()
{
    const QelAccount::IUserInfo* user = AccountManager::Instance().UserInfo();
    // An empty id becomes an absent text, because an empty text would still be sent.
    return user && !QelExtensionMethod::IsNullOrEmpty(user->PLUMO_PlayerId()) ? user->PLUMO_PlayerId()
                                                                              : Text();
}

// Absent unless the player has signed in through the host platform.
Text MemberKey()
{
    // The cast gives null both when there is no user and when the user is of another kind, so one
    // test covers both.
    const auto* user = dynamic_cast<const QelAccount::UserInfo_PLUMO*>(AccountManager::Instance().UserInfo());
    return user ? user->MemberKey() : Text();
}

// May be null, so callers test it before they read from it.
const QelNativeExtention::IDeviceData* DeviceData()
{
    return MorvelantNativeExtension::Instance().DeviceData();
}
}

Server& Server::Instance()
{
    static Global<Server> instance;
    return *instance;
}

void Server::batch(Callback callback, request::Json calls)
{
    // The qualified name matters: a plain batch(...) would find this same function and call itself
    // without end.
    QelServer::batch(std::move(callback), std::move(calls));
}

void Server::init(Callback callback, const Text& localSavedVersion, const Flag& reinit)
{
    ServerRequestManager& transport = ServerRequestManager::Instance();
    const AccountManager& account = AccountManager::Instance();
    if (!account.IsInited() || !account.UserInfo())
    {
        Log::Warning("[ Server ] user info is null");
        // The callback goes along instead of being dropped, so that the caller can learn that the
        // call has failed.
        transport.Refuse(std::move(callback));
        return;
    }
    const DeviceInfo& device = DeviceInfo::Current();
    Request(EServerMethod::INIT, std::move(callback),
            {{V_S, Text(localSavedVersion.text.value_or(NO_VERSIONS))},
             {V_A, Text(QELCommon::CLIENT_VERSION())},
             {PLATFORM_ID, Text(account.ServerPID())},
             {COUNTRY, Text(ServerAppPort::Current().Country())},
             {PLAYER_ID, PlayerId()},
             {MEMBER_KEY, MemberKey()},
             {OS, Text(EnumName(transport.osKey()))},
             {DEVICE_ID, Text(QELCommon::DeviceUniqueIdentifier())},
             {DEVICE_NAME, Text(device.model)},
             {CA, Text(DeviceData() ? DeviceData()->Carrier() : UNKNOWN_CARRIER)},
             {LANG, Text(device.language)},
             {OSVER, Text(QelExtensionMethod::ParseOSVersion(device.os))},
             {PUSH_AGREE, Flag(true)}});
}

void Server::init_re(Callback callback)
{
    // This class's init_re hides the builder of that name, which is therefore named with its
    // class.
    QelServer::init_re(std::move(callback), AccountManager::Instance().ServerPID(),
                       QELCommon::DeviceUniqueIdentifier(), QELCommon::serverOsKey, PlayerId());
}

void Server::init_session(Callback callback)
{
    Request(EServerMethod::INIT_SESSION, std::move(callback),
            {{V_A, Text(QELCommon::CLIENT_VERSION())},
             {OS, Text(QELCommon::serverOsKey)},
             {DEVICE_ID, Text(QELCommon::DeviceUniqueIdentifier())}});
}

void Server::register_(Callback callback)
{
    const DeviceInfo& device = DeviceInfo::Current();
    // The "" is sent as an empty text, while a country without device data is an absent Text and
    // is left out.
    QelServer::register_(std::move(callback), AccountManager::Instance().ServerPID(), QELCommon::serverOsKey,
                         QELCommon::DeviceUniqueIdentifier(), device.model, "", device.language,
                         DeviceData() ? DeviceData()->Country() : Text(), {});
}

void Server::reward_sleepuser(Callback callback, Number reward_user_id)
{
    // USER_ID names the user to reward here. A builder would put the player's own id there.
    Request(EServerMethod::REWARD_SLEEPUSER, std::move(callback), {{USER_ID, std::move(reward_user_id)}});
}

JsonNode Server::stage_reset(Callback callback, const Flag& isBatch)
{
    return Request(EServerMethod::STAGE_RESET, std::move(callback), {{USER_ID, UserId()}}, isBatch.isSet);
}

JsonNode Server::userAttr_Item_add(Callback callback, Number itemID, Number itemCnt, Flag isBatch)
{
    // The builder takes the id as a text, so the number's text is moved over: 12 arrives as "12".
    return item_add(std::move(callback), std::move(itemID.text), std::move(itemCnt), std::move(isBatch));
}

JsonNode Server::userAttr_heart_sync(Callback callback, Number heart, Text heart_tm, const Flag& isBatch)
{
    // Chosen by overload when the time is a Text. A number as the time picks the inherited
    // builder, and with it another method.
    return Request(EServerMethod::USERATTR_SYNC, std::move(callback),
                   {{USER_ID, UserId()}, {HEART, std::move(heart)}, {HEART_TM, std::move(heart_tm)}},
                   isBatch.isSet);
}
}
