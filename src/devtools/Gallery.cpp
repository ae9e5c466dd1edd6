#include "devtools/Gallery.h"

#include "core/time/BehaviourExt.h"
#include "engine/input/Input.h"
#include "engine/template/Template.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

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

void Gallery::OnOpen() { Template::Instantiate("Dialogs/Gallery_Dialog", &sceneObject()); }

DESCRIBE(GalleryDialog) {
    FIELD(window);
    HANDLER(OnClose);
}

void GalleryDialog::OnStart() { BehaviourExt::PlayObjectAnimation(this, window, "open"); }

void GalleryDialog::OnUpdate() {
    if (Input::backPressed) OnClose();
}

void GalleryDialog::OnClose() {
    BehaviourExt::PlayObjectAnimation(this, window, "close", Bind(this, [this] { sceneObject().Destroy(); }));
}
