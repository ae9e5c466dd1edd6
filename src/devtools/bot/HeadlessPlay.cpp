#include "devtools/bot/HeadlessPlay.h"

HeadlessPlay::HeadlessPlay(std::shared_ptr<const NEraseMapData> data, std::shared_ptr<NEraseMapExtraData> extraData,
                           std::vector<ReplaceBooster> boosters)
    : play(extraData.get()),
      board(play, *data, true),
      runtime(0, {data}, std::move(boosters), std::move(extraData)),
      flow(runtime, nothing, nullptr, this) {
    runtime.LoadPage(0, board);
    board.PostInit(*data);
}

void HeadlessPlay::EraseEnd(bool success) {
    isEnded = true;
    isSuccess = success;
}
