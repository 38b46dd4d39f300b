/*
 * Keeps what is known of the player's age and answers with the rules that apply to him. Init reads
 * the profile into the state, and SetRegulation opens the rule table: until then lookups find
 * nothing and fallbacks count. ShowPopup creates a screen, remembers it in _mainView and hands it
 * a closing step from WhenDone. After a screen that saved, this step reads the profile from the
 * server again, updates the state and only then tells the caller.
 */
#include "services/agegate/AgeGateManager.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Template.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/statics/Statics.h"
#include "server/statics/service/AgeGate.h"
#include "services/MakerSettings.h"
#include "services/agegate/AgeGateExtention.h"
#include "services/agegate/AgeGate_MainView.h"

namespace game
{
using platform::DateTime;
using platform::Format;
using platform::Log;
using QelExtensionMethod::IsNullOrEmpty;

// A rule with two fallbacks: withoutRow when the regulation is set but the table has no row,
// withoutRegulation while none is set.
struct AgeGateManager::AgeRule
{
    std::string_view name; // The name in the log.
    std::string_view key;  // The key of its row, with the regulation's name in it.
    int withoutRow;
    int withoutRegulation;
};

// How the log names what is wrong with a screen's template.
struct AgeGateManager::Faults
{
    void (*log)(const std::string& line);
    std::string_view noScreen;
    std::string_view noView;
};

const AgeGateManager::Faults AgeGateManager::FAULTS{
    [](const std::string& line) { Log::Error(line); },
    "[AgeGateManager.ShowPopup] Failed to instantiate PopupObject.",
    "[AgeGateManager.ShowPopup] Not found AgeGate_MainView."};
const AgeGateManager::Faults AgeGateManager::FAULTS_AT_PLACE{
    [](const std::string& line) { Log::Warning(line); },
    "<color=#ffff00>[AgeGate.Core.Machine.ShowPopup]</color> Failed to instantiage popup object.",
    "<color=#ffff00>[AgeGate.Core.Machine.ShowPopup]</color> Do not found AgeGate_MainView component."};

namespace
{
constexpr int FIRST_VALID_YEAR = 2000; // An earlier date of update stands for none.
constexpr int USUAL_MAX_AGE = 99;

void Warn(std::string_view where, std::string_view text)
{
    Log::Warning(Format("<color=#ffff00>[AgeGateManager.{0}]</color> {1}", where, text));
}
}

AgeGateManager& AgeGateManager::Instance()
{
    static platform::SessionGlobal<AgeGateManager> instance;
    return *instance;
}

// Leaves the regulation alone, so IsInited doesn't change here. The result tells whether a profile
// was read.
bool AgeGateManager::Init(EScreenStyle screenStyle, int appId, const std::string& userId, bool isSkipable)
{
    _screenStyle = screenStyle;
    _appId = appId;
    _userId = userId;
    return UpdateAgeFromServer();
}

void AgeGateManager::Release()
{
    _regulation = ERegulation::None;
    _birthDay.reset();
    _updatedAt.reset();
    _age = 0;
}

// ---- The player

bool AgeGateManager::UpdateAgeFromServer()
{
    const auto profile = ServerModel::Instance().adventure_user_profile();
    // Without the flag, the state known so far stays as it is.
    if (!profile->DirtyFlag())
        return false;
    ResetInfo(AgeGateExtention::ToInt(profile->age()), profile->birthday(),
              DateTime::Parse(profile->age_updated()));
    return true;
}

void AgeGateManager::ResetInfo(int age, std::string_view birthDay, const Date& updatedAt)
{
    const bool wasAsked = updatedAt && updatedAt->Year() >= FIRST_VALID_YEAR;
    _updatedAt = wasAsked ? updatedAt : std::nullopt;
    _birthDay = wasAsked ? TryParseBirthDay(birthDay) : std::nullopt;
    _age = age;
    // The date decides first: none, or one in the year 1970, means Unasked even with an age of 30.
    // With a date in 2020, a positive age or a readable birthday is enough for Passed, and neither
    // means Unsuccessful.
    if (!wasAsked)
        _userState = EUserState::Unasked;
    else
        _userState = age > 0 || _birthDay ? EUserState::Passed : EUserState::Unsuccessful;
}

int AgeGateManager::Age() const
{
    if (!IsPassed())
        return 0;
    // The birthday goes first because it lets the age grow with the server's clock, while _age
    // stays at the profile's number.
    return _birthDay ? CalcAge(*_birthDay) : _age;
}

DateTime AgeGateManager::Now()
{
    return ServerTime::Now().Utc();
}

int AgeGateManager::CalcAge(const DateTime& birthDay)
{
    const DateTime now = Now();
    // Compares the month, then the day. With a birthday of (3, 15) and today (3, 14) it is still
    // to come, so 2024 - 2010 - 1 = 13; a day later the pairs are equal and the age is 14.
    const bool isStillToCome =
        std::pair(birthDay.Month(), birthDay.Day()) > std::pair(now.Month(), now.Day());
    return now.Year() - birthDay.Year() - (isStillToCome ? 1 : 0);
}

AgeGateManager::Date AgeGateManager::TryParseBirthDay(std::string_view text)
{
    return DateTime::ParseExact(text, BIRTHDAY_FORM);
}

// ---- The rules

ServerStatics::RowPtr<ServerStatics::AgeGate> AgeGateManager::GetStaticData(std::string_view key) const
{
    // Holds for keys without a regulation in them too, such as MAX_AGE. Before SetRegulation,
    // GetLocale therefore returns the key.
    if (!IsInited())
        Warn("GetStaticData", "Not yet initialized.");
    else if (auto row = Statics::Instance().age_gate.Find(key))
        return row;
    else
        Warn("GetStaticData", Format("Do not found StaticData. key: {0}", key));
    return nullptr;
}

std::optional<int> AgeGateManager::Number(std::string_view key) const
{
    const auto row = GetStaticData(key);
    // Keeps a missing row, which gives no value, apart from a row without a number, which gives 0.
    return row ? std::optional(AgeGateExtention::ToInt(*row)) : std::nullopt;
}

int AgeGateManager::Rule(const AgeRule& rule) const
{
    // The fallback stands in for a missing row only. Under KR without a row ADULT_AGE_KR, AdultAge
    // is 19; with no regulation it is 18.
    if (IsInited())
        return Number(Format(rule.key, _regulation)).value_or(rule.withoutRow);
    Warn(rule.name, "Not yet initialized.");
    return rule.withoutRegulation;
}

int AgeGateManager::BasisAge() const
{
    return Rule({.name = "LimitAge", .key = "BASIS_AGE_{0}", .withoutRow = 15, .withoutRegulation = 15});
}

int AgeGateManager::NokAgeDiff() const
{
    return Rule(
        {.name = "NokAgeMinDiff", .key = "NOK_AGE_DIFF_{0}", .withoutRow = 15, .withoutRegulation = 18});
}

int AgeGateManager::AdultAge() const
{
    return Rule({.name = "AdultAge", .key = "ADULT_AGE_{0}", .withoutRow = 19, .withoutRegulation = 18});
}

int AgeGateManager::MaxAge() const
{
    const auto row = GetStaticData("MAX_AGE");
    // Parses the text here instead of calling Number, so that an unreadable value gives 99 and not
    // 0.
    return AgeGateExtention::TryConvert(row ? row->value : "", USUAL_MAX_AGE, platform::ParseNumber<int>);
}

EAgeInputStyle AgeGateManager::AgeInputStyle() const
{
    // The row holds the number of the style; a missing row counts as 0.
    return static_cast<EAgeInputStyle>(Number("INPUT_STYLE").value_or(0));
}

std::string AgeGateManager::ConfirmUrl() const
{
    return IsNullOrEmpty(_confirmUrl) ? MakerSettings::Instance().ageGateHost + "/agegate" : _confirmUrl;
}

std::string AgeGateManager::GetLocale(std::string_view key,
                                      std::span<const platform::FormatArgument> arguments) const
{
    const auto row = GetStaticData(key);
    if (!row)
        return std::string(key);
    return arguments.empty() ? ProjectExtensions::Locale(row->value)
                             : ProjectExtensions::LocaleFormat(row->value, arguments);
}

// ---- The screen

AgeGate_MainView* AgeGateManager::CreateView(std::string_view path, const Faults& faults)
{
    if (IsNullOrEmpty(path))
        path = _screenStyle == EScreenStyle::Portrait ? "PopupAgeGate_Vertical" : "PopupAgeGate_Horizontal";
    platform::Object* screen = nullptr;
    try
    {
        screen = &platform::Instantiate(path);
    }
    catch (const std::exception& error)
    {
        faults.log(Format("{0} {1}", faults.noScreen, error.what()));
        return nullptr;
    }
    auto* view = screen->Get<AgeGate_MainView>();
    // Without its view the object would stay on the screen with nothing to close it.
    if (!view)
    {
        faults.log(std::string(faults.noView));
        screen->Destroy();
    }
    return view;
}

// The screen goes at once; `then` comes when the profile has been read again.
std::function<void(bool)> AgeGateManager::WhenDone(const std::function<void(bool isSaved)>& then)
{
    // Copies _mainView now, so that must be set before WhenDone is called. A later screen doesn't
    // change which one is destroyed.
    return [this, then, view = _mainView](bool isSaved)
    {
        view->GetObject().Destroy();
        // Nothing was saved, so there is nothing to read again and the caller hears at once.
        if (!isSaved)
            return then(false);
        const auto read = [this, then](bool)
        {
            // Must come before then, whose receiver may read UserState and Age.
            UpdateAgeFromServer();
            then(true);
        };
        Server::Instance().userProfile(request::Unseen(read));
    };
}

void AgeGateManager::ShowPopup(const OnShowPopupDelegate& onShow, const OnHidePopupDelegate& onHide,
                               const QelAgeGate::PopupCustomParam& customParam)
{
    // Reads state and age at closing time, after the update. A screen that saved nothing gives
    // Unsuccessful and 0, whatever was known before.
    const auto hidden = [this, onHide](bool isSaved)
    {
        if (onHide)
            onHide(isSaved ? UserState() : EUserState::Unsuccessful, isSaved ? Age() : 0);
    };
    if (!IsInited())
        Log::Error("[AgeGateManager.ShowPopup] Must initialize to AgeGateManager first.");
    AgeGate_MainView* view = IsInited() ? CreateView(customParam.PrefabPath, FAULTS) : nullptr;
    if (view)
    {
        _mainView = view;
        view->Show(WhenDone(hidden), customParam);
    }
    // Without a screen the caller still gets both calls in order: onShow(false, nullptr), then
    // onHide(Unsuccessful, 0).
    if (onShow)
        onShow(view != nullptr, view ? &view->GetObject() : nullptr);
    if (!view)
        hidden(false);
}

// Works without a regulation being set, and its callback tells whether the screen was shown, not
// what the player answered.
void AgeGateManager::ShowPopup(const Closed& onClosedCallback, platform::Vec2 popupPos,
                               std::string_view resourcePath)
{
    const auto close = [onClosedCallback](bool wasShown)
    {
        if (onClosedCallback)
            onClosedCallback(wasShown);
    };
    AgeGate_MainView* view = CreateView(resourcePath, FAULTS_AT_PLACE);
    if (!view)
        return close(false);
    _mainView = view;
    ScreenPlacement placement;
    placement.AnchoredPosition = popupPos;
    view->Show(WhenDone([close](bool) { close(true); }), placement);
}

// Takes its arguments by value: a coroutine goes on after the call has returned, when references
// could dangle.
platform::Routine AgeGateManager::ShowPopupWithEnumerator(Closed onClosedCallback, platform::Vec2 popupPos,
                                                          std::string resourcePath)
{
    AwaitedCallbacks closed;
    ShowPopup(closed.Expect(), popupPos, resourcePath);
    co_await closed.WaitForPlayer();
    if (onClosedCallback)
        onClosedCallback(closed.HaveSucceeded()); // Success means that the screen was shown.
}

bool AgeGateManager::IsShownPopup() const
{
    return static_cast<bool>(_mainView);
}

void AgeGateManager::HidePopup()
{
    if (_mainView)
        _mainView->Hide();
}

bool AgeGateManager::OnBackButton()
{
    return _mainView && _mainView->OnBackButton();
}
}
