#pragma once

#include "framework/ui/popups/PopupManager.h"
#include "platform/time/Routine.h"
#include "shell/pages/EPageType.h"

#include <memory>
#include <optional>
#include <string_view>

namespace game
{
// What a feature has for the player on a page of the lobby: news, a celebration, a gift, a guide. One class
// in a source file of the feature answers for it, and joins by a line of its own:
//
//     class NewStreak final : public Due
//     {
//         bool IsDue() const override { return WinningHelper::IsShowOffer() && !WasSeen(); }
//         Routine Co_Show() override { return Co_Open<PopupWinningStreak>(); }
//     };
//     IS_DUE(NewStreak, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::WINNINGSTREAK)})
//
// It is a state, and nobody queues it. Whenever the player has a page before him with nothing over it, the
// lobby asks, shows the first that is due, and asks again. Who turns the page, plays on or quits meanwhile
// finds it still due when he comes back: so it ends by what he has seen, not by what was begun.
class Due
{
public:
    using Routine = platform::Routine;

    struct Place
    {
        std::optional<EPageType> page = {}; // None for whichever page he looks at.
        // Lower ones come first. On the home page, news and the story have numbers below 100, guides and
        // rewards from other apps those below 200. Events follow, most of them as EEventPopup lists them.
        int order = 0;
    };

    virtual ~Due() = default;

    // Is asked often, and so changes nothing.
    virtual bool IsDue() const = 0;
    // Runs until he has seen it, and breaks off when he leaves the page. What is due all the same comes again
    // at his next arrival in the lobby.
    virtual Routine Co_Show() = 0;

    const Place& GetPlace() const { return _place; }

    // Called when something becomes due while he may be looking at its page: the lobby asks again as soon as
    // it can.
    static void AskAgain();

    template <class T>
    static bool Join(std::string_view name, const Place& place)
    {
        return Add(name, place, std::make_unique<T>());
    }

protected:
    // The lobby waits for the popup's end by itself.
    template <class Popup>
    static Routine Co_Open(HashtablePtr param = {}, QelPopup::Closed closed = {})
    {
        PopupManager::Instance().Show<Popup>({}, std::move(closed), std::move(param));
        co_return;
    }

private:
    static bool Add(std::string_view name, const Place& place, std::unique_ptr<Due> due);

    friend class DueList;
    Place _place;
    std::string_view _name;
};
}

#define IS_DUE(Thing, ...)                                                                                   \
    [[maybe_unused]] static const bool IS_DUE_##Thing =                                                      \
        ::game::Due::Join<Thing>(#Thing, ::game::Due::Place __VA_ARGS__);
