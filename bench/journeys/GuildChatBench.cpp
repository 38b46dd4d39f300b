// The game's own time for frames of the guild's chat with the longest history: 150 lines of members, and 200
// that the game server has written. What the graphics driver does with them isn't counted.
#include "bench/Driver.h"
#include "bench/ThreadTime.h"
#include "bench/journeys/FrameTimes.h"
#include "guild/chat/MessageScrollViewController.h"
#include "guild/chat/TabMessageController.h"
#include "guild/page/HasFamPage.h"
#include "guild/page/PageFamilyManager.h"
#include "platform/input/Input.h"
#include "tests/guild/chat/GuildTalk.h"
#include "tests/player/Evening.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace
{
using namespace game;

constexpr int OPEN_STAGE = 31;
constexpr int MEMBERS = 20;
constexpr int WIDTH = 360; // The width of a small screen, for a software driver's sake.
constexpr int HEIGHT = 640;

MessageScrollViewController& ChatList()
{
    return PageFamilyManager::Instance()->FamilyTabContainer->tabChatController().MessageController();
}

std::string MemberOf(int line)
{
    return line % 5 == 0 ? GuildTalk::Me() : std::to_string(700'000 + line * 7 % MEMBERS);
}

void EnterChat(player::Player& player)
{
    player.Tap("FamButtom").Wait(1);
    FillModel(GuildTalk::GUILD);
    PageFamilyManager::Instance()->CheckPageUnLock();
    PageFamilyManager::Instance()->UpdatePageFamily(0);
    player.Wait(1);
}

// Told and said lines alternate for the first 150 rounds, and the last 50 rounds are the server's
// alone. Of the said lines every tenth is an emoji, so there are 135 texts and 15 emojis.
void TellLongestHistory(GuildTalk& talk)
{
    constexpr int TOLD = 200;
    constexpr int SAID = 150;
    constexpr int32_t KINDS[]{EChatMsgID::THREE_STAR_MESSAGE, EChatMsgID::FAM_IN_MESSAGE,
                              EChatMsgID::HARD_STAGE_MESSAGE, EChatMsgID::WINNING_MESSAGE};
    // Cut by bytes below: the first 20 are the two leading Korean words with their spaces, at 3
    // bytes a syllable, and from byte 29 on all is ASCII, so no character is split. The second
    // piece has 0, 25 or 50 bytes, which makes messages of different lengths.
    const std::string words =
        "패밀리 친구들 안녕! How do you get past all that honey before the moves run out? ";
    for (int line = 0; line < TOLD; ++line)
    {
        talk.Tell("told" + std::to_string(line), MemberOf(line), KINDS[line % std::size(KINDS)],
                  R"(limit_res_cnt: "5", responses: "2", value: "50")");
        if (line >= SAID)
            continue;
        if (line % 10 == 9)
            talk.Say(MemberOf(line), "emoji_a_1-1", EChatMsgID::EMOJI_MESAAGE);
        else
            talk.Say(MemberOf(line),
                     std::to_string(line) + " " + words.substr(0, 20) + words.substr(29, line % 3 * 25));
    }
    talk.End();
}

// Up to the oldest line, one swipe after another, while others go on talking.
void ReadAll(player::Player& player, GuildTalk& talk)
{
    constexpr int SWIPE = 8;
    constexpr int REST = 16;
    constexpr int LONGEST = 4000;
    // At a sixtieth of a second each, 4000 frames are more than a minute of play. A list that
    // doesn't get to its end by then stops the bench with an exception instead of hanging it.
    for (int frame = 0; frame < LONGEST; ++frame)
    {
        // A round of 24 frames: the finger goes from 480 to 200 in steps of 40, and is then off
        // the screen for 16 frames.
        const int step = frame % (SWIPE + REST);
        if (step < SWIPE)
            platform::Input::Current().Touch(1, {WIDTH / 2.f, 480 - static_cast<float>(step) * 40});
        else
            platform::Input::Current().Release(1);
        if (frame % 60 == 59)
            talk.Say("700001", "And another line " + std::to_string(frame)).End();
        player.Wait(1 / 60.0);
        // The furthest place is the content's size less what the view shows. It is worked out anew
        // after each frame, as lines are still coming in.
        if (ChatList().currentContentLocation() >= ChatList().contentSize() - ChatList().viewSize())
            return;
    }
    throw std::runtime_error("The oldest line isn't reached");
}

// The milliseconds of each frame from the history's arrival on.
std::vector<double> PlayRound(player::Evening& evening)
{
    // An earlier round has left its lines in the view, in the chat manager and in the message set.
    // All three are emptied, so that the rounds begin alike and can be compared frame by frame.
    ChatList().ClearMessageView();
    WSPresenceUserData me;
    me.user_id = GuildTalk::Me();
    FamilyChatManager::Instance().OnLeave(FamilyChatManager::FamilyTopic(), me); // Forgets the lines.
    ServerModel::Instance().adventure_message_set().ClearFromServer();
    GuildTalk talk(600);
    TellLongestHistory(talk);

    // Work that is queued by now is finished first, or it could slow the first measured frame.
    AwaitDriver();
    std::vector<double> frames;
    // The hook has to run the frame itself, which happens inside `MillisecondsOf`. The driver is
    // waited for when the time is already taken.
    evening.phone.aroundFrame = [&](const std::function<void()>& frame)
    {
        frames.push_back(MillisecondsOf(frame));
        AwaitDriver();
    };
    evening.player.Wait(1);
    ReadAll(evening.player, talk);
    // The hook refers to a local of this function, so it mustn't outlive the call.
    evening.phone.aroundFrame = {};
    return frames;
}

// A busy machine lengthens single frames, so each counts with its best of some rounds.
void LongestChat(benchmark::State& state)
{
    constexpr int ROUNDS = 2;
    // SDL and OpenAL read these when they start, so they are set before the evening is made.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    player::Evening evening(std::filesystem::temp_directory_path() / "guild-chat-bench");
    evening.phone.settings.drawn = player::Handset::Drawn::ALWAYS;
    evening.phone.settings.width = WIDTH;
    evening.phone.settings.height = HEIGHT;
    evening.player.StartAsGuestAt(OPEN_STAGE);
    EnterChat(evening.player);
    FrameTimes frames;
    for (auto _ : state)
    {
        std::vector<double> best = PlayRound(evening);
        for (int round = 1; round < ROUNDS; ++round)
        {
            // Rounds can differ by some frames, so the longer one loses its tail. Then each frame
            // keeps the smaller of its times: 3.1 and 2.4 ms count as 2.4.
            const std::vector<double> next = PlayRound(evening);
            best.resize(std::min(best.size(), next.size()));
            std::ranges::transform(best, next, best.begin(), std::ranges::min);
        }
        std::ranges::for_each(best, [&](double ms) { frames.Add(ms); });
        // The benchmark library takes seconds, and the mean is in milliseconds.
        state.SetIterationTime(frames.Mean() / 1000);
    }
    state.counters["frames"] = frames.Count();
    state.counters["over 8 ms"] = frames.Over(8);
    state.counters["longest ms"] = frames.Longest();
}
BENCHMARK(LongestChat)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(1);
}
