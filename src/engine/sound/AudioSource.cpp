/*
 * Lets templates set the fields of a sound source, and turns a path in the markup into a loaded
 * clip or a complaint.
 */
#include "engine/sound/AudioSource.h"

#include "engine/template/TemplateType.h"

template <>
struct TemplateValue<Ref<AudioClip>> {  // "Sound/ui_open_en"
    static std::string Parse(Ref<AudioClip>& value, std::string_view text, const TemplateScope&) {
        value = AudioClip::Load(text);
        return value ? "" : "the path of a sound";
    }
};

DESCRIBE(AudioSource) {
    OPTIONAL_FIELD(clip);
    FIELD(isLooping);
    FIELD(volume);
    FIELD(pitch);
    FIELD(playsWhenShown);
}
