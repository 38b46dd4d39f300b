/*
 * Keeps a list of features whose data hasn't come, each with its own pause, and asks those whose
 * pause is over. Expect puts a feature on the list, and only an answer that leaves it missing
 * nothing takes it off. Co_AskAgain picks the due ones, hands them to the private Co_Ask, and sets
 * all pauses by whether the list got shorter.
 */
#include "lobby/scene/MissingAnswers.h"

#include "framework/core/waits/AwaitedCallbacks.h"
#include "shell/features/LobbyFeature.h"

#include <algorithm>

namespace game
{
using platform::Routine;

namespace
{
// For what he has paid for, and for the one that asks for all.
constexpr double LONGEST_FOR_ONE = 120; // seconds
}

void MissingAnswers::Expect(LobbyFeature& feature)
{
    const bool isPaid = feature.GetPlace().comesAnywhere;
    _missing.push_back({&feature, isPaid ? RetryPause(LONGEST_FOR_ONE) : RetryPause()});
    _missing.back().pause.Begin();
}

void MissingAnswers::ExpectAll()
{
    _missing.clear();
    for (const std::unique_ptr<LobbyFeature>& feature : LobbyFeature::All())
        Expect(*feature);
}

void MissingAnswers::ExpectNew()
{
    // The count keeps a feature from being listed twice, which would ask for it twice and restart
    // its pause.
    for (const std::unique_ptr<LobbyFeature>& feature : LobbyFeature::All())
        if (feature->Misses() && std::ranges::count(_missing, feature.get(), &Missing::feature) == 0)
            Expect(*feature);
}

void MissingAnswers::BeginPauses()
{
    for (Missing& missing : _missing)
        missing.pause.Begin();
}

void MissingAnswers::EndPauses()
{
    for (Missing& missing : _missing)
        missing.pause.End();
}

bool MissingAnswers::Missing::IsDue(bool isAtPage) const
{
    // Away from the page, only features marked `comesAnywhere` are asked for, however long the
    // others have waited.
    return pause.IsOver() && (isAtPage || feature->GetPlace().comesAnywhere);
}

bool MissingAnswers::AreDue(bool isAtPage) const
{
    return std::ranges::any_of(_missing, [=](const Missing& missing) { return missing.IsDue(isAtPage); });
}

Routine MissingAnswers::Co_Ask()
{
    std::vector<LobbyFeature*> all;
    for (const Missing& missing : _missing)
        all.push_back(missing.feature);
    co_await Co_Ask(std::move(all));
}

Routine MissingAnswers::Co_AskAgain(bool isAtPage)
{
    std::vector<LobbyFeature*> due;
    for (const Missing& missing : _missing)
        if (missing.IsDue(isAtPage))
            due.push_back(missing.feature);
    if (due.empty()) // Only newer tables were.
        co_return;
    const size_t before = _missing.size();
    co_await Co_Ask(due);
    const bool isAnswered = _missing.size() < before;
    // Say five are missing, two are due and one of them is answered. The list shrinks to four, so
    // the server is up: the three that weren't asked may ask at once, and the one that failed
    // waits on. If none is answered, all five count as failed.
    for (Missing& missing : _missing)
    {
        if (isAnswered && std::ranges::count(due, missing.feature) == 0)
            missing.pause.End();
        else
            missing.pause.OnAnswer(false);
    }
    if (_missing.size() > 1)
        _missing.front().pause.EndWithin(LONGEST_FOR_ONE);
}

Routine MissingAnswers::Co_Ask(std::vector<LobbyFeature*> features)
{
    // Sized once and never grown, since each Refresh works with a reference to its element. All
    // calls go out before the first wait, so they run side by side.
    std::vector<AwaitedCallbacks> answers(features.size());
    for (size_t i = 0; i < answers.size(); ++i)
        features[i]->Refresh(answers[i]);
    for (const AwaitedCallbacks& answer : answers)
        co_await answer.WaitForGame();
    // A successful call isn't enough: the feature must also have what it lacked, or it stays
    // listed.
    for (size_t i = 0; i < answers.size(); ++i)
        if (answers[i].HaveSucceeded() && !features[i]->Misses())
            std::erase_if(_missing, [&](const Missing& missing) { return missing.feature == features[i]; });
    if (!_missing.empty()) // A silent call fails others like it, so each comes first in its turn.
        std::ranges::rotate(_missing, _missing.begin() + 1);
}
}
