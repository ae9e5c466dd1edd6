/*
 * Shows how full the pot of the current level is. Init sets the cake's picture and an empty bar,
 * and each AddFork moves the bar on, with a clip and a sound. This is display only:
 * NBakeCakeHelper::HasWonCake decides from the play's own count.
 */
#include "events/mini/bakecake/NBakeCakePotUI.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/SoundEvents.h"

DESCRIBE(NBakeCakePotUI) {
    FIELD(progressBarImg);
    FIELD(CakeImg);
}

void NBakeCakePotUI::Init(int cakeId) {
    progressBarImg->fillAmount = 0;
    CakeImg->SetSprite(NBakeCakeHelper::CakePicture(cakeId));
}

void NBakeCakePotUI::AddFork() {
    const int maxNum = NGameRuntime::GameConfig()->BakeCakeKnifeNum;
    // Forks beyond the full pot change nothing, so the full clip and its sound come once.
    if (currentNum >= maxNum) return;
    ++currentNum;
    // Divided as floats, since whole numbers would give 0 until the pot is full: 3 of 10 is 0.3.
    progressBarImg->fillAmount = static_cast<float>(currentNum) / static_cast<float>(maxNum);
    const bool isFull = currentNum == maxNum;
    StopAllAnimation();
    GetComponent<ClipPlayer>()->Play(isFull ? "Game_cake_full" : "Game_cake_hint");
    if (!isFull) return Send(PlaySound::Create("m_collect_candy"));
    BehaviourExt::Delay(*this, 0.5f, [this] { Send(PlaySound::Create("juice_station_make_juice_2")); });
}
