/*
 * Turns the game's audio events into calls on the two players. The names in events become table
 * ids through a map that is filled before any listener is added. Sounds play at once or as soon as
 * they are loaded. Music goes through SwitchTo, which numbers the requests, so that after a slow
 * load only the newest one takes effect.
 */
#include "ui/sound/NAudioLogic.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "events/rewards/pet/PetEvents.h"
#include "home/main/HomeEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseMapData.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/GameEvents.h"
#include "runtime/SettingsEvents.h"
#include "runtime/start/StartEvents.h"
#include "ui/language/NLocalizationManager.h"
#include "ui/sound/NAudioManager.h"
#include "ui/sound/NAudioManagerEx.h"
#include "ui/sound/NPlaySound.h"

DESCRIBE(NAudioLogic) {}

static constexpr const char* mainMusic = "music_main";
static constexpr float fadeOut = 0.6f;  // seconds in which the music of the last place ends

static NAudioManager& Player() { return *NAudioManager::Instance(); }

static void PreloadAllAudio() {
    // These calls only fill a queue. A row for every place is queued three times, but the repeats
    // start no second load while the first is under way or done.
    for (const auto place : {WhereAudioPlay::Commom, WhereAudioPlay::Lobby, WhereAudioPlay::Game})
        Player().PreloadAudio(place);
}

void NAudioLogic::registerEvents() {
    // If two rows share a resource name, the first one keeps it.
    for (const auto& row : NTableManager::GetAudio().entries()) audioNameToId.try_emplace(row.Resource, row.Id);
    NLocalizationManager::Instance()->LanguangeChangeEvent.Add(
        Bind(this, [](const std::string&) { Player().PreloadAudioWhenLanguageChange(); }));

    Selectable::onTap.Add(Bind(this, [this](const Selectable& tapped) {
        const auto own = tapped.GetComponent<NPlaySound>();
        // A tapped thing without NPlaySound still gets the common button sound; silence has to be
        // chosen with None.
        const ButtonSound sound = own ? own->type : ButtonSound::Button;
        if (sound != ButtonSound::None) Send(PlaySound::Create(sound));
    }));

    Listen<SoundEnabled>([](const auto& event) { Player().SoundSetting(event.enabled); });
    Listen<MusicEnabled>([](const auto& event) { Player().MusicSetting(event.enabled); });
    Listen<LoadingFinish>([this](const auto&) { PlayLoadingMusic(); });
    Listen<GameToHome>([this](const auto&) { PlayHomeMusic(); });
    Listen<CurrentlyEnterHome>([this](const auto&) {
        PlayHomeMusic();
        if (!std::exchange(isPreloaded, true)) PreloadAllAudio();
    });
    Listen<EraseStartGame>([this](const auto& event) {
        // An empty list or a null first map counts as an ordinary level.
        PlayMatchMusic(!event.mapDatas.empty() && event.mapDatas[0] && event.mapDatas[0]->IsCoinLevel());
    });
    Listen<EraseStartChallenge>([this](const auto&) { PlayMatchMusic(false); });
    // The colons pick the event: inside this class the plain name means the method.
    Listen<::PlayHomeMusic>([this](const auto&) { PlayHomeMusic(); });
    Listen<PlayChallengeMusic>([this](const auto&) { PlayBackgroundMusic("music_challenge"); });
    Listen<PlayBGM>([this](const auto& event) { PlayBackgroundMusic(event.BGMName); });
    Listen<PlaySound>([this](const auto& event) { PlayOrStopSound(event); });
    Listen<StopSound>([this](const auto& event) { PlayOrStopSound(event); });
    Listen<ResourceBundleDownloadDone>([](const auto& event) {
        auto& resources = NResourceManagerEx::Instance();
        // Preloading waits until the bundle is loaded. Sounds that failed before left no entry
        // behind in the player, so they are tried again, while loaded ones are skipped.
        if (event.bundleName == "sound") resources.LoadBundle("sound", {[](auto&, float) { PreloadAllAudio(); }, {}});
        if (event.bundleName == "music") resources.LoadBundle("music");
    });
    Listen<PreloadPetToyAudio>([](const auto& event) {
        for (const auto& toy : event.toys)
            for (int i = 0; i < toy->AudioIdCount; ++i)
                if (const int id = toy->GetAudioIdByIndex(i))
                    NAudioManagerEx::Instance()->PreloadAudioByPath(id, "Pet/ota/Sound/");
    });
    Listen(&NAudioLogic::PauseOrResumeMusic);
    Listen(&NAudioLogic::TurnVolume);
}

// Sounds -----------------------------------------------------------------------------------------------------------

int NAudioLogic::IdOf(const std::string& audioName) const {
    const auto found = audioNameToId.find(audioName);
    if (found != audioNameToId.end()) return found->second;
    LogWarning("Audio named {0} is not in audio table", audioName);
    return 0;
}

void NAudioLogic::PlayOrStopSound(const PlaySound& sound) {
    const int id = IdOf(sound.audioName);
    if (id == 0) return;
    if (sound.useNative) return NAudioManagerEx::Instance()->PlayAudio(id, sound.volum, sound.loop, sound.callback);
    // Id and event are copied, because the play may run long after the event is gone. It also runs
    // when loading fails; PlayAudio then finds no entry and only logs a warning.
    const auto play = [id, sound] {
        Player().PlayAudio(id, sound.volum, sound.callback, sound.loop, sound.ignoreTimeScale);
    };
    // Until all are loaded, the first play loads what it needs: no button is silent.
    if (Player().IsAudioLoad(id))
        play();
    else
        Player().PreloadAudio(id, play);
}

void NAudioLogic::PlayOrStopSound(const StopSound& sound) {
    // The native player has a single voice, so this stops whatever it plays, and the name is not
    // looked at.
    if (sound.useNative) return NAudioManagerEx::Instance()->StopAudio();
    if (const int id = IdOf(sound.audioName)) Player().StopAudio(id);
}

// Music ------------------------------------------------------------------------------------------------------------

static bool IsStillToCome(const std::string& path) {
    const auto state = NResourceManagerEx::CheckAssetState(path);
    return IsStillToCome(state) || state == NResourceStatus::ResourceDiscard;
}

void NAudioLogic::SwitchTo(const std::string& musicName, const Entrance& entrance) {
    // Music that is not on the device yet is replaced by the main music. That one skips the check,
    // which also ends the recursion.
    if (musicName != mainMusic && IsStillToCome("Music/" + musicName)) return SwitchTo(mainMusic, entrance);
    // The number goes up even for an unknown name: the music that plays goes on, but an older
    // request that is still loading is dropped. If request 4 loads while 5 is made, 4 finds
    // musicRequest at 5 and returns.
    const int id = IdOf(musicName), request = ++musicRequest;
    if (id == 0) return;
    const auto change = [=, this] {
        if (request != musicRequest) return;
        // The callback comes after a failed load too. Then the main music steps in, unless it is
        // the one that failed.
        if (!Player().IsAudioLoad(id)) return musicName == mainMusic ? void() : SwitchTo(mainMusic, entrance);
        // Sounds of the place that is left end at once; only music fades.
        Player().StopAudios(AudioType::Sound);
        Player().FadeAndChangeToNewMusic(AudioType::Music, id, entrance.volume, fadeOut, entrance.fadeIn,
                                         entrance.overlap);
    };
    Player().PreloadAudio(id, Bind(this, change));
}

// A house may have music of its own.
void NAudioLogic::PlayHomeMusic() {
    int houseId = -1;
    // The answer has to come within Send, as houseId is captured by reference and read right
    // after. Without a house it stays -1, and the name built from it falls back to the main music
    // if the table lacks it.
    Send(IsInOwnHome::Create([&](bool, Found<NOwnedHousesData> houses) {
        const auto house = houses ? houses->currentHouse() : nullptr;
        if (house) houseId = house->id();
    }));
    const std::string ofHouse = "music_house_bg_" + std::to_string(houseId);
    const std::string name = audioNameToId.contains(ofHouse) ? ofHouse : mainMusic;
    if (Player().IsAudioPlaying(IdOf(name)))
        ++musicRequest;
    else
        SwitchTo(name, {});
}

// Without overlap the new music waits for the full fade of 0.6 s.
void NAudioLogic::PlayBackgroundMusic(const std::string& musicName) { SwitchTo(musicName, {.overlap = 0}); }

void NAudioLogic::PlayMatchMusic(bool ifCoinLevel) {
    // On a coin level the music is started all the same, but at volume 0.
    SwitchTo("music_match", {.volume = ifCoinLevel ? 0 : 0.7f, .fadeIn = ifCoinLevel ? 0 : 2.0f});
}

// The home's own music follows within a second or two: until then this one is only on its way.
void NAudioLogic::PlayLoadingMusic() {
    // Everything is cut off here, so there is no fade to wait for: an overlap as long as the fade
    // makes the delay 0, and the music begins as soon as it is loaded.
    Player().StopAudios();
    SwitchTo(mainMusic, {.fadeIn = 4, .overlap = fadeOut});
}

void NAudioLogic::PauseOrResumeMusic(const PauseMusic& event) {
    // Each reason is kept once, however often it is sent. If two places pause and one resumes, the
    // set still holds the other, and the music stays paused.
    if (event.pause)
        whereSwitchMusic.insert(event.where);
    else
        whereSwitchMusic.erase(event.where);
    Player().MusicPause(!whereSwitchMusic.empty());
}

void NAudioLogic::TurnVolume(const TurnMusicVolume& event) {
    const float volume = std::clamp(event.targetVolume, 0.0f, 1.0f);
    // Without a time the volume is also kept as a factor for later plays; a timed change reaches
    // only the sources that play now.
    if (event.time <= 0)
        Player().AddOrSubAudiosVolume(AudioType::Music, volume);
    else
        Player().FadeAudiosVolumeTo(AudioType::Music, event.time, volume);
}
