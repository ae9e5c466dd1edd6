/*
 * Answers with a translated default name until SetPetName has been called, even if the name then
 * given is empty.
 */
#include "userdata/rewards/NPetData.h"

#include "core/text/Localization.h"

DESCRIBE(NPetData) {
    SAVED(_hasClaimed);
    SAVED(_changeName);
    SAVED(_petName);
}

std::string NPetData::PetName() const {
    return _changeName ? _petName.value_or("") : Localization::Translate("TID_STORY_NAME_CORGI");
}

void NPetData::SetPetName(std::string_view name) {
    _petName = name;
    _changeName = true;
    // Both fields are set by now, so listeners that call PetName get the new name.
    PetNameChangeEvent();
    NotifyDataChange();
}
