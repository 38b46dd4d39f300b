/*
 * Loads the pictures and the skeleton of an episode from its asset bundle. Art whose name is the
 * episode's image name plus a suffix goes through LoadPart, which first settles which episode is
 * meant. The ingame picture has a column of its own for its name and goes straight to Load, where
 * both paths end.
 */
#include "assets/bundles/AssetBundleManager.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "server/statics/story/Episode.h"

namespace game::ServerStatics
{
using platform::Format;
using Skeleton = std::shared_ptr<const platform::SkeletonData>;

namespace
{
template <class Asset>
Asset Load(const Episode& episode, std::string_view name, std::string_view extension)
{
    // Ten ids share a bundle: 1 to 10 give 1, and 11 gives 2. Folder and bundle path must use the
    // same index, or the asset is sought in the wrong place.
    const int index = Episode::GetEpisodeBundleIndex(episode.id);
    const std::string bundle = Episode::GetEpisodeBundlePath(episode);
    const std::string folder =
        Format("Assets/AddressableResources/Episode{0}/{1}", index, episode.episode_img);
    return AssetBundleManager::Instance().LoadResource<Asset>(bundle, folder, name, extension);
}

template <class Asset>
Asset LoadPart(RowPtr<Episode> episode, int stage, const char* suffix, std::string_view extension)
{
    // A given row wins over the stage. A negative stage without a row yields an empty asset; the
    // lookup itself would have taken it for stage 1.
    if (!episode && stage >= 0)
        episode = Episode::GetEpisodeByStage(stage);
    return episode ? Load<Asset>(*episode, episode->episode_img + suffix, extension) : Asset{};
}
}

std::string Episode::GetEpisodeBundlePath(const Episode& episode)
{
    // Episode 23 belongs to "episode3".
    return AssetbundleUrlExtension::GetCdnDataPath(Statics::Instance().assetbundle_url,
                                                   Format("episode{0}", GetEpisodeBundleIndex(episode.id)));
}

platform::Texture Episode::GetEpisodeBgImage(RowPtr<Episode> episode, int stage)
{
    return LoadPart<platform::Texture>(std::move(episode), stage, "_background", "png");
}

platform::Texture Episode::GetEpisodeCharacterImage(RowPtr<Episode> episode, int stage)
{
    return LoadPart<platform::Texture>(std::move(episode), stage, "_character", "png");
}

Skeleton Episode::GetEpisodeCharacterSk(RowPtr<Episode> episode, int stage)
{
    return LoadPart<Skeleton>(std::move(episode), stage, "_character_SkeletonData", "asset");
}

platform::Sprite Episode::GetEpisodeIngameImage(int stage)
{
    const auto episode = GetEpisodeByStage(stage);
    if (!episode || QelExtensionMethod::IsNullOrEmpty(episode->ingame_img))
        return {};
    return Load<platform::Sprite>(*episode, episode->ingame_img, "png");
}
}
