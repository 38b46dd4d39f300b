// The tab for the host platform.
#include "devtools/DeveloperSettings.h"
#include "devtools/apitest/ApiTestEditor.h"
#include "devtools/scenes/LogMirror.h"
#include "devtools/scenes/PluginTest.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "services/ServiceSettings.h"

namespace game
{
using Morvelant::ApiTestEditor;
using platform::Format;
using platform::Log;

namespace
{
// These keys link the input boxes made in SetPlumoUI with the reads in OnSendInviteMessage, so
// both have to use the same ones.
constexpr std::string_view TEMPLATE_ID = "templateId";
constexpr std::string_view RECEIVER_ID = "receiverId";

std::string TextOf(const QelAccount::HostKit::Result& result)
{
    // A result may be absent, which is written as "null" and, in Succeeded, counts as a failure.
    return result ? Format("{0} {1}", result->code, result->message) : "null";
}

bool Succeeded(const QelAccount::HostKit::Result& result)
{
    return result && result->IsSuccess();
}

void TellResult(std::string_view call, const QelAccount::HostKit::Result& result, const std::string& info)
{
    ApiTestEditor::Log(Format("[{0}] isSuccess : {1}, Info : {2}", call, Succeeded(result), info));
}
}

void Test::OnFirstFrame()
{
    // The mirror is added first, so that log lines from the steps below can reach the screen too.
    GetObject().Add<LogMirror>();
    SetAdsUI();
    SetPlumoUI();
    // Comes after both tabs are described, so that one update covers them.
    ApiTestEditor::UpdateUI();
}

void Test::SetPlumoUI()
{
    const DeveloperSettings& settings = DeveloperSettings::Instance();
    ApiTestEditor::Begin("Plumo SDK")
        .SetDataAction("초기화", OnPlumoInit)
        .SetDataAction("세션 스타트", OnPlumoSessionStart)
        .SetDataAction("로그인", OnPlumoLogin)
        .SetDataAction("초대친구 정보", [this] { OnLoadFriendInvitable(); })
        .SetDataParam(TEMPLATE_ID, settings.inviteTemplateId, "")
        .SetDataParam(RECEIVER_ID, settings.inviteReceiverId, "")
        .SetDataAction("초대 메시지 보내기", OnSendInviteMessage)
        .End();
}

// ---- The session

void Test::OnPlumoInit()
{
    Log::Info("Test::OnPlumoInit()->begin");
    const ServiceSettings& settings = ServiceSettings::Instance();
    HostKit& kit = HostKit::Current();
    // Only sets up the kit. The session and the login are started by the two next buttons.
    kit.Configure({.appId = settings.plumoAppId,
                   .appSecret = settings.plumoAppSecret,
                   .appVersion = "0.0.1",
                   .market = "googlePlay",
                   .debugLevel = "Verbose",
                   .serverType = "real"});
    kit.SetLanguageCode("ko");
    kit.SetCountryCode("KR");
    Log::Info("Test::OnPlumoInit()->end");
}

void Test::OnPlumoSessionStart()
{
    HostKit::Current().Start(
        [](const HostKit::Started& started)
        {
            // The start's answer goes to the log alone and reaches the screen through LogMirror.
            Log::Info(
                Format("PlatformHelper_PLUMO::_Init()->Response Session Start. result:{0}, isAuthorized:{1}",
                       TextOf(started.result), started.isAuthorized));
        });
}

void Test::OnPlumoLogin()
{
    HostKit::Current().Login(HostKit::IdpCode::ACCOUNT, [](const HostKit::Result& result)
                             { Log::Info("Test::OnPlumoLogin()->Response result:" + TextOf(result)); });
}

// ---- Friends

void Test::RequestFriendProfile(int offset)
{
    // The answer may come when the behaviour is gone, so the lambda holds a Ref and tests it
    // before use, and not a bare pointer.
    const auto answered = [self = platform::Ref(this), offset](const HostKit::Page& page)
    {
        // Told before the test below, so that failed pages show up as well. A failure ends the
        // chain without a call of TellFriends.
        TellResult("LoadInvitableFriendProfiles", page.result, TextOf(page.result));
        if (!self || !Succeeded(page.result))
            return;
        self->friendList.insert(self->friendList.end(), page.profiles.begin(), page.profiles.end());
        // Asks for the next page until the total is covered. With 120 friends the offsets are 0,
        // 50 and 100, and then 150 < 120 ends it; with 100 friends it stops after 50, without
        // asking for an empty page.
        if (offset + REQUEST_LIMIT < page.totalCount)
            self->RequestFriendProfile(offset + REQUEST_LIMIT);
        else
            self->TellFriends(page);
    };
    HostKit::Current().LoadInvitableFriendProfiles(0, offset, REQUEST_LIMIT, answered);
}

void Test::TellFriends(const HostKit::Page& page) const
{
    std::string friends;
    for (const Profile& profile : friendList)
        friends += Format("nickName:{0}||serviceUserId:{1}||", profile.nickname, profile.serviceUserId);
    // The total is what the host reports, the count is what has been gathered, so the two can be
    // compared.
    Log::Info(Format("{0} total:{1}, count:{2}", friends, page.totalCount, friendList.size()));
    TellResult("LoadInvitableFriendProfiles", page.result, friends);
}

void Test::OnSendInviteMessage()
{
    // A single page is asked for, with no following ones: a receiver who isn't among these 300
    // gets no message.
    constexpr int FRIENDS = 300;
    const std::string templateId = ApiTestEditor::GetInputText(TEMPLATE_ID);
    // The box holds text, while the profiles carry a number, so it is converted once before the
    // search.
    const int64_t receiver = QelExtensionMethod::ToLong(ApiTestEditor::GetInputText(RECEIVER_ID));
    const HostKit::Arguments arguments{{"name", "별명"},
                                       {"iphoneMarketParam", "test_1"},
                                       {"iphoneExecParam", "test_2"},
                                       {"sender_name", "iOSTester"},
                                       {"invitation_event_id", "3"}};
    // Copies the receiver, the template and the arguments, because this method has returned by the
    // time a later answer comes.
    const auto answered = [=](const HostKit::Page& page)
    {
        // A failed answer gives an empty list, so the loop is skipped. The conditional yields a
        // temporary vector, which the range-for keeps alive to its end.
        for (const Profile& profile : Succeeded(page.result) ? page.profiles : std::vector<Profile>())
        {
            Log::Info(Format("{0} {1}", profile.serviceUserId, profile.nickname));
            if (profile.serviceUserId == receiver)
                SendInviteMessage(profile, templateId, arguments);
        }
        // Tells how the list request went, whether or not the receiver was found. The outcome of
        // the message itself is logged by SendInviteMessage.
        TellResult("LoadInvitableFriendProfiles", page.result, TextOf(page.result));
    };
    HostKit::Current().LoadInvitableFriendProfiles(0, 0, FRIENDS, answered);
}

void Test::SendInviteMessage(const Profile& receiver, const std::string& templateId,
                             const HostKit::Arguments& arguments)
{
    // The callback captures nothing, so it doesn't matter what has been destroyed before the
    // answer.
    HostKit::Current().SendNewInviteMessage(
        receiver, templateId, arguments, [](const HostKit::Result& result)
        { ApiTestEditor::Log("SendInviteMessage result : " + TextOf(result)); });
}
}
