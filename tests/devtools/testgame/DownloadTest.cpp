/*
 * Opens a stage while the tables list a bundle that the build lacks. The game must fetch it from
 * the test's server before play starts: no row is missing afterwards, Ranges() has a single entry,
 * and no popup asked for consent.
 */
#include "devtools/testgame/TestGame.h"
#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "server/statics/PackagedStatics.h"
#include "tests/assets/ContentTest.h"

namespace game::TestScene
{
namespace
{
using TestGameDownload = ContentTest;

TEST_F(TestGameDownload, ABundleThatTheBuildLacksIsFetchedUnaskedBeforeTheStage)
{
    PackagedStatics::Load(ELocaleCode::en);
    UseOwnServer();
    FillBundles("{id: 1, file_name: extra, path: \"bundles/extra\", cdn_version: 4, file_size: 1}");
    Serve(BundleOf("extra"));

    const TestGame& game = TestGame::Open(EScene::MATCH3_PUZZLE_SCENE, 1);
    ASSERT_TRUE(RunUntil([&] { return game.IsPlaying(); }));
    EXPECT_THAT(AssetBundleManager::MissingRows(), testing::IsEmpty());
    EXPECT_EQ(Ranges().size(), 1u);
    EXPECT_TRUE(PopupManager::Instance().hasNoPopup());
}
}
}
