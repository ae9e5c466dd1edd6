/*
 * Builds the quiet 7 x 7 board of the rule tests and sends messages to it. The constructor turns
 * falling off and settles the board, so a test starts from a position at rest. Send runs a message
 * through the timeline until the play waits again, while Forecast deals one directly and checks
 * that the board prints as before.
 */
#include "match3/rules/TestField.h"

#include <gtest/gtest.h>

#include "match3/rules/NPatternHelper.h"

NEraseMapData Field::Page() {
    // The line in the corner is a move that is always there, so the play waits for it.
    auto data = DrawPage({"ABCABCA", "BCABCAB", "CABCABC", "ABCABCA", "BCABCAB", "CABCABC", "-BCABCA"});
    // The page has no F, so this goal stays open and the play doesn't end early.
    data.targets = {{NLvTarget::NORMAL_F, 99}};
    return data;
}

Field::Field(const NEraseMapData& data, std::shared_ptr<NEraseMapExtraData> extraData)
    : TestPlay(data, std::move(extraData)) {
    // This must come before Start, or pieces could fall during the first settling.
    flow.DisableDrop();
    Start();
    EXPECT_GE(Settle(), 0);
}

void Field::Send(const NEraseMsg& msg) {
    flow.timeline.InsertMatchSegment(msg);
    EXPECT_GE(Settle(), 0);
}

void Field::Send(MsgName msg, NCoordinate co) {
    auto made = NPatternHelper::CreateEraseMsg(play, msg, co);
    made.group_id = NPatternHelper::GetUniqueId();
    Send(made);
}

void Field::Forecast(MsgName msg, NCoordinate co) {
    const std::string before = map.Print();
    flow.IsForecasting = true;
    const auto response = flow.NewResponse();
    auto made = NPatternHelper::CreateEraseMsg(play, msg, co);
    made.group_id = NPatternHelper::GetUniqueId() - NPatternHelper::IdBeginNum;
    flow.DealOnePattern(made, *response);
    flow.IsForecasting = false;
    // The forecast leaves counts on the elements, which are cleared here.
    map.ForEachCell(map.currentSubArea(), [this](NCoordinate cell) {
        for (int layer = 1; layer < static_cast<int>(NElementLayer::COUNT); ++layer)
            if (auto* element = map.GetElement(cell, static_cast<NElementLayer>(layer)))
                element->SetCommonValue(NEraseElement::ERASE_COUNT, 0);
    });
    EXPECT_EQ(map.Print(), before);
}
