#include "match3/rules/SpawnPickers.h"

NCoordinate NMapPickeUtil::CollectionGen(const NEraseMap&, NCoordinate, Cells) { return NCoordinate::invalid; }
NCoordinate NMapPickeUtil::HatGen(const NEraseMap&, NCoordinate, Cells) { return NCoordinate::invalid; }
NCoordinate NMapPickeUtil::GiftBoxDrop(const NEraseMap&, NCoordinate, Cells) { return NCoordinate::invalid; }
Cells NMapPickeUtil::GenBubble(const NEraseMap&) { return {}; }
Cells NMapPickeUtil::GetIceBergs(const NEraseMap&) { return {}; }
NMapPickeUtil::NewIce NMapPickeUtil::GenIce(const NEraseMap&, Cells, Cells) { return {}; }
Cells NMapPickeUtil::GetLayerOneJewelryBoxs(const NEraseMap&) { return {}; }
Cells NMapPickeUtil::GetLayerTwoJewelryBoxs(const NEraseMap&) { return {}; }
Cells NMapPickeUtil::GetSpreadSands(const NEraseMap&) { return {}; }
NCoordinate NMapPickeUtil::GenSpreadSand(const NEraseMap&, Cells, Cells) { return NCoordinate::invalid; }
std::span<NEraseElement* const> NMapPickeUtil::GetEnergyBombList(const NEraseMap&) { return {}; }
std::span<const std::span<NErasePhoneElement* const>> NMapPickeUtil::GetPhoneLines(const NEraseMap&) { return {}; }
std::span<const NEraseRopeElement::EraseRope> NMapPickeUtil::GetEraseRope(
    const NEraseMap&, std::span<const NEraseMapData::RopeData* const>) {
    return {};
}
