/*
 * Checks the helpers that turn text ids into what a player reads, and a few that ask the device,
 * the ads or the tables. The fixture replaces the global translation function with two known
 * texts; any other id gets an empty answer, which the helpers treat as not translated. Language,
 * reachability and the translation function are global, so the destructor puts them back for the
 * tests that follow.
 */
#include <gtest/gtest.h>

#include "core/bus/NEventManager.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/scene/Loop.h"
#include "engine/web/Network.h"
#include "match3/model/NEraseManager.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/SetRows.h"
#include "ui/PromptEvents.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NPetData.h"

namespace {
struct Texts : testing::Test {
    Texts() {
        ::Localization::text = [](std::string_view id) -> std::string {
            if (id == "TID_HELLO") return "Hello {0}";
            if (id == "TID_STORY") return "{_player_name} has {_pet_name}";
            return "";
        };
    }
    ~Texts() override {
        ::Localization::text = {};
        ::Localization::language = "EN";
        Network::SetReachability({});
        Loop::Reset();
    }
};
}  // namespace

TEST_F(Texts, AreTranslatedAndMarkedUp) {
    EXPECT_EQ(GameUtils::Localization("TID_HELLO", "Ann"), "Hello Ann");
    // Without an argument the gap is left as it stands, and an unknown id is shown itself instead
    // of an empty text.
    EXPECT_EQ(GameUtils::Localization("TID_HELLO"), "Hello {0}");
    EXPECT_EQ(GameUtils::Localization("TID_NONE"), "TID_NONE");
    // The mark-up has three colour parts, so the alpha of 0.5 is dropped.
    EXPECT_EQ(GameUtils::ColorText("ab", {1, 0, 0, 0.5f}), "<color=#FF0000>ab</color>");
    EXPECT_EQ(GameUtils::ColorSizeTranslate("TID_NONE", 20), "<size=20>TID_NONE</size>");

    std::string tips;
    NEventManager::Instance()->Listen<PromptShowTip>([&](const PromptShowTip& tip) { tips += tip.text + "|"; });
    GameUtils::Prompt("TID_HELLO", "Bo");
    // This is no id and comes without arguments, so it must pass unchanged, braces included.
    GameUtils::Prompt("as {0} it is");
    EXPECT_EQ(tips, "Hello Bo|as {0} it is|");
}

TEST_F(Texts, StoriesNameThePlayerAndHisPet) {
    NUserData& user = NGameRuntime::Instance()->CreateUserData();
    user.SetUserName("Ann");
    user.PetData().SetPetName("Rex");
    EXPECT_EQ(GameUtils::LocalizationForStory("TID_STORY"), "Ann has Rex");
    // In the editor the names are not filled in, so the writer sees the gaps themselves.
    NEraseManager::Instance().isEditor = true;
    EXPECT_EQ(GameUtils::LocalizationForStory("TID_STORY"), "{_player_name} has {_pet_name}");
}

TEST_F(Texts, ChinesePlayersReadBonusesAsTenths) {
    EXPECT_EQ(GameUtils::ConvertExtraToOffByLanguage(30), 30);
    EXPECT_EQ(GameUtils::ConvertExtraPercentToOffByLanguage(25), "25");
    ::Localization::language = "CHS";
    // A bonus of 30 percent is read as 10 - 30 / 10 = 7 tenths, and 25 percent as 7.5. In other
    // languages the number passes as it is.
    EXPECT_EQ(GameUtils::ConvertExtraToOffByLanguage(30), 7);
    EXPECT_EQ(GameUtils::ConvertExtraToOffByLanguage(25), 7.5f);
    EXPECT_EQ(GameUtils::ConvertExtraPercentToOffByLanguage(25), "7.5");
}

TEST_F(Texts, QuestsSayWhatTheyAskFor) {
    // The target and the number of parameters choose the text. For booster_use "bomb" gives 3 and
    // Single, "bomb;line" gives 4 and Double. "level" and "level_once" differ though both are one
    // parameter. An unknown target such as "dance" gets an empty id and Single, even with two
    // parameters.
    const struct {
        const char *target, *parameter;
        int text;
        TaskTargetStyle style;
    } cases[] = {{"level_pass", "level", 1, TaskTargetStyle::Single},
                 {"level_pass", "level_once", 2, TaskTargetStyle::Single},
                 {"booster_use", "bomb", 3, TaskTargetStyle::Single},
                 {"booster_use", "bomb;line", 4, TaskTargetStyle::Double},
                 {"booster_combo", "bomb;line", 5, TaskTargetStyle::Combe},
                 {"element_remove", "a", 6, TaskTargetStyle::Single},
                 {"element_remove", "a;b", 7, TaskTargetStyle::Double},
                 {"dance", "a;b", 0, TaskTargetStyle::Single}};
    for (const auto& [target, parameter, text, style] : cases) {
        // The table is replaced in each round, so the row has to be fetched again after it.
        SetRows("battle_pass_quest", {{{"ID", "1"}, {"TARGET", target}, {"TARGET_PARAM", parameter}}});
        const auto row = NTableManager::GetBattlePassQuestByID(1);
        const auto id = text ? "TID_CODE_BATTLE_PASS_QUEST_DECS_" + std::to_string(text) : "";
        EXPECT_EQ(GameUtils::BattlePassQuestDesc(row), id);
        EXPECT_EQ(GameUtils::BattlePassQuestTargetStyle(row), style) << target;
    }
    // QUEST_2 has no value; the count goes past the gap and still finds the third.
    SetRows("map_chapter", {{{"ID", "1"}, {"QUEST_1", "5"}, {"QUEST_3", "6"}}});
    EXPECT_EQ(GameUtils::GetQuestCount(NTableManager::GetMapChapterByID(1)), 2);
}

TEST_F(Texts, ChecksAskTheDeviceAndTheAds) {
    EXPECT_FALSE(GameUtils::CheckRvAvailable(RvType::gem));  // nobody answers
    // This listener answers yes for gems and no for the rest. Before it was there nobody called
    // back, and that counts as not available.
    NEventManager::Instance()->Listen<NGA_CheckRvAvailability>(
        [](const NGA_CheckRvAvailability& question) { question.handleAvailability(question.rvType == RvType::gem); });
    Network::SetReachability(NetworkReachability::None);
    EXPECT_FALSE(GameUtils::CheckRvAvailable(RvType::gem));
    // The last argument leaves the network out of the check, so the listener's yes is enough even
    // offline.
    EXPECT_TRUE(GameUtils::CheckRvAvailable(RvType::gem, true));
    Network::SetReachability(NetworkReachability::Carrier);
    EXPECT_TRUE(GameUtils::CheckRvAvailable(RvType::gem));
    EXPECT_FALSE(GameUtils::CheckRvAvailable(RvType::energy));

    int calls = 0;
    for (int i = 0; i < 2; ++i) GameUtils::DoActionInFirstTime("TextUtilsTest", [&] { ++calls; });
    EXPECT_EQ(calls, 1);
    // The mark is kept in the settings. If it stayed, the next run would find it and count no call
    // at all.
    Settings::Delete("TextUtilsTest");
}
