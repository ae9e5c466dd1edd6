// The save of a player who has played for years: about 300 KB. To the device and back, and what a balance costs.
#include <benchmark/benchmark.h>
#include <filesystem>

#include "core/bus/NEventManager.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/NTableManager.h"
#include "userdata/LocalSave.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataLogic.h"
#include "userdata/UserDataEvents.h"

namespace {

// Consecutive numbers as strings: List(3) gives "1000", "1001", "1002". A count of 0 gives an
// empty array.
JsonNode List(int count, int first = 1000) {
    JsonNode list = JsonNode::Array();
    for (int i = 0; i < count; ++i) list.Add(std::to_string(first + i));
    return list;
}

// Numbered names with values that are strings too and start again after 49: number 57 holds "7".
JsonNode Counters(const std::string& name, int count) {
    JsonNode counters = JsonNode::Object();
    for (int i = 0; i < count; ++i) counters.Add(name + std::to_string(i), std::to_string(i % 50));
    return counters;
}

// Writes the houses as text and parses it once at the end. Each entry starts with a comma and
// substr(1) drops the first one, so there must be at least one room: on an empty string substr(1)
// throws. Doubled braces stand for single ones in the format.
JsonNode Home(int rooms) {
    std::string list, numbers;
    for (int room = 1; room <= rooms; ++room) {
        std::string groups;
        for (int i = 1; i <= 30; ++i)
            groups +=
                Format(R"(,{{"furnitureGroupId":{0},"state":"decorated","selectShowId":1,"ownedSelectShowIds":[1,2]}})",
                       room * 100 + i);
        // Thirty groups to a room, numbered from room * 100 + 1: room 2 has 201 to 230, so no two
        // rooms share a number.
        list += Format(R"(,{{"roomId":{0},"decorated":true,"furnitureGroups":[{1}]}})", room, groups.substr(1));
    }
    // Furniture 10000 to 12999, as numbers and not as strings.
    for (int i = 0; i < 3000; ++i) numbers += Format(",{0}", 10000 + i);
    return JsonNode::Parse(Format(R"({{"houses":[{{"houseId":1,"rooms":[{0}],"roomIndex":0}}],"houseIndex":0,)"
                                  R"("ownedFurnitureGroupIds":[],"ownedFurnitureIds":[{1}]}})",
                                  list.substr(1), numbers.substr(1)));
}

// Starts from the document of a new player and replaces only what grows over the years, so the
// other fields keep the form that loading expects. The sections reached through Find must exist in
// that document, as the result is used at once.
JsonNode FullGrown() {
    JsonNode document = NUserData().Document();
    document.Set("_ownedHouses", Home(50));
    document.Set("_passedStories", Counters("story_of_the_house_", 1000));
    document.Set("_passedFTEs", List(200));
    document.Set("_festivalCurrencys", Counters("festival_", 40));
    document.Find("_achievementData")->Set("_progress", Counters("create_booster_in_one_level_", 400));
    document.Find("_achievementData")->Set("_claimeds", List(300));
    document.Find("_userMailData")->Set("_readIds", List(500, 1'000'000'000));
    document.Find("_albumData")->Set("_collectedPhotos", List(400));
    JsonNode products = JsonNode::Array();
    for (int i = 0; i < 300; ++i) {
        JsonNode product = JsonNode::Object();
        product.Add("id", i);
        for (const char* key : {"time", "count", "boughtTime"}) product.Add(key, 1'700'000'000 + i);
        product.Add("triggered", true);
        products.Add(std::move(product));
    }
    document.Find("_iapData")->Set("product", std::move(products));
    return document;
}

// The game's tables, and a folder for the save.
struct Game {
    // The save folder is set first, so that nothing here touches the real one. The destructor
    // deletes it with all it holds.
    Game() {
        Log::isWriting = false;
        files::SetPersistentFolder((std::filesystem::temp_directory_path() / "bench_save").string());
        Assets::UseGame();
        NTableManager::ReloadTables(NGameConfig::TABLE_ROOT_PATH, 0);
    }
    ~Game() { std::filesystem::remove_all(files::PersistentFolder()); }
};

// The order of the members matters. game comes first, so folder and tables are there before the
// user data and the save are made, and it is destroyed last, so the folder goes after the save.
// The body then fills the user and writes the file that Read loads.
struct Player {
    Player() {
        user.Load(FullGrown());
        save.Write(user.Document(), true);
    }
    const Game game;
    // A reference: the runtime hands out the user data, and this is the same player that the logic
    // sees.
    NUserData& user = NGameRuntime::Instance()->CreateUserData();
    const LocalSave save{Device::Id()};
};

// Built at the first call and shared by all benchmarks until the program ends, so the big document
// is put together only once.
Player& ThePlayer() {
    static Player player;
    return player;
}

void Document(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(ThePlayer().user.Document());
}

void Write(benchmark::State& state) {
    Player& player = ThePlayer();
    // Made before the loop, so that the building of the document, which has its own benchmark, is
    // not timed here.
    const JsonNode document = player.user.Document();
    for (auto _ : state) player.save.Write(document, false);
    state.counters["bytes"] = static_cast<double>(document.Print().size());
}

// Loads the file into the same user again and again, so each round overwrites a full player and
// not an empty one.
void Read(benchmark::State& state) {
    Player& player = ThePlayer();
    for (auto _ : state) NUserDataLogic::LoadFromLocal(player.user);
}

// What features ask: by the kind, and by the item.
void Balance(benchmark::State& state) {
    // Called for its effect: tables and user data must exist before the logic is added.
    ThePlayer();
    // Static, because the library calls this function for each argument and often several times to
    // find its number of rounds. Without it each call would add another module, and all of them
    // would answer.
    static auto& module = *NGameRuntime::Instance()->AddLogicInactive(NUserDataLogic::StaticClass());
    module.sceneObject().SetActive(true);
    // Argument 0 asks by kind, for gems. Others, here 2 and 6, are taken as the number of an item.
    const ItemRef item = state.range(0) ? ItemRef(static_cast<int>(state.range(0))) : ItemRef(ItemType::GEM);
    long long balance = 0;
    for (auto _ : state)
        NEventManager::Instance()->Send(GetCurrencyCount::Create(item, [&](long long count) { balance += count; }));
    // Keeps the sum in use, so that the compiler cannot drop the work of the callback.
    benchmark::DoNotOptimize(balance);
}

}  // namespace

BENCHMARK(Document)->Unit(benchmark::kMillisecond);
BENCHMARK(Write)->Unit(benchmark::kMillisecond);
BENCHMARK(Read)->Unit(benchmark::kMillisecond);
BENCHMARK(Balance)->ArgName("item")->Arg(0)->Arg(2)->Arg(6);
