// The pictures and films that explain the game.
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "tests/tour/Visitor.h"
#include "tutorial/popups/PopupImageGuide.h"
#include "tutorial/popups/PopupItemUnlock.h"
#include "tutorial/popups/PopupTutoVideo.h"

namespace tour
{
namespace
{
using namespace game;
using ProjectExtensions::Locale;
using QELCommon::Hash;

// The popup appears in two ways: given the name of one film, it shows that one alone; opened from
// the settings, it lets him leaf through them all.
void Films(Visitor& visitor)
{
    visitor.Arrive();
    visitor.LookBehindTheScenes("PopupTutoVideo", "alone", Hash(PopupTutoVideo::KEY_VIDEO_NAME, "01_MATCH"));
    visitor.player.Tap("BTN_Setting").Tap("BTN_GameGuide");
    visitor.LookAt("PopupTutoVideo", "1");
    // Film 1 has its picture already. The loop therefore starts at 2 and runs up to and including
    // the number of films, with one tap before each picture.
    for (size_t film = 2; film <= PopupTutoVideo::VideoName.size(); ++film)
    {
        visitor.player.Tap("BTN_Right");
        visitor.Look(std::to_string(film));
    }
}

void Guilds(Visitor& visitor)
{
    visitor.Arrive();
    // Shown directly, because LookBehindTheScenes would take the popup away after one picture, and
    // here its pages are turned.
    PopupManager::Instance().Show<PopupImageGuide>();
    visitor.LookAt("PopupImageGuide", "1");
    for (int page = 2; page <= PopupImageGuide::GUIDE_MAX_COUNT; ++page)
    {
        visitor.player.Tap("BTN_Right");
        visitor.Look(std::to_string(page));
    }
}

void NewItems(Visitor& visitor)
{
    visitor.Arrive();
    // `items` are further keys and values in turn, passed on to Hash as they come, so one lambda
    // serves one new item or two.
    const auto look = [&](const char* name, const std::string& text, auto... items)
    {
        visitor.LookBehindTheScenes("PopupItemUnlock", name, Hash(PopupItemUnlock::KEY_TEXT, text, items...));
    };
    // int{} turns the enumerator into a plain number, so that is what the hashtable gets.
    look("one", Locale("TUTO_ITEM_UNLOCK", Locale("OUTGAME_ITEM_3001")), PopupItemUnlock::KEY_ITEM1,
         int{PopupItemUnlock::PassiveItem_1});
    look("two", Locale("TUTO_ITEM_UNLOCK_2", Locale("INGAME_ITEM_4002"), Locale("INGAME_ITEM_4003")),
         PopupItemUnlock::KEY_ITEM1, int{PopupItemUnlock::ActiveItem_2}, PopupItemUnlock::KEY_ITEM2,
         int{PopupItemUnlock::ActiveItem_3});
}

const Stop FILMS("films", Films);
const Stop GUILDS("guild-guide", Guilds);
const Stop NEW_ITEMS("new-items", NewItems);
}
}
