#pragma once

#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Files.h"
#include "tests/framework/FloorsAbove.h"
#include "tests/platform/ui/Player.h"

#include <cstdlib>
#include <filesystem>

// A popup whose hooks are set by the test.
class HookedPopup : public game::QelPopup
{
public:
    bool isFollowed = false;
    bool IsFollowed() const override { return isFollowed; }
    std::function<void()> prevOpen, postOpen, prevClose, postClose;

    void PrevOpen() override { Call(prevOpen); }
    void PostOpen() override { Call(postOpen); }
    void PrevClose() override { Call(prevClose); }
    void PostClose() override { Call(postClose); }

private:
    static void Call(const std::function<void()>& hook)
    {
        if (hook)
            hook();
    }
};
class DimmedPopup final : public HookedPopup
{
};
class PlainPopup final : public HookedPopup
{
};
// Opens in a later frame.
class LatePopup final : public HookedPopup
{
};
class XPromoOverlay final : public game::QELBehaviour, public game::IXPromoPopup
{
public:
    int shows = 0;
    void SetInfo() override { ++shows; }
};

// A world with the game's popups and some kinds of the test's own. Sounds are written down.
class PopupStage : public Player
{
protected:
    static void SetUpTestSuite()
    {
        namespace fs = std::filesystem;
        before = std::getenv("RESOURCES");
        folder = testing::TempDir() + "popup-stage";
        fs::remove_all(folder);
        fs::create_directories(folder);
        for (const auto& entry : fs::directory_iterator(before))
            fs::create_symlink(entry.path(), fs::path(folder) / entry.path().filename());
        for (const char* popup : {"DimmedPopup", "LatePopup", "PlainPopup _isDimmed=\"false\""})
        {
            const std::string text(popup);
            platform::Files::Write(folder + "/Test/" + text.substr(0, text.find(' ')) + ".xml",
                                   "<Template src=\"Prefab/Popup/PopupFrame\"><" + text + "/></Template>");
        }
        platform::Files::Write(folder + "/Popup_CrossPromotion.xml",
                               "<XPromoOverlay><Canvas/></XPromoOverlay>");
        setenv("RESOURCES", folder.c_str(), 1);
    }
    static void TearDownTestSuite()
    {
        setenv("RESOURCES", before.c_str(), 1);
        std::filesystem::remove_all(folder);
    }

    PopupStage()
    {
        above.playSound = [this](std::string_view clip, std::string_view) { sounds.emplace_back(clip); };
        popups.Initialize();
    }

    // Opens it without clip and gives it; `name` is told to `log` when it has closed.
    template <class T = DimmedPopup>
    T& Open(const std::string& name = {}, game::HashtablePtr param = {}, bool animated = false)
    {
        T* opened = nullptr;
        popups.Show<T>([&](T& popup) { opened = &popup; },
                       [this, name](const game::HashtablePtr&) { log.push_back(name); }, param, animated);
        return *opened;
    }
    int DimmerOrder() const
    {
        return popups.dimmedCanvas->GetObject().IsActive() ? popups.dimmedCanvas->sorting.order : 0;
    }

    game::PopupManager& popups = game::PopupManager::Instance();
    std::vector<std::string> log;
    game::FloorsAbove above;
    std::vector<std::string> sounds;

private:
    static inline std::string before;
    static inline std::string folder;
};
