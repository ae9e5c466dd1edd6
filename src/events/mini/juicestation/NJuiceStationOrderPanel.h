#pragma once

#include "events/mini/juicestation/NMainJuiceStationDialog.h"
#include "tables/NTableManager.h"

class Image;
class Text;

// A cup on an order: it fills with the juices of its colour.
class NJuiceStationOrderIcon : public NComponentBase {
    DESCRIBED(NJuiceStationOrderIcon, NComponentBase)

public:
    void Init(int order, const std::string& fruit, int juices);
    void Refresh();
    void SetCollectible();  // the next make fills it
    void PlayCollectAnimation();
    void StopAnimation();
    bool IsCollectible() const { return isCollectible; }
    const std::string& Name() const { return fruit; }

private:
    Ref<Image> empty, full;
    Ref<Text> LeftNum;
    Ref<SceneObject> FinishMark;
    int orderId = 0, all = 0;
    std::string fruit;
    bool isCollectible = false;

    int Left() const;
};

// An order, on a sheet of paper: Templates/Juice_Order_Node.
class NJuiceStationOrderItem : public NJuiceStationComponent {
    DESCRIBED(NJuiceStationOrderItem, NJuiceStationComponent)

public:
    void Show(int order);
    void Refresh();
    bool UpdateCountdown();    // whether its time is up
    void StartFillProgress();  // it is filled: it leaves, and its spark flies to the points
    void PlayAppearAnimation() { PlayAnimation("Main_juice_goods_appear"); }
    bool BringsPoints() const;
    int OrderId() const { return orderId; }

    std::vector<Ref<NJuiceStationOrderIcon>> cups;

private:
    Ref<NJuiceStationOrderIcon> IconTemplate;
    Ref<SceneObject> NormalBackground, LimitedBackground, Spark;
    Ref<Text> CountdownText, RewardNum;
    std::vector<Ref<SceneObject>> RewardIcons;  // points, coins, gems
    int orderId = 0;
    TableRow<NTableJuice> Entry;

    void FlySpark();
};

// The orders that wait, three at most.
class NJuiceStationOrderPanel : public NJuiceStationComponent {
    DESCRIBED(NJuiceStationOrderPanel, NJuiceStationComponent)

public:
    void Init(Ref<NMainJuiceStationDialog> root) override;
    void Refresh();  // and shows what the next make would fill
    void StartJuicerAnimation();
    void StartFillProgress();
    void StartUpdateOrder(bool isExpired);  // the others close up, and new ones come

private:
    Ref<SceneObject> ItemRoot, StartPos, EndPos;
    std::vector<Ref<NJuiceStationOrderItem>> itemList;
    bool isLaying = false;

    Vector3 Slot(size_t index) const;
    Ref<NJuiceStationOrderItem> Hang(int orderId, size_t index);
    void ShowNew(bool isExpired);
    void CheckCountdowns();
};
