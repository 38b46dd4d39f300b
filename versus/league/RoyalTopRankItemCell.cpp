#include "versus/league/RoyalTopRankItemCell.h"

#include "account/profile/FamilyHelper.h"
#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "versus/league/PageRoyalRank.h"

namespace game
{
FIELDS(RoyalTopRankItemCell, _profile, _profileName, _textScore, _textFamily, _ImageFamilyBadge, _btnFamily,
       _medal)

void RoyalTopRankItemCell::OnCreated()
{
    QelUI::OnCreated();
    for (size_t entry = 0; entry < _btnFamily.size(); ++entry)
        _btnFamily[entry]->Clicks().Subscribe(*this, [this, entry](platform::Button*) { OnClickBTN(entry); });
}

void RoyalTopRankItemCell::ResetData(const std::vector<RankLine>& lines)
{
    // Sized here before Show writes to it by index, and emptied so that no id of the former
    // ranking remains.
    _faimlyInfoID.assign(_profile.size(), "");
    for (size_t entry = 0; entry < _profile.size(); ++entry)
    {
        const bool isTaken = entry < lines.size();
        _profile[entry]->GetObject().SetActive(isTaken);
        _profileName[entry]->GetObject().SetActive(isTaken);
        Show(entry, isTaken ? lines[entry] : RankLine{.value = "-"});
    }
}

void RoyalTopRankItemCell::Show(size_t entry, const RankLine& line)
{
    // A line without a place has no profile to show, so the photo and name keep what they had;
    // ResetData hides both on free places.
    if (line.place > 0)
    {
        _profile[entry]->SetUI(line.profile);
        _profileName[entry]->SetUI(line.profile);
    }
    // An empty guild stands in for none, which wipes the name, id and badge of whoever held this
    // place before.
    const RankLine::Guild guild = line.guild.value_or(RankLine::Guild{});
    _faimlyInfoID[entry] = guild.id;
    _textFamily[entry]->text = guild.name;
    const platform::Sprite badge = FamilyHelper::GetBadgeSprite(guild.badge);
    _ImageFamilyBadge[entry]->sprite = badge;
    _ImageFamilyBadge[entry]->GetObject().SetActive(badge != platform::Sprite());
    _textScore[entry]->text = line.value;
    // The medal follows the position and not the line: entry 0 gets "grade_top1", even when the
    // place is free.
    _medal[entry]->sprite = PageRoyalRank::GetRoyalIcon("grade_top" + std::to_string(entry + 1));
}

void RoyalTopRankItemCell::OnClickBTN(size_t entry)
{
    const std::string& id = _faimlyInfoID.at(entry);
    if (OnClickFamilyName)
        OnClickFamilyName(id, id.empty() ? nullptr : platform::UiRect::Of(_btnFamily[entry]->GetObject()));
}
}
