// The player chooses another language while 100 labels are on the screen: until they all show it, glyphs included.
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/TextTables.h"
#include "ui/language/NLocalizationManager.h"
#include "ui/language/NLocalizeLabel.h"

// Each round sets up its own tables, canvas and labels with the timer paused, so that only the
// change of language and the building of the new draw list count. The string table is loaded again
// and the manager initialised again, because the round before has left the other language behind.
static void AnotherLanguage(benchmark::State& state, const char* language) {
    Assets::UseGame();
    for (auto _ : state) {
        state.PauseTiming();
        NGameRuntime::Instance()->SetCurrentABTestGroup(0);
        NTableManager::LoadTableConfig(NGameConfig::TABLE_ROOT_PATH);
        NTableManager::ReloadLocalizationTable(NGameConfig::TABLE_ROOT_PATH, 0, "string");
        const auto manager = NLocalizationManager::Instance();
        manager->Init();
        SceneObject& root = SceneObject::Create("Canvas").AddComponent<Canvas>().sceneObject();
        const auto& texts = NTableManager::GetString().entries();
        for (size_t i = 0; i < 100; ++i) {
            auto& label = SceneObject::Create("label", &root).AddComponent<Text>();
            label.rect().SetSize({300, 40});
            label.SetBestFit(12, 30);
            // Labels with odd numbers, 50 of the 100, also carry an outline and a shadow.
            if (i % 2) label.outlineColor = label.shadowColor = {0.2f, 0.1f, 0, 1};
            // Spreads the labels evenly over the table: with 5000 rows label 1 shows row 50 and
            // label 99 row 4950. Multiplying before dividing keeps the steps even, and a table of
            // fewer than 100 rows gives some texts twice.
            NLocalizeLabel::SetText(&label, texts[i * texts.size() / 100].Id);
        }
        // A first build outside the timing, so that the timed one starts from labels that have
        // already been drawn once.
        DrawList list;
        Drawing::Build(list);
        state.ResumeTiming();

        manager->SetCurrentLang(language);
        list.Clear();
        Drawing::Build(list);

        state.PauseTiming();
        Loop::Reset();
        // The timer has to run again here, since the next round begins by pausing it.
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(AnotherLanguage, German, "DE")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AnotherLanguage, Japanese, "JP")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AnotherLanguage, Russian, "RU")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AnotherLanguage, Thai, "TH")->Unit(benchmark::kMillisecond);
