#pragma once

#include "match3/model/NCoordinate.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;

// Shows over the board what the winning streak brings into the level. Its boosters fly to their cells, and it closes by
// itself. Each kind of streak has one of its own.
class NGameConstantWinBaseDialog : public NGameDialogBase {
    DESCRIBED(NGameConstantWinBaseDialog, NGameDialogBase)

public:
    using Cells = std::vector<std::pair<NCoordinate, NElementName>>;  // what becomes of which cell

    // The dialog of the player's streak. `onReplace` changes the cells, and runs in any case; none when there is no
    // such dialog: then both have run.
    static Ref<NGameConstantWinBaseDialog> Show(const Cells& cells, std::function<void()> onReplace,
                                                std::function<void()> onClose);
    static inline Ref<NGameConstantWinBaseDialog> Instance;  // the one that is shown now

    Ref<SceneObject> GetBoosterTransform(NCoordinate cell) const;  // what flies there, if anything
    virtual void CloseConstantWinDialog() {}                       // one of them has landed

protected:
    void OnClose() override;
    virtual void InitBoosters() = 0;
    virtual float Duration() const { return 3.25f; }  // seconds after which it closes in any case
    virtual float ShowBoosters();                     // they get ready to leave, for so many seconds
    void AddBoosterTransform(NCoordinate cell, const Ref<SceneObject>& booster);
    static std::string ElementToBoosterName(NElementName element);  // of its picture in Icon/M3/

    static constexpr float boosterDuration = 0.65f, boosterInterval = 0.06f, boosterWait = 0.083f;
    Cells _replaceDic;

private:
    void Init(const Cells& cells, std::function<void()> onReplace, std::function<void()> onClose);
    void OnBoosterAnimation();
    void Replace();

    std::vector<std::pair<NCoordinate, Ref<SceneObject>>> _boosterTransforms;
    std::function<void()> _replaceCallback, _closeCallback;
};
