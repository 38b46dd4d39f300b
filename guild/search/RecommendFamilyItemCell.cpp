/*
 * Fills one row of a guild list from a guild's record and opens that guild's popup on a click. The
 * click handler is set up once on creation, while ResetData exchanges the record that it reads, so
 * a click concerns the guild that the cell shows at that moment.
 */
#include "guild/search/RecommendFamilyItemCell.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "guild/members/PopupFamilyInfo.h"
#include "guild/model/FamilyHelper.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/guild/FamilyInfo.h"

namespace game
{
using ServerDatas::FamilyInfo;

FIELDS(RecommendFamilyItemCell, TXT_Name, TXT_Desc, TXT_MemberCnt, IMG_Badge, IMG_Lock, BTN_Join)

namespace
{
// As much of its introduction as fits into one line.
std::string FirstWords(std::string introduction)
{
    constexpr int LENGTH = 28;
    // Done before the text is shortened, since a line break among the first characters would
    // otherwise survive and split the single line.
    std::ranges::replace(introduction, '\n', ' ');
    return QelExtensionMethod::ToShortStr(introduction, LENGTH, "...");
}
}

void RecommendFamilyItemCell::OnCreated()
{
    QELVerticalTableViewCell::OnCreated();
    BTN_Join->Clicks().Subscribe(*this,
                                 [this](platform::Button*)
                                 {
                                     // Until the first ResetData there is no record, and a click
                                     // does nothing.
                                     if (_familyInfoData)
                                         PopupFamilyInfo::ShowOther(*this, _familyInfoData->id());
                                 });
}

void RecommendFamilyItemCell::ResetData(const ServerDatas::RecordPtr<FamilyInfo>& inFamilyInfo)
{
    _familyInfoData = inFamilyInfo;
    // Dereferenced at once, so callers must pass a record that isn't null.
    const FamilyInfo& guild = *inFamilyInfo;
    // A guild without a name gets a translated placeholder, so that its row doesn't look blank.
    TXT_Name->text = QelExtensionMethod::IsNullOrEmpty(guild.name())
                         ? ProjectExtensions::Locale("FAMILY_UNKNOWN")
                         : guild.name();
    TXT_Desc->text = FirstWords(guild.desc());
    TXT_MemberCnt->text = platform::Format("{0}/{1}", guild.CurrentMemberCount(), guild.MaxMemberCount());
    // The record holds the badge as text, while the sprite is looked up by number.
    IMG_Badge->sprite = FamilyHelper::GetBadgeSprite(QelExtensionMethod::ToInt(guild.badge()));
    IMG_Lock->SetActive(guild.JoinType() == FamilyInfo::EFamilyJoinType::PRIVATE);
}
}
