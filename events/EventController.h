#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IFocusUpdatable.h"
#include "framework/core/controllers/IInGamePlayable.h"
#include "platform/time/Subject.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/events/Events.h"

#include <string>

namespace game
{
// Knows which rows of the table `events` are running. Every question looks at the table anew.
class EventController final : public BaseController, public IFocusUpdatable, public IInGamePlayable
{
public:
    using Row = ServerStatics::RowPtr<ServerStatics::Events>;
    using Rows = ServerStatics::RowList<ServerStatics::Events>;

    struct ExpiredEvent
    {
        int campaign;
        int id;
    };

    static Row Running(int eventId); // None before the hub has begun.
    // Whether the event isn't over. From its `end` to its `ui_out` it still runs, but only pays out.
    static bool IsPlaying(int eventId);

    // Rows come in the table's order; none for a kind that is not valid.
    Rows GetEventsByEventID(int eventId);
    Row GetEventByEventID(int eventId);

    void UpdateManualy();
    void SetTopLeagueSeason();

    // What is known of the events belongs to a period: one of the server's days, and all events that run in
    // it, each with its beginning. Also a stage that he reaches can begin one.
    static std::string PresentPeriod();
    static void FollowTables(); // Called when the server has told its newest tables.
    static bool HasPresentTables();

    // Sent once for each event that ran at the last look.
    platform::Subject<ExpiredEvent> ExpiredEventHandler;

    void Init() override { UpdateManualy(); }
    void Release() override { _enabledEvents.clear(); }
    void OnReadyToEnterLobby() override { UpdateManualy(); }
    void OnClearedGame(bool isFirstClear) override { UpdateManualy(); }

private:
    void CheckExpire();

    Rows _enabledEvents;
    std::string _periodOfTables;
};
}
