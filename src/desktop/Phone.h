#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"

// What can go wrong on a phone: no ad is there, one doesn't open, nobody can log in, the player allows nothing.
ENUM(PhoneTrouble, none, noad, deadad, nologin, refusal)

// The phone around the game: from TakeOver on, pages that can be touched answer what the game asks of its SDK, in place
// of the quick answers of DesktopSdk.
class Phone {
public:
    static void TakeOver();
    static inline PhoneTrouble trouble = PhoneTrouble::none;

    // What the game wants to remind the player of while he is away.
    struct Reminder {
        int id = 0;
        long long dueMs = 0;  // by the device's wall clock
        int interval = 0;     // seconds until it comes again; 0: once
        std::string title, text;
    };
    static const std::vector<Reminder>& Reminders();
    static void ShowDueReminders();
    static void ShowOnDesktop(const std::string& title, const std::string& text);  // from any thread

private:
    static void AnswerAds();
    static void AnswerSocial();
    static void AnswerSharing();
    static void AnswerPermissions();
    static void AnswerReminders();
};
