/*
 * Opens the same picture popup in two ways: as tutorial row 13, after a short wait, and on a call
 * through GuildGuidePort.
 */
#include "framework/ui/popups/PopupManager.h"
#include "guild/ports/GuildGuidePort.h"
#include "tutorial/popups/PopupImageGuide.h"
#include "tutorial/script/TutorialScripts.h"

namespace game
{
namespace
{
class GuildGuide final : public TutorialScript
{
    Routine Co_Play() override
    {
        co_await platform::Seconds(0.3f);
        Step(0);
        // The routine ends here and doesn't wait for the popup to close.
        PopupManager::Instance().ShowUnlessOpen<PopupImageGuide>();
    }
};

class GuildGuidePictures final : public GuildGuidePort
{
    void Show() override { PopupManager::Instance().ShowUnlessOpen<PopupImageGuide>(); }
};
}

TUTORIAL_SCRIPT(13, GuildGuide)
ANSWERS(GuildGuidePort, GuildGuidePictures)
}
