/*
 * Keeps what features have to show in one sorted list and lets the lobby show it piece by piece.
 * Update stops a show whose page was left; with none running, it starts the first due entry for
 * the page in use. What has run and is still due waits in _shown, so it can't block those behind
 * it.
 */
#include "shell/due/Due.h"

#include "framework/core/settings/EScene.h"
#include "shell/due/DueList.h"
#include "shell/lobby/Lobby.h"

#include <algorithm>

namespace game
{
using platform::Routine;

namespace
{
using Things = std::vector<std::unique_ptr<Due>>;

// They join before main, in no fixed order.
Things& DueThings()
{
    // Built at first use, so it is ready for whichever source file joins first.
    static Things things;
    return things;
}
}

bool Due::Add(std::string_view name, const Place& place, std::unique_ptr<Due> due)
{
    // Only the view is stored, so the characters must outlive the list; IS_DUE passes a literal.
    due->_name = name;
    due->_place = place;
    const auto isBefore = [&](const auto& other)
    { return std::pair(other->_place.order, other->_name) < std::pair(place.order, name); };
    // Equal orders are sorted by name, which keeps the result independent of the joining order.
    DueThings().insert(std::ranges::find_if_not(DueThings(), isBefore), std::move(due));
    return true;
}

void Due::AskAgain()
{
    if (Lobby* lobby = Lobby::Instance())
        lobby->dueList.AskAgain();
}

// ---- The list

// What was settled may become due once more.
Due* DueList::First(EPageType page)
{
    std::erase_if(_shown, [](const Due* due) { return !due->IsDue(); });
    const auto isNext = [&](const std::unique_ptr<Due>& due)
    {
        return due->GetPlace().page.value_or(page) == page && std::ranges::count(_shown, due.get()) == 0 &&
               due->IsDue();
    };
    const auto next = std::ranges::find_if(DueThings(), isNext);
    return next == DueThings().end() ? nullptr : next->get();
}

void DueList::Update(Lobby& lobby)
{
    if (IsShowing() && (lobby.CurrSceneType() != EScene::LOBBY || lobby.CurrentPageType() != _page))
        _showing.Stop();
    if (IsShowing())
    {
        // Forgetting it here keeps Co_Show from putting it into _shown at the end.
        if (_current && !_current->IsDue())
            _current = nullptr;
        return;
    }
    const EPageType page = lobby.PageInUse();
    // A popup turns the page in use into NONE, so its closing counts as a change and the list is
    // asked again.
    if (page != std::exchange(_page, page))
        _hasAsked = false;
    if (page == EPageType::NONE || _hasAsked || !lobby.IsUpToDate())
        return;
    Due* next = First(page);
    _hasAsked = next == nullptr;
    if (next)
        _showing = lobby.StartRoutine(Co_Show(*next));
}

// What fails isn't tried again and again. What was settled, but has become due once more by the end, comes
// again.
Routine DueList::Co_Show(Due& due)
{
    _current = &due;
    try
    {
        co_await due.Co_Show();
    }
    catch (...)
    {
        _shown.push_back(&due);
        throw;
    }
    if (_current)
        _shown.push_back(&due);
}
}
