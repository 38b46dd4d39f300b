/*
 * Supplies what PictureGuide leaves to its heirs: the pages, the tabs with the pages they lead to,
 * and the look of a tab and of the page number.
 */
#include "tutorial/popups/PopupImageGuide.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "tutorial/popups/GuideImageItem.h"

namespace game
{
FIELDS(PopupImageGuide, OBJ_L_Tab, OBJ_M_Tab, OBJ_R_Tab, TXT_Number, _arrowSprite)
TEMPLATE(PopupImageGuide, "Prefab/Popup/PopupImageGuide/PopupImageGuide")

void PopupImageGuide::AddPage(platform::Object& content, int number)
{
    platform::Instantiate<GuideImageItem>(&content).SetUI(number);
}

std::vector<PictureGuide::Tab> PopupImageGuide::Tabs() const
{
    // The numbers count pages from 0, so 4 is the fifth, whereas AddPage and SetUI count from 1.
    return {
        {*OBJ_L_Tab->Find("Button"), 0}, {*OBJ_M_Tab->Find("Button"), 1}, {*OBJ_R_Tab->Find("Button"), 4}};
}

void PopupImageGuide::ShowTab(const Tab& tab, bool isSelected)
{
    // The Tab holds the button, and the picture and both texts belong to the object above it.
    const platform::Object& root = *tab.button.Parent();
    root.Get<platform::Picture>()->SetAlpha(isSelected ? 1 : 0);
    root.Find("Text")->SetActive(isSelected);
    root.Find("TextDim")->SetActive(!isSelected);
}

void PopupImageGuide::ShowNumber(const std::string& text)
{
    TXT_Number->text = text;
}
}
