/*
 * Operates the form for founding a guild and the popup for choosing a badge through their buttons
 * and text fields, as a player would. The fixture builds the form from its prefab on a canvas of
 * its own. A test fills it in, presses a button, lets frames pass and then reads the toast, the
 * request sent or the value handed back.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "guild/form/PopupBadgeChange.h"
#include "guild/search/TabCreateController.h"
#include "platform/draw/Canvas.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/TextField.h"
#include "services/words/Checker.h"
#include "tests/lobby/InLobby.h"

namespace game
{
namespace
{
using platform::Object;
using ProjectExtensions::Locale;

void Press(const Object& root, std::string_view name)
{
    root.FindBelow(name)->Get<platform::Button>()->Click();
}

// The selectors share the button name After, so the search starts below the wanted choice and not
// at the root of the form.
void PressAfter(const Object& root, std::string_view choice)
{
    Press(*root.FindBelow(choice), "After");
}

class GuildFormTest : public InLobby
{
protected:
    GuildFormTest()
    {
        using namespace QelBannedWords;
        // The form checks names against the banned words, so the checker is set up before the form
        // exists.
        Checker::Instance().Init({.WordStyle = EWordStyle::GLOBAL});
        Object& canvas = Object::Create("Canvas");
        canvas.Add<platform::Canvas>();
        tab = &platform::Instantiate<TabCreateController>("Prefab/Guild/TabCreate", &canvas);
        Frames(2);
    }

    std::string ToastAfter(const std::string& name, const std::string& desc)
    {
        // Removes the toast of the previous attempt, which would otherwise be read as the result
        // of this one. An empty return value means that no toast appeared.
        PopupManager::Instance().Clear();
        tab->GetObject().FindBelow("_inputFamName")->Get<platform::TextField>()->text = name;
        tab->GetObject().FindBelow("_inputFamDec")->Get<platform::TextField>()->text = desc;
        Frames(2);
        Press(tab->GetObject(), "BTN_Create");
        Frames(2);
        const auto* toast = PopupManager::Instance().GetPopup<PopupNoticeText>();
        return toast ? std::string(toast->GetObject().GetInChildren<platform::Label>()->text) : "";
    }

    platform::Ref<TabCreateController> tab;
};

// The attempts follow the order of the checks: the name comes before the description, and a fault
// in the name is told even where the description is empty.
TEST_F(GuildFormTest, TheFirstFaultIsTold)
{
    // The last two numbers are the bounds that the Latin names below run into: "ab" falls short of
    // 3, and the 13 letters of "abcdefghijklm" exceed 12.
    const std::string nameLength = Locale("E_FAMILY_NAME_BANNED_1", 2, 8, 3, 12);
    const std::string descLength = Locale("E_FAMILY_INFO_BANNED_1", 1, 40, 2, 60);
    EXPECT_EQ(ToastAfter("", ""), nameLength);
    EXPECT_EQ(ToastAfter("ab", "Hoot"), nameLength);
    EXPECT_EQ(ToastAfter("abcdefghijklm", "Hoot"), nameLength);
    // Four letters would fit, yet this word is refused with the message about length.
    EXPECT_EQ(ToastAfter("None", "Hoot"), nameLength);
    EXPECT_EQ(ToastAfter("두 부엉이", ""), Locale("E_PROFILE_NAME_BANNED_1"));
    EXPECT_EQ(ToastAfter("운영자", ""), Locale("TOAST_TEXT_FAMILY_INVALID_NAME"));
    EXPECT_EQ(ToastAfter("Owls", "h"), descLength);
    EXPECT_EQ(ToastAfter("Owls", std::string(61, 'h')), descLength);
    // 41 letters pass the check for 2 to 60 but exceed the limit for founding, which has a toast
    // of its own.
    EXPECT_EQ(ToastAfter("Owls", std::string(41, 'h')), Locale("TOAST_TEXT_FAMILY_DESC_MAX"));
    const float height =
        PopupManager::Instance().topPopup()->GetObject().Find("Background")->WorldPosition().y;
    EXPECT_GT(height, 0);
    EXPECT_LT(height, 640);
    // None of the refused attempts reached the server.
    EXPECT_EQ(Sent(EServerMethod::FAMILYMANAGEMENT_FAMILY_CREATE), "");

    // One step forward in both selectors, which shows in the request as type=2 and
    // req_user_stage=10.
    PressAfter(tab->GetObject(), "Level");
    PressAfter(tab->GetObject(), "Type");
    EXPECT_EQ(ToastAfter("Owls\U0001F989", "Hoot"), "");
    const std::string sent = Sent(EServerMethod::FAMILYMANAGEMENT_FAMILY_CREATE);
    // The owl sign is dropped from the name without a toast. The spaces around the text make sure
    // that nothing is left of it.
    EXPECT_THAT(sent, testing::HasSubstr(" name=Owls desc=Hoot "));
    EXPECT_THAT(sent, testing::HasSubstr(" type=2 req_user_stage=10"));
}

TEST_F(GuildFormTest, TheChosenBadgeComesBackOnlyWhenConfirmed)
{
    std::optional<int> chosen;
    const auto choose = [&](int cell, std::string_view exit)
    {
        // Without the reset, the 5 of the first round would still be there in the second and hide
        // that leaving returns nothing.
        chosen.reset();
        PopupManager::Instance().Show<PopupBadgeChange>(
            {},
            [&](const HashtablePtr& result) { chosen = result->Read<int>(PopupBadgeChange::KEY_SELECTED); },
            QELCommon::Hash(PopupBadgeChange::KEY_USED, 2));
        Frames(60);
        const Object& popup = PopupManager::Instance().topPopup()->GetObject();
        // Restricted to the content area, so that the popup's other buttons don't shift the index.
        // Cells count from 0 and badges from 1, hence cell 4 is badge 5.
        const auto cells = popup.FindBelow("Content")->GetAllInChildren<platform::Button>();
        cells.at(cell)->Click();
        Press(popup, exit);
        Frames(60);
    };
    choose(4, "BTN_Done");
    EXPECT_EQ(chosen, 5);
    choose(4, "BTN_exit");
    EXPECT_EQ(chosen, std::nullopt);
}
}
}
