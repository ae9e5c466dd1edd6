#include "devtools/Gallery.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(Gallery) {
    FIELD(pages);
    FIELD(list);
    FIELD(slider);
    FIELD(sliderValue);
    FIELD(taps);
    HANDLER(OnTap);
    HANDLER(OnFirst);
    HANDLER(OnSecond);
    HANDLER(OnThird);
    HANDLER(OnOpen);
}

void Gallery::OnStart() {
    list->Start(100, [](RecyclingList& rows, int index) -> Ref<ListRow> {
        const auto row = rows.NewRow("row");
        const auto text = row->sceneObject().GetComponentInChildren<Text>();
        text->SetText(Format("Row {0} of 100", index + 1));
        return row;
    });
    const auto show = [this](float value) { sliderValue->SetText(Format("{0:F0}%", value * 100)); };
    slider->onChanged.Add(Bind(this, show));
    show(slider->GetValue());
    OnPage(0);
}

void Gallery::OnTap() {
    ++tapCount;
    taps->SetText(Format(tapCount == 1 ? "{0} tap" : "{0} taps", tapCount));
}

void Gallery::OnPage(int page) {
    for (int i = 0; i < static_cast<int>(pages.size()); ++i) pages[i]->SetActive(i == page);
}

void Gallery::OnOpen() { DialogSample::Open("Gallery_Dialog"); }

SAMPLE(Gallery_Dialog) { NUIManager::Instance()->PushDialog(name); }
