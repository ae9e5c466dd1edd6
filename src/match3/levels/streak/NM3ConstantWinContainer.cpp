/*
 * Puts the streak's panel under a given parent and shows the step that the player's wins have
 * reached. Show picks the template and then starts it in the plain way or, after a lost level,
 * with the fall from the old step to the present one. Both ways draw through ShowStep, and the
 * panel hides itself when the streak is no longer open.
 */
#include "match3/levels/streak/NM3ConstantWinContainer.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/constantwin/ConstantWinEvents.h"
#include "events/mini/constantwin/NBoosterUIItem.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"

DESCRIBE(NM3ConstantWinContainer) {
    FIELD(title);
    FIELD(goFlags);
    OPTIONAL_FIELD(items);
    FIELD(readyFlag);
    OPTIONAL_FIELD(compBoosters);
    FIELD(goCountdown);
    HANDLER(OnClickReady);
}

static const NUserConstantWinData& Streak() { return NGameRuntime::UserData()->constantWinData(); }

void NM3ConstantWinContainer::Show(SceneObject& parent, bool isRestart) {
    if (Streak().state() != NUserConstantWinData::State::OPEN) return;
    const std::string type = NConstantWinHelper::GetConstantWinTypeString(Streak().winType());
    const std::string own = NConstantWinHelper::GetRunningOtaTemplatePath() + "/event_constant_" + type;
    // A streak without a template of its own under the running path gets the common one.
    const auto view = Template::Instantiate(Template::Exists(own) ? own : "Templates/streak/common", &parent);
    const auto container = view ? view->GetComponent<NM3ConstantWinContainer>() : nullptr;
    if (container) isRestart ? container->InitFail() : container->Init();
}

void NM3ConstantWinContainer::Init() {
    if (const auto event = NTableManager::GetEventByID(Streak().eventId()))
        NLocalizeLabel::SetText(title, event->Title);
    ShowStep(NConstantWinHelper::GetConstantWinCount());
    Listen<ConstantWinProp::State>([this](const auto& event) {
        sceneObject().SetActive(event.state == NUserConstantWinData::State::OPEN);  // it may end while he chooses
    });
    // A COMMON streak shows no countdown, so the label is not even started for it.
    const bool hasEnd = Streak().winType() != WinType::COMMON;
    goCountdown->sceneObject().SetActive(hasEnd);
    if (hasEnd) goCountdown->Init(&NConstantWinHelper::GetEndCountdown, {});
}

void NM3ConstantWinContainer::OnClickReady() { NConstantWinHelper::ShowConstantWinDetailDialog(); }

void NM3ConstantWinContainer::InitFail() {
    // Init draws the present step first. For the two kinds that fall back, the step before the
    // loss is drawn over it at once: with a loseWinCount of 3 the panel shows the step of 3 wins,
    // and after 1.5 seconds drops to the present count. With a loseWinCount below 1 there is
    // nothing to fall from, and Init's picture stays.
    Init();
    const bool fallsBack = Streak().winType() == WinType::REDUCE || Streak().winType() == WinType::REDUCESPECIAL;
    if (!fallsBack || Streak().loseWinCount() < 1) return;
    ShowStep(Streak().loseWinCount());
    BehaviourExt::Delay(*this, 1.5f, [this] {
        GetComponent<ClipPlayer>()->Play("fall");
        Send(PlaySound::Create("ui_reduce_push_bomb"));
        ShowStep(NConstantWinHelper::GetConstantWinCount());
    });
}

void NM3ConstantWinContainer::ShowStep(int wins) {
    const auto steps = NConstantWinHelper::GetConstantWinEntries();
    // Counted from 0, with -1 for no step yet. At level 1 of three steps, flags 0 and 1 are bright
    // and flag 2 is at 0.3; flags beyond the third are hidden.
    const int level = wins < 1 ? -1 : NConstantWinHelper::GetConstantWinLevel(wins);
    for (size_t i = 0; i < goFlags.size(); ++i) {
        goFlags[i]->sceneObject().SetActive(i < steps.size());
        goFlags[i]->color.a = static_cast<int>(i) <= level ? 1 : 0.3f;
    }
    for (size_t i = 0; i < items.size(); ++i) items[i]->SetActive(static_cast<int>(i) == level);
    readyFlag->SetActive(level < 0);
    // Needs a level below the number of steps, since the index is not checked here.
    if (level >= 0) return NBoosterUIItem::ShowAll(compBoosters, *steps[static_cast<size_t>(level)]);
    for (const auto& booster : compBoosters) booster->sceneObject().SetActive(false);
}
