/*
 * Keeps the pending reminders in a file, sorted by due time and with one entry per id as long as
 * they come in through Add.
 */
#pragma once

#include "standin/phone/PhoneFile.h"

namespace standin
{
// The reminders that the phone would show, the earliest first.
struct Reminders : PhoneFile<Reminders>
{
    static constexpr std::string_view FILE = "reminders.json";

    struct Reminder
    {
        int id = 0;
        std::string due; // In local time: "2026-01-02 08:00:00".
        std::string title;
        std::string message;
        JSON_FIELDS(id, due, title, message)
    };

    std::vector<Reminder> pending;
    JSON_FIELDS(pending)

    void Add(Reminder reminder)
    {
        // A reminder with the same id is replaced, not doubled.
        Cancel(reminder.id);
        // Text of this fixed width sorts as time does. Among equal times the newcomer goes last.
        const auto later = std::ranges::upper_bound(pending, reminder.due, {}, &Reminder::due);
        pending.insert(later, std::move(reminder));
    }
    void Cancel(int id)
    {
        std::erase_if(pending, [&](const Reminder& reminder) { return reminder.id == id; });
    }
};
}
