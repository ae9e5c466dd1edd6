/*
 * Shows one step of the streak as reached or lost, with its boosters, pictures and sound. Whoever
 * opens the dialog has to call Init next, which fills it and starts the scene; it then closes
 * itself on AppearEvent, or earlier through its handler. The tip goes out from the callback of
 * PopDialog: PlayConstantWinTip for a win, HideConstantWinTip for a loss, both with the index
 * given to Init.
 */
#include "events/mini/constantwin/NMainConstantWinBottomDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/mini/constantwin/ConstantWinEvents.h"
#include "events/mini/constantwin/NBoosterUIItem.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/mini/constantwin/NConstantWinLogic.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NMainConstantWinBottomDialog) {
    FIELD(picture);
    FIELD(lostPicture);
    FIELD(lastPicture);
    FIELD(audioNames);
    FIELD(audioNameLose);
    FIELD(thing);
    FIELD(lostThing);
    FIELD(lastThing);
    FIELD(rewards);
    HANDLER(OnClose);
}

static void OpenSample(WinType type, int wins, bool success) {
    NConstantWinLogic::BeginSample(type, wins);
    const auto dialog = NConstantWinHelper::ShowConstantWinBottomDialog().As<NMainConstantWinBottomDialog>();
    dialog->Init(success, NConstantWinHelper::GetConstantWinLevel(wins));
}
SAMPLE(Main_Constant_Win_Bottom_Dialog) { OpenSample(WinType::COMMON, 2, true); }
SAMPLE(Main_Constant_Win_Bottom_Dialog, lost) { OpenSample(WinType::COMMON, 3, false); }
SAMPLE(Main_Constant_Win_Reskin_Bottom_Dialog) { OpenSample(WinType::COMMONRESKIN, 3, true); }
SAMPLE(Main_Constant_Clear_Win_Bottom_Dialog) { OpenSample(WinType::PRECLEAR, 2, true); }
SAMPLE(Main_Constant_Common_6_Bottom_Dialog) { OpenSample(WinType::COMMON6, 4, true); }
SAMPLE(Main_Reduce_Constant_Bottom_Dialog) { OpenSample(WinType::REDUCE, 4, true); }
SAMPLE(Main_Reduce_Special_Constant_Bottom_Dialog) { OpenSample(WinType::REDUCESPECIAL, 3, true); }

void NMainConstantWinBottomDialog::Init(bool success, int index) {
    _index = index;
    _success = success;
    const auto steps = NConstantWinHelper::GetConstantWinEntries();
    // A step without a row closes the dialog at once, and the tip still carries that index.
    if (index < 0 || index >= static_cast<int>(steps.size())) return OnClose();
    NBoosterUIItem::ShowAll(rewards, *steps[static_cast<size_t>(index)]);
    // Pictures count from 1: index 2 asks for number 3.
    thing->SetSprite(Format(picture, index + 1));
    lostThing->SetSprite(Format(lostPicture, index + 1));
    lastThing->SetSprite(Format(lastPicture, index + 1));
    // With three sounds, index 4 plays the last one. The sound of a loss needs audioNames to be
    // filled, too.
    if (!audioNames.empty())
        PlaySound(success ? audioNames[std::min(static_cast<size_t>(index), audioNames.size() - 1)] : audioNameLose);
    OpenWith(success ? "reached" : "lost");
    AppearEvent.Add(Bind(this, [this] { OnClose(); }));
}

void NMainConstantWinBottomDialog::OnClose() {
    // Success and index are copied, so the callback doesn't need the dialog to be there still.
    NUIManager::Instance()->PopDialog(this, [success = _success, index = _index] {
        const auto bus = NEventManager::Instance();
        success ? bus->Send(PlayConstantWinTip::Create(index)) : bus->Send(HideConstantWinTip::Create(index));
    });
}
