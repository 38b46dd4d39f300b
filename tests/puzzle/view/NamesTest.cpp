// Every template, clip, event, sprite and sound that the puzzle's code names is there.
#include "ViewFixture.h"

#include "platform/data/Files.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/Animator.h"
#include "platform/motion/SkeletonData.h"
#include "platform/scene/template/Template.h"

#include <filesystem>
#include <regex>
#include <set>

namespace game
{
namespace
{
namespace fs = std::filesystem;
using Names = std::set<std::string>;
using testing::IsEmpty;

// The ending includes its dot, as extension() does. Folders are relative to the working directory,
// so the tests must run from the root of the project; the iterator throws if a folder is not
// there.
std::vector<fs::path> FilesBelow(const fs::path& folder, std::string_view ending)
{
    std::vector<fs::path> files;
    for (const auto& file : fs::recursive_directory_iterator(folder))
    {
        if (file.path().extension() == ending)
            files.push_back(file.path());
    }
    return files;
}

// All that is written between quotes, or stands behind such a word, in the puzzle's sources.
struct Sources
{
    // The header with the clip constants is kept apart from the other text. Otherwise Texts would
    // find the literals in it and demand a clip for constants that no code uses.
    Sources()
    {
        for (const fs::path& file : FilesBelow("puzzle", ".cpp"))
            _text += *platform::Files::Read(file);
        for (const fs::path& file : FilesBelow("puzzle", ".h"))
            (file.filename() == "ETileObjectAnimation.h" ? _clipNames : _text) +=
                *platform::Files::Read(file);
    }

    // Collects the literals that start with one of the beginnings. With "OB_", the literal
    // "OB_can_idle" gives the rest "can_idle", and the beginning is put in front again. Of a name
    // joined from several pieces only the first piece is found, which is why Missing can accept
    // stems.
    Names Texts(std::initializer_list<std::string_view> beginnings) const
    {
        Names texts;
        for (const std::string_view beginning : beginnings)
        {
            for (const std::string& rest : Behind('"' + std::string(beginning), "\""))
                texts.insert(std::string(beginning) + rest);
        }
        return texts;
    }
    // Takes the constants that the code uses and looks up the text behind their definition. A use
    // of Clip::IDLE gives IDLE, then the line with " IDLE =", then the words between the next two
    // quotes.
    Names ClipConstants() const
    {
        Names clips;
        for (const char* scope : {"Clip::", "ETileObjectAnimation::"})
        {
            for (const std::string& constant : Behind(scope, " ,;:()}\n"))
            {
                // The blank in front keeps a short name from matching the end of a longer one.
                const size_t line = _clipNames.find(' ' + constant + " =");
                const size_t quote = _clipNames.find('"', line) + 1;
                // The search also meets other scopes that end in "Clip::". Their members have no
                // definition in the header and are passed over.
                if (line != std::string::npos)
                    clips.insert(_clipNames.substr(quote, _clipNames.find('"', quote) - quote));
            }
        }
        return clips;
    }

private:
    // Returns what follows each occurrence of the word, up to the first of the end characters. If
    // none follows, the text is taken to its end, as substr cuts the length down.
    Names Behind(const std::string& word, const char* ends) const
    {
        Names found;
        for (size_t at = _text.find(word); at != std::string::npos; at = _text.find(word, at))
        {
            at += word.size();
            found.insert(_text.substr(at, _text.find_first_of(ends, at) - at));
        }
        return found;
    }

    std::string _text;
    std::string _clipNames;
};

std::vector<platform::AnimationClip> AllClips()
{
    // Clips are copied out of their books, so the list does not depend on how long a book stays
    // loaded.
    std::vector<platform::AnimationClip> clips;
    const fs::path resources = "resources";
    const auto add = [&](const platform::ClipBook& book)
    { std::ranges::copy(book.Clips(), back_inserter(clips)); };
    // Turns a path on disk into the name that Load takes: resources/Prefab/InGame/A.clips becomes
    // Prefab/InGame/A.
    const auto name = [&](const fs::path& file)
    { return file.lexically_relative(resources).replace_extension().string(); };
    for (const fs::path& file : FilesBelow(resources / "Prefab/InGame", ".clips"))
        add(*platform::ClipBook::Load(name(file)));
    for (const fs::path& file : FilesBelow(resources / "Prefab/InGame", ".skeleton"))
        add(platform::SkeletonData::Load(name(file))->Clips());
    return clips;
}

// A name with "{0}" in it stands for several, of which one must be there. So does a stem, which the code
// ends with a number or with words behind "_".
Names Missing(const Names& named, const Names& there, bool mayBeStems)
{
    Names missing;
    for (const std::string& name : named)
    {
        if (there.contains(name))
            continue;
        // Builds the pattern of a family. "mission_{0}" becomes mission_\w+. With stems allowed,
        // "OB_pudding_idle" also accepts "OB_pudding_idle2" and "OB_pudding_idle_x", but not
        // "OB_pudding_idle12", since just one digit may follow directly. A stem that ends in "_"
        // needs at least one more character.
        const std::regex family(std::regex_replace(name, std::regex(R"(\{[^}]*\})"), R"(\w+)") +
                                (!mayBeStems           ? ""
                                 : name.ends_with('_') ? R"(\w+)"
                                                       : R"((\d|_\w+)?)"));
        // The part before the placeholder, or the whole name if it has none. This plain comparison
        // rules out most candidates before the slower pattern is tried.
        const std::string start = name.substr(0, name.find('{'));
        if (std::ranges::none_of(there, [&](const std::string& one)
                                 { return one.starts_with(start) && std::regex_match(one, family); }))
            missing.insert(name);
    }
    return missing;
}

using NamesTest = ViewFixture;

TEST_F(NamesTest, EveryPoolFills)
{
    IGObjectPoolManager& pools = IGObjectPoolManager::it();
    for (const IGResources& resources : IGResources::All())
    {
        auto* object = pools.Dequeue<IGBaseObject>(resources, nullptr);
        // Checked both ways: a template with a count above 0 must give an object, and one with a
        // count of 0 must give none.
        EXPECT_EQ(object != nullptr, resources.CreateCount > 0) << resources.PrefabPath;
        pools.Enqueue(object);
    }
}

TEST_F(NamesTest, ClipsAndSprites)
{
    // Clips and sprites go into one set, because the beginning of a name in the code doesn't tell
    // which of the two it means.
    Names there;
    for (const platform::AnimationClip& clip : AllClips())
        there.insert(clip.name);
    for (const platform::Sprite& sprite : platform::Atlas::Load("SpriteAtlas/IGObjectSpriteAtlas")->Sprites())
        there.insert(sprite.Name());

    const Sources sources;
    Names named = sources.Texts({"FX", "OB_", "UI_", "block_", "obstacle_", "CandleTable_", "PlusItem_",
                                 "PaperAirplane_", "mission_{"});
    named.merge(sources.ClipConstants());
    // An empty list would have nothing missing and the test would pass, so the size guards the
    // search itself.
    ASSERT_GT(named.size(), 200u) << "the search no longer finds them";

    // These belong to looks that no kind has and to effects that nothing asks for; one is an ear that no
    // animal has.
    const std::regex withoutPicture(
        "(OB|FX)_block_(score|star)1.*|OB_block_honey1.*|OB_road_star1.*|"
        "(OB_)?obstacle_(switch|warp)1.*|OB_obstacle_rocketbox1_idle3_2|.*_ear_L");
    named.erase("FX_Flower"); // It names an object of a template.
    // Only names that match a pattern from start to end are dropped, so a similar name with other
    // words in front is still checked.
    std::erase_if(named, [&](const std::string& name) { return std::regex_match(name, withoutPicture); });
    EXPECT_THAT(Missing(named, there, true), IsEmpty());
}

TEST_F(NamesTest, Sounds)
{
    Names there;
    for (const fs::path& file : FilesBelow(platform::Paths::Resources() + "/Sound", ".ogg"))
        there.insert(file.stem());
    // Stems are not allowed here: apart from placeholders, a sound has to be named in full.
    EXPECT_THAT(Missing(Sources().Texts({"sfx_", "bgm_", "object_", "item_rocket", "skill_"}), there, false),
                IsEmpty());
}

// Without its event an effect would answer the rules at once.
TEST_F(NamesTest, ClipsThatEffectsWaitForHaveTheirEvents)
{
    // Pairs a pattern for whole clip names with an event that such clips must contain. A clip may
    // fall under several rules: the stretch clips need both the trigger and the end.
    struct Rule
    {
        const char* clips;
        std::string_view event;
    };
    constexpr std::string_view TRIGGER = ClipTimes::TRIGGER_EVENT;
    constexpr std::string_view COMPLETE = ClipTimes::COMPLETE_EVENT;
    // A dot at the end stands for exactly one more character, so "OB_box_hit1" is meant but
    // "OB_box_hit" is not. Names without a dot have to match as they stand.
    const Rule rules[] = {
        {"FX1_NormalBlock_(effect|shuffle|stretch_.*)", TRIGGER},
        {"FX1_NormalBlock_stretch_.*|OB_washer_bubble_hit", COMPLETE},
        {"FX1_(Cross|Round_main)_(remove|create_combine)|FX1_Random_remove2?", TRIGGER},
        {"FX1_Round_effect_.*|FX1_BigExplosion_(remove|effect)", TRIGGER},
        {"FX1_FlyCross_(cast|bullet).*|FX2_RoyalBomb_remove.", TRIGGER},
        {"OB_(box|firecracker|washer)_hit.|OB_prison_remove.|OB_pudding_effect.", TRIGGER},
        {"OB_(AppleBox_main|DonutBox_main|lunchbox_main|MusicBox|can|fishbowl|popcorn|Bee)_hit", TRIGGER},
        {"OB_(numberBox|board_aircap|board_grass|washer|fishbowl)_remove", TRIGGER},
        {"OB_(MusicBox_note|firecracker)_effect_hit|OB_flower_start|OB_board_paint_create", TRIGGER},
        {"OB_(AppleBox|DonutBox)_bullet|OB_(popcorn|lunchbox)_bullet_action.?|OB_fishbowl_bullet_get",
         TRIGGER},
        {"OB_(AppleBox|DonutBox)_(bullet|main_remove)|OB_popcorn_bullet_action|OB_fishbowl_bullet_get",
         COMPLETE},
        {"FX1_ItemCreate|FX1_ItemTurn_(create|effect)|FX1_WinningStreak_effect_Trail", TRIGGER},
        {"UI_turn_remove", COMPLETE},
    };
    const std::vector<platform::AnimationClip> clips = AllClips();
    for (const Rule& rule : rules)
    {
        const std::regex meant(rule.clips);
        // Counts the clips a rule applies to. Without the count, a rule whose clips were renamed
        // would match nothing and pass unnoticed.
        int found = 0;
        for (const platform::AnimationClip& clip : clips)
        {
            if (!std::regex_match(clip.name, meant))
                continue;
            ++found;
            // Once is enough, and the event's time within the clip is not checked.
            EXPECT_GT(std::ranges::count(clip.events, rule.event, &platform::ClipEvent::method), 0)
                << clip.name;
        }
        EXPECT_GT(found, 0) << rule.clips;
    }
}

// What the sources can't tell: that a name, put together in play, is in the book of who plays it.
TEST_F(NamesTest, EveryClipThatIsPlayedIsInItsBook)
{
    // Names are gathered and compared at the end, so one run lists them all. The set keeps a clip
    // that is asked for in many frames from being listed more than once for the same object.
    Names unknown;
    const auto watch = [&](int frames)
    {
        // Looks before it runs the frame, so clips that were started by the taps and hits just
        // before are seen as well.
        for (; frames > 0; --frames, Frames(1))
        {
            for (const IGBaseObject* object : IGObjectPoolManager::it().ActiveObjects())
            {
                const auto* animator = object->Get<platform::Animator>();
                // An animator that has not played anything yet has an empty name and is skipped.
                if (animator && !animator->LastPlayed().empty() &&
                    !animator->Clips().Find(animator->LastPlayed()))
                    unknown.insert(object->GetObject().Name() + ": " + animator->LastPlayed());
            }
        }
    };
    for (const fs::path& file : FilesBelow("resources/stages", ".stage"))
    {
        game.Start(ReadStageText(*platform::Files::Read(file), 1).stage);
        ASSERT_TRUE(game.Settle());
        // The first round taps the cells and the two after it hit them, so that layers below the
        // first come into play too. The hits get 90 frames to show their effects, the taps 10.
        for (int round = 0; round < 3; ++round)
        {
            for (int cell = 0; cell < game.Board().TileCount(); ++cell)
            {
                // Validity is asked again for each cell at the moment it is used, right before the
                // tap or the hit.
                if (game.Board().IsValidTile(cell) && round == 0)
                    game.Tap(cell);
                if (game.Board().IsValidTile(cell) && round > 0)
                    Hit(cell, 0, {.SensorCheck = true});
            }
            watch(round == 0 ? 10 : 90);
        }
    }
    EXPECT_THAT(unknown, IsEmpty());
}
}
}
