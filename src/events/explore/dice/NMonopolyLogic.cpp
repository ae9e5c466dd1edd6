#include "events/explore/dice/NMonopolyLogic.h"

#include "events/explore/dice/MonopolyEvents.h"
#include "events/explore/dice/NMonopolyHelper.h"
#include "userdata/explore/NMonopolyData.h"

DESCRIBE(NMonopolyLogic) {}

void NMonopolyLogic::registerEvents() {
    Listen<AddAutoDiceTimes>([](const auto&) {
        auto& board = NMonopolyHelper::Data();
        if (NMonopolyHelper::IsActivityOpen()) board.SetAutoDiceTimes(board.autoDiceTimes() + 1);
    });
}
