/*
 * The button that leads to the juice stand and, after a level, shows the fruit it brought. The
 * logic holds that fruit until OnPlayAnimation takes it, which empties it there, so it is shown
 * once. The mark for juice that can be made is brought up to date after that animation and when
 * the stand closes.
 */
#include "events/mini/juicestation/NJuiceStationIcon.h"

#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialogButtonContainer.h"
#include "ui/SoundEvents.h"

DESCRIBE(NJuiceStationIcon) {
    FIELD(NotifyIcon);
    FIELD(ElementAnimators);
    HANDLER(OnClick);
}

using Helper = NJuiceStationHelper;

void NJuiceStationIcon::OnStart() {
    NEventButton::OnStart();
    Listen<NJuiceStationEvent::CloseJuiceStationDialog>([this](const auto&) { UpdateUI(); });
}

void NJuiceStationIcon::UpdateOtherUI() { NotifyIcon->SetVisible(Helper::CanMakeJuice()); }

void NJuiceStationIcon::OnClick() {
    Send(CheckMainDialogMenu());
    Logic().OpenMainDialog();
}

// One kind after the other.
float NJuiceStationIcon::OnPlayAnimation() {
    constexpr float each = 0.75f, last = 1.25f;
    // Fruit from an earlier level would otherwise stay visible beside the new.
    for (const auto& fruit : ElementAnimators) fruit->SetActive(false);
    int shown = 0;
    for (const auto& [element, count] : Logic().TakeLastCollected())
        for (size_t i = 0; i < ElementAnimators.size(); ++i) {
            SceneObject& fruit = *ElementAnimators[i];
            if (fruit.name != Helper::NameOf(element)) continue;
            fruit.SetActive(true);
            fruit.GetComponentInChildren<Image>(true)->SetSprite(Helper::GetElementIconPath(element));
            fruit.GetComponentInChildren<Text>(true)->SetText("+" + NumberText(count));
            // The delay follows the place in ElementAnimators, not the order of the counts: the
            // third one sounds after 1.5 seconds.
            BehaviourExt::Delay(*this, static_cast<float>(i) * each,
                                [this] { Send(PlaySound::Create("juice_station_collect")); });
            ++shown;
        }
    NEventButton::OnPlayAnimation();
    UpdateOtherUI();
    // Two kinds take 2 * 0.75 + 1.25 = 2.75 seconds.
    return static_cast<float>(shown) * each + last;
}
