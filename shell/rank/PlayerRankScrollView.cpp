#include "shell/rank/PlayerRankScrollView.h"

#include "platform/scene/template/Fields.h"
#include "shell/ports/GuildCardPort.h"
#include "shell/rank/PlayerRankItemCell.h"
#include "shell/rank/RankTab.h"

namespace game
{
FIELDS(PlayerRankScrollView, BTN_FamilyInfo, onClickBtnFamilyInfo)

namespace
{
// Places of the button's left end.
constexpr float BUTTON_X = 90;    // Counted from the middle of its row, beside the name.
constexpr float FURTHEST_X = 110; // Counted from the middle of the list. Keeps all of it on the screen.
// Counted from the name on a card: above it, and on no other card.
constexpr platform::Vec3 ON_CARD{-134, 70};
}

void PlayerRankScrollView::OnCreated()
{
    QELVerticalTableView::OnCreated();
    Scrolls().Subscribe(*this, [this](platform::Vec2) { Init(); });
}

void PlayerRankScrollView::Init()
{
    BTN_FamilyInfo->SetActive(false);
    _rtsSelectedCell = nullptr;
    _familyInfoID.clear();
}

void PlayerRankScrollView::Reset(RankTab& page, int count)
{
    _page = &page;
    ShowFromStart(count);
}

void PlayerRankScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    auto& row = dynamic_cast<PlayerRankItemCell&>(cell);
    row.OnClickFamilyName = std::bind_front(&PlayerRankScrollView::OnClickFamilyName, this);
    row.ResetData(_page->LineAt(index));
}

void PlayerRankScrollView::OnClickFamilyName(const std::string& guildId, platform::UiRect* row)
{
    if (!Select(guildId, row))
        return;
    platform::Vec3 place = row->GetObject().WorldPosition() + platform::Vec3{BUTTON_X, -row->Height() / 2, 0};
    place.x = std::min(place.x, GetObject().WorldPosition().x + FURTHEST_X);
    BTN_FamilyInfo->SetWorldPosition(place);
}

void PlayerRankScrollView::OnClickNameOnCard(const std::string& guildId, platform::UiRect* name)
{
    if (Select(guildId, name))
        BTN_FamilyInfo->SetWorldPosition(name->GetObject().WorldPosition() + ON_CARD);
}

bool PlayerRankScrollView::Select(const std::string& guildId, platform::UiRect* cell)
{
    const bool isNew = !guildId.empty() && cell && cell != _rtsSelectedCell.Get();
    Init();
    if (!isNew)
        return false;
    _rtsSelectedCell = cell;
    _familyInfoID = guildId;
    BTN_FamilyInfo->SetActive(true);
    return true;
}

void PlayerRankScrollView::onClickBtnFamilyInfo()
{
    if (!_familyInfoID.empty())
        GuildCardPort::Current().Show(*this, _familyInfoID, [this] { Init(); });
}
}
