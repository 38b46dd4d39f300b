#pragma once

#include "app/startup/PopupRequests.h"
#include "app/steps/ProcessMachine_Base.h"
#include "services/notices/NoticeEnums.h"

#include <optional>

namespace game
{
class IExtensionProc;
class IQelAppServerModel_UserInfo;
namespace QEL_FootPrint
{
enum class EApplicationStep;
}
namespace QelAccount
{
struct InitParam;
struct ResultData;
}

// The eighteen steps of a start: eight concrete ones, the game's nine hooks around them, and an end.
// InitOrder.cpp tells which routine runs when.
class ProcessMachine_Init final : public ProcessMachine_Base
{
private:
    struct Member
    {
        std::string_view name;
        Result (ProcessMachine_Init::*routine)();
    };
    using Groups = std::vector<std::vector<Member>>;
    using Hook = Result (IExtensionProc::*)();
    using Beacon = std::optional<QEL_FootPrint::EApplicationStep>;

    // ---- InitOrder.cpp
    bool _Init() override;
    std::vector<ProcFunc> CollectProcFunctions() override;
    Result ProcConcreteStep(Beacon beacon, Groups groups);
    Result ProcCustomStep(Beacon beacon, Hook hook, ErrorCode code);
    Result RunMember(Member member);
    void Verbose(std::string_view function, std::string_view message) const;
    std::string Country() const { return Owner().Country(); }

    // ---- InitServices.cpp: before anybody has signed in
    Result Check_ServerStatus();
    Result Init_MorvelantNativeExtension();
    Result Init_AES();
    Result Init_LocaleUrl();
    Result Init_FCM();
    Result Load_LocalStatics();
    Result Load_LocalLocale();
    Result Init_ServerUrl();
    Result Init_UrlImageLoader();
    Result Init_ServerModel();
    Result Init_LogCollector();
    Result Init_FootPrint();
    Result Init_ServerRequestManager();

    // ---- InitLogin.cpp
    Result Login_Account();
    QelAccount::InitParam AccountInitParam() const;
    platform::Task<QelAccount::ResultData> _TryLoginAccount(QelAccount::InitParam param);
    Result Login_GameServer();
    Result _FixDeviceId(int reInits);
    Result _ReInit(int reInits);
    Result CheckAndHandling_BannedUser();
    Result CheckAndHandling_UnregisterUser();
    platform::Task<> Alert(EAlertType type) const;
    Result Confirm(EConfirmType type) const;
    std::shared_ptr<const IQelAppServerModel_UserInfo> UserInfo() const; // Throws while there is none.

    // ---- InitPlayer.cpp: once the server knows him
    Result Update_Locale();
    Result Subscribe_Push();
    Result Init_AppController();
    Result Update_PushToken();
    Result Update_CoreGameData();
    Result Update_UserProfile();

    // ---- InitNotices.cpp: none of these for a guest
    Result Show_AgeGate();
    Result Init_PublicNotification();
    Result Show_PublicNotification_1() { return _ShowPublicNotification(1); }
    Result Show_PublicNotification_2() { return _ShowPublicNotification(2); }
    Result _ShowPublicNotification(int placement);

    QELYAD::EMarket _publicNotificationMarket = QELYAD::EMarket::ALL;
    bool _hasProfile = false; // Whether the server has told what his profile says.
};
}
