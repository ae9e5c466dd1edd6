#pragma once

// What others ask about the main screen's buttons.
class NMainDialogButtonHelper {
public:
    static bool IsMainDialogTop();  // and nothing lies over it
};
