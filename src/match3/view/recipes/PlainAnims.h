#pragma once

#include "match3/view/recipes/AnimKit.h"

// What the rules ask for and nobody has drawn yet: pieces vanish, change and appear in the plainest way. A recipe that
// is written in BoardAnims takes its line here with it.
class PlainAnims : public AnimKit {
public:
    using AnimKit::AnimKit;

    // Erases
    Anims BombNomralErase(NEraseElement& e, float delay, bool, int) override { return Vanish(e, delay); }
    Anims CoinErase(NEraseElement& e, bool) override { return Vanish(e); }
    Anims GemErase(NEraseElement& e, bool) override { return Vanish(e); }
    Anims PawErase(NEraseElement& e, unsigned) override { return Vanish(e); }
    Anims BreadCollect(NEraseElement& e) override { return Vanish(e); }
    Anims CollectionErase(NEraseElement& e, float /*speed*/) { return Vanish(e); }  // the driver of the falls asks

    // Pieces that turn into others, and new ones
    Anims ModifyDirectly(NEraseElement& a, NEraseElement& b, float delay) override { return Change(a, b, delay); }
    Anims SimpleGen(NEraseElement& e, float delay) override { return Appear(e, delay); }
    Anims GenJam(NEraseElement& e, float delay) override { return Appear(e, delay); }
    Anims GenSpreadSand(NEraseElement& e, float delay) override { return Appear(e, delay); }
    Anims CollectionGen(NEraseElement& e, NCoordinate, NElementName, uint32_t& ticks) override {
        ticks = 0;
        return Vanish(e);
    }
    Anims NormalFGen(NEraseElement& e, NCoordinate, NElementName, uint32_t& ticks, std::string_view) override {
        ticks = 0;
        return Vanish(e);
    }
    Anims GiftBox(NEraseElement& e, NCoordinate, NElementName, uint32_t& ticks) override {
        ticks = 0;
        return Vanish(e);
    }

    // Asked by the level's controller: what a tap selects, and how the board comes and goes.
    void ShowTapEffect(NCoordinate co, bool canSwap);
    void HideTapEffect();
    Anims QiLangAnimation() { return {}; }  // along cells with a drop direction of their own
    Anims Disappear(NEraseElementView& view, float duration);
    Anims Appearance(NEraseElement& e, float delay);

private:
    Ref<NEraseElementView> tapped;

    Anims Vanish(NEraseElement& e, float delay = 0);  // unless it is still on the board when its time comes
    Anims Vanish(std::initializer_list<NEraseElement*> elements);
    Anims Change(NEraseElement& old, NEraseElement& now, float delay);
    Anims Appear(NEraseElement& e, float delay);
};
