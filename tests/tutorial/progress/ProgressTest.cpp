/*
 * Checks how finished tutorials are remembered and reported to a fake server. Complete ends a
 * tutorial from the table, the server records the calls, and TakeCalls turns them into text for
 * comparison. The progress under test is read from a filled model, and a second one takes its
 * place where a restart is played.
 */
#include "server/statics/story/Tutorial.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"
#include "tutorial/TutorialProgress.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using testing::ElementsAre;

class ProgressTest : public FreshStart
{
protected:
    // Model and table are filled before Init, which reads them. The rows differ in their item_ids,
    // and the last one is tied to stage 12, where the player stands.
    ProgressTest()
    {
        FillModel(R"(user_info: {id: "7"}, stage_info: {current_stage: 12})");
        FillTable("tutorial", R"({id: 3, clear_tutorial: "3", item_ids: "-"},
                                 {id: 208, clear_tutorial: "208", item_ids: "3:4001:3"},
                                 {id: 211, clear_tutorial: "211", item_ids: "1:0:100"},
                                 {id: 1001, sub_type: 12})");
        progress.Init();
    }

    void Complete(int id)
    {
        // The row is dereferenced, so the id must be one of those in the table.
        progress.Complete(*Statics::Instance().tutorial.Find(id));
        Frames(5);
    }
    std::vector<std::string> TakeCalls()
    {
        std::vector<std::string> texts;
        // Empties the record while reading it, so each comparison sees only the calls since the
        // one before.
        for (const FakeGameServer::Call& call : std::exchange(server.calls, {}))
            texts.push_back(call.ToText());
        return texts;
    }
    static std::string Flag(const std::string& ids)
    {
        return "userflag/update user_id=7 key=TUTORIAL_CLEAR value=" + ids;
    }

    FakeGameServer server;
    TutorialProgress progress;
};

TEST_F(ProgressTest, ReadsTheFlagAndPassesOverWhatIsNoId)
{
    // Of these seven entries 3, 5 and 1000 remain: "abc" and 0 are no ids, the second 5 is a
    // repetition, and 1001 belongs to the stage he is still at.
    FillModel(R"(user_flag_list: [{key: TUTORIAL_CLEAR, value: "3,5,abc,1000,1001,0,5"}])");
    progress.Init();
    EXPECT_EQ(progress.ToText(), "3,5,1000");
    EXPECT_FALSE(progress.IsClear(1001)) << "he is at its stage";
    ReachStage(13);
    EXPECT_TRUE(progress.IsClear(1001));
}

TEST_F(ProgressTest, TellsTheServerWhatAnEndBrings)
{
    Complete(3);
    EXPECT_THAT(TakeCalls(), ElementsAre(Flag("3")));
    // A row with "-" sends only the flag. This one has a reward, which travels in one batch with
    // the flag, and the flag lists the earlier 3 as well.
    Complete(208);
    EXPECT_THAT(TakeCalls(),
                ElementsAre("batch [reward/tutorial user_id=7 tutorial_id=208] [" + Flag("3,208") + "]"));
    Complete(211);
    EXPECT_THAT(TakeCalls(),
                ElementsAre("royal/tutorial/complete user_id=7 tutorial_id=211", Flag("3,208,211")));
    EXPECT_EQ(progress.royalTutoClear, 211);
    progress.SendWhatWaits();
    Frames(5);
    // Answered calls are not kept, so there is nothing left to send.
    EXPECT_THAT(TakeCalls(), testing::IsEmpty());
}

TEST_F(ProgressTest, SendsAgainWhatWasNotConfirmedAlsoAfterARestart)
{
    constexpr int REFUSED = 1;
    // Holds for all calls until the answer is replaced below.
    server.answer = [](const auto&) { return FakeGameServer::Failure(REFUSED); };
    Complete(208);
    const std::vector<std::string> first = TakeCalls();

    // A fresh object stands for the restarted game. It must know of 208 although the server never
    // confirmed it.
    TutorialProgress later;
    later.Init();
    EXPECT_TRUE(later.IsClear(208));
    AwaitedCallbacks answers;
    later.SendWhatWaits(answers);
    Frames(5);
    EXPECT_TRUE(answers.HaveCome() && !answers.HaveSucceeded()) << "the lobby has it sent once more";
    TakeCalls();
    server.answer = [](const auto&) { return "{}"; };
    later.SendWhatWaits(answers);
    Frames(5);
    // The repeated calls are the same, word for word, as those refused at first.
    EXPECT_EQ(TakeCalls(), first);

    FillModel(R"(user_info: {id: "8"})");
    later.Init();
    EXPECT_FALSE(later.IsClear(208)) << "another player's";
}
}
}
