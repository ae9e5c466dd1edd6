/*
 * Switches the streak's flags on the play button and plays their clips. ConstantWinCount sets the
 * resting state, while the two tip methods animate a step that was reached or lost. The resting
 * state goes by the `winType` this object was made for, the tips by the type in the user's data.
 * Indexes count steps from 0.
 */
#include "events/mini/constantwin/NConstantWinFlagsUI.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/template/TemplateType.h"
#include "runtime/NGameRuntime.h"
#include "ui/SoundEvents.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"

DESCRIBE(NConstantWinFlagsUI) {
    FIELD(flags);
    FIELD(animations);
    FIELD(winType);
}

static NUserConstantWinData& Data() { return NGameRuntime::UserData()->constantWinData(); }

template <class List>
static bool HasIndex(const List& list, int index) {
    return index >= 0 && index < static_cast<int>(list.size());
}

// An index that matches no flag, such as -1, hides them all.
void NConstantWinFlagsUI::ShowOnly(int index) {
    for (size_t i = 0; i < flags.size(); ++i) flags[i]->SetActive(static_cast<int>(i) == index);
}

// A step shows once its dialog has been seen, and one that was just lost until then.
void NConstantWinFlagsUI::ConstantWinCount(int index) {
    const auto seen = Data().animationsPlayed();
    const bool isLost = Data().clearWin(), isSeen = HasIndex(seen, index) && seen[index];
    ShowOnly(-1);
    if (winType == WinType::REDUCESPECIAL) return;
    const bool isReduce = winType == WinType::REDUCE;
    // The reducing streak keeps the previous flag up until the new step has been seen.
    if (isReduce && index > 0 && !isSeen && !isLost) ShowOnly(index - 1);
    if (isSeen || isLost || (winType == WinType::PRECLEAR && index > 0)) ShowOnly(index);

    const bool hasStay = winType != WinType::PRECLEAR && winType != WinType::COMMON6;
    const int stayIndex = isReduce ? 3 : 2;
    if (!hasStay || isLost || index != stayIndex || !Data().playStayMaxConstantLevel()) return;
    // Cleared before the delay starts, so a further call doesn't play the clip again.
    Data().SetPlayStayMaxConstantLevel(false);
    BehaviourExt::Delay(*this, 1, [this, index] {
        if (HasIndex(animations, index)) animations[index]->Play("FX_liansheng_stay");
    });
}

void NConstantWinFlagsUI::PlayConstantWinTip(int index) {
    ShowOnly(-1);
    // Steps beyond the last flag use the last one: with 5 flags, 7 becomes 4. Without flags it
    // becomes -1, which HasIndex refuses.
    index = std::min(index, static_cast<int>(flags.size()) - 1);
    const WinType type = Data().winType();
    if (!HasIndex(flags, index) || !HasIndex(animations, index) || type == WinType::REDUCESPECIAL ||
        Data().state() == NUserConstantWinData::State::CLOSE || Data().constantWinCount() <= 0)
        return;
    animations[index]->Stop();
    flags[index]->SetActive(true);
    // In this type only the first step has a clip and a sound; later ones just show their flag.
    if (type == WinType::PRECLEAR && index != 0) return;
    // The old flag stays for 0.6 seconds under the new one's clip.
    if (type == WinType::REDUCE && index > 0) {
        flags[index - 1]->SetActive(true);
        BehaviourExt::Delay(*this, 0.6f, [this, index] { flags[index - 1]->SetActive(false); });
    }
    animations[index]->Play(type == WinType::REDUCE    ? "FX_liansheng_Reduce"
                            : type == WinType::COMMON6 ? "FX_liansheng_6"
                                                       : "FX_liansheng");
    BehaviourExt::Delay(*this, 0.55f, [this] { Send(PlaySound::Create("ui_constant_win_get_balloon")); });
}

void NConstantWinFlagsUI::HideConstantWinTip(int index) {
    // Only plays the clip; the flag itself is not switched off here.
    if (HasIndex(animations, index))
        animations[index]->Play(Data().winType() == WinType::COMMON6 ? "FX_liansheng_6_lose" : "FX_liansheng_lose");
}
