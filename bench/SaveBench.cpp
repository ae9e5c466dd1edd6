// Writing and reading the save of a player who has played for years: 300 KB of records, lists and dictionaries,
// to and from the text of the file.
#include <benchmark/benchmark.h>

#include "core/EncryptorDecryptor.h"
#include "core/Serializer.h"

namespace {

struct Furniture {
    RECORD(Furniture)
    int _id = 0, _style = 0, _time = 0;
    bool _isNew = false;
};
DESCRIBE(Furniture) {
    SAVED(_id);
    SAVED(_style);
    SAVED(_time);
    SAVED(_isNew);
}

class Room : public IJsonUserData {
    DESCRIBED(Room, IJsonUserData)
public:
    int _roomId = 0, _finishedTime = 0;
    bool _isDecorated = true;
    std::string _name = "a room of the house";
    OrderedMap<int, Furniture> _furniture;
    OrderedMap<std::string, int> _passedStories;
    std::vector<int> _groupIds;
};
DESCRIBE(Room) {
    SAVED(_roomId);
    SAVED(_finishedTime);
    SAVED(_isDecorated);
    SAVED(_name);
    SAVED(_furniture);
    SAVED(_passedStories);
    SAVED(_groupIds);
}

class Player : public IJsonUserData {
    DESCRIBED(Player, IJsonUserData)
public:
    long long _coins = 12345;
    std::vector<Room> _rooms;
};
DESCRIBE(Player) {
    SAVED(_coins);
    SAVED(_rooms);
}

Player FullGrown() {
    Player player;
    for (int i = 0; i < 60; ++i) {
        Room& room = player._rooms.emplace_back();
        for (int k = 0; k < 45; ++k) {
            room._furniture[i * 1000 + k] = {i * 1000 + k, k % 3, 1700000000 + k, k % 2 == 0};
            room._passedStories["story_" + std::to_string(i) + "_" + std::to_string(k)] = k;
            room._groupIds.push_back(i * 100 + k);
        }
    }
    return player;
}

void Write(benchmark::State& state) {
    const Player player = FullGrown();
    size_t size = 0;
    for (auto _ : state) size = EncryptorDecryptor::EncryptDecrypt(player.ToJson().Print()).size();
    state.counters["bytes"] = static_cast<double>(size);
}

void Read(benchmark::State& state) {
    const std::string text = EncryptorDecryptor::EncryptDecrypt(FullGrown().ToJson().Print());
    for (auto _ : state) {
        Player player;
        benchmark::DoNotOptimize(player.FromJson(JsonNode::Parse(EncryptorDecryptor::EncryptDecrypt(text))));
    }
}

}  // namespace

BENCHMARK(Write)->Unit(benchmark::kMillisecond);
BENCHMARK(Read)->Unit(benchmark::kMillisecond);
