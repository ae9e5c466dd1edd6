#pragma once

class NMonopolyData;

// The event of the dice board, as the player's record knows it.
class NMonopolyHelper {
public:
    static NMonopolyData& Data();
    static bool IsActivityOpen();
};
