#pragma once

// What the places of the explored map do, and how they stand.
class NodeImplement {
public:
    static bool IsPassed(int mapNodeId);
};
