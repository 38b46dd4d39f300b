/*
 * Plays the profile popup and the invitation of friends as a user would, and checks what is left
 * afterwards. A nickname, a reward or a message is looked up on the screen, in ServerModel, in the
 * server's books or in the host's file, so a test can tell what the game shows from what was
 * really kept. Faults are laid on the server before the tap that makes the game call it. A restart
 * in between shows what outlasts the running game.
 */
#include "account/host/HostCode.h"
#include "account/profile/ProfileHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/time/ServerTime.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/profile/PopupFriendInvite.h"
#include "platform/data/Format.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "shell/profile/PopupUserProfile.h"
#include "standin/host/HostState.h"
#include "tests/journeys/account/AccountJourney.h"

namespace game
{
using testing::HasSubstr;

namespace
{
class ProfileJourney : public AccountJourney
{
protected:
    // As the ranking of friends does it.
    static void OpenInvitations()
    {
        // The popup is shown from the answer, whatever the bool says, so a test has to wait for it
        // or tap something in it first.
        Server::Instance().friend_invite_campaign_status(
            [](bool) { PopupManager::Instance().Show<PopupFriendInvite>(); });
    }
    static std::string Nickname() { return ServerModel::Instance().adventure_user_profile()->nickname(); }
};
}

TEST_F(ProfileJourney, OnlyAFitNicknameIsSaved)
{
    player.StartAsGuestAt(5).Tap("BTN_Setting").Tap("BTN_ProfileEdit");
    // "Al" has 2 letters and "Abcdefghijklm" 13, so both miss 3 to 12, while the Korean name is
    // held to 2 to 8. "none" has 4 letters and still gets the notice about length, so it is
    // refused as a word.
    const std::pair<const char*, const char*> REFUSED[]{
        {"Al", "3 to 12"},   {"Abcdefghijklm", "3 to 12"}, {"가", "2 to 8"},
        {"none", "3 to 12"}, {"Bo Peep", "only letters"},  {"Moderator", "can't allow"}};
    for (const auto& [name, notice] : REFUSED)
    {
        player.Type("_inputFieldName", name).Tap("BTN_Save");
        EXPECT_THAT(player.Reads("Txt"), HasSubstr(notice)) << name;
        player.WaitForPopup("PopupUserProfile");
    }
    // The emoji is dropped rather than refused, which leaves "BoPeep" to be saved. The restart
    // makes the game read the name and the picture setting anew.
    player.Type("_inputFieldName", "Bo\U0001F600Peep").Tap("BTN_CloseCheck").Tap("BTN_Save").WaitForPopup("");
    player.Restart();
    EXPECT_EQ(Nickname(), "BoPeep");
    EXPECT_EQ(ServerModel::Instance().adventure_user_profile()->img_visible(), "0");
}

TEST_F(ProfileJourney, HeIsOfferedANameThatHeCanTake)
{
    player.StartAsGuestAt(5);
    const std::string guest = "Guest" + std::to_string(Books().id);
    // What a nickname can't have is taken out first: "Bo Peep!" becomes "BoPeep". The rest is cut
    // at 12, so "Bartholomew" with its 11 letters keeps one F. Nothing is left of "Ольга ♥", and
    // the guest's name with his id steps in.
    const std::pair<std::string, std::string> NAMES[]{{"Ольга ♥", guest},
                                                      {"Bo Peep!", "BoPeep"},
                                                      {"Bartholomew Featherstone", "BartholomewF"},
                                                      {"Bo", "Guest"},
                                                      {"Moderator", "Guest"}};
    for (const auto& [platformName, offered] : NAMES)
    {
        server.ChangeBooks(Books().id,
                           [&](standin::Player& books)
                           {
                               books.profile.name = platformName;
                               // The round before has saved a nickname, and the platform's name is
                               // only offered to a player without one.
                               books.profile.nickname.clear();
                           });
        player.Restart().Tap("BTN_Setting").Tap("BTN_ProfileEdit").WaitForPopup("PopupUserProfile");
        EXPECT_EQ(player.Reads("_inputFieldName"), offered);
        player.Tap("BTN_Save").WaitForPopup("");
        EXPECT_EQ(Nickname(), offered);
    }
}

TEST_F(ProfileJourney, ClosingInTheStoryTakesAFitNicknameAndNoOther)
{
    player.StartAsGuestAt(5);
    // The order counts: the first round saves "Clover", and the second must leave it there. "x y"
    // is long enough with 3 characters, but one of them is a space.
    for (const char* typed : {"Clover", "x y"})
    {
        PopupManager::Instance().Show<PopupUserProfile>(
            {}, {},
            QELCommon::Hash(PopupUserProfile::KEY_FROM_CUTSCENE, true, PopupUserProfile::KEY_CAMEAR_OVERLAY,
                            true));
        player.Type("_inputFieldName", typed).Tap("BTN_exit").WaitForPopup("").Wait(1);
        EXPECT_EQ(Nickname(), "Clover");
    }
}

TEST_F(ProfileJourney, ARewardWhoseClaimHasFailedComesWithTheNextInvitation)
{
    StartOnHost();
    const int coins = std::stoi(player.Reads("TXT_Cash"));
    // Only the first claim fails. The coins therefore rise by 30 once, though two messages go out.
    server.Spoil({.kind = standin::Fault::ERROR_CODE, .call = "friend/invite/campaign", .code = 100});
    OpenInvitations();
    player.Tap("BTN_Invite").Tap("ButtonCenter");
    player.Tap("BTN_Invite").Wait(3);
    EXPECT_EQ(Books().coins, coins + 30);
    EXPECT_EQ(standin::HostFile::Load().messagesTo.size(), 2);

    player.ReachHome().Restart();
    EXPECT_EQ(std::stoi(player.Reads("TXT_Cash")), coins + 30);
    OpenInvitations();
    EXPECT_EQ(player.Reads("TXT_Invitable"), "2/10");
    EXPECT_TRUE(PopupManager::Instance().GetPopup<PopupFriendInvite>()->IsInvitedFriend(
        standin::HostFile::Load().messagesTo.at(1)));
}

TEST_F(ProfileJourney, ARewardWhoseClaimHasFailedComesWithTheNextOpening)
{
    StartOnHost();
    const int64_t coins = Books().coins;
    server.Spoil({.kind = standin::Fault::ERROR_CODE, .call = "friend/invite/campaign", .code = 100});
    OpenInvitations();
    player.Tap("BTN_Invite").Tap("ButtonCenter").ReachHome();
    // Had the reward come already, the second opening would prove nothing, so the test stops here.
    ASSERT_EQ(Books().coins, coins);

    OpenInvitations();
    player.WaitForPopup("PopupCommonReward");
    EXPECT_EQ(Books().coins, coins + 30);
}

TEST_F(ProfileJourney, ARewardIsShownThoughHeHasClosedTheListBeforeItCame)
{
    StartOnHost();
    const int64_t coins = Books().coins;
    // The answer takes 3 seconds and he closes the list after about 1, so the reward has to show
    // without the popup that asked for it.
    server.Spoil({.kind = standin::Fault::LATE, .call = "friend/invite/campaign", .seconds = 3});
    OpenInvitations();
    player.Tap("BTN_Invite").Wait(1).Tap("BTN_exit").WaitForPopup("");
    player.WaitForPopup("PopupCommonReward").Tap("BTN_OK").WaitForPopup("");
    EXPECT_EQ(Books().coins, coins + 30);
}

TEST_F(ProfileJourney, ThePlayerHearsWhyAFriendWasNotInvited)
{
    phone.Expect("was told to fail");
    StartOnHost();
    standin::HostFile::Edit(
        [](standin::HostState& host)
        { host.failures["SendNewInviteMessage"] = QelAccount::HostCode::MESSAGE_DISABLED; });
    const int64_t today = DailyInviteInfo::Deserialize("").DayStamp;
    // The host refuses both times, but at 30 sent today the daily limit speaks first. At 29 one is
    // left, the host is asked, and he reads its refusal.
    for (const auto& [sentToday, notice] : {std::pair{30, "for today"}, {29, "doesn't accept game messages"}})
    {
        UserConfig::Instance().SetKey<std::string>("DAILY_FRIEND_INVITE_INFO",
                                                   DailyInviteInfo{sentToday, today}.Serialize());
        OpenInvitations();
        EXPECT_THAT(player.Tap("BTN_Invite").Reads("Txt"), HasSubstr(notice));
        player.WaitForPopup("PopupFriendInvite").Tap("BTN_exit").WaitForPopup("");
    }
}

TEST_F(ProfileJourney, AFriendIsWrittenToOnceHoweverSlowTheServerIs)
{
    StartOnHost();
    server.Spoil({.kind = standin::Fault::LATE, .call = "friend/invite", .seconds = 2});
    OpenInvitations();
    // The second tap comes while the server still keeps the first waiting, and has to go to
    // another friend.
    player.Tap("BTN_Invite").Tap("BTN_Invite").Wait(5);
    const auto written = standin::HostFile::Load().messagesTo;
    ASSERT_EQ(written.size(), 2);
    EXPECT_NE(written[0], written[1]);
}

TEST_F(ProfileJourney, AnInvitedFriendCanBeInvitedAgainAfterThirtyDays)
{
    StartOnHost();
    // The LL keeps the product in 64 bits: 30 days make 2,592,000,000 milliseconds, more than a
    // 32-bit int holds.
    const auto daysAgo = [](int count)
    { return static_cast<int64_t>(ServerTime::Now().UnixMilliseconds()) - count * 86'400'000LL; };
    UserConfig::Instance().SetKey<std::string>("INVITED_FRIEND_LIST",
                                               platform::Format("a:{0},b:{1},c", daysAgo(29), daysAgo(30)));
    OpenInvitations();
    player.WaitForPopup("PopupFriendInvite").Tap("BTN_exit").WaitForPopup("");
    // The pattern has to match the whole text, so b with its full 30 days and c without a time
    // must both be gone.
    EXPECT_THAT(UserConfig::Instance().GetKey<std::string>("INVITED_FRIEND_LIST"),
                testing::MatchesRegex("a:[0-9]+"));
}

TEST_F(ProfileJourney, APhotoThatComesLateStaysOutOfARowThatShowsAnotherPlayer)
{
    player.StartAsGuestAt(5);
    const auto with = [](int picture)
    {
        return ServerDatas::AdventureUserProfile::PaserToAdventureUserProfile(
            "1", "Bo", ProfileHelper::GetRandomProfileImageUrl(picture), "");
    };
    auto& image = platform::Object::Create("Row").Add<platform::Picture>();
    std::vector<int> arrived;
    server.Spoil(
        {.kind = standin::Fault::LATE, .call = "/pds/ProfileThumbnail/random_profile_007", .seconds = 2});
    // Both photos are meant for the same image, and 7 comes last although it was asked for first.
    // Each callback keeps its own copy of the number, since it may run when the loop is over.
    for (const int picture : {7, 8})
        ProfileHelper::OnLoadThumbnailImage(&image, with(picture),
                                            [&, picture](auto&) { arrived.push_back(picture); });
    player.Wait(5);
    EXPECT_THAT(arrived, testing::ElementsAre(8));
}
}
