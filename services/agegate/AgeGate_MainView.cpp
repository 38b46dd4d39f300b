/*
 * Leads the player through three views, with ShowOnly switching on one and the others off, and
 * sends the outcome to the server. Show begins with the input view. Its answer goes straight to
 * SaveAndHide or, for a child under the KR regulation, to the confirm view first; a guardian too
 * near in age leads to a notice and from there back to the confirm view. SaveAndHide ends the
 * course and uses up the callback.
 */
#include "services/agegate/AgeGate_MainView.h"

#include "platform/draw/Canvas.h"
#include "platform/scene/template/Fields.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "services/agegate/AgeGateManager.h"
#include "services/agegate/AgeGate_ConfirmView.h"
#include "services/agegate/AgeGate_FailAgeDiffView.h"
#include "services/agegate/AgeGate_InputView.h"

namespace game
{
using platform::DateTime;
using Views = std::initializer_list<AgeGate_BaseView*>;

FIELDS(AgeGate_MainView, _canvas, _contents, _inputView, _confirmView, _failAgeDiffView)

namespace
{
// Who gives only his age is taken to have his birthday today, and so grows older in his profile.
std::optional<std::string> BirthDayText(const AgeAnswer& answer)
{
    if (answer.birthDay)
        return answer.birthDay->ToText(AgeGateManager::BIRTHDAY_FORM);
    if (answer.age < 1)
        return std::nullopt;
    const DateTime now = AgeGateManager::Now();
    // The day goes back to 28, since the year of birth may have no 29 February: on 29 February
    // 2024 an age of 10 gives 20140228.
    const bool isLeapDay = now.Month() == 2 && now.Day() == 29;
    return platform::Format("{0:0000}{1:00}{2:00}", now.Year() - answer.age, now.Month(),
                            now.Day() - (isLeapDay ? 1 : 0));
}
}

void AgeGate_MainView::Show(Done done, const ScreenPlacement& placement)
{
    // Must be stored before anything else, as SaveAndHide does nothing without it and the caller
    // would never hear of a failed start.
    _doneCallback = std::move(done);
    placement.Apply(*_canvas, *_contents);
    if (AgeGateManager::Instance().IsInited())
        return ShowInputView();
    platform::Log::Warning("[AgeGate_MainView.Show] AgeGateManager is not initialized. Please initialize to "
                           "AgeGateManager first.");
    SaveAndHide({});
}

void AgeGate_MainView::ShowOnly(const AgeGate_BaseView& view)
{
    for (const AgeGate_BaseView* each : Views{_inputView.Get(), _confirmView.Get(), _failAgeDiffView.Get()})
        each->GetObject().SetActive(each == &view);
}

bool AgeGate_MainView::OnBackButton()
{
    for (AgeGate_BaseView* view : Views{_inputView.Get(), _confirmView.Get(), _failAgeDiffView.Get()})
    {
        if (view->IsActive())
            return view->OnBackButton();
    }
    return false;
}

void AgeGate_MainView::ShowInputView()
{
    ShowOnly(*_inputView);
    _inputView->SetView([this](const AgeAnswer& answer) { OnAnswered(answer); });
}

void AgeGate_MainView::OnAnswered(const AgeAnswer& answer)
{
    const AgeGateManager& rules = AgeGateManager::Instance();
    // A refusal has the age 0 and would pass for a child below the basis age. This check sends it
    // to SaveAndHide instead of to a guardian.
    const bool isGiven = answer.age > 0 || answer.birthDay;
    _answer = answer;
    if (isGiven && rules.Regulation() == ERegulation::KR && answer.age < rules.BasisAge())
        ShowConfirmView();
    else
        SaveAndHide(answer);
}

void AgeGate_MainView::ShowConfirmView()
{
    using Result = AgeGate_ConfirmView::ECloseResult;
    const auto closed = [this](Result result)
    {
        if (result == Result::FailAgeDiff)
            ShowFailAgeDiffView();
        else
            SaveAndHide(result == Result::Passed ? _answer : AgeAnswer{});
    };
    ShowOnly(*_confirmView);
    _confirmView->SetView(_answer.age, closed);
}

void AgeGate_MainView::ShowFailAgeDiffView()
{
    ShowOnly(*_failAgeDiffView);
    _failAgeDiffView->SetView([this] { ShowConfirmView(); });
}

// Only the first answer is sent: the back key must not overwrite an age that is being saved.
void AgeGate_MainView::SaveAndHide(const AgeAnswer& answer)
{
    const Done done = std::exchange(_doneCallback, {});
    if (!done)
        return;
    // Without the DirtyFlag nothing is sent, whatever the answer, and the caller hears false at
    // once.
    if (!ServerModel::Instance().adventure_user_profile()->DirtyFlag())
        return done(false);
    // Without an answer he is asked for his age again at the next start.
    Server::Instance().userProfile_update_age(request::Leavable(platform::WhileAlive(this, done)), answer.age,
                                              BirthDayText(answer));
}
}
