#pragma once

#include "engine/animation/Clip.h"
#include "engine/scene/Component.h"

// A clip under the name by which it is played. In templates a list of paths, each named by its last part unless
// another name stands before it: clips="dialog/open,form_tips_close=dialog/close"
struct NamedClip {
    std::string name;
    std::shared_ptr<const Clip> clip;
    float speed = 1;
    bool wasShown = false;  // what it does not find has been logged
};
template <>
struct TemplateValue<NamedClip> {
    static std::string Parse(NamedClip& value, std::string_view text, const TemplateScope&);
};

// Plays the named clips of its object, one at a time, in scaled game time.
class ClipPlayer : public Component {
    DESCRIBED(ClipPlayer, Component)

public:
    std::string defaultClip;
    bool playsAutomatically = true;  // the default clip, each time the object is activated

    void AddClip(std::string name, std::shared_ptr<const Clip> clip);  // an existing name gets the new clip
    const std::vector<NamedClip>& Clips() const { return clips; }
    bool Has(std::string_view name) const { return Index(name) >= 0; }
    float Length(std::string_view name) const;  // at speed 1; 0 for a missing clip
    void SetSpeed(std::string_view name, float speed);
    float Speed(std::string_view name) const;

    bool Play(std::string_view name);  // from its start, stopping every other clip; false when it is missing
    void Stop();                       // everything stays as it is
    void WaitWhileHidden();            // what plays goes on when the object is shown again, once
    bool IsPlaying(std::string_view name = {}) const;  // no name: any clip
    void SetTime(float seconds);                       // of the playing clip
    void Show(std::string_view name, float seconds);   // the clip's picture at that time, without playing it

    static void AdvanceAll();  // once a frame, by the frame loop

private:
    // The clip that it shows, and what sets each of its tracks.
    struct Shown {
        std::shared_ptr<const Clip> clip;
        std::vector<ClipProperty::Setter> setters;
    };

    int Index(std::string_view name) const;
    std::shared_ptr<Shown> FindTracks(NamedClip& named) const;
    void Show(int index, float at);
    void Advance(float seconds);
    void CallEvents(const Clip& clip, int play, float from, float to);
    void OnEnabled() override;
    void OnDisabled() override;

    std::vector<NamedClip> clips;
    int playing = -1;
    int plays = 0;  // so far
    float time = 0;
    std::shared_ptr<Shown> shown;
    bool waits = false;     // see WaitWhileHidden
    bool isListed = false;  // among those that the frame loop advances; stays until then when it is switched off
};
