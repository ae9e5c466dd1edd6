#pragma once

class NCommonDebugDialog;

// Shows in a dialog that ends a level what any event would lose, with any numbers.
struct RepromptTools {
    static void AddTools(NCommonDebugDialog& dialog);
};
