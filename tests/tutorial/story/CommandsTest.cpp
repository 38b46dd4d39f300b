/*
 * Checks how the rows of a cutscene table become commands, and which sound goes with a spoken
 * line. Commands are put into short words, so that a whole scene can be compared as one list.
 */
#include "tests/server/statics/StaticsFixture.h"
#include "tutorial/story/scene/CutsceneCommand.h"

namespace game::ServerStatics
{
namespace
{
// "1>0" goes to slot 0, "1<0" leaves it, "4@2:HELLO/happy" speaks there.
std::string InWords(const CutsceneCommand& command)
{
    using platform::Format;
    if (const auto* talk = std::get_if<TalkCutsceneCommand>(&command))
        return Format("{0}@{1}:{2}/{3}", talk->Id, talk->Position, talk->Content, talk->Face);
    const auto* moves = std::get_if<MoveCutsceneCommand>(&command);
    // What is neither talk nor move is told apart by its type alone: the opening one, or else the
    // closing one.
    if (!moves)
        return std::holds_alternative<InitCutsceneCommand>(command) ? "opens" : "closes";
    std::string words;
    for (const auto& [id, slot, isOut] : moves->models)
        words += (words.empty() ? "" : " ") + Format("{0}{1}{2}", id, isOut ? "<" : ">", slot);
    return words;
}

using CommandsTest = StaticsFixture;

TEST_F(CommandsTest, ASceneIsMadeOfWhatChangesFromRowToRow)
{
    const auto row = [](int sequence, const char* places, int talker, const char* line)
    {
        std::string columns = platform::Format("id: {0}, stage_num: 5, sequence: {1}, talker_id: {2}, ",
                                               sequence + 1, sequence, talker);
        // Each character of places is a digit for one slot, with 0 for an empty one: "0130" puts 1
        // into slot 1 and 3 into slot 2.
        for (int slot = 0; slot < 4; ++slot)
            columns += platform::Format("position_{0}: {1}, ", slot + 1, places[slot] - '0');
        return "{" + columns + "face: sad, desc: \"" + line + "\"}, ";
    };
    // The rows are out of order on purpose; sequence decides. From "1200" to "2100" both change
    // places and nobody leaves. "0130" then sends 2 away from slot 0 and brings 3 to slot 2, while
    // 1 stays unmentioned. Talker 4 stands nowhere and gets slot -1. The row without a line or a
    // change adds nothing, and the closing row empties the slots.
    FillTable("episode_cutscene", row(999, "0000", 0, "") + row(0, "3333", 0, "") + row(2, "2100", 1, "B") +
                                      row(1, "1200", 1, "A") + row(3, "0130", 4, "C") +
                                      row(4, "0130", 8, "") +
                                      "{id: 5000, stage_num: 6, sequence: 1, talker_id: 1, desc: X}");
    std::vector<std::string> scene;
    for (const CutsceneCommand& command : CreateCommands(5))
        scene.push_back(InWords(command));
    EXPECT_THAT(scene, testing::ElementsAre("opens", "1>0 2>1", "1@0:A/sad", "2>0 1>1", "1@1:B/sad",
                                            "2<0 3>2", "4@-1:C/sad", "1<1 3<2", "closes"));
    // A stage without rows gets no opening or closing either.
    EXPECT_TRUE(CreateCommands(7).empty());
}

TEST_F(CommandsTest, ALineSoundsAsItsSpeakerFeels)
{
    using enum TalkCutsceneCommand::EFace;
    // The ending of the sound depends on the speaker. Speakers 2 and 8 stay silent even when
    // happy, and speaker 1 does with these two faces.
    for (const auto& [who, face, sound] : {std::tuple(3, happy, "sfx_cutscene_char_happy_m"),
                                           {6, talk, "sfx_cutscene_char_talk_f"},
                                           {2, happy, ""},
                                           {1, idle, ""},
                                           {1, Dimmed_on, ""},
                                           {8, happy, ""}})
        EXPECT_EQ((TalkCutsceneCommand{who, "", 0, face}.SoundKey()), sound);
}
}
}
