/*
 * Writes notice files, publishes them on the test server and brings them into the manager's queue.
 * Tests name only what differs from a notice open to everybody; FileOf wraps such notices into a
 * file, PublishAnew puts it up under a new version, and Load fetches it and queues it for
 * audience. The members now and audience may be changed between loads.
 */
#pragma once

#include "services/notices/PublicNotificationManager.h"
#include "tests/services/ScreenTest.h"

// Notices are published, loaded and queued for a player of 20 from Korea.
class NoticeTest : public ScreenTest
{
protected:
    using JsonNode = platform::JsonNode;

    static game::PublicNotificationManager& Notices() { return game::PublicNotificationManager::instance(); }

    // A page for everybody, but for what `changes` say: "id: 2, min_age: 30". A null takes a key away.
    JsonNode Notice(const std::string& changes = "") const
    {
        JsonNode notice =
            JsonNode::ParseRelaxed(R"({id: 1, app_id: 999, end_date: max, max_ver: max, markets: all,
            inc_country_codes: all, tiers: all, placement: 1, view_type: WEB_PAGE, action: NONE})");
        notice.Set("view_url", server.Url("/page"));
        const JsonNode changed = JsonNode::ParseRelaxed("{" + changes + "}");
        // A change replaces the key of the same name or adds a new one, so "id: 2, tiers: null"
        // gives notice 2 without tiers.
        for (const auto& [key, value] : changed.Members())
        {
            if (value.IsNull())
                notice.Remove(key);
            else
                notice.Set(key, value);
        }
        return notice;
    }
    // The apps are given as ready rows of relaxed JSON, the notices just as their changes.
    std::string FileOf(const std::vector<std::string>& notices, const std::string& apps = "") const
    {
        JsonNode file =
            JsonNode::ParseRelaxed("{notification: {data: []}, app_data: {data: [" + apps + "]}}");
        for (const std::string& changes : notices)
            file.Find("notification")->Find("data")->Add(Notice(changes));
        return file.ToText();
    }
    void PublishAnew(const std::string& file)
    {
        // The version must rise along with the file, or the manager keeps to the one it has
        // stored.
        Publish("/version.json", "{\"updated\": " + std::to_string(++_version) + "}");
        Publish("/static.json", file);
    }

    void Load(game::QELYAD::EDeploy deploy = game::QELYAD::EDeploy::SERVICE)
    {
        const auto openPromotion = [this](int id, const std::function<void()>& done)
        {
            openedPages.push_back("promotion " + std::to_string(id));
            done();
        };
        // The time is read through the lambda, so a test can move now after loading. Promotion 7
        // is the only one on offer.
        Notices().Initialize([this] { return now; }, [](int id) { return id == 7; }, openPromotion);
        int loads = 0;
        Notices().LoadData([&loads] { ++loads; }, deploy, 30);
        ASSERT_TRUE(RunUntil([&] { return loads > 0; }));
        // Two more frames would let a second, unwanted callback show itself.
        Frames(2);
        EXPECT_EQ(loads, 1);
        Notices().Reset(audience);
    }
    // Picking only looks at the head of the queue; the step to the next notice is what removes it,
    // so the queue is empty afterwards.
    static std::vector<int> TakeQueue()
    {
        std::vector<int> ids;
        for (; Notices().PickPublicNotificationData(); Notices().NextPublicNotificaionData())
            ids.push_back(Notices().PickPublicNotificationData()->id);
        return ids;
    }

    // One minute before midnight, so that a test can reach the next day with a small step.
    platform::DateTime now{2024, 5, 20, 23, 59};
    game::NoticeAudience audience{game::QELYAD::EMarket::GOOGLE, "1.2.3", {"Gold"}, 20, 5, 1, "KR"};

private:
    int _version = 0;
};
