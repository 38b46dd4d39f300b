// What the reader of the chat sees of it.
#include "platform/ui/Picture.h"
#include "platform/ui/TextField.h"
#include "tests/guild/chat/InChat.h"

namespace game
{
namespace
{
class ChatListTest : public InChat
{
protected:
    ChatListTest()
    {
        for (int i = 0; i < 40; ++i)
            talk.Say(i % 3 ? "8" : "7", "line " + std::to_string(i));
        // End hands the whole history over at once and leaves it empty, so a later SayNow sends
        // its own line alone.
        talk.End();
        Frames(60);
    }

    static platform::ScrollView& Scroll() { return *List().Get<platform::ScrollView>(); }
    // The upper edge of the cell with this text, on the screen; none if there is no such cell.
    static std::optional<float> PlaceOf(const std::string& text)
    {
        // A line that is in the store but has no enabled cell isn't found, so none also means
        // "scrolled out of sight".
        for (const auto& [row, cells] : List().GetEnabledTableViewCell())
        {
            const auto& view = static_cast<const IMessageView&>(*cells.front());
            if (view.model()->content() == text)
                return view.rectTransfrom().WorldArea().Top();
        }
        return std::nullopt;
    }
    void ScrollUp(float way)
    {
        // On the screen y grows upwards, so a negative shift moves the content down and brings
        // older lines in from above.
        Scroll().ShiftContent({0, -way});
        Frames(1);
    }
    void SayNow(const std::string& text) { talk.Say("8", text).End(); }

    GuildTalk talk;
};

TEST_F(ChatListTest, FollowsTheNewestLineOnlyForWhoIsThere)
{
    EXPECT_TRUE(PlaceOf("line 39"));
    const float floor = *PlaceOf("line 39");
    SayNow("news");
    Frames(60);
    EXPECT_NEAR(PlaceOf("news").value_or(0), floor, 1);

    ScrollUp(1500);
    // The cells are ordered by row, and the last of them is the oldest line in view.
    const std::string upper =
        static_cast<const IMessageView&>(*List().GetEnabledTableViewCell().rbegin()->second.front())
            .model()
            ->content();
    const float place = *PlaceOf(upper);
    // Two lines at opposite ends: this one is newer than the rest and two rows of text high, the
    // next was said 499 minutes ago and is older than the rest. Neither may shift what he is
    // reading.
    SayNow("more\nnews");
    GuildTalk(500).Say("8", "much older").End();
    Frames(60);
    EXPECT_NEAR(PlaceOf(upper).value_or(0), place, 1);
    EXPECT_FALSE(PlaceOf("more\nnews"));

    List().GoToNewest();
    SayNow("his own");
    Frames(60);
    EXPECT_NEAR(PlaceOf("his own").value_or(0), floor, 1);
}

TEST_F(ChatListTest, TheNewestLineIsWholeAlsoWhileTheListFillsUp)
{
    List().ClearMessageView();
    WSPresenceUserData me;
    me.user_id = GuildTalk::Me();
    Chat().OnLeave(FamilyChatManager::FamilyTopic(), me); // This forgets the lines.
    // The lower edge this time, as the height of the newest cell must not matter. The cell rests
    // 10 above it.
    const float floor = platform::UiRect::On(List().GetObject()).WorldArea().y;
    for (int i = 0; i < 14; ++i)
    {
        const std::string text = "new " + std::to_string(i);
        SayNow("so");
        // The wait grows from 0 to 13 frames, so the second line meets the glide at another point
        // each time, while the list grows from nothing to 28 lines.
        Frames(i); // The next line comes while the list still glides.
        SayNow(text);
        Frames(60);
        const auto& newest = *List().GetEnabledTableViewCell().begin()->second.front();
        EXPECT_EQ(static_cast<const IMessageView&>(newest).model()->content(), text);
        EXPECT_NEAR(newest.rectTransfrom().WorldArea().y, floor + 10, 1) << text;
    }
}

TEST_F(ChatListTest, ALineThatComesOnTheWayToARequestDoesNotShortenTheWay)
{
    const std::string request = "line 9";
    List().GoTo({.count = 1, .row = 30});
    Frames(60);
    const float place = PlaceOf(request).value_or(0);
    List().GoToNewest();
    SayNow("news");
    Frames(60);

    List().GoTo({.count = 1, .row = 31});
    Frames(10);
    SayNow("more news");
    Frames(60);
    EXPECT_NEAR(PlaceOf(request).value_or(0), place, 1);
}

TEST_F(ChatListTest, ARequestThatGoesOnTheWayToItLeavesNoGap)
{
    List().GoTo({.count = 1, .row = 39});
    Frames(2);
    (*Chat().ChatMessages().begin())->SetCompleted(true);
    Chat().UpdateMessageListToStream();
    Frames(60);
    EXPECT_NEAR(PlaceOf("line 1").value_or(0), platform::UiRect::On(List().GetObject()).WorldArea().Top(),
                20);
}

TEST_F(ChatListTest, HisLastLinesStayUntilTheChannelTellsNewOnes)
{
    WSPresenceUserData me;
    me.user_id = GuildTalk::Me();
    Chat().OnLeave(FamilyChatManager::FamilyTopic(), me); // This forgets the lines.
    // The store is empty now, yet this update must neither take the old cells away nor show the
    // note for an empty chat.
    Chat().UpdateMessageListToStream();
    Frames(1);
    EXPECT_TRUE(PlaceOf("line 39"));
    EXPECT_FALSE(Tab().GetObject().FindBelow("OBJ_Empty")->IsActive());
}

TEST_F(ChatListTest, ALinesAgeGoesOnWhileNobodySpeaks)
{
    const auto age = []
    {
        const auto& newest = List().GetEnabledTableViewCell().begin()->second.front();
        // A copy of the text, so that the first reading stays as it was when the label changes.
        return std::string(newest->GetObject().FindBelow("TXT_TimeStamp")->Get<platform::Label>()->text);
    };
    const std::string before = age();
    Frames(40, 60);
    EXPECT_NE(age(), before);
}

TEST_F(ChatListTest, ALineOfLineFeedsPushesNoOtherOut)
{
    SayNow("first" + std::string(90, '\n') + "last");
    Frames(60);
    EXPECT_TRUE(PlaceOf("line 39"));
}

TEST_F(ChatListTest, ALineThatComesDuringADragMovesNothing)
{
    const platform::Vec2 middle = platform::UiRect::On(List().GetObject()).WorldArea().Center();
    platform::Input& input = platform::Input::Current();
    input.Touch(1, middle);
    Frames(1);
    for (int i = 1; i <= 10; ++i)
    {
        // Ten steps of 40 take the finger 400 down, and the content follows it to older lines.
        input.Move(1, middle + platform::Vec2{0, -40.f * i});
        Frames(1);
    }
    const float place = *PlaceOf("line 36");
    SayNow("news");
    Frames(2);
    EXPECT_NEAR(PlaceOf("line 36").value_or(0), place, 1);
    // From -400 to -410 is 10 further down, and the line must move by just that. If the new line
    // had upset the point the drag is reckoned from, it would jump here.
    input.Move(1, middle + platform::Vec2{0, -410});
    Frames(1);
    EXPECT_NEAR(PlaceOf("line 36").value_or(0), place - 10, 1);
    input.Release(1);
    Frames(1);
}

TEST_F(ChatListTest, WhoHasHelpedIsNotInvitedToHelpAgain)
{
    const auto look = [this]
    {
        Frames(2);
        const auto& newest = List().GetEnabledTableViewCell().begin()->second.front();
        return newest->GetObject().FindBelow("BTN_Help")->Get<platform::Picture>()->sprite->Name();
    };
    talk.Tell("wish", "8", EChatMsgID::HEART_SEND_MESSAGE, R"(limit_res_cnt: "5", responses: "1")").End();
    Frames(60);
    EXPECT_THAT(look(), testing::EndsWith("green"));
    // Nobody tells the list of this. It has to find the answer to "wish" in the model by itself
    // within the two frames that look() waits.
    FillModel("adventure_response_history_set: {wish: {message_key: wish}}");
    EXPECT_THAT(look(), testing::EndsWith("disabled"));
}

TEST_F(ChatListTest, ATextThatCannotBeSentStaysInTheField)
{
    auto& field = *Tab().GetObject().FindBelow("INPUT_inputField")->Get<platform::TextField>();
    field.StartEdit();
    platform::Input::Current().Type("안녕 😀");
    Frames(1);
    platform::Input::Current().PressKey(platform::Key::ENTER, true);
    Frames(2);
    // The emoji is dropped from what was typed, while the Hangul and the space before it stay.
    // There is no server to send to, so the field keeps the text, and the notice that InChat had
    // put away is back.
    EXPECT_EQ(*field.text, "안녕 ");
    EXPECT_TRUE(Tab().GetObject().FindBelow("OBJ_DisconnectNotice")->IsActive());
}
}
}
