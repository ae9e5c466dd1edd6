/*
 * Keeps the streak's button in step with ConstantWinProp::State: it shows only while the state is
 * OPEN, with the picture of the saved variant and a clock that runs to the end, and a press opens
 * the detail dialog.
 */
#include "events/mini/constantwin/NConstantWinIcon.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/constantwin/ConstantWinEvents.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "runtime/NGameRuntime.h"
#include "ui/NCountdownLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(NConstantWinIcon) {
    FIELD(icon);
    FIELD(time);
    FIELD(timeNode);
    HANDLER(OnButton);
}

void NConstantWinIcon::OnStart() {
    Listen<ConstantWinProp::State>([this](const auto& event) {
        const bool isOpen = event.state == NUserConstantWinData::State::OPEN;
        timeNode->SetActive(isOpen);
        if (!isOpen) return;
        const WinType type = NGameRuntime::UserData()->constantWinData().winType();
        const std::string picture = NActivityHelper::GetActivityIcon(
            NConstantWinHelper::activityTag, NConstantWinHelper::GetConstantWinTypeString(type));
        // If no picture is found, the icon keeps the one it has.
        if (!picture.empty()) icon->SetSprite(picture);
        time->Init(&NConstantWinHelper::GetEndCountdown, {});
    });
}

void NConstantWinIcon::OnButton() { NConstantWinHelper::ShowConstantWinDetailDialog(); }
