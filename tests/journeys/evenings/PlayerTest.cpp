/*
 * Tests the tools of the other journeys: the phone must complain about whatever the game asks for
 * in vain, and the player must refuse a tap that a person could not make. Both start from a
 * running game, as the requests need its world and its tables.
 */
#include "assets/bundles/AssetBundleManager.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/data/Files.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Template.h"
#include "platform/time/MainThread.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "tests/player/Journey.h"

namespace
{
using namespace game;
using namespace platform;
using testing::HasSubstr;
using ThePlayer = Journey;

// The sprite itself is dropped, for the complaint about it is all that counts.
void LoadFromBundle(std::string_view name)
{
    AssetBundleManager::Instance().LoadResource<Sprite>(
        ServerStatics::AssetbundleUrlExtension::GetCdnDataPath(Statics::Instance().assetbundle_url,
                                                               "episode1"),
        name);
}

TEST_F(ThePlayer, NoticesAllThatIsMissing)
{
    // Each name is both what is asked for and what the complaint has to mention. The lambdas
    // capture nothing, which lets them become plain function pointers.
    const std::pair<const char*, void (*)(const char*)> MISSING[]{
        {"Prefab/Nowhere", [](const char* name) { Instantiate(name); }},
        {"BoardTemplate", [](const char* name) { IGAssetBundleManager::it().Instantiate(name); }},
        {"UI/nowhere", [](const char* name) { Sprite::Load(name); }},
        {"board_sprite", [](const char* name) { IGAssetBundleManager::it().GetSprite(name); }},
        {"bundled_sprite", [](const char* name) { LoadFromBundle(name); }},
        {"dance", [](const char* name) { World::Current().FindBehaviour<Animator>()->Play(name); }},
        {"bow", [](const char* name) { World::Current().FindBehaviour<Skeleton>()->Play(name, false); }},
        {"sfx_unknown", [](const char* name) { SoundManager::Instance().Play(name, "sfx"); }},
        {"NO_KEY", [](const char* name) { ProjectExtensions::Locale(name); }},
    };
    player.StartAsGuestAt(5);
    for (const auto& [name, ask] : MISSING)
    {
        // The request runs on the game's main thread, so a frame has to pass before its complaint
        // can be looked for.
        MainThread::Post([name, ask] { ask(name); });
        phone.Frames(1);
        EXPECT_THAT(phone.TakeComplaints(), testing::Contains(HasSubstr(name)));
    }
}

TEST_F(ThePlayer, CannotTapWhatIsCoveredAndTellsWhatHeSawInstead)
{
    player.StartAsGuestAt(5).Tap("BTN_Setting").WaitForPopup("PopupSetting");
    // To be seen is not to be within reach. This makes sure that the tap fails because of the
    // popup and not because the button is absent.
    ASSERT_TRUE(player.Sees("BTN_Stage"));
    EXPECT_THAT([this] { player.Tap("BTN_Stage"); },
                testing::ThrowsMessage<std::runtime_error>(
                    testing::AllOf(HasSubstr("popup: PopupSetting"), HasSubstr("BTN_Coupon"))));
    // The picture lies beside the phone's home directory, not in it. A missing file reads as empty
    // text and fails the match.
    EXPECT_THAT(platform::Files::Read(phone.Home() + "-failure.png").value_or(""), HasSubstr("PNG"));
}
}
