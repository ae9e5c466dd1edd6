#pragma once

#include <string_view>

// What presents bring, by what the budget counts.
struct Gains {
    double coins = 0, gems = 0, boosters = 0;
    double minutes = 0;  // of unlimited hearts
    double pawCoins = 0, tickets = 0, lanterns = 0, festivalCurrency = 0;

    Gains& operator+=(const Gains& other);
    friend Gains operator+(Gains one, const Gains& other) { return one += other; }
    friend Gains operator*(const Gains& one, double times);

    static Gains Item(int id, double num);
    static Gains Chest(int id);
    static Gains Cumulated(std::string_view type, double points = 1e6);  // the chests for so many points
    // One of several things, by weight: `row` has the columns ITEM_ID, NUM and WEIGHT under these names.
    template <class IdAt, class NumAt, class WeightAt>
    static Gains OneOf(int count, IdAt idAt, NumAt numAt, WeightAt weightAt) {
        Gains sum;
        double weights = 0;
        for (int i = 0; i < count; ++i) {
            sum += Item(idAt(i), numAt(i)) * weightAt(i);
            weights += weightAt(i);
        }
        return weights > 0 ? sum * (1 / weights) : Gains();
    }
};
