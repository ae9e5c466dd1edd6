#pragma once

#include <string>
#include <string_view>

#include "tables/NTableManager.h"
#include "userdata/ItemType.h"

class PackContents;

// The dialog that shows a purchase. Without a name there is none.
struct PackDialog {
    std::string name = {};
    std::string bundle = {};  // the event whose own dialog of that name is preferred
};

// What a kind of pack does beyond what its row says. The feature that sells it tells so in its own folder:
//
//     static const KnownPackKind piggyBank({.type = "bank", .add = ..., .dialog = ...});
//
// Kinds without any of this need no entry.
struct PackKind {
    using Pack = TableRow<NTableIapStore>;

    std::string_view type = {};  // of the rows

    // What may still fail, before anything is granted.
    Pack (*standsFor)(Pack bought) = [](Pack bought) { return bought; };  // what is granted; none: that is gone
    void (*add)(Pack, PackContents&) = [](Pack, PackContents&) {};

    void (*handOver)(Pack) = nullptr;  // its feature grants it alone, and shows it

    void (*whenGranted)(Pack) = [](Pack) {};
    PackDialog (*dialog)(Pack bought) = [](Pack) { return PackDialog{"Main_Purchase_Success_Dialog"}; };
    bool isShownByItsItem = true;  // furniture and festival currency have dialogs that come first
    void (*whenShown)(Pack) = [](Pack) {};
    bool asksForNotifications = false;  // once the player has closed the dialog

    static const PackKind& Of(Pack pack);
    static ItemType ItemTypeOf(Pack pack);  // INVALID: there is no item in it
};

struct KnownPackKind {
    explicit KnownPackKind(const PackKind& kind);
};
