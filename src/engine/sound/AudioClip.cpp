/*
 * Makes clips without decoding them and decodes in the background. Load takes only length, rate
 * and channels from a file, and `all` owns the resulting clip. Decode allocates Samples of that
 * size and hands them to the Decoder, whose thread fills them slice by slice and raises `ready`
 * after each. The caller gets the same Samples at once and may read the frames below `ready`.
 * Clip, job and players share them, so whoever lets go last frees them.
 */
#include "engine/sound/AudioClip.h"

#include <algorithm>
#include <cmath>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <sndfile.h>
#include <thread>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"

DESCRIBE(AudioClip) {}

namespace {

constexpr float longestKept = 10;    // seconds of a sound that stays in memory
constexpr long long longest = 3600;  // seconds; a damaged file may claim any length

// Also bounds the memory that Samples will allocate. The rate is checked before the division by
// it.
bool IsSensible(const SF_INFO& info) {
    return info.channels >= 1 && info.channels <= 2 && info.samplerate > 0 && info.frames > 0 &&
           info.frames / info.samplerate <= longest;
}

// A file that is being decoded.
class SoundFile {
public:
    explicit SoundFile(const Asset& asset) : bytes(asset.Read().value_or(FileBytes())) {
        SF_VIRTUAL_IO reading{[](void* self) { return static_cast<sf_count_t>(Of(self).bytes.Size()); }, &Seek, &Read,
                              nullptr, [](void* self) { return Of(self).place; }};
        file = sf_open_virtual(&reading, SFM_READ, &info, this);
        if (!file) LogError("{0} is no sound: {1}", asset.Name(), sf_strerror(nullptr));
        isGood = file && IsSensible(info);
        if (file && !isGood) LogError("{0} is no sound of a sensible length with one or two channels", asset.Name());
    }
    ~SoundFile() { sf_close(file); }
    // libsndfile keeps `this` for its callbacks, so the object must stay at one address; jobs hold
    // it by pointer and can still move.
    SoundFile(const SoundFile&) = delete;

    SF_INFO info{};
    SNDFILE* file;
    bool isGood;

private:
    const FileBytes bytes;
    sf_count_t place = 0;

    static SoundFile& Of(void* self) { return *static_cast<SoundFile*>(self); }
    static sf_count_t Seek(sf_count_t to, int from, void* self) {
        SoundFile& sound = Of(self);
        const auto size = static_cast<sf_count_t>(sound.bytes.Size());
        return sound.place = std::clamp<sf_count_t>(to + (from == SEEK_CUR   ? sound.place
                                                          : from == SEEK_END ? size
                                                                             : 0),
                                                    0, size);
    }
    static sf_count_t Read(void* to, sf_count_t count, void* self) {
        SoundFile& sound = Of(self);
        // Near the end substr gives less than was asked for. It cannot throw, since Seek keeps the
        // place between 0 and the size.
        const std::string_view part = sound.bytes.View().substr(sound.place, count);
        std::copy(part.begin(), part.end(), static_cast<char*>(to));
        sound.place += static_cast<sf_count_t>(part.size());
        return static_cast<sf_count_t>(part.size());
    }
};

// What an Ogg Vorbis file says in its first and last page. Opening it to play takes a hundred times longer, and a game
// has hundreds of sounds. Nothing when it is no such file, or not whole.
std::optional<SF_INFO> InfoOfOgg(std::string_view bytes) {
    constexpr size_t packet = 28, longestPage = 65307;
    const auto number = [bytes](size_t at, int size) {
        unsigned long long value = 0;
        // The lowest byte is stored first, so this starts from the highest: 44 AC 00 00 becomes
        // 0xAC44 = 44100. The cast keeps bytes above 127 from turning negative.
        for (int i = size; i-- > 0;) value = value << 8 | static_cast<unsigned char>(bytes[at + i]);
        return value;
    };
    const size_t last = bytes.rfind("OggS");
    if (!bytes.starts_with("OggS") || bytes.size() < last + packet || bytes.size() - last > longestPage) return {};
    // A file that was cut off ends on a page without this mark. Load then opens it with libsndfile
    // instead.
    const bool isLast = bytes[last + 5] & 4;
    if (!isLast || bytes.substr(packet, 7) != "\1vorbis") return {};
    SF_INFO info{};
    info.channels = static_cast<int>(number(packet + 11, 1));
    info.samplerate = static_cast<int>(number(packet + 12, 4));
    info.frames = static_cast<sf_count_t>(number(last + 6, 8));
    return info;
}

// Decodes the clips in turns, a slice of each, so that a sound need not wait for a long piece of music.
class Decoder {
public:
    // The slice in work is finished, waiting jobs are dropped. The thread must have ended before
    // the members it uses go.
    ~Decoder() {
        {
            const std::lock_guard lock(mutex);
            isEnding = true;
        }
        wake.notify_one();
        if (thread.joinable()) thread.join();
    }

    void Add(Asset asset, std::shared_ptr<Samples> samples) {
        const std::lock_guard lock(mutex);
        jobs.push_back({std::move(asset), std::move(samples)});
        if (!thread.joinable()) thread = std::thread([this] { Run(); });
        wake.notify_one();
    }

private:
    struct Job {
        Asset asset;
        std::shared_ptr<Samples> samples;
        std::unique_ptr<SoundFile> sound;
    };

    void Run() {
        std::unique_lock lock(mutex);
        while (true) {
            wake.wait(lock, [this] { return isEnding || !jobs.empty(); });
            if (isEnding) return;
            Job job = std::move(jobs.front());
            jobs.pop_front();
            // Decoding runs without the lock, or a caller of Add would wait for the slice.
            lock.unlock();
            const bool isDone = DecodeSlice(job);
            lock.lock();
            // Goes to the end of the queue, so a new sound waits for at most one slice of each job
            // before it.
            if (!isDone) jobs.push_back(std::move(job));
        }
    }

    // True when that was the last one.
    static bool DecodeSlice(Job& job) {
        constexpr long long sliceFrames = 16384;
        Samples& samples = *job.samples;
        const long long from = samples.ready, count = std::min(sliceFrames, samples.frames - from);
        if (from == 0) job.sound = std::make_unique<SoundFile>(job.asset);
        // sf_readf_float writes as many values per frame as the file has channels. If that
        // differed from the clip's number, they would not fit the slice, so such a sound stays
        // silent.
        const bool isSame = job.sound->isGood && job.sound->info.channels == samples.channels;
        std::vector<float> slice(count * samples.channels);  // what a damaged file lacks stays silent
        if (isSame) sf_readf_float(job.sound->file, slice.data(), count);
        // Decoded values may lie beyond 1 and would overflow 16 bits: 1.5 becomes 32767.
        std::transform(slice.begin(), slice.end(), &samples.values[from * samples.channels],
                       [](float value) { return std::lrint(std::clamp(value, -1.0f, 1.0f) * 32767); });
        // Raised only after the values are written, so that a player which reads `ready` first
        // finds them complete.
        samples.ready = from + count;
        return samples.ready == samples.frames;
    }

    std::mutex mutex;
    std::condition_variable wake;
    std::deque<Job> jobs;
    bool isEnding = false;
    std::thread thread;
};

}  // namespace

static std::vector<std::unique_ptr<AudioClip>> all;
static AssetCache<Ref<AudioClip>> loaded;

Samples::Samples(int rate, int channels, long long frames)
    : rate(rate),
      channels(channels),
      frames(frames),
      values(new int16_t[frames * channels]) {}  // not cleared: the decoder does every part

AudioClip::AudioClip(std::string_view path, Asset file, int rate, int channels, long long frames)
    : name(path.substr(path.rfind('/') + 1)),
      length(static_cast<float>(frames) / static_cast<float>(rate)),
      file(std::move(file)),
      rate(rate),
      channels(channels),
      frames(frames) {}

Ref<AudioClip> AudioClip::Load(std::string_view path) {
    return loaded.Get(path, {".ogg", ".wav", ".flac"}, [path](const Asset& file) -> Ref<AudioClip> {
        if (!file) return {};
        auto info = InfoOfOgg(file.Read().value_or(FileBytes()).View());
        // Other formats, and Ogg files whose pages did not tell enough, are opened in full to
        // learn the same.
        if (!info || !IsSensible(*info)) {
            const SoundFile sound(file);
            if (!sound.isGood) return {};
            info = sound.info;
        }
        if (all.empty()) ProcessState::OnReset([] { all.clear(); });
        all.emplace_back(new AudioClip(path, file, info->samplerate, info->channels, info->frames));
        return all.back().get();
    });
}

void AudioClip::ReleaseFrom(const Bundle& bundle) {
    std::erase_if(all, [&](const auto& clip) { return clip->file.InBundle() == &bundle; });
}

// A count of 1 means that only the clip holds them: a decoder job or a player would add one, and
// the weak `lent` does not count. The next Decode starts anew.
void AudioClip::FreeUnused() {
    for (const auto& clip : all)
        if (clip->kept.use_count() == 1) clip->kept = nullptr;
}

// A second play shares Samples that somebody still holds, even half decoded. Longer music is not
// kept, so once the last holder lets go, playing it decodes it again.
std::shared_ptr<const Samples> AudioClip::Decode() {
    if (const auto known = lent.lock()) return known;
    const auto samples = std::make_shared<Samples>(rate, channels, frames);
    lent = samples;
    if (length <= longestKept) kept = samples;
    static Decoder decoder;
    decoder.Add(file, samples);
    return samples;
}
