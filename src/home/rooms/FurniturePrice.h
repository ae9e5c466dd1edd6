#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "tables/NTableManager.h"

class Image;
class NRoomData;
class Text;

struct BuyItemData {
    int ItemId;  // coins, gems, the currency of a festival...
    int PriceNum;
};

// What furniture costs: mostly one amount; two where gems stand in for a part of a festival's currency.
// Empty: it isn't for sale.
using FurniturePrice = std::vector<BuyItemData>;

int CurrencyOf(TableRow<NTableFurnitureGroup> group);  // an item; 0: none
int CurrencyOfStyle(TableRow<NTableFurnitureGroup> group, int selectShowId);
FurniturePrice PriceOf(TableRow<NTableFurnitureGroup> group);
FurniturePrice PriceOfStyle(TableRow<NTableFurnitureGroup> group, int selectShowId);
int CountAffordable(const NRoomData& room, int currency);  // places for sale, from the dearest on
std::string CostTypeOf(const FurniturePrice& price);       // for analytics: "coin", "candy_gem"

// Shows a price: each amount beside a picture of its currency, written as the player's language does.
class PriceTag : public Component {
    DESCRIBED(PriceTag, Component)

public:
    void Show(const FurniturePrice& price);  // hidden when there is none

private:
    Ref<Image> currency, secondCurrency;
    Ref<Text> number, secondNumber;
    FurniturePrice shown;

    void OnWake() override;
    void ShowAmounts();
};
