#pragma once

#include "platform/data/JsonNode.h"
#include "platform/data/NamedEnum.h"
#include "platform/data/OrderedMap.h"
#include "xpromo/manager/BannerInfo.h"
#include "xpromo/promos/Model.h"
#include "xpromo/server/Request.h"
#include "xpromo/statics/Statics.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game::CrossPromotion
{
NAMED_ENUM(DEPLOY, int, DEV, STAGE, SERVICE);
NAMED_ENUM(ANDROID_MARKET, int, GOOGLE, ONE_STORE);

// Offers rewards for trying other apps, and tells those that promote this one how far the player has come
// here. Before Init it has nothing to offer. Callbacks may be empty; where nothing can be sent, as without a
// platform id, they hear false at once.
class Manager
{
public:
    using InitCallback = std::function<void(bool isDone)>;
    using SessionCallback = std::function<void(bool isExistCompletePromo)>;
    using ShowCompletePopup = std::function<void(const std::vector<int>& promoIds)>;
    using Callback = Request::Callback;
    using UserPromos = std::vector<UserPromoPtr>;

    static Manager& Instance();
    // True once tables and promotions are here.
    static bool IsInitialized();

    // ---- Set-up
    struct Settings
    {
        DEPLOY deploy = DEPLOY::DEV;
        std::string platformId; // Without one, the player can't take part.
        int appId = 6;
        std::string clientVersion; // "1.2.3"
        std::string deviceId;
        std::string language; // "ko"
        ANDROID_MARKET aos_market = ANDROID_MARKET::GOOGLE;
        bool isIos = false;
    };
    // Loads tables and promotions, and then calls. May be called again, for another player: what waited for
    // an answer or had been achieved is forgotten then.
    void Init(InitCallback onInit, Settings settings);
    void Load(); // Asks for them, unless that is under way. `onInit` hears each time how it went.
    void AddListener_ShowCompletePopup(ShowCompletePopup listener); // Takes the place of the listener before.
    void AddListener_SessionCallback(SessionCallback listener);
    void EndSession() {}

    // ---- This app and this player. The setters do nothing before Init.
    void SetAge(int age);
    void SetCountryCode(std::string_view code);
    void SetTiers(const std::string& tiers);
    DEPLOY Deploy() const { return _settings.deploy; }
    ANDROID_MARKET Market() const { return _settings.aos_market; }
    int MyAppId() const { return _settings.appId; }
    const std::string& ClientVersion() const { return _settings.clientVersion; }
    const std::string& Language() const { return _settings.language; }
    bool IsIos() const { return _settings.isIos; }
    // -1 if this build is older, 0 if it is the same, 1 if it is newer. It is newer than no version.
    int CompareVersion(std::string_view targetVersion) const;
    static int CompareVersion(std::string_view l, std::string_view r);

    // ---- Tables
    RowPtr<Xpromo> GetXpromo(int id) const { return _statics.GetXpromo(id); }
    RowPtr<Xpromo> GetXpromo(std::string_view id) const { return _statics.GetXpromo(id); }
    RowPtr<App> GetXpromoApp(int appId) const { return _statics.GetApp(appId); }
    RowPtr<Static::Systems> GetSystemValue(std::string_view key) const;
    std::string GetUIText(const std::string& key) const; // The key itself if there is no such text.
    RowPtr<AppWeights> GetAppWeight(const Xpromo& xpromo) const;

    // ---- The player's promotions
    UserPromoPtr GetUserPromo(int xpromoId) const; // None for one that has expired.
    UserPromoPtr GetUserPromoWithUserPromoId(std::string_view id) const { return _model.GetUserPromo(id); }
    UserPromoPtr GetUserPromoWithUserPromoId(int id) const { return _model.GetUserPromo(id); }

    // ---- Which promotions he may be offered now
    bool IsAvailableXPromotion_V2(int xpromoId) const;
    bool IsAvailableXPromotion(int xpromoId) const { return IsAvailableXPromotion_V2(xpromoId); }
    Statics::List<Xpromo> GetValidCrossPromotions(int srcAppId, int destAppId) const;
    bool IsSpecialOfferEnabled() const;
    RowPtr<SpecialOffer> GetValidSpecialOffer() const;
    RowPtr<SpecialOffer> GetSpecialOfferStatic(int promoId) const;
    // The offer through which the player has accepted the promotion.
    RowPtr<SpecialOffer> GetUserSpecialOfferPromo(int xpromoId) const;
    Statics::List<XpromoOrder> GetXpromoOrderList() const;
    RowPtr<AppFrequency> GetFrequency(int appId, int targetAppId) const;
    int GetFrequencyValue(int targetAppId) const;
    std::vector<int> GetRecommendXPromoApps() const; // Those in which the player has done most come first.

    // ---- Banners, the popup's list, and texts
    static constexpr int ANY_APP = -1;
    std::optional<BannerInfo> GetXPromotionBannerInfo(BannerInfo::Position position, int targetAppId);
    Statics::List<Xpromo> GetValidCrossPromotionInfoList(int spOfferXPromoId);
    std::string GetXPromoContents(std::string_view xpromoId) const;
    std::string GetDestAppName(int inDestAppId) const;
    void GenerateXpromoBannerTargetDic();
    int GetXpromoBannerRandomTargetId(int destAppId, RequiredKey requiredKey) const; // -1 for none
    std::string GetBannerImageUrl(int promoId, BannerInfo::Position position, int specialOfferId) const;
    static bool CheckExpried(std::string_view dateStringLocal); // The date is in the server's local time.

    // ---- Taking part
    struct Wish
    {
        std::string xpromo_id;
        RequestType type = RequestType::Normal;
        Path path = Path::ETC;
    };
    // A request for an install also asks for the promotions of stages in the same app.
    void RequestUserPromo(const Callback& inCallback, const std::string& xpromo_id, RequestType requestType,
                          Path path);
    void RequestUserPromos(const Callback& inCallback, const std::vector<Wish>& wishes);
    // The lists hold the promotions' own ids; those that nobody knows are left out.
    void UpdateUserPromoTypes(const Callback& inCallback, const std::vector<std::string>& user_xpromo_ids);
    void RequestCompleteUserPromos(const Callback& inCallback,
                                   const std::vector<std::string>& user_promo_ids);
    void RequestCancelUserPromos(const Callback& inCallback, const std::vector<std::string>& user_promo_ids);
    // Sends what has changed on this device, until an answer brings it back.
    void UpdateUserPromoVals(const Callback& inCallback);

    // ---- Progress here, for the promotions that lead to this app. True if any is done, and not yet
    // confirmed.
    bool SendInstallEvent() { return ApplyXPromoValue(Type::INSTALL, 1); }
    bool SendStageClearEvent(int currentStage);
    bool SendStagePlayEvent(int playCnt) { return ApplyXPromoValue(Type::STAGE_PLAY, playCnt); }
    bool ApplyXPromoValue(Type type, int value);
    void IncreaseUserPromoValue(const UserPromoPtr& userPromo, int promoValue);
    static RequiredKey TypeToRequiredKey(Type type);

    // ---- Completion
    // Loads the player's promotions anew, and tells the listeners what has been completed.
    void StartSession();
    bool SendToServerCompleteXPromo();               // False if there is nothing to send.
    UserPromos CheckExistCompleteXPromotion() const; // Those whose reward this device has not shown.
    void UpdateUserPromoSetByType(const UserPromoPtr& inUserPromo);
    void SendXPromoRewardConfirmDone(const UserPromos& list); // Called when the player has read of them.
    void SendXPromoRewardConfirmDone(const UserPromoPtr& userPromo);

    // ---- Other apps
    void GoToApp(int appID); // Opens the app, or its page in the store.
    bool ExecAnotherMarketApp(int appID);
    void OpenURL_IOS(int appID);
    std::string GetMarketUrl_AOS(int inAppId) const; // Empty if there is none, as is the package id.
    std::string GetPackageId(int inAppId, bool inIsAnotherMarket) const;

    // ---- Given by the interface, not used by the game
    int Age() const { return _age; }
    const std::string& CountryCode() const { return _countryCode; }
    const std::vector<std::string>& Tiers() const { return _tiers; }
    int GetUserPromoValue(std::string_view id) const;
    bool HasValidCrossPromotion(int srcAppId, int destAppId) const;

private:
    using PendingPromos = platform::OrderedMap<std::string, UserPromoPtr>; // Keyed by their own id.

    void OnGetStaticDone(bool success);
    void GetStatics(const Callback& listener);
    void GetAllUserPromo(const Callback& listener);
    bool ParseServerResponse(const platform::JsonNode& response);
    void SendAsPlayer(std::string_view operation, const Callback& callback, Request::API api,
                      Request::Parameters parameters, const Request::Parameters& last = {});
    void RequestChangeUserPromosStatus(const Callback& inCallback, Request::API api,
                                       const std::vector<std::string>& user_promo_ids);
    void LoadShowedPromoList();
    void RegistShowedPromo(const std::string& id);

    bool IsOpen(const Xpromo& xpromo) const;
    bool IsComplete(int xpromoId) const;
    bool MeetsCondition(const SpecialOffer& offer) const;
    Statics::List<AppFrequency> GetBannerCandidates() const;
    int ChooseBannerPromo(int targetAppId) const;
    std::string ChooseBannerImage(const BannerInfo& info) const;

    void TakeProgress(const std::string& id, const UserPromoPtr& promo, const Xpromo& xpromo, Type type,
                      int value);
    void OnSessionLoaded();

    Request _serverRequest;
    Settings _settings;
    int _age = 0;
    std::string _countryCode;
    std::string _tiersStr;
    std::vector<std::string> _tiers;

    Statics _statics;
    Model _model;
    int _currentStage = 0; // The stage that was reported last.
    // Promotions whose mission is met here, confirmed or not.
    std::map<Type, PendingPromos> _userPromoSetByType;
    std::vector<std::string> _showPromoReward; // Promotions whose completion this device has shown.
    // This app's promotions by where they lead and what they ask for, as they were at the first banner.
    std::optional<std::map<std::pair<int, RequiredKey>, std::vector<int>>> _xpromoTargetDic;

    InitCallback _onInit;
    SessionCallback _onSessionCallback;
    ShowCompletePopup _onShowCompletePopup;
    bool _isSetUp = false;
    bool _isInitDone = false;
    bool _isLoading = false;
};
}
