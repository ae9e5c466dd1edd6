/*
 * Wires the rules to a board without a view and seeds both random sources, for derived classes
 * that drive the flow.
 */
#include "devtools/bot/HeadlessPlay.h"

#include "engine/base/Random.h"
#include "match3/model/NEraseRandom.h"

// Members are built in the order of their declaration, so `play` takes its plain pointer to the
// settings before they are moved into `runtime`, which keeps them alive.
HeadlessPlay::HeadlessPlay(std::shared_ptr<const NEraseMapData> data, std::shared_ptr<NEraseMapExtraData> extraData,
                           std::vector<ReplaceBooster> boosters, int level)
    : play(extraData.get()),
      board(play, *data, true),
      runtime(level, {data}, std::move(boosters), std::move(extraData)),
      flow(runtime, nothing, nullptr, this) {
    runtime.LoadPage(0, board);
    board.PostInit(*data);
}

void HeadlessPlay::Seed(int playNumber) {
    constexpr unsigned drawsOfAPlay = 1'000'003;
    // Unsigned arithmetic wraps around without harm, and the mask keeps the seed from being
    // negative. Plays 1 and 2 get 1000003 and 2000006.
    NEraseRandom::SetSeed(static_cast<int>(playNumber * drawsOfAPlay & 0x7fffffff));
    Random::Seed(playNumber);
}

void HeadlessPlay::EraseEnd(bool success) {
    isEnded = true;
    isSuccess = success;
}
