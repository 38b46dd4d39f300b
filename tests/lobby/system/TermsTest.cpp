/*
 * Checks that PopupOpenPackage outlives a click on BTN_Warring when settings_info has no entries.
 */
#include "events/packages/PopupOpenPackage.h"
#include "platform/ui/Button.h"
#include "tests/lobby/InLobby.h"

namespace game
{
namespace
{
using TermsTest = InLobby;

// The tables may have none for the version that he plays.
TEST_F(TermsTest, AnOfferWithoutAnAddressForItsTermsStaysOpen)
{
    Statics::Instance().settings_info.Clear();
    PopupManager& popups = PopupManager::Instance();
    popups.Show<PopupOpenPackage>();
    Frames(60);
    ASSERT_TRUE(popups.Has(typeid(PopupOpenPackage)));
    popups.GetPopup<PopupOpenPackage>()
        ->GetObject()
        .FindBelow("BTN_Warring")
        ->Get<platform::Button>()
        ->Click();
    // The wait matters: a popup that closes over several frames would still be there right after
    // the click.
    Frames(60);
    EXPECT_TRUE(popups.Has(typeid(PopupOpenPackage)));
}
}
}
