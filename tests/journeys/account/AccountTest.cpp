#include "account/host/HostCode.h"
#include "account/profile/ProfileHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/profile/PopupFriendInvite.h"
#include "lobby/profile/PopupUserProfile.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "standin/host/HostState.h"
#include "tests/player/Journey.h"

namespace game
{
using testing::HasSubstr;

namespace
{
class AccountJourney : public Journey
{
protected:
    void StartOnHost(std::string_view account = "BTN_Account1")
    {
        server.StartPlayersWith([](standin::Player& books) { books.SkipTo(5); });
        phone.Start();
        player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap(account).ReachHome();
    }
    player::Player& Link() { return player.Tap("BTN_Setting").Tap("BTN_LinkAccount").Tap("ButtonRight"); }
    void OpenInvitations() { PopupManager::Instance().Show<PopupFriendInvite>(); }

    static std::string Nickname() { return ServerModel::Instance().adventure_user_profile()->nickname(); }
    int Calls(std::string_view name) const
    {
        int count = 0;
        for (const standin::Visit& visit : server.Visits())
            count += static_cast<int>(std::ranges::count(visit.calls, name, &standin::Visit::Call::name));
        return count;
    }
};
}

TEST_F(AccountJourney, AGuestWhoLinksAnAccountStaysWhoHeIsAlsoAfterARestart)
{
    player.StartAsGuestAt(5);
    const int64_t id = Books().id;
    Link()
        .Tap("BTN_Cancel")
        .Tap("BTN_LinkAccount")
        .Tap("ButtonRight")
        .Tap("BTN_Account2")
        .Wait(3)
        .ReachHome();
    player.Restart().Tap("BTN_Setting").WaitFor("BTN_Logout");
    EXPECT_EQ(Books().id, id);
}

TEST_F(AccountJourney, AGuestMayGoOnAsThePlayerWhoHasThatAccount)
{
    StartOnHost();
    const int64_t id = Books().id;
    player.Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight");
    player.Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").ReachHome();
    ASSERT_NE(Books().id, id);

    Link().Tap("BTN_Account1").Tap("ButtonRight").Wait(3).ReachHome();
    EXPECT_EQ(Books().id, id);
}

TEST_F(AccountJourney, OnlyAFitNicknameIsSaved)
{
    player.StartAsGuestAt(5).Tap("BTN_Setting").Tap("BTN_ProfileEdit");
    const std::pair<const char*, const char*> REFUSED[]{{"Al", "3 to 12"},
                                                        {"Abcdefghijklm", "3 to 12"},
                                                        {"가", "2 to 8"},
                                                        {"none", "3 to 12"},
                                                        {"Bo Peep", "only letters"}};
    for (const auto& [name, notice] : REFUSED)
    {
        player.Type("_inputFieldName", name).Tap("BTN_Save");
        EXPECT_THAT(player.Reads("Txt"), HasSubstr(notice)) << name;
        player.WaitForPopup("PopupUserProfile");
    }
    player.Type("_inputFieldName", "Bo\U0001F600Peep").Tap("BTN_CloseCheck").Tap("BTN_Save").WaitForPopup("");
    player.Restart();
    EXPECT_EQ(Nickname(), "BoPeep");
    EXPECT_EQ(ServerModel::Instance().adventure_user_profile()->img_visible(), "0");
}

TEST_F(AccountJourney, ClosingInTheStoryTakesAFitNicknameAndNoOther)
{
    player.StartAsGuestAt(5);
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

TEST_F(AccountJourney, ARewardWhoseClaimHasFailedComesWithTheNextInvitation)
{
    StartOnHost();
    const int coins = std::stoi(player.Reads("TXT_Cash"));
    server.KeepVisits();
    server.Spoil({.kind = standin::Fault::ERROR_CODE, .call = "friend/invite/campaign", .code = 100});
    OpenInvitations();
    player.Tap("BTN_Invite").Tap("ButtonCenter");
    player.Tap("BTN_Invite").Wait(3);
    EXPECT_EQ(Calls("friend/invite/campaign"), 2);
    EXPECT_EQ(standin::HostFile::Load().messagesTo.size(), 2);

    player.ReachHome().Restart();
    EXPECT_EQ(std::stoi(player.Reads("TXT_Cash")), coins + 30);
    OpenInvitations();
    EXPECT_EQ(player.Reads("TXT_Invitable"), "2/10");
    EXPECT_TRUE(PopupManager::Instance().GetPopup<PopupFriendInvite>()->IsInvitedFriend(
        standin::HostFile::Load().messagesTo.at(1)));
}

TEST_F(AccountJourney, ThePlayerHearsWhyAFriendWasNotInvited)
{
    phone.Expect("was told to fail");
    StartOnHost();
    standin::HostFile::Edit(
        [](standin::HostState& host)
        { host.failures["SendNewInviteMessage"] = QelAccount::HostCode::MESSAGE_DISABLED; });
    OpenInvitations();
    player.Tap("BTN_Invite");
    EXPECT_THAT(player.Reads("Txt"), HasSubstr("doesn't take game messages"));
    player.WaitForPopup("PopupFriendInvite").Tap("BTN_exit").WaitForPopup("");

    UserConfig::Instance().SetKey("DAILY_FRIEND_INVITE_INFO",
                                  DailyInviteInfo{30, DailyInviteInfo::Deserialize("").DayStamp}.Serialize());
    OpenInvitations();
    player.Tap("BTN_Invite");
    EXPECT_THAT(player.Reads("Txt"), HasSubstr("for today"));
}

TEST_F(AccountJourney, APhotoThatComesLateStaysOutOfARowThatShowsAnotherPlayer)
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
    for (const int picture : {7, 8})
        ProfileHelper::OnLoadThumbnailImage(&image, with(picture),
                                            [&, picture](auto&) { arrived.push_back(picture); });
    player.Wait(5);
    EXPECT_THAT(arrived, testing::ElementsAre(8));
}
}
