/*
 * Opens one stage directly. The tables come first, because the stage's number is checked against
 * them; then the native extension is started, missing bundles are copied, autoplay is set going if
 * asked for, and the puzzle scene opens last.
 */
#include "app/program/StageAlone.h"

#include "app/program/Options.h"
#include "assets/bundles/BuildBundles.h"
#include "devtools/testgame/TestGame.h"
#include "framework/core/settings/EScene.h"
#include "native/DevicePlatform.h"
#include "native/MorvelantNativeExtension.h"
#include "native/NativeSettings.h"
#include "puzzle/autoplay/IGAPController.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"

namespace game
{
void OpenStageAlone(const Options& options)
{
    PackagedStatics::Load(options.TextLanguage());
    // 0 and negative numbers become 1.
    const int stage = std::max(options.stage, 1);
    // The count comes from the tables just loaded. With 50 stages, 50 passes and 51 throws.
    if (stage > Statics::Instance().GetStageCount())
        throw std::invalid_argument("there is no stage " + std::to_string(stage));

    MorvelantNativeExtension::Instance().Initialize([](bool) {}, NativeSettings::Instance().mainActivity,
                                                    DevicePlatform());
    BuildBundles::CopyMissingNow(); // in no time of the game's, so that a picture can be taken again
    if (options.autoPlay)
    {
        IGAPController::it().Reset();
        IGAPController::it().SetHand(options.hand);
        IGAPController::it().RunAutoPlay();
    }
    TestScene::TestGame::Open(EScene::MATCH3_PUZZLE_SCENE, stage);
}
}
