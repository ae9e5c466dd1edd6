#pragma once

#include "events/shop/beginner/SinglePackProcessor.h"

// One or two packs for beginners, at once.
class BeginnerPackageProcessor : public SinglePackProcessor {
public:
    ProcessorTypes ProcessorType() const override { return ProcessorTypes::Beginner; }
    bool IsFinished() override;
    void OnInit() override;
    Pack GetCurrentPackage() const override;
    std::vector<Pack> GetDialogPackages() const override;
    Ref<NGameDialogBase> OnTryToPopPackage(const TryPopDialog& event) override;
    Ref<NGameDialogBase> OnTryToShowPackage(const std::string& slot, bool isManual) override;

private:
    static constexpr const char *FIRST_SHOW = "beginner_pack_first_show",
                                *LAST_SHOW_TIME = "beginner_pack_last_show_time";
    bool _firstShow = false;  // it was shown since the start of the game

    Pack FindValidPackage() const override;
    Ref<NGameDialogBase> ShowDialog(const std::string& slot) const;
};
