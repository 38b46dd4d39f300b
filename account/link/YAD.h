#pragma once

#include "account/AccountManager.h"
#include "server/model/IQelServerModelBase.h"

namespace game::QelAccount
{
// The link between a user of a login platform and a player of the game server, who may have several. It reads
// no answer itself: after each call it looks into the model.
class YAD
{
public:
    struct AddPlatformResult : ResultData
    {
        AddPlatformResult(ResultData result, std::string serverPID = {})
            : ResultData(std::move(result)), ServerPID(std::move(serverPID))
        {
        }

        std::string ToString() const { return ResultData::ToString() + ", ServerPID: " + ServerPID; }

        std::string ServerPID; // The other player's id, if the code is one of DIFF_PID.
    };

    // False without the server and its model.
    bool Init(const InitParam& initParam, AccountManager::ShowAlertDiffAccount onShowAlertDiffAccount);
    void Release();
    void Logout() { _serverPID.clear(); }
    void SetWithMaginotLine(const std::string& cachedServerPID) { _serverPID = cachedServerPID; }

    // The first time, finds or makes the player of this user. Later it links the user to that player, in
    // place of the device's guest, or asks what to do if he is another player's. `onLinked` is called
    // before the guest is given up, who stays if it gives false.
    platform::Task<AddPlatformResult> Connect(EAccountType accountType, std::string id,
                                              std::function<bool()> onLinked = {});
    // Goes on as that other player.
    platform::Task<> RefreshPID(std::string serverPid);
    IQelServerModelBase::YadPlatformView GetYadPlatform(EAccountType accountType,
                                                        const std::string& id) const;

    bool IsConnected() const { return !_serverPID.empty(); }
    const std::string& ServerPID() const { return _serverPID; }
    std::string ToString() const;

    // ---- Given by the interface, not used by the game
    bool IsInited() const { return _isInited; }

private:
    // True if the server has granted the call. Once released, it makes none. It also ends after an alert, for
    // a link must not stop half way: the server may have dropped the guest by then.
    template <class Call, class... Texts>
    platform::Task<bool> Ask(Call call, const Texts&... texts) const;

    platform::Task<ResultData> ConnectFirst(EAccountType accountType, std::string id);
    platform::Task<AddPlatformResult> ConnectAnother(EAccountType accountType, std::string id,
                                                     std::function<bool()> onLinked);
    platform::Task<AddPlatformResult> _TryAddPlatform(EAccountType accountType, std::string id) const;
    platform::Task<EDiffPIDChoice> ProcDiffAccount(EAccountType accountType, std::string id,
                                                   std::string serverPID) const;
    platform::Task<> TryRemoveGuestPlatform() const;
    platform::Task<> UpdatePlatformList() const;

    InitParam _initParam;
    AccountManager::ShowAlertDiffAccount _onShowAlertDiffAccount;
    bool _isInited = false;
    std::string _serverPID;
};
}
