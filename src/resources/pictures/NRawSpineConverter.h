#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/draw/Material.h"

class SkeletonPlayer;

// Gives the figure beside it other pictures, one for each of its materials. Other figures of its skeleton keep theirs.
class NRawSpineConverter : public NComponentBase {
    DESCRIBED(NRawSpineConverter, NComponentBase)

public:
    std::vector<std::string> RawTextures;  // their paths

    void RefreshTexture();  // after these have changed

private:
    std::vector<std::shared_ptr<Material>> materialForAtlasAssets;

    void OnWake() override;
    virtual SkeletonPlayer* Figure() const;
};

// The same for a figure of the interface.
class NRawGraphicSpineConverter : public NRawSpineConverter {
    DESCRIBED(NRawGraphicSpineConverter, NRawSpineConverter)

private:
    SkeletonPlayer* Figure() const override;
};
