#pragma once

#include "platform/data/JsonNode.h"
#include "services/notices/PopupCustomParam.h"
#include "services/notices/PublicNotificationData.h"

#include <deque>
#include <functional>

namespace platform
{
class Sprite;
}

namespace game
{
class BasePopupPublicNotification;

// The announcements that the maker publishes for all his apps, apart from the game server.
// Its sources are NoticeLoading.cpp and NoticeShowing.cpp.
//
//     notices.Initialize(now, canShowPromotion, openPromotion);
//     notices.LoadData(loaded, QELYAD::EDeploy::SERVICE, 30);
//     ...
//     notices.Reset({.market = market, .clientVersion = "1.0.0", .tiers = {""}, .placement = 1});
//     notices.ShowNotification(shown);
class BasePublicNotificationManager : public platform::Behaviour
{
public:
    static constexpr std::string_view Version = "2018.0.3";
    using Done = std::function<void()>;
    using NowFunc = std::function<platform::DateTime()>; // The clock in which the file's dates are meant.
    using PromotionCheck = std::function<bool(int promotionId)>;
    using Opener = std::function<void(int id, const Done& done)>;
    using ImageLoaded = std::function<void(const platform::Sprite& sprite)>;

    void Initialize(NowFunc now, PromotionCheck isAvailableXpromo, Opener openXpromo);

    // ---- The notices. `done` is called once, whatever becomes of the load.
    void LoadData(const Done& done, QELYAD::EDeploy deploy, int timeoutSeconds);
    void Reset(const NoticeAudience& audience); // Queues the notices that are meant for it.
    void NextPublicNotificaionData();
    bool IsPublicNotificationVisible(int id, const platform::DateTime& now) const;
    void SetIgnoreVisibleToday(int id);
    // The picture comes from the device or from the web, and is none if that fails. A call ends the download
    // before it.
    void GetImage(const ImageLoaded& inCallback, int id, int timeoutSeconds);

    // ---- Showing the queue. A call while that is under way is ignored, and so is its `done`.
    void ShowNotification(const Done& done, const QELYAD::PopupCustomParam& param = {});
    bool OnBackButton(); // True if it hid a notice.
    void OpenAppOrMarket(int appId, const Done& done);
    void CancelOpeningAppOrMarket() { _appOpening.Stop(); }

    void OnFocus(bool gained) override;

    QELYAD::EScreenOrientation screenOrientation = QELYAD::EScreenOrientation::Portrait;
    std::function<void()> playButtonSfx;
    std::function<void()> playPopupSfx;
    bool logEnable = false;

    // ---- Given by the interface, not used by the game
    const PublicNotificationData* PickPublicNotificationData() const;
    const PublicNotificationAppData* GetAppData(int appId) const;

protected:
    // Leaves the answer's body in `body`, which stays none if there is no answer.
    virtual platform::Routine CoDownloadData(std::optional<std::string>& body, std::string url,
                                             int timeoutSeconds, QELYAD::EWebRequestHeaderType type) = 0;
    void Log(std::string_view text) const;

private:
    void ClearData();
    platform::Routine CoLoadData(Done done, QELYAD::EDeploy deploy, int timeoutSeconds);
    platform::Routine CoUpdateAndRead(QELYAD::EDeploy deploy, int timeoutSeconds);
    void ReadStoredFile();
    void LoadTodayVisibleIgnoreNode();
    platform::Routine CoDownloadImage(ImageLoaded callback, std::string url, std::string path,
                                      int timeoutSeconds);

    BasePopupPublicNotification* CreatePopup(const QELYAD::PopupCustomParam& param) const;
    platform::Routine Co_ShowPopup(Done done);
    platform::Routine CoOpenAppOrMarket(int appId, Done done);

    platform::OrderedMap<int, PublicNotificationData> _notices;
    std::deque<PublicNotificationData> _queue;
    platform::OrderedMap<int, PublicNotificationAppData> _apps;
    std::vector<PublicNotificationAppData> _appsOfMarket;
    QELYAD::EMarket _market = QELYAD::EMarket::UNKNOWN;             // The market of the last Reset.
    platform::JsonNode _hiddenToday = platform::JsonNode::Object(); // When each notice was hidden, by id.

    NowFunc _now;
    PromotionCheck _isAvailableXpromo;
    Opener _openXpromo;

    platform::Ref<BasePopupPublicNotification> _popup;
    platform::RoutineHandle _sequence;
    platform::RoutineHandle _imageDownload;
    platform::RoutineHandle _appOpening;
};
}
