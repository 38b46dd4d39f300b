// What no game sends, and what no server should suffer.
#include "platform/data/Text.h"
#include "server/api/calls/EServerMethod.h"
#include "server/api/calls/EServerRequestParameter.h"
#include "standin/server/calls/Handlers.h"
#include "tests/platform/ChildProcess.h"
#include "tests/standin/server/ServerTest.h"

#include <atomic>
#include <random>
#include <thread>

namespace
{
using namespace platform;

using AbuseTest = ServerTest;

TEST_F(AbuseTest, NoAddressLeavesItsFolder)
{
    // Every host is tried with every path, 60 requests in all, because the way out of the folder
    // may be hidden in either. Dots come plain and as %2e, slashes plain and as %2f. Even the bare
    // file name has to give 404.
    for (const char* host : {"Host: content.example.com", "Host: ..", "Host: a...", "Host: a.%2e%2e",
                             "Host: a/../..", "Host: x."})
        for (const char* path :
             {"../BuildSettings.json", "../../BuildSettings.json", "%2e%2e/resources/BuildSettings.json",
              "..%2f..%2fBuildSettings.json", "pds/../../resources/BuildSettings.json", "BuildSettings.json",
              "/etc/passwd", "pds", "%00", ""})
            EXPECT_EQ(phone.Fetch(path, nullptr, host).status, 404) << host << ' ' << path;
}

TEST_F(AbuseTest, DamagedFormsAndUnknownCallsAreErrors)
{
    EXPECT_THAT(phone.Call("no/such/call")["error"]["data"].Text(), testing::HasSubstr("no/such/call"));
    // A batch inside a batch is refused, even an empty one.
    EXPECT_EQ(ErrorOf(phone.Batch({{"batch", {{"batch_list", "[]"}}}})), Refusal::BAD_REQUEST);

    // The fixed seed damages the same places in every run, so a failure can be repeated.
    std::mt19937 random(1);
    const std::string good = phone.Form({{"count", "1"}});
    const size_t scrambled = good.find("&_t=") - 8; // The last letters of Base64 have bits that mean nothing.
    // Even rounds replace one character by a byte with its top bit set, which never equals the
    // ASCII it replaces. Odd rounds cut the form off at that place, which at 0 leaves nothing. So
    // each round truly changes the form.
    for (int round = 0; round < 500; ++round)
    {
        std::string form = good;
        const size_t place = random() % scrambled;
        if (round % 2 == 0)
            form[place] = static_cast<char>(0x80 | random());
        else
            form.resize(place);
        ASSERT_EQ(ErrorOf(phone.Post("userattr/heart/decr", form)), Refusal::BAD_REQUEST) << form;
    }
    // The undamaged form would have spent a heart, so a full five shows that no damaged one was
    // carried out.
    EXPECT_EQ(Books().hearts, 5);
}

TEST_F(AbuseTest, AnyValuesGetAnAnswerAndLeaveSoundBooks)
{
    // Holds the largest 32-bit and 64-bit numbers, where adding one overflows, bytes that aren't
    // UTF-8, brackets nested 300 deep, and ids that exist, so that some calls get past the first
    // checks. The string with a zero byte needs its length, or it would end after the "a".
    const std::vector<std::string> VALUES = {"",
                                             "0",
                                             "1",
                                             "2",
                                             "-1",
                                             "301",
                                             "601",
                                             "4001",
                                             "2147483647",
                                             "9223372036854775807",
                                             "1e99",
                                             "True",
                                             "null",
                                             "1,1,,2",
                                             "QEL_GUEST",
                                             "PLUMO",
                                             "'; DROP TABLE players; --",
                                             "곰",
                                             "\xff\xfe",
                                             std::string("a\0b", 3),
                                             "[]",
                                             "{",
                                             R"({"4001": "2147483647", "": 1})",
                                             R"({"star_cnt": 3, "score": -9e99})",
                                             std::string(300, '['),
                                             std::string(40'000, 'x')};
    std::mt19937 random(2);
    for (int round = 0; round < 40; ++round)
        for (const game::ServerCall& call : game::ServerCall::All())
        {
            // Calls that the server has no handler for are passed over.
            if (!standin::Handlers::Of(call.method))
                continue;
            HttpForm parameters;
            // USER_ID gets no random value; all other parameters of the call get one each.
            for (const auto name : call.parameters)
                if (name != game::EServerRequestParameter::USER_ID)
                    parameters.emplace_back(ToLower(EnumName(name)), VALUES[random() % VALUES.size()]);
            // Success, which is 0, passes just as a refusal with a code above it does. Only a
            // negative result fails.
            ASSERT_GE(ErrorOf(phone.Call(call.Path(), parameters)), 0) << call.name << ' ' << round;
        }
    EXPECT_THAT(errors, testing::IsEmpty());
    const Player books = Books();
    // A negative count or an overflow that slipped through would show as a balance below zero.
    EXPECT_GE(std::min(books.coins, books.hearts), 0);
    for (const auto& [id, item] : books.items)
        EXPECT_GE(item.count, 0) << id;
}

using KillTest = FreshStart;

// Each batch buys 100 coins and spends 20 of them on a ticket. The one that was under way is sent again.
// Only the first life is sure to answer one, however slow the machine is.
TEST_F(KillTest, EveryAnsweredBatchIsKeptAndNoneByHalves)
{
    // Bought together these leave 100 - 20 = 80 more coins and one more ticket, item 5101. Any
    // other ratio means that half a batch was kept.
    const std::vector<Caller::Entry> BATCH = {{"payment/cash/item", {{"cash_item_id", "11"}, {"count", "1"}}},
                                              {"apayment/package", {{"package_id", "601"}, {"count", "1"}}}};
    const auto coinsIn = [](const JsonNode& data) { return data["adventure_user_attr"]["cash"].Int(); };
    const auto ticketsIn = [](const JsonNode& data)
    { return data["adventure_item_set"]["5101"]["count"].Int(); };
    std::mt19937 random(3);
    Caller phone("");
    JsonNode start;
    // Outlives the server's lives on purpose: the form that got no answer is posted again,
    // unchanged, to the next one.
    std::string form;
    int answered = 0;
    // Never cleared, so only in the first life does the killer wait for an answer; later it
    // strikes after the random delay alone.
    std::atomic_flag hasAnswered;
    for (int life = 0; life < 30; ++life)
    {
        // Port 0 lets the system choose a free one, and the program's first line tells the
        // address. The home stays the same, so every life opens the books that the last one left.
        const ChildProcess program({Paths::Resources() + "/../standin", "--port", "0", "--home", home});
        phone.url = program.ReadLine().value();
        const JsonNode now = phone.SignIn("QEL_GUEST", "guest");
        if (life == 0)
        {
            start = now;
            form = phone.BatchForm(BATCH);
        }
        const int kept = ticketsIn(now) - ticketsIn(start);
        // The kill may fall between saving and answering. With 7 answered, 8 tickets mean that the
        // eighth batch was kept but its answer was lost.
        ASSERT_THAT(kept, testing::AnyOf(answered, answered + 1));
        ASSERT_EQ(coinsIn(now) - coinsIn(start), 80 * kept);

        // Declared after the program, so it is joined before the program is destroyed. The delay
        // is below 20 milliseconds and is drawn here, which keeps the generator on one thread.
        const std::jthread killer(
            [&program, &hasAnswered, wait = std::chrono::microseconds(random() % 20'000)]
            {
                hasAnswered.wait(false);
                std::this_thread::sleep_for(wait);
                program.Kill();
            });
        // A new form is made only after an answer. When the server dies the loop ends with the
        // unanswered form still in place.
        for (JsonNode data; (data = phone.Post("batch", form)).IsObject(); form = phone.BatchForm(BATCH))
        {
            hasAnswered.test_and_set();
            hasAnswered.notify_one();
            // Also holds for the form that is sent again. If the eighth was kept before the kill,
            // repeating it must not buy a ninth ticket; if it wasn't, it is bought now. Either way
            // there are 8.
            ASSERT_EQ(ticketsIn(data) - ticketsIn(start), ++answered);
        }
        hasAnswered.test_and_set(); // The killer may still wait.
        hasAnswered.notify_one();
    }
    // Without a single answer the checks above would prove nothing.
    EXPECT_GT(answered, 0);
}
}
