#pragma once

#include "match3/model/ErasePlay.h"
#include "match3/model/NCoordinate.h"

ENUM(NEraseDropType, NORMAL, GENERATE, AIR, TRANS, ENTER_SUBAREA)

// The falls that the board has planned for one element. The drop engine queues them, and the presentation takes
// them off as the view arrives; headless plays clear them at once.
class NDropInfo {
public:
    struct Move {
        NEraseDropType dropType = NEraseDropType::NORMAL;
        NCoordinate from, to;
        int state = 0;  // AIR and TRANS: 1 leaves the cell, 2 enters one; GENERATE: 1 from a special generator
        bool triggered = false;

        int sideOffset() const { return (from.x > to.x) - (from.x < to.x); }  // -1: from the left
    };

    Vector2 position;        // of the falling view
    float fallingSpeed = 0;  // of the view

    explicit NDropInfo(ErasePlay& play) : play(&play) {}
    void AddDrop(NCoordinate from, NCoordinate to, int state, NEraseDropType dropType);
    bool hasMove() const { return queue && !queue->empty(); }
    bool isFinalMove() const { return queue && queue->size() == 1; }
    bool isGen() const { return hasMove() && currentMove().dropType == NEraseDropType::GENERATE; }
    Move& currentMove() const { return queue->front(); }  // ask hasMove() first
    void finishCurrentMove();
    void Clear();
    std::span<Move> moves() const { return queue ? std::span(*queue) : std::span<Move>(); }

    // An element that takes another's place in mid-fall shares its queue.
    void Init(NDropInfo& old);

private:
    using Queue = std::pmr::vector<Move>;
    Queue& Moves();

    ErasePlay* play;
    Queue* queue = nullptr;  // made with the first move
};
