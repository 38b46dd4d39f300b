#pragma once

#include "shell/ports/SceneSwitchPort.h"
#include "tests/server/ModelFixture.h"
#include "versus/match/BlitzManager.h"
#include "versus/ports/BarsPort.h"

namespace game
{
// The player is 7, called Me. The test speaks for the room.
class MatchFixture : public ModelFixture
{
protected:
    using EState = WSBlitzGameData::UserData::EState;
    static constexpr int64_t START = 1'000'000;

    struct User
    {
        std::string id;
        int64_t endTm = START + 65'000;
        EState state = EState::playing;
    };

    // What the bars around the board have been asked to tell.
    struct Bars final : BarsPort
    {
        void ShowPlayersLeft(int count) override { playersLeft.push_back(count); }
        void TellAttack(const std::string& attackerId) override { attackers.push_back(attackerId); }

        std::vector<int> playersLeft;
        std::vector<std::string> attackers;
    };

    MatchFixture()
    {
        BarsPort::Use(bars);
        FillModel("user_info: {id: 7}, adventure_user_profile: {nickname: Me}");
    }

    // A tick of the running game, so many milliseconds after its start.
    void Run(const std::vector<User>& users, int64_t played = 0)
    {
        WSBlitzGameData game(WSBlitzGameData::TYPE_MESSAGE_RUNNING, 0, START + played, "room", "body");
        for (const User& user : users)
            game.AddUser(
                std::make_shared<WSBlitzGameData::UserData>(user.id, 1, 0, user.state, 0, user.endTm));
        match.OnShout(match.CurrentTopic().Topic, game);
    }
    std::string Places() const
    {
        std::string text;
        for (const RankingDataPtr& row : match.RankList())
            text += row->UserId + " ";
        return text;
    }

    const std::shared_ptr<Bars> bars = std::make_shared<Bars>();
    BlitzManager& match = BlitzManager::Instance();
};
}
