// economy assets/Levels [--runs N]: what a player owns who wins each level once, with average luck, and furnishes his
// rooms as soon as he can: coins earned and spent, rooms complete, and boosters given. Presents of the day and of
// events come on top.
#include <algorithm>
#include <cstdio>
#include <map>

#include "devtools/bot/LevelFiles.h"
#include "devtools/bot/NBotTask.h"
#include "match3/levels/LevelRewards.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"

namespace {

// A whole play: what is left turns into specials, and these into coins.
class WholePlay : public NBotTask {
public:
    WholePlay(std::shared_ptr<const NEraseMapData> data, int level, int player)
        : NBotTask(std::move(data), player, false, nullptr, {}, level) {}

    // None when it was lost.
    int Coins() {
        if (!Run().isSuccess) return 0;
        return LevelRewards::Of(runtime).coins;
    }

private:
    void WaitForEnterBonusMode() override { flow.EnterBonusMode(); }
};

int AverageCoins(const LevelFiles& files, const NTableM3Level::Entry& level, int runs) {
    const auto file = std::ranges::find(files.levels, level.LevelFile, &LevelFiles::Level::name);
    if (file == files.levels.end()) return level.RewardBasicCoin;
    int won = 0, coins = 0;
    for (int run = 1; run <= runs || (!won && run <= 20 * runs); ++run) {
        HeadlessPlay::Seed(run);
        const int earned = WholePlay(file->data, level.Id, 1 + run % 5).Coins();
        won += earned > 0;
        coins += earned;
    }
    return won ? coins / won : level.RewardBasicCoin;
}

}  // namespace

int main(int argc, char** argv) {
    int runs = 20;
    LevelFiles files;
    if (!files.Read(argc, argv, {{"--runs", &runs}}) || runs < 1)
        return std::puts("economy assets/Levels [--runs N]"), 2;

    // The places that coins buy, room after room in the order in which they open.
    struct Room {
        std::string name;
        int price = 0, levelOfNext = 0;
    };
    std::vector<Room> rooms;
    for (auto room = NTableManager::GetRoomByID(1); room; room = NTableManager::GetRoomByID(room->NextRoom)) {
        Room& added = rooms.emplace_back(Room{std::string(room->Name), 0, room->LevelNextRoom});
        for (const auto& group : NTableManager::GetFurnitureGroup().entries())
            if (group.RoomId == room->Id && group.PriceType == 0) added.price += group.PriceNum;
    }

    std::puts("level  coins earned   spent   rooms done   the next opens at   boosters given");
    int earned = NTableManager::GetGameConfigByID(1)->InitCoin, boosters = 0;
    size_t done = 0;
    int spentOnDone = 0;
    std::map<size_t, int> doneAt;
    for (const auto& level : NTableManager::GetM3Level().entries()) {
        earned += AverageCoins(files, level, runs);
        for (const auto& booster : NTableManager::GetBooster().entries())
            if (booster.UnlockLevel == level.Id) boosters += booster.UnlockNum;
        while (done < rooms.size() && earned >= spentOnDone + rooms[done].price) {
            spentOnDone += rooms[done].price;
            doneAt[done++] = level.Id;
        }
        if (level.Id == 10 || level.Id % 20 == 0)
            std::printf("%5d  %12d  %6d   %10zu   %17d   %14d\n", level.Id, earned, spentOnDone, done,
                        done < rooms.size() ? rooms[done].levelOfNext : 0, boosters);
    }
    for (size_t i = 0; i < rooms.size(); ++i)
        std::printf("%-14s costs %6d, done at level %d, the next opens at %d\n", rooms[i].name.c_str(), rooms[i].price,
                    doneAt.contains(i) ? doneAt[i] : 0, rooms[i].levelOfNext);
}
