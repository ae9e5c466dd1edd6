#pragma once

#include "tables/NTableManager.h"

// The maps of the exploration event.
TABLE(NTableMapExplore, "map_explore") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String InitialStory = Cell("INITIAL_STORY", "story");  // the quests start after it
    int ExploreChest = Cell("EXPLORE_CHEST", "chest");
    String ExBundle = Cell("EX_BUNDLE");  // "": none
    String Bgm = Cell("BGM", "sound");
    int EnergyBeginning = Cell("ENERGY_BEGINNING");
    int EnergyLimit = Cell("ENERGY_LIMIT");
    int EnergyRecoverCd = Cell("ENERGY_RECOVER_CD");    // seconds for one point; 0: none comes back
    int EnergyDropNormal = Cell("ENERGY_DROP_NORMAL");  // for a won level
    int EnergyDropHard = Cell("ENERGY_DROP_HARD");
    int EnergyDropSuperHard = Cell("ENERGY_DROP_SUPER_HARD");
    SERIES(int, EnergyBuyNum, 2, "ENERGY_BUY_NUM_1..3")
    SERIES(int, EnergyBuyGem, 2, "ENERGY_BUY_GEM_1..3")                       // price
    int PointTaskCondition = Cell("POINT_TASK_CONDITION", "map_node");        // opens the score rounds
    SERIES(int, PointTaskRoundStart, 2, "POINT_TASK_ROUND_START_1..2")        // days after the start
    SERIES(int, PointTaskRoundDuration, 2, "POINT_TASK_ROUND_DURATION_1..2")  // days; 0: no round
};

// The chapters of a map. Those of one map have consecutive keys.
TABLE(NTableMapChapter, "map_chapter") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int MapExploreId = Cell("MAP_EXPLORE_ID", "map_explore");
    int ChapterId = Cell("CHAPTER_ID");  // number shown
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String Image = Cell("IMAGE", "picture");
    int Reward = Cell("REWARD", "chest");
    SERIES(int, Quest, 1, "QUEST_1..5", "map_quest")  // 0 behind the last
};

// The places of a map.
TABLE(NTableMapNode, "map_node") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int MapExploreId = Cell("MAP_EXPLORE_ID", "map_explore");
    String NextNode = Cell("NEXT_NODE", "map_node");  // "12;13": all but the first start a branch
    String Model = Cell("MODEL");  // the picture over it until it is passed; "" where nothing happens
    SERIES(String, ResultType, 2, "RESULT_TYPE_1..2", "word reward unlock_area story unlock_scene_obj")
    SERIES(String, ResultParam, 2, "RESULT_PARAM_1..2", "RESULT_TYPE_#: reward=chest story")  // or area, or object
    int EnergyCost = Cell("ENERGY_COST");                                                     // 0: free
    int PointTaskPoints = Cell("POINT_TASK_POINTS");
};

// The rewards of a map's score rounds.
TABLE(NTableMapPointTask, "map_point_task") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int MapExploreId = Cell("MAP_EXPLORE_ID", "map_explore");
    int Round = Cell("ROUND");  // 1 or 2
    int Order = Cell("ORDER");
    int TargetPoint = Cell("TARGET_POINT");
    int TargetReward = Cell("TARGET_REWARD", "chest");
};

// The quests of a map: reach a node.
TABLE(NTableMapQuest, "map_quest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Desc = Cell("DESC", "string");
    int TargetNode = Cell("TARGET_NODE", "map_node");
};

// The cells of the dice board, from 1 on without gaps.
TABLE(NTableMonopolyBoard, "monopoly_board") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Weight = Cell("WEIGHT");  // chance of a roll that ends here
    String Type = Cell("TYPE", "word group again random pool");
    int GroupId = Cell("GROUP_ID", "monopoly_group");
    String Icon = Cell("ICON");  // unused
};

// What a player gets who has been on all cells of a group.
TABLE(NTableMonopolyGroup, "monopoly_group") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int ItemId = Cell("ITEM_ID", "item");
    int Num = Cell("NUM");  // of unlimited things: seconds
};

// What a random cell can bring.
TABLE(NTableMonopolyRandomEvent, "monopoly_random_event") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Weight = Cell("WEIGHT");
    String Type = Cell("TYPE", "word Item Again");
    int ItemId = Cell("ITEM_ID", "item");
    int Num = Cell("NUM");
};

// The first rolls of a run, from 1 on, which are not left to chance.
TABLE(NTableMonopolySteps, "monopoly_steps") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Steps = Cell("STEPS");             // unused
    SERIES(int, Points, 1, "POINTS_1..3")  // one of three scripts is drawn for a run
};
