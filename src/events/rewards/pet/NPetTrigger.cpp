/*
 * Answers a tap on the pet with an animation and a sound, and enters toy mode if HaveToyFurnitures
 * is answered with yes. Init has to supply the animation and sound names before the first tap.
 */
#include "events/rewards/pet/NPetTrigger.h"

#include "core/bus/Ask.h"
#include "engine/animation/SkeletonPlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "home/main/MainEvents.h"
#include "ui/SoundEvents.h"

DESCRIBE(NPetTrigger) { HANDLER(OnClick); }

void NPetTrigger::Init(const std::string& idleSpine, const std::string& tapSpine, const std::string& tapAudio) {
    idleAnimation = idleSpine;
    tapAnimation = tapSpine;
    tapSound = tapAudio;
}

void NPetTrigger::OnClick() {
    // After a tap at 10 seconds, one at 12.9 is ignored and one at 13 counts. The start value of
    // -3 lets a tap at time 0 through.
    if (Time::steady - _clickTime < _anmInterval) return;
    _clickTime = Time::steady;
    if (const auto pet = sceneObject().GetComponentInChildren<SkeletonPlayer>())
        pet->Play(tapAnimation, false, Bind(this, [this, pet] {
                      if (pet) pet->Play(idleAnimation, true);
                  }));
    Send(PlaySound::Create(tapSound));
    if (IsTrue<HaveToyFurnitures>()) Send<EnterPetToyMode>();
}
