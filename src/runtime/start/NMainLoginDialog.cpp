/*
 * Drives three loading screens. The first plays an opening clip, changes its tips by the clock,
 * and leaves only when that clip is over and FinishAnim has been called, in whichever order the
 * two happen; OnUpdate watches for both. Its last clip then sets off the log-in. The second is a
 * bar that closes itself, and the third puts up a random picture after a short wait.
 */
#include "runtime/start/NMainLoginDialog.h"

#include <iterator>

#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "resources/NResourceManager.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameSettings.h"
#include "runtime/start/StartEvents.h"
#include "tables/TextTables.h"

DESCRIBE(NMainLoginDialog) {
    FIELD(progressBar);
    FIELD(loadingNode);
    FIELD(loadingText);
    FIELD(sprLogo);
    FIELD(title);
    OPTIONAL_FIELD(logoBackground);
    FIELD(loopingAudio);
    FIELD(loopingFadeInTime);
    FIELD(loopingFadeOutTime);
    FIELD(enterAnim);
    FIELD(stopAnim);
}

void NMainLoginDialog::OnWake() {
    // The built-in clip names stay in use where the template names no clip.
    if (!enterAnim.name.empty()) ENTER_ANIM_NAME = InitAnimClip(enterAnim);
    if (!stopAnim.name.empty()) STOP_ANIM_NAME = InitAnimClip(stopAnim);
    // The tables are loaded behind this screen, but it needs this one at once.
    Guarded("the tips", [] {
        const std::string table = "string_loading";
        const auto rows = Assets::Text(Format("{0}/0/{1}_0", NGameConfig::TABLE_ROOT_PATH, table));
        if (rows) NTableManager::LoadOneTable(table, *rows);
    });
    const std::string lang = NGameSettings::GetSavedLanguage();
    OnLanguageChange(lang);
    ShowLocalizedLoaingText(lang, 0);
    OnFestivalActivity();
}

void NMainLoginDialog::OnLanguageChange(const std::string& lang) {
    loadingText->SetFont(NGameConfig::FontByLanguage(lang));
    // The first sprite found wins: for "DE" that is logo_de, then logo_en. The size is set after
    // the loop because it depends on the sprite chosen.
    for (const std::string& code : {ToLower(lang), std::string("en")}) {
        sprLogo->SetSprite(NResourceManager::CreateSync<Sprite>("Share/fg/logo_" + code));
        if (sprLogo->GetSprite()) break;
    }
    sprLogo->SetNativeSize();
}

void NMainLoginDialog::OnFestivalActivity() {
    const std::string festival = NFestivalHelper::FestivalArtResId();
    if (!logoBackground || festival.empty()) return;
    logoBackground->sceneObject().SetActive(true);
    // Without a title of its own, the festival keeps the one in the template.
    if (const auto own = Sprite::Find("Share/title_" + festival)) title->SetSprite(own);
}

void NMainLoginDialog::ShowLocalizedLoaingText(const std::string& lang, int idx) {
    const auto& table = NTableManager::GetStringLoading();
    // An index past the last tip falls back to the last one: with three rows, 3 becomes 2.
    _currentTipsIndex = std::min(idx, static_cast<int>(table.entries().size()) - 1);
    const auto row = NTableManager::GetStringLoadingByID(Format("TID_UI_LOADING_TIPS_{0}", _currentTipsIndex));
    const int column = table.ColumnOf(lang);
    // A language without a column gets the English text, and without a row the old text stays.
    if (row) loadingText->SetText(column < 0 ? row->En : row->strCol[column]);
}

void NMainLoginDialog::OnStart() {
    const auto settings = NGameSettings::Instance();
    settings->InitAudioInfo();
    if (settings->musicEnabled())
        BehaviourExt::Delay(*this, 1.2f, [this] {
            // Loading may have ended within the 1.2 seconds, and music begun now would miss the
            // fade-out that FinishAnim has already asked for.
            if (_needEnding) return;
            loopingAudio->SetVolume(0);
            loopingAudio->Play();
            loopingAudio->FadeTo(1, loopingFadeInTime);
        });
    PlayAnimation(ENTER_ANIM_NAME, [this] { _isLooping = true; });
    SetLoadingProgress(0);
    loadingNode->SetActive(true);
}

void NMainLoginDialog::OnUpdate() {
    _duration += Time::delta;
    // Catches up after a long frame: at 6.5 seconds with tip 0 on screen, tips 1 and 2 are set in
    // turn and 2 remains, while 3 waits for 10 seconds.
    for (int tip = _currentTipsIndex + 1; tip < static_cast<int>(std::size(tipsTime)); ++tip)
        if (_duration >= static_cast<float>(tipsTime[tip]))
            ShowLocalizedLoaingText(NGameSettings::GetSavedLanguage(), tip);

    if (!_isLooping || !_needEnding || _ended) return;
    // Keeps later frames from playing the last clip again while it runs.
    _ended = true;
    PlayAnimation(STOP_ANIM_NAME, [this] {
        StartAuth();
        Send<GameStart>();
        if (_finishCallback) _finishCallback();
    });
}

void NMainLoginDialog::SetLoadingProgress(float progress) { progressBar->fillAmount = progress; }

void NMainLoginDialog::FinishAnim(std::function<void()> callback) {
    if (NGameSettings::Instance()->musicEnabled()) loopingAudio->FadeTo(0, loopingFadeOutTime);
    // Only leaves a request. OnUpdate acts on it, so a call during the opening clip does not cut
    // that clip short.
    _needEnding = true;
    _finishCallback = std::move(callback);
}

void NMainLoginDialog::StartAuth() { Send(StartLogin::Create()); }

void NMainLoginDialog::OnDestroyed() {
    loopingAudio->Stop();
    LogInfo("destroy login dialog");
    Send<LoginUIClosed>();
}

// A bar --------------------------------------------------------------------------------------------------------------

DESCRIBE(NMainLoadingDialog) { FIELD(slider); }

void NMainLoadingDialog::OnWake() { slider->SetValue(0); }
void NMainLoadingDialog::OnProgress(float progress) { slider->SetValue(progress); }

void NMainLoadingDialog::OnUpdate() {
    // A bar above 0.99 only sets the flag, and the next update closes the dialog, so the full bar
    // gets a frame on screen.
    if (std::exchange(isDone, false)) OnClose();
    if (slider->GetValue() > 0.99f) isDone = true;
}

// A picture ----------------------------------------------------------------------------------------------------------

DESCRIBE(NLoadingView) { OPTIONAL_FIELD(attachPoint); }

void NLoadingView::OnWake() {
    if (!attachPoint) return;
    const int number = Random::Range(1, 7);
    const auto picture =
        NResourceManager::CreateSync<SceneObject>(Format("Dialogs/loading/Change4_loading_{0}", number));
    if (!picture) return LogError("failed to get loading prefab {0}", number - 1);
    picture->SetParent(&*attachPoint, false);
    picture->transform().SetLocalScale({1, 1, 1});
    // Stays hidden for the half second below, during which its textures are prepared.
    picture->SetActive(false);
    for (const auto& image : picture->GetComponentsInChildren<Image>(true))  // else it would come late
        if (const auto sprite = image->GetSprite()) Texture::Prepare(sprite->texture, [] {});
    BehaviourExt::Delay(*this, 0.5f, [picture] {
        // The picture may have been destroyed during the wait.
        if (!picture) return;
        picture->SetActive(true);
        GameUtils::GetOrAddComponent<NComponentBase>(*picture).PlayAnimation("Change4_loading_1");
    });
}
