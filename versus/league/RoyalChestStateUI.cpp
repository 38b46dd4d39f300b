/*
 * Holds a chest's progress as two texts and turns them into numbers only to judge whether one more
 * match is enough; new data reaches the label when RoyalCntIncrease is called.
 */
#include "versus/league/RoyalChestStateUI.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
using QelExtensionMethod::IsNullOrEmpty;
using QelExtensionMethod::ToInt;

FIELDS(RoyalChestStateUI, TXT_ChestCnt)

void RoyalChestStateUI::SetData(const std::string& inCnt, const std::string& inMaxCnt)
{
    strCnt = inCnt;
    strMaxCnt = inMaxCnt;
}

bool RoyalChestStateUI::IsDefault() const
{
    return IsNullOrEmpty(strCnt) || IsNullOrEmpty(strMaxCnt);
}

bool RoyalChestStateUI::CheckOpenBox() const
{
    // With 4 of 5 the difference is 1, so this is true; at 3 of 5 it is false.
    return !IsDefault() && ToInt(strMaxCnt) - ToInt(strCnt) < 2;
}

void RoyalChestStateUI::RoyalCntIncrease()
{
    TXT_ChestCnt->text = strCnt + " / " + strMaxCnt;
}
}
