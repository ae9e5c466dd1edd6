/*
 * Shows one booster in a dialog before a level and keeps its state in step with the user data.
 * UpdateUI sets the table row, and Refresh then redraws from scratch, both on a timer and when a
 * BoosterChange names this booster. The selected flag is shared with the outside: others may set
 * it, but the next redraw corrects it if the booster is locked, used up or free.
 */
#include "match3/levels/dialogs/NM3BoosterItem.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/levels/BoosterEvents.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "userdata/NUserData.h"

DESCRIBE(NM3BoosterItem) {
    FIELD(button);
    FIELD(icon);
    FIELD(choose);
    FIELD(locked);
    FIELD(num);
    FIELD(numBg);
    FIELD(buy);
    FIELD(tick);
    FIELD(unlimitedTime);
    FIELD(unlimitedIcon);
    FIELD(unlimitedTimeBg);
}

static const NM3UserData& Owned() { return NGameRuntime::UserData()->m3UserData(); }

void NM3BoosterItem::OnStart() {
    Listen<BoosterChange>([this](const auto& event) {
        // Events can arrive before UpdateUI has set a row.
        if (!booster || event.boosterId != booster->Id) return;
        if (event.changeCount > 0) Play("UI_game_booster_add");
        Refresh();
    });
}

void NM3BoosterItem::UpdateUI(TableRow<NTableBooster> row) {
    // Asked once, with the first row, and kept from then on; boosterUnlimitedByTime is read anew
    // at each redraw.
    if (!booster) boosterUnlimitedInLevel = Owned().IfBoosterUnlimitedInCurrentLevel(row->Id);
    booster = row;
    sceneObject().name = row->Id;
    Refresh();
}

void NM3BoosterItem::Refresh() {
    UpdateUIs();
    // Schedules itself again, so that the remaining time and its end show up without an event.
    BehaviourExt::SafeDelay(*this, 0.5f, [this] { Refresh(); });
}

void NM3BoosterItem::UpdateUIs() {
    const std::string id(booster->Id);
    BehaviourExt::Delay(*this, 2, [this, id] { Send(BoosterUnlockAniPlayed::Create(id)); });  // lessons wait for it
    const bool isOpen = Owned().IsBoosterUnlocked(id);
    const int count = Owned().GetBoosterCount(id);
    if (isOpen) {
        // The key holds user and booster, so players who share a device get their own unlock
        // animations. It is marked as seen even when the player owns none, and the animation then
        // doesn't come later.
        const std::string seen = "booster" + NGameRuntime::UserData()->GetUserId() + id;
        const bool isNew = Settings::GetInt(seen) == 0;
        if (isNew) Settings::Set(seen, 1);
        if (isNew && count > 0) {
            selected = false;
            Play("UI_Game_Start_booster_unlock");
            DoAnimation(1.6f);
        }
    }
    boosterUnlimitedByTime = Owned().ifBoosterUnlimted(id);
    const bool isFree = isOpen && IsUnlimited();
    // A free booster is chosen without a tap. Otherwise a choice holds while the booster is open
    // and in stock: when the count drops from 1 to 0, it is taken back.
    selected = isFree || (selected && isOpen && count > 0);

    icon->SetOverrideSprite(booster->Resource);
    icon->color.a = isOpen ? 1 : 0.5f;
    locked->SetActive(!isOpen);
    choose->SetActive(selected);
    tick->SetActive(selected && !isFree);
    num->SetText(std::to_string(count));
    // An open booster that isn't free shows one of three signs: with 2 in stock the number, or the
    // tick once chosen, and with 0 the sign to buy.
    numBg->SetActive(isOpen && !selected && count > 0);
    buy->SetActive(isOpen && !isFree && count < 1);
    unlimitedIcon->SetActive(isFree);
    // What is unlimited for the level has no clock to show.
    unlimitedTimeBg->SetActive(isFree && !boosterUnlimitedInLevel);
    unlimitedTime->SetText(Owned().BoosterUnilimtedTime(id));
}

// It can't be tapped meanwhile.
void NM3BoosterItem::DoAnimation(float duration) {
    button->isInteractable = button->turnsGrey = false;
    BehaviourExt::Delay(*this, duration, [this] { button->isInteractable = button->turnsGrey = true; });
}

SceneObject& NM3BoosterItem::ButtonObject() const { return button->sceneObject(); }
void NM3BoosterItem::Play(const char* clip) { GetComponent<ClipPlayer>()->Play(clip); }
