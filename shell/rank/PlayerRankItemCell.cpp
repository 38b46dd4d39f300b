/*
 * Fills one row of a ranking from a RankLine: place, guild, profile, stage or score, league and
 * medal. ResetData sets both the present and the absent case, since PlayerRankScrollView fills its
 * cells anew through ResetItem and an earlier line may have left its marks. ShowGuild keeps the
 * guild's id for OnClickBTN, which hands it to the listener.
 */
#include "shell/rank/PlayerRankItemCell.h"

#include "account/profile/FamilyHelper.h"
#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "shell/rank/RankPlace.h"

namespace game
{
FIELDS(PlayerRankItemCell, IMG_Background, IMG_RankRibbon, IMG_FamilyBadge, IMG_StageBG, IMG_Medal,
       IMG_TopLeagueBG, TXT_Rank, TXT_Family, TXT_StageValue, TXT_TopLeagueScore, BTN_FamilyInfo, Line,
       _profile, _profileName, _rankRibbonSprites, _bgSprites, _stageBgSprites, OnClickBTN)

namespace
{
constexpr float NAME_ABOVE_GUILD = 12;
constexpr float NAME_ALONE = 3;

// An empty sprite hides the whole object, so that no blank picture stays in the row.
void ShowIfAny(platform::Picture& picture, const platform::Sprite& sprite)
{
    picture.sprite = sprite;
    picture.GetObject().SetActive(sprite != platform::Sprite());
}
}

void PlayerRankItemCell::ResetData(const RankLine& line)
{
    RankPlace::Show(line.place, *TXT_Rank, *IMG_RankRibbon, _rankRibbonSprites);
    ShowGuild(line.guild);
    _profile->SetUI(line.profile);
    _profileName->SetUI(line.profile);
    IMG_Background->sprite = _bgSprites.at(line.isMine ? 1 : 0);
    IMG_StageBG->sprite = _stageBgSprites.at(line.isMine ? 1 : 0);
    TXT_StageValue->text = line.value;
    IMG_TopLeagueBG->SetActive(!line.league.empty());
    TXT_TopLeagueScore->text = line.league;
    ShowIfAny(*IMG_Medal, line.medal);
}

void PlayerRankItemCell::ShowGuild(const std::optional<RankLine::Guild>& guild)
{
    // A guild with the default name "-" gets no line of its own, and the player's name then sits
    // at 3 instead of 12. Its button stays active all the same.
    const bool isNamed = guild && guild->name != RankLine::Guild().name;
    BTN_FamilyInfo->SetActive(guild.has_value());
    Line->SetActive(isNamed);
    platform::UiRect& name = platform::UiRect::On(_profileName->GetObject());
    name.SetAnchoredPosition({name.AnchoredPosition().x, isNamed ? NAME_ABOVE_GUILD : NAME_ALONE});
    _faimlyInfoID = guild ? guild->id : "";
    if (!guild)
        return;
    TXT_Family->text = guild->name;
    // A badge covers the template's plain shield.
    ShowIfAny(*IMG_FamilyBadge, FamilyHelper::GetBadgeSprite(guild->badge));
}

void PlayerRankItemCell::OnClickBTN()
{
    // The scroll view sets the listener on the rows of its list; without one, a tap does nothing.
    // An empty id goes out with a null row, which makes Select hide the floating button.
    if (OnClickFamilyName)
        OnClickFamilyName(_faimlyInfoID, _faimlyInfoID.empty() ? nullptr : &rectTransfrom());
}
}
