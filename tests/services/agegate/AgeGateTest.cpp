/*
 * Drives the age question through its popups and checks which state the player ends in and what
 * the server is told. The fixture fixes the clock at noon UTC on 20 May 2024 and sets the Korean
 * rules. Its server stores a saved age in _profile, from which later answers are built. Ask opens
 * the popup, Type and Answer fill it in, and AnswerAsGuardian goes on through the web page for a
 * child's guardian. What was sent collects in saved, and what the popup reported on closing in
 * hidden.
 */
#include "platform/device/TouchKeyboard.h"
#include "platform/ui/TextField.h"
#include "services/agegate/AgeGateManager.h"
#include "tests/server/FakeGameServer.h"
#include "tests/services/ScreenTest.h"

using namespace game;
using platform::DateTime;
using platform::TextField;
using testing::ElementsAre;

namespace
{
// The server keeps what is saved, and tells it only when the profile is asked for.
class AgeGateTest : public ScreenTest
{
protected:
    AgeGateTest()
    {
        gameServer.answer = [this](const FakeGameServer::Call& call) -> std::string
        {
            if (call.method == EServerMethod::USERPROFILE_UPDATE_AGE)
            {
                saved.push_back(call["age"] + " " + call["birthday"]);
                // The fixed date of the update is late enough to count as an answer: a profile
                // updated before 2000 is taken as not yet asked.
                _profile = platform::Format(R"("age": "{0}", "birthday": "{1}", "age_updated": "2024-01-01")",
                                            call["age"], call["birthday"]);
                return "{}";
            }
            return R"({"adventure_user_profile": {)" + _profile + "}}";
        };
        FillModel(R"(user_info: {id: "7"}, adventure_user_profile: {name: Fox})");
        SetNow(DateTime(2024, 5, 20, 12));
        // Init succeeds because the model was filled just above; with a cleared model it returns
        // false. The ampersand in the user's id lets the guardian test see that the id reaches the
        // page whole.
        EXPECT_TRUE(gate.Init(EScreenStyle::Portrait, 5, "a&b", true));
        gate.SetRegulation(ERegulation::KR);
    }

    static void SetNow(DateTime utc)
    {
        ServerModel::Instance().timeSimulator().SetServerTime(ServerTime::FromUtc(utc));
    }
    void Ask()
    {
        gate.ShowPopup({}, [this](EUserState state, int age)
                       { hidden.push_back(platform::Format("{0} {1}", state, age)); });
    }
    // Returns whether the OK button accepts the form as it now stands, so with several fields only
    // the result after the last one counts.
    bool Type(std::string_view field, const std::string& text)
    {
        Shown<TextField>(field)->text = text;
        return Shown<platform::Button>("IV_BTN_Ok")->IsUsable();
    }
    void Answer(const std::string& age)
    {
        Ask();
        Type("IV_INP_Age", age);
        Click("IV_BTN_Ok");
    }
    // Needs the guardian notice on the screen, as Answer leaves it for a child. The page is
    // published before the click that opens it, and its link carries the message under the game:
    // scheme.
    void AnswerAsGuardian(const std::string& message)
    {
        Publish("/agegate", "<a href='game:" + message + "'>Agree</a>");
        Click("CFV_BTN_Ok");
        Click("Agree");
    }

    FakeGameServer gameServer;
    AgeGateManager& gate = AgeGateManager::Instance();
    std::vector<std::string> saved;
    std::vector<std::string> hidden;

private:
    std::string _profile;
};

// Reports a keyboard of 640 and a decor of 40, 680 together; the edited field is expected at 700,
// just above them.
struct Keyboard final : platform::TouchKeyboard
{
    bool IsVisible() const override { return true; }
    float GetKeyboardHeight() const override { return 640; }
    float GetDecorHeight() const override { return 40; }
};
}

TEST_F(AgeGateTest, TheStateFollowsTheProfile)
{
    // An update before 2000, or none, means Unasked whatever the age. After that a birthday
    // outweighs the stored age: with today at 20 May 2024, 20100520 gives 14 and 20100521 gives 13
    // in spite of the 9. A birthday that is no date (29 February 2023) or has seven digits counts
    // as a failure, as does an age of 0 without a birthday.
    const struct
    {
        int age;
        const char* birthDay;
        const char* updated;
        const char* outcome;
    } CASES[]{
        {30, "", "1999-12-31", "Unasked 0"},
        {30, "19940101", "", "Unasked 0"},
        {30, "", "2000-01-01", "Passed 30"},
        {0, "", "2024-01-01", "Unsuccessful 0"},
        {0, "20230229", "2024-01-01", "Unsuccessful 0"},
        {0, "2010520", "2024-01-01", "Unsuccessful 0"},
        {0, "20100520", "2024-01-01", "Passed 14"},
        {9, "20100521", "2024-01-01", "Passed 13"},
    };
    for (const auto& [age, birthDay, updated, outcome] : CASES)
    {
        gate.ResetInfo(age, birthDay, DateTime::Parse(updated));
        EXPECT_EQ(platform::Format("{0} {1}", gate.UserState(), gate.Age()), outcome)
            << birthDay << " " << updated;
    }
    gate.Release();
    EXPECT_EQ(gate.Age(), 0);
}

TEST_F(AgeGateTest, RulesFallBackAndWithoutARegulationNothingIsShown)
{
    // Reads the rules anew on each call, so one lambda serves before and after the changes.
    const auto rules = [&]
    { return std::vector{gate.BasisAge(), gate.NokAgeDiff(), gate.AdultAge(), gate.MaxAge()}; };
    // Values that are no numbers: the basis age becomes 0, the greatest age its default of 99.
    FillTable("age_gate", "{key: BASIS_AGE_KR, value: many}, {key: MAX_AGE, value: many}");
    EXPECT_THAT(rules(), ElementsAre(0, 15, 19, 99));
    gate.SetRegulation(ERegulation::GDPR);
    EXPECT_THAT(rules(), ElementsAre(15, 15, 19, 99));
    // Release also drops the regulation. Asking then opens no popup but still reports to the
    // callback, so a caller who waits for it is not left hanging.
    gate.Release();
    EXPECT_THAT(rules(), ElementsAre(15, 18, 18, 99));
    Ask();
    EXPECT_FALSE(gate.IsShownPopup());
    EXPECT_THAT(hidden, ElementsAre("Unsuccessful 0"));
}

TEST_F(AgeGateTest, APlayerWhoseProfileHasNotComeIsNotLetIn)
{
    // Without a profile even an adult's answer is neither saved nor accepted.
    ServerModel::Instance().Clear();
    EXPECT_FALSE(gate.Init(EScreenStyle::Portrait, 5, "7", true));
    Answer("20");
    EXPECT_THAT(saved, testing::IsEmpty());
    EXPECT_THAT(hidden, ElementsAre("Unsuccessful 0"));
}

TEST_F(AgeGateTest, AnAgeIsSavedWithABirthdayAndTheBackKeyCannotOverwriteIt)
{
    // A leap day: fourteen years earlier is 2010, which has no 29 February, so the birthday made
    // up for the age must fall back to the 28th.
    SetNow(DateTime(2024, 2, 29));
    Ask();
    for (const char* wrong : {"", "0", "121", "-3", "1x"})
        EXPECT_FALSE(Type("IV_INP_Age", wrong)) << wrong;
    Type("IV_INP_Age", "14");
    Shown<platform::Button>("IV_BTN_Ok")->Click();
    // No frames are run between the press and the hiding, so the popup closes while the save may
    // still be under way. There must be one save and one report, with the age that was typed.
    gate.HidePopup();
    Frames(SETTLING);
    EXPECT_THAT(saved, ElementsAre("14 20100228"));
    EXPECT_THAT(hidden, ElementsAre("Passed 14"));
    EXPECT_FALSE(gate.IsShownPopup());
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(AgeGateTest, ABirthdayMustBeADateOfAtLeastAYearAgo)
{
    // This input style asks for year, month and day in three fields instead of an age.
    FillTable("age_gate", "{key: INPUT_STYLE, value: 2}");
    SetNow(DateTime(2023, 6, 10, 12));
    Ask();
    // The day is typed last, so the returned value judges the whole date.
    const auto takes = [&](int year, int month, int day)
    {
        Type("IV_INP_Year", std::to_string(year));
        Type("IV_INP_Month", std::to_string(month));
        return Type("IV_INP_Day", std::to_string(day));
    };
    // On 10 June 2023 a birthday of 10 June 2022 is just a year ago and is taken, one day later is
    // not. At the far end the year decides: 2023 - 99 = 1924 is taken, while 31 December 1923 is
    // refused although that person would still be 99.
    EXPECT_FALSE(takes(2022, 6, 11));
    EXPECT_TRUE(takes(2022, 6, 10));
    EXPECT_FALSE(takes(2000, 2, 30));
    EXPECT_FALSE(takes(2000, 13, 1));
    EXPECT_FALSE(takes(1923, 12, 31));
    EXPECT_TRUE(takes(1924, 7, 1));
    Click("IV_BTN_Ok");
    // 2023 - 1924 is 99, less one because 1 July has not come yet.
    EXPECT_THAT(saved, ElementsAre("98 19240701"));
}

TEST_F(AgeGateTest, AChildsAgeIsSavedOnlyWithAnAdultGuardian)
{
    // Only the first message is a full consent. The others repeat the status with a 0, name a
    // guardian who is 18 until the next day where 19 is adult, give 31 February as the birthday,
    // or come under another name than identityVerification.
    const std::pair<const char*, const char*> CASES[]{
        {"//identityVerification?status=1&birthDay=19800101", "Passed 12"},
        {"//identityVerification?status=1&birthDay=19800101&status=0", "Unsuccessful 0"},
        {"//identityVerification?status=1&birthDay=20050521", "Unsuccessful 0"},
        {"//identityVerification?status=1&birthDay=19800231", "Unsuccessful 0"},
        {"//other?status=1&birthDay=19800101", "Unsuccessful 0"},
    };
    for (const auto& [message, outcome] : CASES)
    {
        Answer("12");
        AnswerAsGuardian(message);
        EXPECT_THAT(std::exchange(hidden, {}), ElementsAre(outcome)) << message;
    }
    EXPECT_EQ(TakeRequests().back(), "/agegate game_id=5 user_id=a&b");
}

TEST_F(AgeGateTest, AGuardianWhoIsTooYoungOrAPageThatFailsLeadsBackToTheQuestion)
{
    // No page is published yet, so the first attempt fails and its error must be closed before the
    // guardian is asked again.
    Answer("12");
    Click("CFV_BTN_Ok");
    Click("ButtonCenter");
    // Born on 1 January 2005 the guardian is 19 and an adult, but just seven years older than the
    // child of 12.
    AnswerAsGuardian("//identityVerification?status=1&birthDay=20050101");
    Click("FADV_BTN_Ok");
    Click("CFV_BTN_Ok");
    // The back key closes the page alone; the guardian notice beneath stays and can still be
    // cancelled.
    EXPECT_TRUE(gate.OnBackButton());
    EXPECT_FALSE(Sees("Agree"));
    EXPECT_THAT(saved, testing::IsEmpty());
    Click("CFV_BTN_Cancel");
    // Cancelling saves an age of 0 with no birthday, which the profile later reads as
    // Unsuccessful.
    EXPECT_THAT(saved, ElementsAre("0 "));
}

TEST_F(AgeGateTest, TheFieldStandsAboveAPhonesKeyboardWhileItIsEdited)
{
    platform::TouchKeyboard::Use(std::make_shared<Keyboard>());
    Ask();
    Frames(SETTLING);
    TextField& field = *Shown<TextField>("IV_INP_Age");
    // Measured after the popup has settled, or its opening movement would be mistaken for the
    // field's place.
    const float atRest = field.GetObject().WorldPosition().y;
    field.StartEdit();
    Frames(SETTLING);
    EXPECT_NEAR(field.GetObject().WorldPosition().y, 700, 0.1);
    field.EndEdit();
    // No frames are run after EndEdit, so the field must be back at once.
    EXPECT_NEAR(field.GetObject().WorldPosition().y, atRest, 0.1);
}
