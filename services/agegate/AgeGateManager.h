#pragma once

#include "platform/data/DateTime.h"
#include "platform/data/Format.h"
#include "platform/time/Routine.h"
#include "server/statics/table/Rows.h"
#include "services/agegate/IAgeGateManager.h"

namespace game
{
class AgeGate_MainView;
namespace ServerStatics
{
struct AgeGate;
}

// Asks a player for his age once, keeps the answer in his profile, and where the law wants it sends
// children to a guardian first. Its rules are the rows of the table age_gate.
class AgeGateManager final : public IAgeGateManager
{
public:
    static constexpr std::string_view Version = "1.0.8";
    // The form of birthdays in profiles and in the guardian page's answer.
    static constexpr std::string_view BIRTHDAY_FORM = "yyyyMMdd";
    using Closed = std::function<void(bool wasShown)>;
    using Date = std::optional<platform::DateTime>;

    static AgeGateManager& Instance();

    bool Init(EScreenStyle screenStyle, int appId, const std::string& userId, bool isSkipable) override;
    void SetRegulation(ERegulation regulation) override { _regulation = regulation; }
    bool IsInited() const { return _regulation != ERegulation::None; }
    ERegulation Regulation() const { return _regulation; }
    int AppId() const { return _appId; }
    const std::string& UserId() const { return _userId; }

    // ---- The player
    bool UpdateAgeFromServer(); // False while the model has no profile.
    void ResetInfo(int age, std::string_view birthDay, const Date& updatedAt);
    EUserState UserState() const { return _userState; }
    bool IsPassed() const override { return _userState == EUserState::Passed; }
    int Age() const override;

    // ---- Dates, by the server's clock
    static platform::DateTime Now();
    static int CalcAge(const platform::DateTime& birthDay);
    static Date TryParseBirthDay(std::string_view text);

    // ---- The rules
    EAgeInputStyle AgeInputStyle() const;
    int MaxAge() const;
    int BasisAge() const;           // Below this age a guardian must agree.
    int AdultAge() const;           // The least age of a guardian.
    int NokAgeDiff() const;         // The least by which a guardian must be older.
    std::string ConfirmUrl() const; // The address of the guardian's page.
    // Returns the key itself where the table has no row for it.
    std::string GetLocale(std::string_view key,
                          std::span<const platform::FormatArgument> arguments = {}) const;

    // ---- The screen
    void ShowPopup(const OnShowPopupDelegate& onShow, const OnHidePopupDelegate& onHide,
                   const QelAgeGate::PopupCustomParam& customParam = {}) override;
    void ShowPopup(const Closed& onClosedCallback, platform::Vec2 popupPos,
                   std::string_view resourcePath = {});
    bool IsShownPopup() const;
    bool OnBackButton(); // True if it took the key.

    // ---- Given by the interface, not used by the game
    void Release();
    void SetConfirmUrl(const std::string& url) { _confirmUrl = url; }
    bool IsUnaskedUser() const { return _userState == EUserState::Unasked; }
    const Date& BirthDay() const { return _birthDay; }
    const Date& UpdatedAt() const { return _updatedAt; }
    platform::Routine ShowPopupWithEnumerator(Closed onClosedCallback, platform::Vec2 popupPos,
                                              std::string resourcePath = {});
    void HidePopup(); // Saves that the player gave no age.

private:
    struct AgeRule;
    struct Faults;
    static const Faults FAULTS;
    static const Faults FAULTS_AT_PLACE; // When the caller says where the screen stands.

    ServerStatics::RowPtr<ServerStatics::AgeGate> GetStaticData(std::string_view key) const;
    std::optional<int> Number(std::string_view key) const;
    int Rule(const AgeRule& rule) const;
    AgeGate_MainView* CreateView(std::string_view path, const Faults& faults);
    std::function<void(bool)> WhenDone(const std::function<void(bool isSaved)>& then);

    EScreenStyle _screenStyle = EScreenStyle::Portrait;
    ERegulation _regulation = ERegulation::None;
    EUserState _userState = EUserState::Unasked;
    Date _birthDay;
    Date _updatedAt;
    int _age = 0; // The age in the profile.
    std::string _confirmUrl;
    platform::Ref<AgeGate_MainView> _mainView;
    int _appId = -1;
    std::string _userId;
};
}
