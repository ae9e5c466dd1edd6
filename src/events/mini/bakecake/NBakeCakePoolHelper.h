#pragma once

#include "core/records/OrderedMap.h"

// The pool from which levels draw their cakes. A filling has so many of each kind; some kinds come only after a number
// of won cakes. It stands in the save, and whoever changes it here marks that.
class NBakeCakePoolHelper {
public:
    static int PickCake();                         // 0: there is none. The cake stays until it is won
    static void TakeCake(int cakeId);              // it was won
    static void InitPool();                        // a new filling
    static void UpdateCakePool(bool ignoreLevel);  // kinds come whose time has come, or all
    static bool IsPoolEmpty();

private:
    static OrderedMap<int, int>& CakePool();
};
