#pragma once

#include "core/time/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/base/Found.h"
#include "tables/EventTables.h"

struct CalenderEvent;
struct NCalenderEvent;

// EVENT_TYPE of the event table: who says when an event runs. Beginner events run for each player on his own.
ENUM(NActivityType, Calender, OneOff, Weekly, Monthly, Yearly, Beginner, Manual)

// One run of a timed event, on the clock of the game day: from its start up to its end. States, dates and countdowns
// all come from here.
struct ActivityRun {
    static constexpr DateTime noDate{3'155'378'975'999'999'999, DateTime::Kind::Utc};  // the end of the year 9999

    DateTime start = noDate, end = noDate;

    bool Covers(const DateTime& date) const { return start <= date && date < end; }

    // The run that goes on at that moment, else the next one; noDate: there is none.
    static ActivityRun At(const NTableEvent::Entry& event, const DateTime& date);

    static bool IsOfCalendar(const NTableEvent::Entry& event);   // the server's calendar starts it, not its row
    static bool HasValidDates(const NTableEvent::Entry& event);  // its row names days that there are
    static Found<const CalenderEvent> Saved(int eventId);        // the run of the calendar that goes on and shows
    static Found<const NCalenderEvent> Announced(const NTableEvent::Entry& event, const DateTime& date);
};
