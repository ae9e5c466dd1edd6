#pragma once

#include <gtest/gtest.h>

#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/TestFolder.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "tables/SetRows.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataLogic.h"

// A player with a save and the module that keeps it, in a game that has just started.
struct PlayerTest : testing::Test {
    PlayerTest() {
        Clock::Stop(1'700'000'000'000);
        SetRows("game_config", {{{"ID", "1"}, {"MAX_ENERGY", "5"}, {"PER_ENERGY_RECOVER_CD", "600"}}});
        user = &NGameRuntime::Instance()->CreateUserData();
    }
    ~PlayerTest() override { Loop::Reset(); }

    // A logic module awakes; without a name the one that keeps the save.
    template <class Logic = NUserDataLogic>
    static Logic& StartLogic() {
        NGameRuntime::Instance()->AddLogicInactive(Logic::StaticClass())->sceneObject().SetActive(true);
        return *NGameRuntime::GetLogic<Logic>();
    }
    static void Frames(int count, double seconds = 0.1) {
        for (; count > 0; --count) {
            Clock::Advance(seconds);
            Loop::Frame(seconds);
        }
    }

    static int Seconds(std::string_view utc) {  // "2024-03-04 05:00:00"
        DateTime time;
        if (!DateTime::Parse(utc, time)) throw std::invalid_argument(std::string(utc));
        return NTimeUtils::UtcDateTimeToTimeStamp(time);
    }
    static void SetClock(std::string_view utc) { Clock::Stop(Seconds(utc) * 1000LL); }
    // Lets time pass until then, counted from the November of 2023 in which tests begin. In UTC; game days begin at 5.
    static void GoTo(int day, int hour, int minute = 0) {
        const DateTime time(2023, 11, day, hour, minute, 0);
        Clock::Advance(static_cast<double>(NTimeUtils::TotalSeconds(time) - NTimeUtils::GetUTCTimeStamp()));
    }

    // A row of "festival", from one date to another: "2023-11-10".
    static Row Festival(std::string_view id, std::string_view from, std::string_view to, const Row& more = {}) {
        Row row{{"ID", id},
                {"START_YEAR", from.substr(0, 4)},
                {"START_MONTH", from.substr(5, 2)},
                {"START_DAY", from.substr(8)},
                {"END_YEAR", to.substr(0, 4)},
                {"END_MONTH", to.substr(5, 2)},
                {"END_DAY", to.substr(8)}};
        row.insert(row.end(), more.begin(), more.end());
        return row;
    }

    // Whether the action makes the game write the save.
    bool Changes(const std::function<void()>& action) {
        user->DoNotifyDataChange();
        action();
        return user->ShouldNotifyDataChange();
    }
    bool Read(std::string_view save) { return user->FromJson(JsonNode::Parse(save)); }

    template <class T>
    static void Send(const T& event) {
        NEventManager::Instance()->Send(event);
    }
    // Notes what `describe` says of each event of the class, with a blank behind it.
    template <class T>
    void Note(std::function<std::string(const T&)> describe) {
        NEventManager::Instance()->Listen<T>([this, describe](const T& event) { seen += describe(event) + " "; });
    }
    std::string Seen() { return std::exchange(seen, {}); }

    NUserData* user;
    std::string seen;
};
