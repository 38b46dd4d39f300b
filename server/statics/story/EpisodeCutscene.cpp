/*
 * Tells whether a story scene is due at a stage. One user flag holds the stage up to which scenes
 * count as seen, and both checks measure the table's scenes against it.
 */
#include "server/statics/story/EpisodeCutscene.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "server/model/ServerModel.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/Statics.h"

namespace game::ServerStatics
{
namespace
{
int SeenUpTo()
{
    return QelExtensionMethod::ToInt(
        ServerModel::Instance().GetUserFlag(EUserFlag::USER_SHOW_CUTSCENE_STAGE));
}
}

EpisodeCutscene::EFace EpisodeCutscene::pFace() const
{
    // The column may hold a face's name or its number; the number is read only if no name matches.
    return platform::EnumValue<EFace>(face).value_or(static_cast<EFace>(QelExtensionMethod::ToInt(face)));
}

std::vector<EpisodeCutscene::Condition> EpisodeCutscene::GetConditions()
{
    std::vector<Condition> conditions;
    for (const auto& row : Statics::Instance().episode_cutscene)
        QelCollectionExtension::TryAdd(conditions, {row->stage_num, static_cast<ECutsceneType>(row->type)});
    return conditions;
}

int EpisodeCutscene::FindUnseen(int stage)
{
    int first = -1;
    for (const auto& [scene, type] : GetConditions())
    {
        // Rows may come in any order, so the lowest stage is kept: seen up to 10 and now at 30,
        // scenes at 25, 15 and 40 give 15.
        if (scene > SeenUpTo() && scene <= stage && (first == -1 || scene < first))
            first = scene;
    }
    return first;
}

bool EpisodeCutscene::CheckCutsceneCondition(int stage, ECutsceneType type)
{
    if (SeenUpTo() >= stage)
        return false;
    // None as the wanted type accepts a scene of any type.
    return std::ranges::any_of(
        GetConditions(), [&](const Condition& scene)
        { return scene.first == stage && (type == ECutsceneType::None || scene.second == type); });
}
}
