/*
 * Fills the three pages and turns what the player does on them into one answer. The public method
 * of each page sets what it shows and keeps a callback; a handler or the back key then goes
 * through Leave, which runs that callback. A page has to be filled before it is left, since
 * calling an empty callback throws.
 */
#include "desktop/PhonePages.h"

#include <cmath>

#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/FilmPlayer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"

DESCRIBE(FilmPage) {
    FIELD(player);
    FIELD(picture);
    FIELD(left);
    HANDLER(OnClose);
}
DESCRIBE(ChoicePage) {
    FIELD(question);
    FIELD(answers);
    HANDLER(OnAnswer);
}
DESCRIBE(SharePage) {
    FIELD(picture);
    FIELD(words);
    FIELD(copy);
    FIELD(leave);
    HANDLER(OnCopy);
    HANDLER(OnBack);
}

// --- Ads -----------------------------------------------------------------------------------------------------------

void FilmPage::Play(const std::string& film, bool isThisVideo, std::function<void(bool)> onFilmEnd) {
    isVideo = isThisVideo;
    onEnd = std::move(onFilmEnd);
    player->film = film;
    if (player->Prepare(*picture)) player->Play();
}

void FilmPage::OnLateUpdate() {
    // Rounded up: 0.2 s left still shows 1, so a video's tick comes just when Left is down to 0,
    // which is also when OnClose counts it as seen.
    const int seconds = static_cast<int>(std::ceil(player->Left()));
    left->SetText(seconds > 0 ? std::to_string(seconds) : isVideo ? "✓" : "");
}

void FilmPage::OnClose() {
    const bool isSeen = player->Left() <= 0;
    // Leave destroys the page before it calls this, so the answer holds its own copy of the
    // callback.
    Leave([end = onEnd, isSeen] { end(isSeen); });
}

// --- Questions -----------------------------------------------------------------------------------------------------

void ChoicePage::Ask(const std::string& words, const std::vector<std::string>& choices,
                     std::function<void(int)> onChoice) {
    question->SetText(words);
    onAnswer = std::move(onChoice);
    count = static_cast<int>(choices.size());
    for (int i = 0; i < static_cast<int>(answers.size()); ++i) {
        // With two choices the rows from the third on are switched off; choices beyond the last
        // row wouldn't show.
        answers[i]->sceneObject().Parent()->SetActive(i < count);
        if (i < count) answers[i]->SetText(choices[i]);
    }
}

void ChoicePage::OnAnswer(int number) {
    Leave([answer = onAnswer, number] { answer(number); });
}

// --- Sharing -------------------------------------------------------------------------------------------------------

void SharePage::Offer(const std::string& file, const std::string& text, const std::string& link,
                      std::function<void(bool)> onShareEnd) {
    const auto bytes = files::Read(file);
    const auto pixels = bytes ? Pixels::Decode(*bytes, file) : std::nullopt;
    // A file that is missing or can't be decoded hides the picture's parent; words and link are
    // offered all the same.
    picture->sceneObject().Parent()->SetActive(pixels.has_value());
    if (pixels) {
        texture = &Texture::Create("shared", *pixels);
        picture->SetSprite(&Sprite::Create(*texture));
    }
    copied = text + (text.empty() || link.empty() ? "" : "\n") + link;
    words->SetText(copied);
    copy->SetText("Copy");
    leave->SetText("Cancel");
    onEnd = std::move(onShareEnd);
}

void SharePage::OnCopy() {
    Device::SetClipboard(copied);
    Leave([end = onEnd] { end(true); });
}

void SharePage::OnBack() {
    Leave([end = onEnd] { end(false); });
}

void SharePage::OnDestroyed() {
    if (texture) texture->Release();
}
