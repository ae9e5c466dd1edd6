#include "engine/assets/Content.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Texture.h"
#include "engine/sound/AudioClip.h"
#include "engine/template/Template.h"
#include "engine/ui/Text.h"

// What is found by its path is found anew by itself. Labels keep their fonts, and templates the styles and pieces that
// went into them.
static void TellWhoRemembers(const Bundle& bundle) {
    const auto has = [&](std::string_view folder) {
        const auto& files = bundle.Files();
        return std::ranges::any_of(files, [&](const auto& file) { return file.path.starts_with(folder); });
    };
    if (has("Styles/") || has("Pieces/")) Template::ForgetAll();
    if (has("Font/")) Text::ShapeAll();
}

void Content::Open(std::shared_ptr<const Bundle> bundle) {
    if (!bundle) return;
    Assets::AddBundle(bundle);
    TellWhoRemembers(*bundle);
}

void Content::Close(const std::shared_ptr<const Bundle>& bundle, bool withLoaded) {
    if (!bundle) return;
    Assets::RemoveBundle(*bundle);
    if (withLoaded) {
        Texture::ReleaseFrom(*bundle);
        AudioClip::ReleaseFrom(*bundle);
    }
    TellWhoRemembers(*bundle);
}

void Content::FreeUnused(unsigned seconds) {
    Texture::FreeUnused(Gpu::Submits() - std::min(seconds * 60, Gpu::Submits()));
    AudioClip::FreeUnused();
}
