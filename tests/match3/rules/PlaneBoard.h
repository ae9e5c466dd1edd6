#pragma once

#include "match3/rules/PlaneTargets.h"
#include "match3/rules/TestPlay.h"
#include "tables/M3Tables.h"

struct Piece {
    NElementName name;
    NCoordinate co;
    std::string_view param = {};
};

// A play on a drawn page with these elements in addition, each on its own layer, in which planes may be asked to fly.
struct PlaneBoard : TestPlay {
    using Goals = std::vector<NEraseMapData::Target>;
    PlaneBoard(std::initializer_list<std::string_view> rows, const std::vector<Piece>& pieces, Goals goals,
               int planeKind)
        : PlaneBoard(Page(rows, pieces, std::move(goals)), planeKind) {}
    PlaneBoard(const NEraseMapData& data, int planeKind) : TestPlay(data) {
        extraData->planeKind = planeKind;
        Start();
    }

    static NEraseMapData Page(std::initializer_list<std::string_view> rows, const std::vector<Piece>& pieces,
                              Goals goals) {
        auto data = DrawPage(rows);
        for (const auto& piece : pieces) Put(data, piece.co, piece.name, piece.param);
        data.targets = std::move(goals);
        return data;
    }

    // Where planes fly, in that order.
    std::vector<NCoordinate> Fly(const PlaneLaunch& launch = {}) {
        std::vector<NCoordinate> cells;
        for (const auto& target : NMapPickeUtil::GetRocketTarget(flow, launch)) cells.push_back(target.co);
        return cells;
    }
};
