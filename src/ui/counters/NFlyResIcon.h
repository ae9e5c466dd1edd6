#pragma once

#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "tables/NTableManager.h"

class Image;
class ParticleSystem;
class Text;

// The picture of a reward that flies to its counter.
class NFlyResIcon : public NComponentBase {
    DESCRIBED(NFlyResIcon, NComponentBase)

public:
    bool Init(TableRow<NTableItem> item, int count);  // false: it can't be shown
    float moveDelay = 0.5f;                           // seconds before it flies
    // Pictures below it that fly one after the other and vanish in the counter. None: it flies as a whole.
    std::vector<Ref<SceneObject>> swarm;

private:
    Ref<Image> icon;
    Ref<SceneObject> mark;  // of boosters that last a time
    Ref<Text> countLabel;

    bool ShowPicture(TableRow<NTableItem> item);
};

// The same for rewards that are drawn as particles.
class NFlyResTexture : public NComponentBase {
    DESCRIBED(NFlyResTexture, NComponentBase)

public:
    bool Init(TableRow<NTableItem> item, int count);
    void Init(const std::string& typeParam);  // of a festival's currency

private:
    Ref<ParticleSystem> ResTexture;
};
