/*
 * Opens one scene of testers, or one stage if no scene is named. The request is checked first: the
 * scene is looked up, the tables are loaded and the stage is compared with them, so a wrong name
 * or number throws before the native extension is started and bundles are copied. That preparation
 * is left out for a scene whose needs aren't STAGES.
 */
#include "app/program/SceneAlone.h"

#include "app/program/Options.h"
#include "assets/bundles/BuildBundles.h"
#include "devtools/scenes/TestScenes.h"
#include "devtools/testgame/TestGame.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "native/DevicePlatform.h"
#include "native/MorvelantNativeExtension.h"
#include "native/NativeSettings.h"
#include "puzzle/autoplay/IGAPController.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"

namespace game
{
namespace
{
const TestScenes::Scene* FindScene(const Options& options)
{
    // Asked before the name is looked at, so a service build refuses a plain stage here as well.
    if (QelBuildSettings::IsService())
        throw std::invalid_argument("the build of the store has no scenes for testers");
    const TestScenes::Scene* scene = TestScenes::Find(options.scene);
    // An empty name that finds nothing is no error: null goes back, and the caller opens a stage
    // instead.
    if (!scene && !options.scene.empty())
        throw std::invalid_argument("there is no scene " + options.scene);
    return scene;
}

void PrepareStages(const Options& options)
{
    MorvelantNativeExtension::Instance().Initialize([](bool) {}, NativeSettings::Instance().mainActivity,
                                                    DevicePlatform());
    // This takes no time of the game's, so that the same picture can be taken again.
    BuildBundles::CopyMissingNow();
    if (!options.autoPlay)
        return;
    IGAPController::it().Reset();
    IGAPController::it().SetHand(options.hand);
    IGAPController::it().RunAutoPlay();
}
}

void OpenSceneAlone(const Options& options)
{
    const TestScenes::Scene* scene = FindScene(options);
    PackagedStatics::Load(options.TextLanguage());
    const int stage = std::max(options.stage, 1);
    if (stage > Statics::Instance().GetStageCount())
        throw std::invalid_argument("there is no stage " + std::to_string(stage));

    if (!scene || scene->needs == TestScenes::ENeeds::STAGES)
        PrepareStages(options);
    // A scene gets the number as it was given, 0 included, and not the one raised to 1.
    if (scene)
        scene->open(options.stage);
    else
        TestScene::TestGame::Open(EScene::MATCH3_PUZZLE_SCENE, stage);
}
}
