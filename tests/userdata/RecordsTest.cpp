// The forms in which saves keep the records of the features. Players have such saves: these lines may be added to,
// not changed.
#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "userdata/NUserData.h"

// Takes one record at a time through reading, writing and clearing. A change in how a feature
// saves its data shows up here as a difference in the printed text, under the key of that record.
TEST(Records, KeepTheFormsOfOldSaves) {
    // The second form is given where reading and writing do not return the same text. Fields may
    // be filled in: a list of one animation grows to ten, and a calendar event gains its type and
    // flags. Values may be converted: the event's start 20240229 becomes 1709164800, midnight UTC
    // of that day. Others are reset or dropped, as "Open" turning into "CLOSE" in the recharge
    // record, or the _uniqueId of the review record, which is not written again.
    struct {
        const char *key, *saved, *written;  // written: "" for the same
    } const cases[] = {
        {"_energy", R"({"curValue":3,"cdStart":1700000000,"unlimitedTimeStamp":5})", ""},
        {"_versionMap", R"({"a":12,"b":3})", ""},
        {"_petData", R"({"_hasClaimed":"True","_changeName":"True","_petName":"Rex"})", ""},
        {"_weekendRewardData",
         R"({"_ifCollectedArr":["True","False","False"],"_isNew":"True","_id":"3","_state":"open"})",
         R"({"_ifCollectedArr":["True","False","False"],"_isNew":"True","_id":"3","_state":"CLOSE"})"},
        {"_constantWinData", R"({"_isForNewUser":"True","_animationsPlayed":["True"]})",
         R"({"_id":"0","_isNew":"False","_neverOpend":"True","_isNewUser":"False","_openTimeForNewUser":"0",
             "_isForNewUser":"True","_animationsPlayed":["True","False","False","False","False","False","False","False",
             "False","False"],"_constantWinCount":"0","_eventId":"-1","_state":"CLOSE","_winType":"NEWBIE"})"},
        {"_iapData",
         R"({"product":[{"id":7,"time":1,"count":2,"boughtTime":3,"triggered":true,"todayCount":1,"running":false,
             "packLineState":3}],"limitPackCdTime":0,"isFirstPush":false,"firstPushActiveTime":1,"firstPushEndTime":2,
             "historyMaxPayForFirstPush":4.99,"historyNotLimitRepaypackPayStr":"1:4.99,","curPackLine":1,
             "prePackLine":2,"lastUserType":"a","packLineCdTime":9})",
         ""},
        {"_totalRechargeData",
         R"({"_id":"3","_isNew":"True","_chargeNum":"4.99","_chargeDollarNum":"9.98","_passGear":["1"],"_state":"Open"})",
         R"({"_id":"3","_isNew":"True","_chargeNum":"4.99","_chargeDollarNum":"9.98","_passGear":["1"],"_state":"CLOSE"})"},
        {"_salePackageData", R"({"packages":[{"id":1,"buyCount":2}]})", ""},
        {"_calenderData",
         R"({"_runningCalenderEvents":[{"event":4,"start":20240229,"end":1709251200,"stableEnd":5}],
             "_silentEvents":["6"],"_silentTypes":{"2":"7"}})",
         R"({"_runningCalenderEvents":[{"event":4,"type":0,"start":1709164800,"end":1709251200,"stableEnd":5,
             "silent":false,"bisent":true}],"_silentEvents":["6"],"_silentTypes":{"2":"7"}})"},
        {"_festivalData",
         R"({"boutghCountInFestivals":[{"id":"spring","packages":[{"id":5,"count":1}]}],"festivalId":"spring",
             "festivalCurrencyMultiple":"1.25","isInitExcludeCompleteReward":true,"currencyEnoughIds":["b","a"],
             "receiveCompleteRewardIds":["c"],"overtimePackExpireTime":8,
             "saleRankPackIndexMap":[{"fesId":"spring","index":2}]})",
         ""},
        {"_festivalGiftData",
         R"({"_id":20240229,"_opend":false,"_giftList":[{"roomId":1,"isFurniture":true,"furnitureGroupId":2,
             "selectshowIndex":3,"got":true}],"_history":[{"roomId":1,"isFurniture":false,"furnitureGroupId":2,
             "selectshowIndex":0,"got":false,"refreshTime":9}]})",
         ""},
        {"_bakeCakeData",
         R"({"_cakes":[{"Id":1,"Count":2,"OldCount":-1}],"_lastCakeId":"1","_haveBrandNew":"True","_lastEndId":"0",
             "_chestCount":"2","_cakePool":{"3":"1","1":"4"},"_levelPassNum":"5","_isShowStartDialog":"True",
             "_uniqueId":"6","_closeUniqueId":"5","_eventId":"7","_eventState":"Open"})",
         ""},
        {"_eliteTourData",
         R"({"_level":"2","_levelData":{"_levelId":"3","_isLoopLevel":"True","_levelFile":"x","_hardLevel":"1",
             "_rewardBasicCoin":"5","_rewardBasicGem":"6"},"_score":"1","_rankId":"r","_rankSubId":"s",
             "_rankCloseTime":"9999999999","_curSelfRank":"4","_lastSelfRank":"-1","_normalOffsetWhenRankOpen":"0",
             "_settlementId":"-1","_uniqueId":"6","_closeUniqueId":"5","_eventId":"7","_eventState":"Notice"})",
         ""},
        {"_reviewData", R"({"_uniqueId":"6","_eventState":"Wait"})",
         R"({"_remoteDataReady":"False","_localDataReady":"False","_totalCoin":"0","_totalCombineBooster":"0",
             "_decoratedRoomCount":"0","_unlockMainRoomCount":"0","_festivalReserveCount":"0","_finishedLevel":"0",
             "_isHouse2Unlock":"False","_isInBrand":"False","_logoId":"-1","_furnitureCount":"0",
             "_isPetRoomUnlock":"False","_eventState":"Wait"})"},
        {"_userTypeData",
         R"({"_tags":{"g":{"_group":"g","_matchingTags":{"t":{"4":{"_condId":"4","_matchedConds":["0"]}}},
             "_matchedTags":["u"]}}})",
         ""},
    };
    for (const auto& each : cases) {
        // The document holds this record alone, so the features that are absent from it must not
        // keep the save from being read.
        JsonNode document = JsonNode::Object();
        document.Add(each.key, JsonNode::Parse(each.saved));
        // Ends the whole test, since the checks below would say nothing about a record that never
        // got into the document.
        ASSERT_TRUE(document.Has(each.key)) << each.key;
        // A new object for each case keeps the data of one record from reaching the next.
        NUserData user;
        EXPECT_TRUE(user.FromJson(document)) << each.key;
        // An empty second form means that the record must come back as it was saved. Parsing the
        // expected text and printing it again removes the line breaks and blanks of the literals,
        // so that only content is compared.
        const auto expected = JsonNode::Parse(*each.written ? each.written : each.saved);
        EXPECT_EQ(user.Document()[each.key].Print(), expected.Print()) << each.key;
        // The form just written must be readable in its turn, which matters most where it differs
        // from the saved one.
        EXPECT_TRUE(NUserData::CanReadAll(user.Document())) << each.key;
        // Reads into the same object on purpose. A record that is missing from the save has to go
        // back to its default instead of keeping the previous player's values, so the result is
        // compared with that of an untouched NUserData.
        user.FromJson(JsonNode::Object());  // another player, who has nothing of it
        EXPECT_EQ(user.Document()[each.key].Print(), NUserData().Document()[each.key].Print()) << each.key;
    }
    // This test has no fixture whose destructor could do this, so it is called by hand once all
    // cases are through.
    Loop::Reset();
}
