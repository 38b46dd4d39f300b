#include "events/league/PopupOpenTopLeague.h"
#include "events/league/PopupTopLeague.h"
#include "events/league/TopLeagueHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "server/api/calls/Unseen.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class TopLeagueInLobby final : public LobbyFeature
{
    bool ShowsIcon() override
    {
        int64_t season = 0;
        return TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID) ||
               TopLeagueHelper::IsNeedUIReward(season);
    }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID) && !TopLeagueHelper::IsEndTopLeague())
            LoadStages([done = answers.Expect()](bool success)
                       { done(success && TopLeagueHelper::IsSeasonNoted()); });
        int64_t season = 0;
        if (TopLeagueHelper::IsNeedUIReward(season) && !PopupTopLeague::HasFinalGroup(season))
            PopupTopLeague::LoadGroup(season, request::Unseen(answers.Expect()));
    }
    bool Misses() const override
    {
        int64_t season = 0;
        return TopLeagueHelper::IsNeedUIReward(season) && !PopupTopLeague::HasFinalGroup(season);
    }
    std::optional<PlayedGame> OfferedGame() override;

    static void LoadStages(const request::Callback& loaded);
};

// The player's place, the map on which it lies, and the next one if he has passed that.
void TopLeagueInLobby::LoadStages(const request::Callback& loaded)
{
    const auto hasMap = [loaded](bool success)
    {
        if (success)
            TopLeagueHelper::CheckTopLeagueMapData(loaded);
        else
            loaded(false);
    };
    const auto hasPlace = [loaded, hasMap](bool success)
    {
        if (success)
            TopLeagueHelper::InitTopLeagueMapData(hasMap);
        else
            loaded(false);
    };
    TopLeagueHelper::InitTopLeagueData(hasPlace);
}

// Offers a stage only if the league's map has come, and the league has not ended meanwhile.
std::optional<PlayedGame> TopLeagueInLobby::OfferedGame()
{
    if (!TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID) || !TopLeagueHelper::HasPlayStage())
        return {};
    return PlayedGame{.kind = PlayedGame::EKind::LEAGUE,
                      .stage = TopLeagueHelper::GetPlayStage(),
                      .season = TopLeagueHelper::Season(),
                      .mapNumber = TopLeagueHelper::GetPlayMapNumber()};
}

JOINS_LOBBY(TopLeagueInLobby,
            {.icon = ESideUIType::TOPLEAGUE, .iconPath = "Prefab/MainUI/Side/OfferTopLeague"})

// Each season greets once, when its first stage waits behind the button.
class NewSeason final : public Due
{
    static constexpr Setting<int64_t> SEEN{"SHOW_TOP_LEAGUE_OPEN"};

    bool IsDue() const override
    {
        return TopLeagueHelper::IsPlayAble() && !TopLeagueHelper::IsEndTopLeague() &&
               UserConfig::Instance().Find(SEEN) != TopLeagueHelper::Season();
    }
    Routine Co_Show() override
    {
        UserConfig::Instance().SetKey(SEEN, TopLeagueHelper::Season());
        return Co_Open<PopupOpenTopLeague>();
    }
};

IS_DUE(NewSeason, {.page = EPageType::HOME, .order = 20})

// When he has seen to whatever else greets him, the league's popup pays him. Without his group's places it
// can't.
class RewardOfSeason final : public Due
{
    bool IsDue() const override
    {
        int64_t season = 0;
        return TopLeagueHelper::IsNeedUIReward(season) && PopupTopLeague::HasFinalGroup(season);
    }
    Routine Co_Show() override { return Co_Open<PopupTopLeague>(); }
};

IS_DUE(RewardOfSeason, {.page = EPageType::HOME, .order = 300})
}
}
