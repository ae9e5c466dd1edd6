#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Object.h"
#include "tables/NTableManager.h"

class NGameDialogBase;
struct TryPopDialog;

ENUM(ProcessorTypes, None, Beginner, PackageLine, Limited)

// One kind of offer that comes by itself. Only one of them is in service at a time.
class IPackageProcessor {
public:
    using Pack = TableRow<NTableIapStore>;

    virtual ~IPackageProcessor() = default;
    virtual ProcessorTypes ProcessorType() const = 0;
    virtual bool IsFinished() = 0;                // the next kind has its turn
    virtual void OnInit() = 0;                    // offers a pack if one is due
    virtual void OnUpdate() {}                    // each second
    virtual void OnIapFinished(Pack bought) = 0;  // any pack was bought
    virtual Pack GetCurrentPackage() const = 0;   // on offer now
    virtual std::string OnDump() const { return {}; }
    virtual std::vector<Pack> GetDialogPackages() const { return {GetCurrentPackage()}; }  // what its dialog sells

    // The dialog that was opened, or none.
    virtual Ref<NGameDialogBase> OnTryToPopPackage(const TryPopDialog& event) = 0;
    virtual Ref<NGameDialogBase> OnTryToShowPackage(const std::string& slot, bool isManual) = 0;
};

// The kind in service; none until its module has started.
class BeginnerPackageLineHelper {
public:
    static constexpr const char* LAST_SHOW_TIME = "beginner_pack_line_last_show_time";
    static int SecondsSince(const char* setting);  // a time that a wrong clock has noted for later counts from now

    static const std::shared_ptr<IPackageProcessor>& CurrentPackageProcessor() { return current; }
    static void SetProcessor(std::shared_ptr<IPackageProcessor> processor) { current = std::move(processor); }

private:
    static inline std::shared_ptr<IPackageProcessor> current;
};
