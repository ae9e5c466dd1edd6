#pragma once

#include <gtest/gtest.h>

#include "devtools/BoardPlay.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "engine/window/Screen.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/TestBoard.h"
#include "match3/view/recipes/BoardAnims.h"

// A page in play on a screen of its own, with the game's templates.
class BoardTest : public testing::Test {
protected:
    BoardTest() {
        Assets::UseGame();
        NTableManager::ReloadTables("Tables", 0);
        Screen::width = 1364, Screen::height = 768;
        Random::Seed(7);  // the same board each time
        NEraseRandom::SetSeed(7);
    }
    ~BoardTest() override {
        Loop::Reset();
        Assets::SetFolders({});
    }

    // With a goal that it can't reach, so that everything stays where it is.
    BoardPlay& Play(NEraseMapData page) {
        page.targets = {{NLvTarget::BALL, 1}};
        auto& place = SceneObject::Create("place").MakeRect();
        place.SetSize({830, 680});
        auto& play = SceneObject::Create("play").AddComponent<BoardPlay>();
        play.Start(std::make_shared<NEraseMapData>(page), place, screen);
        Loop::Frames(60);
        Time::scale = 1;
        return play;
    }

    static NEraseElement& PieceAt(const BoardPlay& play, int x, int y) {
        return *play.map().GetElement({x, y}, NElementLayer::OBJECT);
    }
    static Vector2 PlaceOf(const NEraseElement& piece) { return piece.view->transform().LocalPosition(); }

    EmptyScreen screen;
};
