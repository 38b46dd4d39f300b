/*
 * Stands in for the other players, the bars on the screen and the tutorial, so that a board can be
 * played as a versus game without them. The constructor puts its own ports in place, the game
 * calls them, and each call of interest becomes a line in the notes. What the ports answer comes
 * from the public fields, which a test may change at any time during the game.
 */
#pragma once

#include "platform/data/Format.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/ports/VersusHudPort.h"
#include "puzzle/ports/VersusPort.h"

#include <string>
#include <vector>

namespace game
{
// While one of these lives, a game against others is being played. It notes what the board tells it.
struct VersusGame
{
    static constexpr platform::Vec2 PORTRAIT{360, 1180};

    std::vector<std::string> notes;
    std::string picture = "profile_bot_01"; // Every opponent has it.
    // Read anew on each call, so a change takes effect at once.
    float counterRate = 0;
    // Any value below 0 means that none is running.
    int tutorial = -1; // The tutorial that runs, at its step 6.

    VersusGame()
    {
        // The ports keep a reference to this object, so it must stay where it is for as long as
        // they are in use.
        IGDataPort::Use(std::make_shared<Player>());
        PlayedGame::Set({.kind = PlayedGame::EKind::VERSUS});
        VersusPort::Use(std::make_shared<Room>(*this));
        VersusHudPort::Use(std::make_shared<Bars>(*this));
        TutorialPort::Use(std::make_shared<Lesson>(*this));
    }
    ~VersusGame()
    {
        // Takes the ports away before the fields they refer to are gone, and then clears the kind
        // of game for the next test.
        platform::Ports::Reset();
        PlayedGame::Set({});
    }

private:
    template <class Port>
    struct Noting : Port
    {
        explicit Noting(VersusGame& game) : versus(game) {}
        void Note(std::string_view text, const auto&... values)
        {
            // Fills the values into the text: "attack with {0}" and kind 3 give "attack with 3".
            versus.notes.push_back(platform::Format(text, values...));
        }
        VersusGame& versus;
    };
    struct Player : IGDataPort
    {
        bool IsVersusPlaying() const override { return true; }
    };
    struct Room : Noting<VersusPort>
    {
        using Noting::Noting;
        void RoyalAttack(int, uint8_t kind) override { Note("attack with {0}", kind); }
        void SendAttackMessage(const Attack& attack) override
        {
            // The note tells an answer to an attack from an attack of one's own, and names the
            // target.
            Note(attack.isCounter ? "counter {0}" : "send {0}", attack.targetId);
        }
        float RoyalCounterRate() const override { return versus.counterRate; }
        void ClearAttackTargets(const std::string&) override { Note("aim at nobody"); }
        void ToggleAttackTarget(const std::string& id) override { Note("aim at {0}", id); }
        std::optional<ProfileData> TryGetProfileData(const std::string& id) const override
        {
            // Any id is known here, and it serves as the name too, so a lookup never fails.
            return ProfileData{.id = id, .name = id, .imageUrl = versus.picture};
        }
        float RoyalBombInitialTime(int) const override { return 6; }
        int RoyalBombBonusTime() const override { return 3; }
    };
    struct Bars : Noting<VersusHudPort>
    {
        using Noting::Noting;
        platform::Vec2 MePos() const override { return PORTRAIT; }
        void PlayMeEffect(EEffectMeType effect) override
        {
            // Every effect other than the healing one is noted as "hurt".
            Note(effect == EEffectMeType::MeContainer_Heal ? "healed" : "hurt");
        }
    };
    struct Lesson : Noting<TutorialPort>
    {
        using Noting::Noting;
        bool IsPlayingTutorial() const override { return versus.tutorial >= 0; }
        int CurrentTutorialID() const override { return versus.tutorial; }
        void IncreaseCnt() override { Note("step done"); }
    };
};
}
