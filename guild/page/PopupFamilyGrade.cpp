/*
 * Fills the popup of guild levels from the stored guild record whenever it is about to open,
 * without a request to the server.
 */
#include "guild/page/PopupFamilyGrade.h"

#include "framework/ui/controls/Gauge.h"
#include "guild/page/FamilyGradeScrollView.h"
#include "guild/page/GuildLevel.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"

namespace game
{
FIELDS(PopupFamilyGrade, TXT_MainGrade, TXT_Exp, GaugeExp, _scrollView)
TEMPLATE(PopupFamilyGrade, "Prefab/Popup/DevFamily/PopupFamilyGrade")

void PopupFamilyGrade::PrevOpen()
{
    QelPopup::PrevOpen();
    TXT_MainGrade->text = std::to_string(ServerModel::Instance().family_info()->Level());
    // This reads the same record as the line above, so the level and the gauge agree.
    ShowGuildExp(*GaugeExp, *TXT_Exp);
    _scrollView->Reset();
}
}
