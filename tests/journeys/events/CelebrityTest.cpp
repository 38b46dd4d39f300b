/*
 * Follows the celebrity's invitation: its gifts for reached stages, its end at ten in the morning
 * in Seoul, and its films. The tests on gifts set the clock just before the end and let a claim,
 * an absence or a lost answer run across it. Those on films put a file in place or spoil its
 * download, and check that the popup stays usable.
 */
#include "assets/sound/SoundManager.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "shell/rewards/GrantedRewards.h"
#include "tests/journeys/events/GiftJourney.h"

namespace
{
using standin::Fault;

class CelebrityJourney : public GiftJourney
{
protected:
    void OpenInvitation()
    {
        player.Tap("OfferTovelaEventStage").WaitForPopup("PopupTovelaEventStage").Wait(0.5);
    }
};

TEST_F(CelebrityJourney, ReachedStagesPayOneAfterTheOther)
{
    ArriveAt(26);
    OpenInvitation();
    // At stage 26 both rewards are due. Each tap pays the lowest one that is still open, and the
    // books note the stage paid last.
    for (const int stage : {15, 25})
    {
        player.Tap("PopupTovelaEventStage/BTN_Reward").WaitForPopup("PopupCommonReward").Tap("BTN_Claim");
        player.WaitForPopup("PopupTovelaEventStage").Wait(0.5);
        EXPECT_EQ(Books().eventClaims["10003"].level, stage);
    }
    EXPECT_FALSE(player.Sees("PopupTovelaEventStage/BTN_Reward"));
    EXPECT_EQ(CountOf("3001"), 3);
}

TEST_F(CelebrityJourney, WhoLooksAtTheInvitationAsItGoesGetsItsGiftsByMail)
{
    clock->SetDate("2026-03-11 00:55"); // in Seoul five minutes before ten
    ArriveAt(16);
    OpenInvitation();
    // He is away from five minutes before the end until long after it, so the popup is gone when
    // he returns and the unclaimed gift has gone to his mail.
    player.LeaveFor(HOUR).WaitForPopup("").Tap("BTN_Mail").WaitFor("Your prize is here!\nEndless Hearts");
}

TEST_F(CelebrityJourney, WhoClaimsAtTheLastMomentHasNothingOfItInHisNextChest)
{
    clock->SetDate("2026-03-11 00:55");
    ArriveAt(16);
    OpenInvitation();
    player.Tap("PopupTovelaEventStage/BTN_Reward").WaitForPopup("PopupCommonReward");
    PassUntil("2026-03-11 09:59:56");
    // Asked for four seconds before ten and answered eight seconds later, the claim returns about
    // four seconds after the event has ended.
    server.Spoil({.kind = Fault::LATE, .call = "aopen/reward", .seconds = 8});
    player.Tap("BTN_Claim").Wait(12); // Meanwhile a star race may greet him.
    EXPECT_FALSE(player.Sees("PopupTovelaEventStage"));
    // Whatever were left here would turn up in the next reward popup that takes it.
    EXPECT_TRUE(game::TakeGranted().empty());
}

TEST_F(CelebrityJourney, WhoseClaimIsLostAtTheLastMomentMayTryAgain)
{
    phone.ExpectFailedRequests();
    clock->SetDate("2026-03-11 00:55");
    ArriveAt(16);
    OpenInvitation();
    player.Tap("PopupTovelaEventStage/BTN_Reward").WaitForPopup("PopupCommonReward");
    PassUntil("2026-03-11 09:59:50");
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "aopen/reward", .times = 2});
    // Ten seconds remain when he claims. The wait of twelve makes sure that his second try falls
    // after the end.
    player.Tap("BTN_Claim").WaitFor("Try again").Wait(12).Tap("Try again").WaitForPopup("");
    EXPECT_TRUE(game::TakeGranted().empty());
}

TEST_F(CelebrityJourney, NobodyIsShownTheWayToAnInvitationThatIsOver)
{
    clock->SetDate("2026-03-11 00:55");
    ArriveAt(12);
    OpenInvitation();
    player.LeaveFor(HOUR).WaitForPopup("").Wait(1);
    EXPECT_FALSE(player.Sees("BTN_Stage/_handAnimator"));
}

// The topmost row is the last stage.
TEST_F(CelebrityJourney, AFilmThatCannotBeHadNowLeavesThePopupInOrder)
{
    phone.Expect("tovela_event_link");
    ArriveAt(60);
    OpenInvitation();
    // Spoiled only now, so that the popup opens undisturbed and the film fails when he asks for
    // it.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "/Video/tovela_event_link_4.mp4", .code = 500});
    player.Tap("PopupTovelaEventStage/BTN_Show").Wait(3);
    EXPECT_FALSE(player.Sees("TovelaPlayer"));
    player.Tap("PopupTovelaEventStage/BTN_exit").WaitForPopup("");
}

// The film without the pages of its sound.
std::string Silenced(const std::string& film)
{
    // Places in the header of an Ogg page: the serial number of its stream, the number of its
    // segments, and the length of the header up to the table of segment sizes.
    constexpr size_t SERIAL = 14, PIECES = 26, HEAD = 27;
    std::string pictures, sound;
    for (size_t at = 0; at < film.size();)
    {
        const auto number = [&](size_t place) { return static_cast<uint8_t>(film.at(at + place)); };
        // A page is its header, one byte of size for each segment, and the segments. Two segments
        // of 255 and 40 bytes make 27 + 2 + 295 = 324.
        size_t size = HEAD + number(PIECES);
        for (size_t piece = 0; piece < number(PIECES); ++piece)
            size += number(HEAD + piece);
        const std::string page = film.substr(at, size);
        const std::string stream = page.substr(SERIAL, 4);
        // A Vorbis stream names itself in its first page, so its serial number is known before any
        // of its sound comes, and that first page is left out too.
        if (page.find("\x01vorbis") != page.npos)
            sound = stream;
        if (stream != sound)
            pictures += page;
        at += size;
    }
    return pictures;
}

TEST_F(CelebrityJourney, AFilmWithSoundSilencesTheMusicUntilTheBackKeyPutsItAway)
{
    ArriveAt(60);
    OpenInvitation();
    const std::string film = platform::Paths::ReadResource("intro/intro.ogv");
    const auto isMusicMuted = []
    { return game::SoundManager::Instance().GetSoundSource("bgm_lobby", game::ESOUND_TYPE::BGM)->IsMuted(); };
    // The second round replaces the file with the silent film. Only the comparison of both shows
    // that the sound, and not the player, mutes the music.
    for (const bool hasSound : {true, false})
    {
        // With the file already in its place the film can play without coming from the server.
        platform::Files::Write(platform::Paths::PersistentData() + "/Video/tovela_event_link_4.mp4",
                               hasSound ? film : Silenced(film));
        player.Tap("PopupTovelaEventStage/BTN_Show").WaitFor("TovelaPlayer/BTN_Close").Wait(0.5);
        EXPECT_EQ(isMusicMuted(), hasSound);
        player.PressBack().Wait(1);
        EXPECT_FALSE(player.Sees("TovelaPlayer"));
        // The back key closes the film alone; it takes another press to close the popup beneath.
        EXPECT_EQ(player::Sight::TopPopup(), "PopupTovelaEventStage");
        EXPECT_FALSE(isMusicMuted());
    }
    player.PressBack().WaitForPopup("");
}

TEST_F(CelebrityJourney, HeMayStopWaitingForAFilmThatDoesNotCome)
{
    constexpr double UNTIL_HE_MAY_LEAVE = 11;
    ArriveAt(60);
    OpenInvitation();
    // The film would take 1000 seconds, so only the button that appears while he waits can free
    // him.
    server.Spoil({.kind = Fault::LATE, .call = "/Video/tovela_event_link_4.mp4", .seconds = 1000});
    player.Tap("PopupTovelaEventStage/BTN_Show").Wait(UNTIL_HE_MAY_LEAVE).Tap("BTN_StopWaiting");
    player.Tap("PopupTovelaEventStage/BTN_exit").WaitForPopup("");
}
}
