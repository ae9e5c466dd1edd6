/*
 * Checks how described records become JSON and are read back, in two styles: SAVED fields, whose
 * numbers and flags are written as texts, and SERVER_FIELD fields, where int, long long, bool and
 * double stay bare JSON values. The records declare their fields once; the tests send them through
 * ToJson and FromJson and compare printed text, so the order of keys counts as much as the values.
 * Reading a save goes on past a value that does not fit: the place is logged, the result turns
 * false and later fields are still read. Tests that use NUserDataSerializer directly pass an
 * earlier document and check what survives of it.
 */
#include <gtest/gtest.h>

#include "core/records/Serializer.h"
#include "engine/base/Log.h"

namespace {

struct Cake {  // a plain record: it needs no base
    RECORD(Cake)
    int _id = 0;
    float _size = 1;
};
DESCRIBE(Cake) {
    SAVED(_id);
    SAVED(_size);
}

class Event : public IJsonUserData {
    DESCRIBED(Event, IJsonUserData)
public:
    int _uniqueId = 7;
    std::string state = "Close";  // an enumeration in real records: written by name, behind the rest

    // The base must write first: it creates the node with the described fields, and state is then
    // added by hand because no SAVED line names it.
    JsonNode ToJson() const override {
        JsonNode json = IJsonUserData::ToJson();
        json.Set("_eventState", state);
        return json;
    }
    // A missing key leaves state alone and is no failure, since the result comes from the base.
    bool FromJson(const JsonNode& json) override {
        if (json["_eventState"]) state = json["_eventState"].Text();
        return IJsonUserData::FromJson(json);
    }
};
DESCRIBE(Event) { SAVED(_uniqueId); }

struct Padding {
    virtual ~Padding() = default;
    long long padding = 0;
};

// With Padding as the first base, the Event part does not begin where the Save begins. Code that
// reached _uniqueId through the Save's address without a proper base conversion would land in the
// padding.
class Save : public Padding, public Event {
    DESCRIBED(Save, Event)
public:
    bool _isNew = true;
    long long _coins = -3;
    std::string _name = "Ä\"";
    std::optional<std::string> _url;
    Cake _cake;
    std::unique_ptr<Cake> _second;
    std::vector<std::string> _stories;
    std::vector<Cake> _cakes;
    OrderedMap<int, std::vector<int>> _groups;
    OrderedMap<std::string, JsonNode> _extra;
    OrderedSet<int> _ids;
};
// The order of these lines is the order of the keys in the written text, so moving one breaks the
// exact comparison in the first test.
DESCRIBE(Save) {
    SAVED(_isNew);
    SAVED(_coins);
    SAVED(_name);
    SAVED(_url);
    SAVED(_cake);
    SAVED(_second);
    SAVED(_stories);
    SAVED(_cakes);
    SAVED(_groups);
    SAVED(_extra);
    SAVED(_ids);
}

class Reply : public JsonDataBase<Reply> {
    DESCRIBED(Reply, IJsonData)
public:
    int level = 5;
    long long score = -3;
    bool open = true;
    double part = 0.1;
    unsigned char small = 9;
    std::optional<std::string> time_line;
    std::vector<long long> ids;
    std::shared_ptr<Reply> inner;
};
DESCRIBE(Reply) {
    SERVER_FIELD(level);
    SERVER_FIELD(score);
    SERVER_FIELD(open);
    SERVER_FIELD(part);
    SERVER_FIELD(small);
    SERVER_FIELD(time_line);
    SERVER_FIELD(ids);
    SERVER_FIELD(inner);
}

// Accepts anything when read but throws when written, which makes a field whose writing is bound
// to fail.
struct Broken {
    JsonNode ToJson() const { throw std::runtime_error("no table"); }
    bool FromJson(const JsonNode&) { return true; }
};
struct Home {
    RECORD(Home)
    int _rooms = 2;
    Broken _broken;
};
DESCRIBE(Home) {
    SAVED(_rooms);
    SAVED(_broken);
}

}  // namespace

TEST(Serializer, SavesEveryKindOfFieldAndReadsItBack) {
    Save save;
    save._stories = {"b", "a"};
    save._cakes = {{2, 0.1f}, {1, 3}};
    save._groups = {{9, {3, -4}}, {7, {}}};
    save._extra["s1"] = JsonNode::Parse("[1,true]");
    save._ids = {5, 2};
    save._uniqueId = 12;
    save.state = "Open";
    // _url and _second are missing because they hold nothing. The groups keep their insertion
    // order, 9 before 7, with the int keys turned into texts, while the nodes in _extra keep their
    // JSON kinds. 0.1f has to print as 0.1 and not with its float error.
    const std::string text =
        R"({"_isNew":"True","_coins":"-3","_name":"Ä\"","_cake":{"_id":"0","_size":"1"},"_stories":["b","a"],)"
        R"("_cakes":[{"_id":"2","_size":"0.1"},{"_id":"1","_size":"3"}],"_groups":{"9":["3","-4"],"7":[]},)"
        R"("_extra":{"s1":[1,true]},"_ids":["5","2"],"_uniqueId":"12","_eventState":"Open"})";
    EXPECT_EQ(save.ToJson().Print(), text);

    Save copy;
    EXPECT_TRUE(copy.FromJson(JsonNode::Parse(text)));
    // Comparing the text again covers all the fields at once, including those left out for being
    // empty.
    EXPECT_EQ(copy.ToJson().Print(), text);
}

TEST(Serializer, KeepsWhatItDoesNotKnowAndWhatItDoesNotWrite) {
    Save save;
    const auto document = JsonNode::Parse(R"({"_coins":"8","new":1,"_url":"old","_isNew":"false"})");
    EXPECT_TRUE(NUserDataSerializer<Save>().FromJson(save, document));
    EXPECT_FALSE(save._isNew);
    // An emptied optional is not written, so the document's "old" stays under _url instead of
    // being erased.
    save._url.reset();
    const JsonNode written = NUserDataSerializer<Save>().ToJson(save, document);
    // Keys that were not written keep their places at the front, and written ones move behind them
    // in field order: _coins stood first in the document and now follows _isNew. Reading takes
    // "false", but writing gives "False".
    EXPECT_TRUE(written.Print().starts_with(R"({"new":1,"_url":"old","_isNew":"False","_coins":"8",)"));
    EXPECT_FALSE(written.Has("_uniqueId"));  // its base's
}

TEST(Serializer, WhatCannotBeWrittenStaysAsItWas) {
    const auto document = JsonNode::Parse(R"({"_broken":"sofa","_rooms":"1","new":1})");
    // The exception from _broken costs just that field: "sofa" stays, and _rooms is still written
    // with the 2 of a fresh Home.
    EXPECT_EQ(NUserDataSerializer<Home>().ToJson(Home(), document).Print(),
              R"({"_broken":"sofa","new":1,"_rooms":"2"})");
}

TEST(Serializer, SkipsWhatDoesNotFitAndSaysSo) {
    // Each case spoils one field and names the place the log must mention. A bare 5 is refused
    // where a text is expected, twenty nines overflow a long long, and "01" is the same int key as
    // "1". A fault inside the cake is reported under Cake, not Save.
    const struct {
        const char* json;
        const char* place;
    } cases[] = {
        {R"({"_coins":5,"_name":"n"})", "Save._coins"},
        {R"({"_coins":"99999999999999999999","_name":"n"})", "Save._coins"},
        {R"({"_isNew":"yes","_name":"n"})", "Save._isNew"},
        {R"({"_cake":{"_id":"x","_size":"2"},"_name":"n"})", "Cake._id"},
        {R"({"_cake":"x","_name":"n"})", "Save._cake"},
        {R"({"_groups":{"1":["2"],"x":[],"01":[]},"_name":"n"})", "Save._groups"},
        {R"({"_groups":[],"_name":"n"})", "Save._groups"},
        {R"({"_ids":["4","-",null],"_name":"n"})", "Save._ids"},
        {R"({"_stories":["a",5],"_name":"n"})", "Save._stories"},
    };
    for (const auto& [json, place] : cases) {
        Save save;
        // Holds the same entry that the case with "x" and "01" can still deliver, so one
        // expectation serves both a map left untouched and one filled with its good entry.
        save._groups = {{1, {2}}};
        LogCapture log;
        EXPECT_FALSE(save.FromJson(JsonNode::Parse(json))) << json;
        EXPECT_TRUE(log.Has(place)) << json;
        EXPECT_EQ(save._name, "n") << json;  // what follows is still read
        EXPECT_EQ(save._coins, -3);
        EXPECT_EQ(save._cake._id, 0);
        EXPECT_EQ(save._groups, (OrderedMap<int, std::vector<int>>{{1, {2}}}));
        // One good element, "4" here and "a" in the stories, may be kept or dropped; the bad ones
        // must not get in.
        EXPECT_LE(save._ids.Count(), 1);
        EXPECT_LE(save._stories.size(), 1u);
    }
    Save save;
    EXPECT_TRUE(save.FromJson({}));
    EXPECT_FALSE(save.FromJson("text"));
}

TEST(Serializer, ServersGetNumbersAndMaySendThemAsTexts) {
    Reply reply;
    reply.ids = {1, 2};
    // The unsigned char and the elements of the long long list go out as texts even in this style,
    // and the empty time_line and inner are left out.
    EXPECT_EQ(reply.ToJsonString(), R"({"level":5,"score":-3,"open":true,"part":0.1,"small":"9","ids":["1","2"]})");
    EXPECT_TRUE(reply.FromJsonString(R"({"level":"5","score":"12345678901","open":false,"part":2,"time_line":"t",
                                         "inner":{"level":8,"small":"7"},"ids":null})"));
    EXPECT_EQ(reply.level, 0);
    // The value came as a text and is too large for 32 bits.
    EXPECT_EQ(reply.score, 12345678901);
    EXPECT_EQ(reply.part, 2);
    EXPECT_EQ(reply.time_line, "t");
    // A null for ids leaves the two earlier elements in place.
    EXPECT_EQ(reply.ids.size(), 2u);
    EXPECT_EQ(reply.inner->level, 8);
    EXPECT_EQ(reply.inner->small, 7);
    EXPECT_FALSE(reply.FromJsonString("5"));
    // A document that is not an object is refused and changes nothing here.
    EXPECT_EQ(reply.score, 12345678901);
}
