// What dialogs cost: opening one of 200 objects, the first time and later, until its first picture; and a frame with
// three open ones in which nothing moves. Also some of the game's own.
#include <benchmark/benchmark.h>
#include <cstdlib>

#include "Allocations.h"
#include "FrameTimes.h"
#include "devtools/GalleryOpener.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/RecyclingList.h"
#include "events/explore/map/MapViews.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/mini/snackbar/NMainSnackBarDialog.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/rewards/album/NMainAlbumDialog.h"
#include "events/shop/ShopEvents.h"
#include "events/teams/BrandChatSample.h"
#include "events/teams/BrandEvents.h"
#include "events/tournaments/NTourRankDataTool.h"
#include "events/tournaments/ranks/UIRankData.h"
#include "runtime/NGameRuntime.h"
#include "tables/MiniEventTables.h"
#include "tables/PlayerTables.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NSnackBarEventData.h"
#include "userdata/rewards/NAlbumData.h"

namespace {

struct Game {
    Game() {
        Log::isWriting = false;
        files::SetPersistentFolder(folder = mkdtemp(name));
        std::string rows;
        for (int row = 0; row < 10; ++row)
            rows += R"(<Row> <RewardTile/> <RewardTile/> <RewardTile/> <Text style="words" text="So many apples"/>
                       <GoButton text="Go" size="120,60"/> <Chip icon="Icon/item/coin" text="200"/>
                       <RoundButton icon="Icon/button/gift"> <Badge text="1"/> </RoundButton> </Row>)";
        files::MakeFolder(folder + "/Dialogs");
        files::Write(folder + "/Dialogs/Large.xml",
                     R"(<NGameDialogBase style="popup"> <Window title="Large" width="1200">)" + rows +
                         "</Window> </NGameDialogBase>");
        Assets::UseGame({folder});
        StartGallery();
        Loop::Frames(3);
    }
    ~Game() {
        Loop::Reset();
        files::Remove(folder);
    }
    Ref<NGameDialogBase> Open() {
        const auto dialog = NUIManager::Instance()->PushDialog("Large");
        ShowFrame();
        return dialog;
    }
    void ShowFrame() {
        Loop::Frame(0.016);
        list.Clear();
        Drawing::Build(list);
    }
    static void CloseAll(benchmark::State& state) {  // takes no time
        state.PauseTiming();
        NUIManager::Instance()->ClearDialogsTillLevel(1);
        Loop::Frames(60);
        state.ResumeTiming();
    }

    char name[32] = "/tmp/bench.XXXXXX";
    std::string folder;
    DrawList list;
};

void OpenLarge(benchmark::State& state, bool isFirst) {
    Game game;
    int objects = 0;
    for (auto _ : state) {
        if (isFirst) Template::ForgetAll();
        const auto dialog = game.Open();
        state.PauseTiming();
        objects = static_cast<int>(dialog->sceneObject().GetComponentsInChildren<Transform>(true).size());
        state.ResumeTiming();
        game.CloseAll(state);
    }
    state.counters["objects"] = objects;
}
BENCHMARK_CAPTURE(OpenLarge, again, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenLarge, first, true)->Unit(benchmark::kMillisecond);

// With its contents, until the first picture.
void OpenSample(benchmark::State& state, const char* name, const char* content, bool isFirst = false) {
    Game game;
    for (auto _ : state) {
        if (isFirst) Template::ForgetAll();
        DialogSample::Open(name, content);
        game.ShowFrame();
        game.CloseAll(state);
    }
}
BENCHMARK_CAPTURE(OpenSample, inbox of 300 mails, "Main_Inbox_Dialog", "full")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, tasks, "Main_Manage_Dialog", "")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, album, "Main_Manage_Dialog", "album")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, achievements, "Main_Manage_Dialog", "achievements")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, profile, "Main_Race_Change_Name_Dialog", "")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, rankings, "Main_Rank_Dialog", "")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, cup, "Main_Tournament_Division_Rank_Dialog", "")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, masters league, "Main_All_Pass_Elite_Tournament_Rank_Dialog", "")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, map, "Main_Map_Explore_Dialog", "")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, season pass, "Main_Battle_Pass_Dialog", "")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, fair, "Main_Weekly_Challenge_Dialog", "")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, fair for the first time, "Main_Weekly_Challenge_Dialog", "", true)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, team of 200 messages, "Main_Brand_System_Dialog", "full")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, tour of 100 teams, "Main_Brand_Tour_Detail_Dialog", "climbs")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, shop, "Main_Shop_Dialog", "")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, shop for the first time, "Main_Shop_Dialog", "", true)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, festival, "Main_Festival_Detail_Dialog", "")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSample, festival for the first time, "Main_Festival_Detail_Dialog", "", true)
    ->Unit(benchmark::kMillisecond);

// Below 200 others, until it can be seen.
void NewMessage(benchmark::State& state) {
    Game game;
    DialogSample::Open("Main_Brand_System_Dialog", "full");
    Loop::Frames(60);
    for (auto _ : state) {
        BrandChatSample::Write(1);
        NEventManager::Instance()->Send<ChatListGot>();
        game.ShowFrame();
    }
}
BENCHMARK(NewMessage)->Unit(benchmark::kMillisecond)->Iterations(50);

// From the tap on a price until all is granted, written and shown.
void Purchase(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        NEventManager::Instance()->Send(IAP_BuyProduct::Create(14, "bench"));
        game.ShowFrame();
        game.CloseAll(state);
    }
}
BENCHMARK(Purchase)->Unit(benchmark::kMillisecond);

void AtRest(benchmark::State& state, const std::function<void(Game&)>& open) {
    Game game;
    open(game);
    Loop::Frames(120);
    game.list.Clear();
    Drawing::Build(game.list);
    const long long before = allocations;
    for (auto _ : state) game.ShowFrame();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK_CAPTURE(AtRest, nothing, [](Game&) {})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AtRest, three, [](Game& game) {
    game.Open();
    DialogSample::Open("Common_Message_text_Dialog");
    DialogSample::Open("Common_Message_text_Dialog", "one");
})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AtRest, rankings, [](Game&) {
    DialogSample::Open("Main_Rank_Dialog");
})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AtRest, rankings that glide,
                  [](Game&) {
                      const auto dialog = DialogSample::Open("Main_Rank_Dialog");
                      Loop::Frames(60);
                      const auto list = dialog->sceneObject().GetComponentInChildren<RecyclingList>();
                      list->GlideTo(list->Count(), 12);  // through 57 rows
                  })
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(600);
BENCHMARK_CAPTURE(AtRest, cup that glides,
                  [](Game&) {
                      const auto dialog = DialogSample::Open("Main_Tournament_Division_Rank_Dialog");
                      Loop::Frames(120);
                      const auto list = dialog->sceneObject().GetComponentInChildren<RecyclingList>();
                      list->GlideTo(list->Count(), 12);
                  })
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(600);

BENCHMARK_CAPTURE(AtRest, map, [](Game&) {
    DialogSample::Open("Main_Map_Explore_Dialog");
})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AtRest, map that glides,
                  [](Game&) {
                      const auto dialog = DialogSample::Open("Main_Map_Explore_Dialog");
                      Loop::Frames(240);  // the player has come
                      const auto map = dialog->sceneObject().GetComponentInChildren<MapScroll>();
                      map->StartRoutine(map->MoveTo(map->content->LocalToWorld({1500, -500, 0}), 12));
                  })
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(600);

// Labels and levels ask it.
void LanternsSuffice(benchmark::State& state) {
    Game game;
    DialogSample::Open("Main_Map_Explore_Dialog");
    for (auto _ : state) benchmark::DoNotOptimize(NMapExploreEventHelper::IsMapEnergyEnoughForPass(false));
}
BENCHMARK(LanternsSuffice)->Unit(benchmark::kMicrosecond);

// The player's row flies up from the last place.
void Climb(benchmark::State& state) {
    Game game;
    FrameTimes frames;
    for (auto _ : state) {
        Settings::Set("tourment_shown_rank", 30);
        DialogSample::Open("Main_Tournament_Division_Rank_Dialog");
        Loop::Frames(10);  // it opens
        for (int i = 0; i < 240; ++i) frames.Run();
        game.CloseAll(state);
    }
    state.counters["longest frame"] = frames.longest;
}
BENCHMARK(Climb)->Unit(benchmark::kMillisecond)->Iterations(5);

// A cup's list of 30 with the opponents that the game plays.
void Opponents(benchmark::State& state) {
    Game game;
    const long long now = 1'800'000'000;
    for (auto _ : state) {
        UIRankData list;
        list.rankOpenTime = now - 300'000, list.rankCloseTime = now;
        list.rankList = {std::make_shared<UIRankItemData>("me", 55, 0)};
        NTourRankDataTool::FillRankListWithRobot(list, NTableManager::GetTournamentByID(1), {.now = now});
    }
}
BENCHMARK(Opponents)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AtRest, season pass, [](Game&) {
    DialogSample::Open("Main_Battle_Pass_Dialog", "bought");
    Loop::Frames(900);  // its replay
})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AtRest, season pass that glides,
                  [](Game&) {
                      const auto dialog = DialogSample::Open("Main_Battle_Pass_Dialog", "bought");
                      Loop::Frames(900);
                      const auto list = dialog->sceneObject().GetComponentInChildren<RecyclingList>();
                      list->MoveTo(0);
                      list->GlideTo(list->Count(), 12);  // through 30 steps
                  })
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(600);
BENCHMARK_CAPTURE(AtRest, fair, [](Game&) {
    DialogSample::Open("Main_Weekly_Challenge_Dialog");
})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AtRest, fair that glides,
                  [](Game&) {
                      const auto dialog = DialogSample::Open("Main_Weekly_Challenge_Dialog");
                      Loop::Frames(60);
                      dialog->sceneObject().GetComponentInChildren<ScrollView>()->GlideTo({1, 0}, 12);
                  })
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(600);
BENCHMARK_CAPTURE(AtRest, team, [](Game&) {
    DialogSample::Open("Main_Brand_System_Dialog", "full");
})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AtRest, team that glides,
                  [](Game&) {
                      const auto dialog = DialogSample::Open("Main_Brand_System_Dialog", "full");
                      Loop::Frames(60);
                      dialog->sceneObject().GetComponentInChildren<RecyclingList>()->GlideTo(100, 12);
                  })
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(600);
BENCHMARK_CAPTURE(AtRest, shop, [](Game&) { DialogSample::Open("Main_Shop_Dialog"); })->Unit(benchmark::kMicrosecond);

// The longest of the frames in which something is shown to the player, and their average.
template <class Show>
void Longest(benchmark::State& state, Show show) {
    Game game;
    for (auto _ : state) {
        FrameTimes times;
        show(times);
        state.SetIterationTime(times.longest / 1000);
        state.counters["average"] = times.sum / static_cast<double>(times.count);
        game.CloseAll(state);
    }
}
BENCHMARK_CAPTURE(Longest, replay of the season pass,
                  [](FrameTimes& times) {
                      DialogSample::Open("Main_Battle_Pass_Dialog");
                      Loop::Frames(30);
                      for (int i = 0; i < 600; ++i) times.Run();
                  })
    ->Unit(benchmark::kMillisecond)
    ->Iterations(5)
    ->UseManualTime();

BENCHMARK_CAPTURE(Longest, climb of a team past 87 others,
                  [](FrameTimes& times) {
                      DialogSample::Open("Main_Brand_Tour_Detail_Dialog", "climbs");
                      Loop::Frames(20);
                      for (int i = 0; i < 80; ++i) times.Run();
                  })
    ->Unit(benchmark::kMillisecond)
    ->Iterations(5)
    ->UseManualTime();

BENCHMARK_CAPTURE(Longest, all pages of the album,
                  [](FrameTimes& times) {
                      const auto hub = DialogSample::Open("Main_Manage_Dialog", "album");
                      for (const auto& photo : NTableManager::GetPhoto().entries())
                          NGameRuntime::UserData()->albumData().AddPhoto(photo.Id);
                      Loop::Frames(60);
                      const auto album = hub->sceneObject().GetComponentInChildren<NMainAlbumDialog>();
                      for (int i = 0; i < 40; ++i) {
                          for (const auto& button : album->sceneObject().GetComponentsInChildren<Button>())
                              if (button->sceneObject().name == "next") button->onClick();
                          for (int frame = 0; frame < 60; ++frame) times.Run();
                      }
                  })
    ->Unit(benchmark::kMillisecond)
    ->Iterations(3)
    ->UseManualTime();

// --- Small events ---------------------------------------------------------------------------------------------------

const bool areEventsListed = [] {
    const std::pair<const char*, const char*> dialogs[] = {
        {"Main_Juice_Station_Dialog", ""}, {"Main_Snack_Bar_Dialog", ""},      {"Main_Bake_Cake_Dialog", ""},
        {"Main_Extra_Level_Dialog", ""},   {"Main_Review_Dialog", ""},         {"Main_Constant_Win_Dialog", ""},
        {"Main_Return_House_Dialog", ""},  {"Main_Monopoly_Dialog", "at_rest"}};
    for (const auto& [name, content] : dialogs) {
        const std::string title = name;
        benchmark::RegisterBenchmark((title + "/open").c_str(), OpenSample, name, content, false)
            ->Unit(benchmark::kMillisecond);
        benchmark::RegisterBenchmark((title + "/for the first time").c_str(), OpenSample, name, content, true)
            ->Unit(benchmark::kMillisecond);
        benchmark::RegisterBenchmark((title + "/at rest").c_str(), AtRest, [name, content](Game&) {
            DialogSample::Open(name, content);
        })->Unit(benchmark::kMicrosecond);
    }
    return true;
}();

void Press(const Ref<NGameDialogBase>& dialog, std::string_view name) {
    for (const auto& button : dialog->sceneObject().GetComponentsInChildren<Button>())
        if (button->sceneObject().name == name) return button->onClick();
}

// From the tap until the player stands on it. Its work is in the first frame, behind the curtain.
BENCHMARK_CAPTURE(Longest, the map opens,
                  [](FrameTimes& times) {
                      Template::ForgetAll();
                      DialogSample::Open("Main_Map_Explore_Dialog");
                      for (int i = 0; i < 240; ++i) times.Run();
                  })
    ->Unit(benchmark::kMillisecond)
    ->Iterations(5)
    ->UseManualTime();
BENCHMARK_CAPTURE(Longest, juice is made,
                  [](FrameTimes& times) {
                      const auto stand = DialogSample::Open("Main_Juice_Station_Dialog");
                      Loop::Frames(60);
                      Press(stand, "make");
                      for (int i = 0; i < 600; ++i) times.Run();
                  })
    ->Unit(benchmark::kMillisecond)
    ->Iterations(5)
    ->UseManualTime();
BENCHMARK_CAPTURE(Longest, a dish cooks,
                  [](FrameTimes& times) {
                      const auto bar = DialogSample::Open("Main_Snack_Bar_Dialog").As<NMainSnackBarDialog>();
                      Loop::Frames(60);
                      bar->CookRecipe(NTableManager::GetSnackRecipeByID(1));
                      for (int i = 0; i < 300; ++i) times.Run();
                  })
    ->Unit(benchmark::kMillisecond)
    ->Iterations(5)
    ->UseManualTime();
BENCHMARK_CAPTURE(Longest, ten rolls of the dice,
                  [](FrameTimes& times) {
                      DialogSample::Open("Main_Monopoly_Dialog", "many");
                      Loop::Frames(30);
                      for (int i = 0; i < 1800; ++i) times.Run();
                  })
    ->Unit(benchmark::kMillisecond)
    ->Iterations(3)
    ->UseManualTime();

// Ten dishes are still to be cooked, and so much of everything is in stock.
void IngredientsSuffice(benchmark::State& state) {
    Game game;
    DialogSample::Open("Main_Snack_Bar_Dialog");
    auto& data = NSnackBarHelper::EventData();
    for (int material = 1; material <= 5; ++material)
        data.GainMaterial(material, static_cast<int>(state.range(0)) - data.GetMaterialCount(material));
    const int limit = NSnackBarHelper::SnackBarCfg()->GetCookLimitByIndex(data.TargetLevel());
    data.SetTodayFoodCount(limit - 10);
    for (auto _ : state) benchmark::DoNotOptimize(NSnackBarHelper::HaveEnoughMaterialForTarget());
}
BENCHMARK(IngredientsSuffice)->DenseRange(6, 14)->Unit(benchmark::kMicrosecond);

void FestivalThatReturns(benchmark::State& state) {
    Game game;
    DialogSample::Open("Main_Return_House_Dialog");
    for (auto _ : state) benchmark::DoNotOptimize(NHouseReturnHelper::GetCurFestivalId());
}
BENCHMARK(FestivalThatReturns)->Unit(benchmark::kMicrosecond);

}  // namespace
