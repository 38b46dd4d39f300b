/*
 * Fills each row of the guide with the points and the three badges of one band of grades. The
 * bands follow each other without gaps from grade 1, so a row's place alone decides which grades
 * it shows.
 */
#include "versus/league/grades/PopupRoyalGradeGuide.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/rankings/RoyalRankingInfo.h"
#include "server/statics/versus/RoyalGrade.h"

namespace game
{
using platform::Format;
using ServerDatas::RoyalRankingInfo;
using ServerStatics::RoyalGrade;

FIELDS(PopupRoyalGradeGuide, OBJ_Grade)
TEMPLATE(PopupRoyalGradeGuide, "Prefab/Popup/PopupRoyalGuide/PopupRoyalGradeGuide")

namespace
{
constexpr int GRADES_OF_BAND = 3;

std::string PointsOfBand(int lowest, bool isOpenEnded)
{
    const auto low = RoyalGrade::GetGrade(lowest);
    const auto high = RoyalGrade::GetGrade(lowest + GRADES_OF_BAND - 1);
    // Both ends must be in the table, even for the open-ended band, which prints only its lower
    // one.
    if (!low || !high)
        return "-";
    return isOpenEnded ? Format("{0}~", low->point_min) : Format("{0}~{1}", low->point_min, high->point_max);
}
}

void PopupRoyalGradeGuide::PrevOpen()
{
    QelPopup::PrevOpen();
    Init();
}

void PopupRoyalGradeGuide::Init()
{
    for (size_t band = 0; band < OBJ_Grade.size(); ++band)
    {
        const platform::Object& row = *OBJ_Grade[band];
        // Row 0 begins at grade 1, row 1 at 4 and row 5 at 16, each covering three grades.
        const int lowest = 1 + static_cast<int>(band) * GRADES_OF_BAND;
        // The last row has no upper limit, so its points read like "500~" and not "500~599".
        const bool hasWings = band + 1 == OBJ_Grade.size();
        row.Find("img_BG_L/Txt_Point")->Get<platform::Label>()->text = PointsOfBand(lowest, hasWings);
        for (int step = 0; step < GRADES_OF_BAND; ++step)
            row.Find(Format("img_BG_R/Img_Badge{0}", step + 1))->Get<platform::Picture>()->sprite =
                RoyalRankingInfo::GetRoyalIcon(lowest + step);
    }
}
}
