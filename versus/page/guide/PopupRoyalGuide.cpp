/*
 * Gives PictureGuide what it needs to show this guide: the pages, the tabs with the page each
 * leads to, the looks of a tab and the page number.
 */
#include "versus/page/guide/PopupRoyalGuide.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "versus/page/guide/GuideRoyalImageItem.h"

namespace game
{
FIELDS(PopupRoyalGuide, BTN_Royal, BTN_Time, BTN_Attack, TXT_PageNum, SPR_Button)
TEMPLATE(PopupRoyalGuide, "Prefab/Popup/PopupRoyalGuide/PopupRoyalGuide")

void PopupRoyalGuide::AddPage(platform::Object& content, int number)
{
    platform::Instantiate<GuideRoyalImageItem>(&content).SetUI(number);
}

std::vector<PictureGuide::Tab> PopupRoyalGuide::Tabs() const
{
    // Tabs count pages from 0, while SetUI's numbers begin at 1: 5 for attacks means page 6, where
    // the attack lessons begin.
    return {{BTN_Royal->GetObject(), ROYAL_PAGE_NUMBER},
            {BTN_Time->GetObject(), TIME_PAGE_NUMBER},
            {BTN_Attack->GetObject(), ATTACK_PAGE_NAMBER}};
}

void PopupRoyalGuide::ShowTab(const Tab& tab, bool isSelected)
{
    tab.button.Find("On")->SetActive(isSelected);
    tab.button.Find("Off")->SetActive(!isSelected);
}

void PopupRoyalGuide::ShowNumber(const std::string& text)
{
    TXT_PageNum->text = text;
}
}
