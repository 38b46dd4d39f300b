/*
 * Looks up fixed paths in the home page, the bottom bar and the popup before a stage, all in an
 * opened lobby. ExpectParts takes a root and two lists: parts only have to exist, while for
 * buttons GetInChildren must also find a Button.
 */
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/StageButton.h"
#include "lobby/stage/start/PopupGameStart.h"
#include "platform/ui/Button.h"
#include "shell/bars/BottomUI.h"
#include "tests/lobby/InLobby.h"

namespace game
{
namespace
{
// Tutorials find what they point at by its path, so a template must not move or respell these.
class TutorialPathsTest : public InLobby
{
protected:
    using Paths = std::initializer_list<std::string_view>;

    // The copy that a tutorial makes of a button has to work by itself.
    static void ExpectParts(const platform::Object* root, Paths parts, Paths buttons = {})
    {
        // A wrong path to the root itself gives null and ends the check here, before anything is
        // looked up in it.
        ASSERT_TRUE(root);
        for (const std::string_view path : parts)
            EXPECT_TRUE(root->Find(path)) << path;
        for (const std::string_view path : buttons)
            EXPECT_TRUE(root->Find(path) && root->Find(path)->GetInChildren<platform::Button>()) << path;
    }
};

TEST_F(TutorialPathsTest, LeadThroughTheHomePageAndTheBottomBar)
{
    Open();
    ExpectParts(&Lobby().PageHome->GetObject(), {"Fragmnet_UI/BTN_Stage/ButtonArea"},
                {"Fragmnet_UI/BTN_Stage", "Fragmnet_UI/SideUIContainer/LeftContainer/Chest_Star"});
    ExpectParts(
        Lobby().BottomUI->GetObject().Find("LobbyButtons/GameObject"),
        {"BlitzButton/root/root2/IMG/IMG_off/IMG_RightLine", "FamButtom/root/root2/IMG/IMG_off/IMG_LeftLine"},
        {"BlitzButton/root/root2/IMG/IMG_off", "FamButtom/root/root2/IMG/IMG_off"});
}

TEST_F(TutorialPathsTest, LeadThroughThePopupBeforeAStage)
{
    Open();
    Lobby().PageHome->stageButton().OnStageButton();
    const auto* popup = PopupManager::Instance().GetPopup<PopupGameStart>();
    // The null check comes first, as the wait reads the popup. Its parts are looked up only once
    // it is ready.
    ASSERT_TRUE(popup && Await([&] { return popup->IsReady(); }));
    ExpectParts(&popup->GetObject(), {}, {"Background/BG/BTN_MainStart"});
    // The slots of items differ only in the number that ends their path.
    for (const char* slot : {"0", "1", "2"})
    {
        ExpectParts(popup->GetObject().Find(std::string("Background/BG/OBJ_Item/OBJ_ItemElement_") + slot),
                    {"BG/BTN_Select/IMG_itemLock"}, {"BG/BTN_Select"});
    }
}
}
}
