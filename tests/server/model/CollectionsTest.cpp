/*
 * Tests how the model's lists and sets report changes. What the client changes is published under
 * the component's name, while changes made for the server and failed ones are silent. The fixture
 * gathers the names in changes, which the tests compare and empty. The last test turns to the
 * dirty flags, which decide what of a set goes into JSON.
 */
#include "server/records/friends/FriendScore.h"
#include "server/records/player/Item.h"
#include "server/records/player/UserAttr.h"
#include "tests/server/ModelFixture.h"

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace game
{
namespace
{
using ServerDatas::Item;

class CollectionsTest : public ModelFixture
{
protected:
    static std::shared_ptr<Item> Made(int id) { return Decode<Item>(Format("{{item_id: {0}}}", id)); }
};

TEST_F(CollectionsTest, EachChangeOfAListByTheClientIsPublishedOnce)
{
    QelList<Item>& list = model().item_list();
    const auto byId = [](const auto& a, const auto& b) { return a->item_id() < b->item_id(); };
    // The digits are the ids in order after each step, and each step works on the result of the
    // one before, so none can be moved or left out alone. Sort takes a start and a count: in 54312
    // it orders the 4, 3 and 1 from index 1 on, which gives 51342.
    const std::pair<std::function<void()>, const char*> STEPS[]{
        {[&] { list.AddRange({Made(5), Made(3), Made(1)}); }, "531"},
        {[&] { list.Insert(1, Made(4)); }, "5431"},
        {[&] { list.Add(Made(2)); }, "54312"},
        {[&] { list.Sort(1, 3, byId); }, "51342"},
        {[&] { list.Reverse(); }, "24315"},
        {[&] { list.RemoveRange(1, 2); }, "215"},
        {[&] { list.Remove(Made(2)); }, "215"},
        {[&] { list.Remove(list[0]); }, "15"},
        {[&] { list.RemoveAll([](const auto& item) { return item->item_id() == 5; }); }, "1"},
        {[&] { list[0]->set_item_id(6); }, "6"},
        {[&] { list.Set(0, Made(7)); }, "7"},
        {[&] { list.Clear(); }, ""},
    };
    for (const auto& [step, expected] : STEPS)
    {
        step();
        std::string ids;
        for (const auto& item : list)
            ids += std::to_string(item->item_id());
        EXPECT_EQ(ids, expected);
        // Taking the names out leaves the list empty, so each step is measured by itself.
        EXPECT_THAT(std::exchange(changes, {}), ElementsAre("item_list")) << expected;
    }
    EXPECT_THAT(events, IsEmpty());
}

TEST_F(CollectionsTest, WhatFailsOrIsDoneForTheServerIsSilent)
{
    QelDictionary<Item>& set = model().item_set();
    set.AddByServer("1", Made(1));
    EXPECT_THROW(set.Add("1", Made(2)), std::invalid_argument);
    EXPECT_THROW(set["2"], std::out_of_range);
    EXPECT_THROW(model().item_list().RemoveAt(0), std::out_of_range);
    // In an empty list index 0 would still be allowed; index 1 is past the end.
    EXPECT_THROW(model().item_list().Insert(1, Made(1)), std::out_of_range);
    EXPECT_EQ(set["1"]->item_id(), 1);
    set.RemoveByServer("1");
    EXPECT_THAT(changes, IsEmpty());

    // The key is already gone, but an attempt by the client is published all the same.
    set.Remove("1");
    model().set_notice("hello");
    model().set_user_attr(std::make_shared<ServerDatas::UserAttr>());
    // A record set into the model reports its own changes under the component's name, hence
    // user_attr twice.
    model().user_attr()->set_coin(1);
    EXPECT_THAT(changes, ElementsAre("item_set", "notice", "user_attr", "user_attr"));
}

TEST_F(CollectionsTest, OnlyDirtyRecordsAreMergedIntoJson)
{
    FillModel("item_set: {1: {item_id: 1}}, friend_score_set_set: {a: {x: {}}, b: {y: {}}}, item_list: [{}, "
              "{}], success: 1");
    model().item_set().Set("2", Made(2));
    model().friend_score_set_set()["a"]->Set("z", std::make_shared<ServerDatas::FriendScore>());
    (*model().friend_score_set_set()["b"])["y"]->ClearDirtyFlag();

    JsonNode json = Json("{item_set: {1: old, 9: kept}}");
    // Item 1 replaces the old entry, 9 is left alone, and item 2, which is not dirty, is not
    // written. Set b has no dirty record and is left out altogether.
    model().ConvertAsJson(json, std::vector{Key::item_set, Key::friend_score_set_set, Key::item_list,
                                            Key::success, Key::statics});
    EXPECT_EQ(json["item_set"].ToText(), Text(R"({9: kept, 1: {count: "0", item_id: "1"}})"));
    EXPECT_EQ(json["friend_score_set_set"].Size(), 1u);
    EXPECT_EQ(json["friend_score_set_set"]["a"].Size(), 2u);
    EXPECT_EQ(json["item_list"].Members().Size(), 2u);
    EXPECT_EQ(json["success"].Text(), "True");
    EXPECT_FALSE(json.Has("statics"));
}
}
}
