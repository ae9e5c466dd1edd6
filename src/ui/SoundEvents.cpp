/*
 * Turns a button sound into the audio name in its table row, or an empty name without a row.
 */
#include "ui/SoundEvents.h"

#include "tables/TextTables.h"

PlaySound PlaySound::Create(ButtonSound sound) {
    const auto row = NTableManager::GetAudioByID(static_cast<int>(sound));
    return Create(row ? std::string(row->Resource) : "");
}
