/*
 * Checks that the beacon posts the player's steps as form fields, one request at a time and in
 * order. Print and its variants queue a step, and Init decides where the queue goes and whether
 * anything is sent at all. The beacon is one shared instance, so a test can release it and set it
 * up again.
 */
#include "analytics/QelFootPrint.h"
#include "tests/analytics/Inbox.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

namespace game::QEL_FootPrint
{
namespace
{
using namespace testing;

class FootPrint : public FreshStart
{
protected:
    bool Init(const std::string& url, bool active = true, EPlatformType type = EPlatformType::Android,
              const std::string& country = "KR")
    {
        // The clock stands still, so the tm field of a post can be compared exactly.
        return beacon.Init(active, url, "puzzle", "1.0.0", country, type, [] { return 1700000000.5; });
    }

    QelFootPrint& beacon = QelFootPrint::Instance();
    Inbox service;
};

TEST_F(FootPrint, PostsOneStepAtATimeInTheirOrder)
{
    ASSERT_TRUE(Init(service.Url()));
    beacon.PrintQelApplication(EApplicationStep::Custom_2);
    beacon.PrintQelApplication(EApplicationStep::EnterLobby);
    beacon.PrintPurchase(EPurchaseStep::End);
    // Three steps were printed but one request is under way; the others wait for it to end.
    EXPECT_EQ(platform::HttpClient::CountUnderWay(), 1u);

    const auto posts = service.Take();
    ASSERT_EQ(posts.size(), 3u);
    EXPECT_THAT(posts[0].body,
                MatchesRegex("gid=puzzle&c_ver=1.0.0&did=.+&cc=KR&sid=1&sno=1&tm=1700000000.5&os=a"));
    EXPECT_THAT(posts[1].body, HasSubstr("sid=1&sno=15"));
    EXPECT_THAT(posts[2].body, HasSubstr("sid=2&sno=2"));
}

TEST_F(FootPrint, OutlivesAFailedPostAReleaseAndTheRunThatBeganIt)
{
    Init("http://127.0.0.1:1/");
    platform::TaskRun startUp;
    // The first post begins inside a run that is then abandoned; the queue must go on without it.
    startUp.Start([&] { beacon.Print(1, 1); });
    beacon.Print(1, 2);
    startUp.Abandon();
    beacon.Release();
    FinishRequests();
    EXPECT_THAT(errors, ElementsAre(StartsWith("[QelFootPrint.FootPrint.Print] ERROR. ")));

    Init(service.Url());
    beacon.Print(1, 3);
    const auto posts = service.Take();
    ASSERT_EQ(posts.size(), 2u);
    // Step 1 failed and is not tried again. Step 2 stayed queued through the release and goes to
    // the new address, with step 3 behind it.
    EXPECT_EQ(posts[0].Field("sno"), "2");
}

TEST_F(FootPrint, IsSilentWhenSwitchedOffInTheEditorOrBadlySetUp)
{
    Init(service.Url(), false);
    beacon.Print(1, 1);
    EXPECT_FALSE(Init(service.Url(), true, EPlatformType::Android, ""));
    beacon.Print(1, 2);
    Init(service.Url(), true, EPlatformType::Editor);
    beacon.Print(1, 3);
    EXPECT_THAT(service.Take(), IsEmpty());
    // The two messages belong to the empty country: one from Init, one from the Print after it.
    // Being switched off or in the editor is no error and adds none.
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Please check parameters."), HasSubstr("Not initialized.")));
}
}
}
