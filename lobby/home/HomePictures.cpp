// The scene of the home page, and the photograph of it that lies behind a game.
#include "assets/bundles/AssetBundleManager.h"
#include "assets/sound/SoundManager.h"
#include "events/league/LeagueArt.h"
#include "events/league/TopLeagueHelper.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/rewards/ChestStarView.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/output/Screen.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/time/Time.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/game/IGMain.h"
#include "server/model/ServerModel.h"
#include "server/records/stages/StageInfo.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "server/statics/story/Episode.h"
#include "shell/due/Due.h"
#include "shell/pages/HorizontalScrollSnap.h"

namespace game
{
using platform::Object;
using platform::Ref;
using platform::Routine;
using platform::Sprite;
using platform::Texture;
using ServerStatics::Episode;
using TransformExtention::SetActive;
using Figure = std::shared_ptr<const platform::SkeletonData>;

// What Show needs for one look of the page, whether it comes from the league or from an episode.
struct PageAdventureManager::Scenery
{
    Texture background;
    Figure character;
    Texture stillCharacter{}; // Takes the place of one that moves.
};

namespace
{
// Plays the arrival when the player's current stage belongs to an episode that the page doesn't
// show yet.
struct NewPlace final : Due
{
    bool IsDue() const override { return Home().ShowsOldEpisode(); }
    Routine Co_Show() override { return Home().Co_ArriveAtNewPlace(); }

    static PageAdventureManager& Home() { return *LobbyScene::Instance()->PageHome; }
};
IS_DUE(NewPlace, {.page = EPageType::HOME, .order = 50})

Sprite Whole(const Texture& texture)
{
    return texture ? Sprite::Whole(texture) : Sprite();
}

// Follows the league while it can be played, and otherwise the current stage. The result may be
// empty, which Co_PhotographStage allows for when it swaps the picture.
Sprite PictureBehindBoard()
{
    return TopLeagueHelper::IsPlayAble()
               ? Whole(LeagueArt::Load<Texture>("topstar_01_background", "png"))
               : Episode::GetEpisodeIngameImage(ServerModel::Instance().currentStage());
}

bool IsLeagueAtHome()
{
    return TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID) && !TopLeagueHelper::IsEndTopLeague();
}

// What the home page shows of the league: all but the picture behind the board.
std::vector<Texture> TexturesOfLeague()
{
    // Without the atlas the list is empty, so preloading and unloading simply do nothing.
    std::vector<Texture> textures;
    const auto atlas = LeagueArt::Load<std::shared_ptr<const platform::Atlas>>("Topstar", "asset");
    for (const Sprite& sprite : atlas ? atlas->Sprites() : std::vector<Sprite>())
    {
        if (sprite.Name() != "topstar_01_background")
            textures.push_back(sprite.Texture());
    }
    return textures;
}

// What the home page shows of an episode: its sky, and the atlas without the pages of that sky and of the
// picture behind the board.
std::vector<Texture> TexturesAtHome(const ServerStatics::RowPtr<Episode>& episode)
{
    const Texture sky = Episode::GetEpisodeBgImage(episode, -1);
    // The episode is read only after a sky was found, because callers also pass _shownEpisode,
    // which may be null. Without the atlas even the sky is left out of the list.
    const platform::Atlas* atlas = sky ? platform::Atlas::Load(episode->episode_img) : nullptr;
    if (!atlas)
        return {};
    std::vector<Texture> textures{sky};
    for (const Sprite& sprite : atlas->Sprites())
    {
        // For an episode_img of "ep7", the sprite "ep7_background" is passed over: the sky is
        // already first in the list. The picture behind the board is loaded and unloaded by
        // Co_PhotographStage alone.
        if (sprite.Name() != episode->episode_img + "_background" && sprite.Name() != episode->ingame_img)
            textures.push_back(sprite.Texture());
    }
    return textures;
}

// Calls back when it ends, also with a routine that is stopped half way.
class Afterwards
{
public:
    // The call must not be empty, since the destructor makes it unconditionally. It must not throw
    // either, because an exception can't leave a destructor.
    explicit Afterwards(std::function<void()> call) : _call(std::move(call)) {}
    // A copy would make the call a second time. With copying gone there is no move either, so
    // Switched can return one only by building it directly in the caller's variable.
    Afterwards(const Afterwards&) = delete;
    Afterwards& operator=(const Afterwards&) = delete;
    ~Afterwards() { _call(); }

private:
    std::function<void()> _call;
};

// Switches objects until what it returns ends.
Afterwards Switched(std::initializer_list<Object*> objects, bool isActive)
{
    // Only objects that really changed are remembered. One that was already hidden before a call
    // with false is therefore still hidden afterwards. Null pointers are passed over, as Find may
    // not have found its object. The caller must keep the result in a named variable; dropped, it
    // would switch everything back at once.
    std::vector<Ref<Object>> switched;
    for (Object* object : objects)
    {
        if (object && object->IsActiveSelf() != isActive)
            switched.emplace_back(object)->SetActive(isActive);
    }
    return Afterwards(
        [switched, isActive]
        {
            for (const Ref<Object>& object : switched)
                SetActive(object.Get(), !isActive);
        });
}
}

// ---- The scene

bool PageAdventureManager::Shows(const ServerStatics::RowPtr<Episode>& episode) const
{
    // A null episode counts as shown, so UpdateEpisode returns before it would read one. Otherwise
    // the number, the league and the request for a new picture must all agree with what is on the
    // page.
    return !episode ||
           (episode->episode_num == _curEpicNum && _showsLeague == TopLeagueHelper::IsPlayAble() &&
            !TopLeagueHelper::IsChangeEpisodeImage());
}

bool PageAdventureManager::ShowsOldEpisode() const
{
    return !Shows(Episode::GetEpisodeByStage(ServerModel::Instance().currentStage()));
}

// Takes the stage from the event's "stage_info" if it has one, and else from the server model.
// Nothing is loaded when the page already shows the right episode.
void PageAdventureManager::UpdateEpisode(const HashtablePtr& param)
{
    using StageInfo = ServerDatas::RecordPtr<ServerDatas::StageInfo>;
    const StageInfo* given = param ? param->Find<StageInfo>("stage_info") : nullptr;
    const StageInfo stageInfo = given ? *given : ServerModel::Instance().stage_info();
    const auto episode = stageInfo ? Episode::GetEpisodeByStage(stageInfo->current_stage()) : nullptr;
    if (Shows(episode))
        return;
    // Shows is false while this flag is set, so it has to be cleared, or the same episode would
    // count as old again.
    TopLeagueHelper::SetChangeEpisodeImage(false);
    LoadEpisodeImage(episode);
    _curEpicNum = episode->episode_num;
}

Routine PageAdventureManager::Co_PreloadEpisode()
{
    if (IsLeagueAtHome())
    {
        for (const Texture& texture : TexturesOfLeague())
            co_await texture.Preload();
        co_return;
    }
    // Both the episode on the page and that of the current stage are wanted: after a move to a new
    // place the old one is seen first, until Co_ArriveAtNewPlace changes it.
    for (const auto& episode :
         {_shownEpisode, Episode::GetEpisodeByStage(ServerModel::Instance().currentStage())})
    {
        Episode::GetEpisodeCharacterSk(episode, -1);
        for (const Texture& texture : TexturesAtHome(episode))
            co_await texture.Preload();
    }
}

void PageAdventureManager::UnloadEpisode() const
{
    std::ranges::for_each(TexturesAtHome(_shownEpisode), &Texture::Unload);
    if (_showsLeague)
        std::ranges::for_each(TexturesOfLeague(), &Texture::Unload);
}

// Needs an episode even while the league is shown, since its id and bundle are read below. The
// order matters: the new scenery is put on the page first, and only then are the textures of the
// old one unloaded, so that nothing visible loses its picture.
void PageAdventureManager::LoadEpisodeImage(const ServerStatics::RowPtr<Episode>& episode)
{
    // The old value is kept, because the league's textures are unloaded only on the change from
    // league to episode.
    const bool showedLeague = std::exchange(_showsLeague, IsLeagueAtHome());
    Scenery scenery =
        _showsLeague
            ? Scenery{LeagueArt::Load<Texture>("topstar_background", "png"),
                      LeagueArt::Load<Figure>("topstar_character_SkeletonData", "asset")}
            : Scenery{Episode::GetEpisodeBgImage(episode, -1), Episode::GetEpisodeCharacterSk(episode, -1)};
    // The still picture is loaded only where there is no skeleton, so at most one of the two
    // figures is seen.
    if (!scenery.character)
        scenery.stillCharacter = _showsLeague ? LeagueArt::Load<Texture>("topstar_character", "png")
                                              : Episode::GetEpisodeCharacterImage(episode, -1);
    Show(scenery);

    if (showedLeague && !_showsLeague)
        std::ranges::for_each(TexturesOfLeague(), &Texture::Unload);
    // If the same episode is loaded again, its textures are in use and must stay. The bundle goes
    // only if the new episode lies in another one: two episodes that share a bundle keep it.
    if (_shownEpisode && _shownEpisode->id != episode->id)
    {
        std::ranges::for_each(TexturesAtHome(_shownEpisode), &Texture::Unload);
        const std::string bundle = Episode::GetEpisodeBundlePath(*_shownEpisode);
        if (bundle != Episode::GetEpisodeBundlePath(*episode))
            AssetBundleManager::Instance().RemoveAssetBundle(bundle);
    }
    _shownEpisode = episode;
}

void PageAdventureManager::Show(const Scenery& scenery)
{
    constexpr float FLASH_SECONDS = 0.8f;
    // The first picture after the page is made comes without flash or sound, as there is nothing
    // to change from. Later ones flash only if the background differs. The comparison has to come
    // before the sprite is replaced.
    if (const Sprite& shown = IMG_Episode->sprite; shown && shown.Texture() != scenery.background)
    {
        IMG_Flash->SetAlpha(1);
        platform::Tween::Fade(IMG_Flash->GetObject(), 0, FLASH_SECONDS);
        SoundManager::Instance().Play("sfx_new_episode");
    }
    IMG_Episode->sprite = Whole(scenery.background);
    IMG_CharacterBG->sprite = Whole(scenery.stillCharacter);
    SetActive(IMG_CharacterBG.Get(), static_cast<bool>(scenery.stillCharacter));
    ANI_Character->SetData(scenery.character);
    SetActive(ANI_Character.Get(), scenery.character != nullptr);
    if (scenery.character)
        ANI_Character->Play("idle", true);
}

// Its name comes down on a sign, and its animals hop in. A tap has seen enough.
Routine PageAdventureManager::Co_ArriveAtNewPlace()
{
    constexpr int OVER_IDLE = 1; // A track of the skeleton.
    // Kept from before the update, which replaces _shownEpisode. The comparison below then tells a
    // real move from a reload of the same episode, such as the one after a versus photograph.
    // Neither that, nor a first load, nor the league plays an arrival.
    const ServerStatics::RowPtr<Episode> before = _shownEpisode;
    UpdateEpisode();
    if (!before || before->id == _shownEpisode->id || _showsLeague)
        co_return;
    // Shared between the cover's callback and this routine, so the flag lives as long as either of
    // them does.
    const auto isTapped = std::make_shared<bool>(false);
    const ScreenCover cover(ScreenCover::UNSEEN, [isTapped] { *isTapped = true; });
    TXT_Episode->text = ProjectExtensions::Locale("EPISODE_NUMBER", _shownEpisode->episode_num);
    TXT_Place->text = ProjectExtensions::Locale(_shownEpisode->episode_name);
    if (ANI_Character->Length("arrive") > 0) // Those of the first place have always been there.
        ANI_Character->Play("arrive", false, OVER_IDLE);
    _placeName->Play("tell");
    // Waits for the length of "tell" by adding up frame times. A tap ends the wait early; the sign
    // then still leaves in its own animation, and the arrival track is cleared so that the figure
    // doesn't go on with it.
    for (float time = 0; time < _placeName->LastLength() && !*isTapped; time += platform::Time::Delta())
        co_await platform::NextFrame();
    _placeName->Play("leave");
    ANI_Character->Clear(OVER_IDLE);
}

// ---- The photograph

Routine PageAdventureManager::Co_SetInGameBG(bool isBlitz)
{
    // The page to be photographed must be in place, so the scroll has to come to rest before
    // anything is hidden. The HUD stays off until the photograph is done, and comes back also if
    // the routine is stopped.
    LobbyScene& lobby = *LobbyScene::Instance();
    lobby.ScrollSnap().JumpToScreen(PageIndex(isBlitz ? EPageType::BLITZ : EPageType::HOME));
    co_await lobby.Co_WaitingScrollMove();
    const Afterwards bars = Switched({&lobby.HUDCanvas->GetObject()}, false);
    co_await (isBlitz ? Co_PhotographVersus() : Co_PhotographStage());
}

Routine PageAdventureManager::Co_PhotographVersus()
{
    // No longer matches an ordinary episode number, so the next UpdateEpisode loads the home
    // scenery again.
    _curEpicNum = -1;
    const Object& page = LobbyScene::Instance()->PageOf(EPageType::BLITZ).GetObject();
    const Afterwards hidden = Switched({page.Find("BG"), page.Find("RoyalContainer")}, false);
    co_await MakeIngameBgImage();
}

// Dresses the home page as the background of a game, photographs it, and undresses it. The locals
// end in reverse order: the page's own picture returns first, and the borrowed texture is unloaded
// last, when the page no longer uses it.
Routine PageAdventureManager::Co_PhotographStage()
{
    const Sprite behindBoard = PictureBehindBoard();
    co_await behindBoard.Texture().Preload();
    const Afterwards unloaded([texture = behindBoard.Texture()] { texture.Unload(); });
    const Afterwards hidden = Switched({Fragment_UI.Get(), IMG_BottomShadow.Get(),
                                        &IMG_CharacterBG->GetObject(), &ANI_Character->GetObject()},
                                       false);
    const Afterwards blurred = Switched({IG_Blur.Get()}, true);
    // The sprite is copied now, before it is replaced. The page may be gone by the time this runs,
    // hence the check.
    const Afterwards replaced(
        [picture = IMG_Episode, own = Sprite(IMG_Episode->sprite)]
        {
            if (picture)
                picture->sprite = own;
        });
    // Without a picture for the board, the photograph keeps the scenery that the page already
    // shows.
    if (behindBoard)
        IMG_Episode->sprite = behindBoard;
    co_await MakeIngameBgImage();
}

// The camera draws into a texture for one frame, while the loading screen covers the hole.
Routine PageAdventureManager::MakeIngameBgImage()
{
    const LobbyScene& lobby = *LobbyScene::Instance();
    platform::Camera& camera = lobby.MainCamera();
    const platform::Vec2 pixels = platform::Screen::Size();
    const Texture target = Texture::Target(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    {
        // The inner block limits the detour to one frame: at its end the camera draws to the
        // screen again, also when the routine is stopped during the wait.
        camera.target = target;
        const Afterwards onScreen(platform::WhileAlive(&camera, [&camera] { camera.target = {}; }));
        co_await platform::NextFrame();
    }
    // The former photograph is given up only now that the new one has had its frame. This page
    // owns the texture, and the game is merely handed it.
    _inGameBgTexture.Destroy();
    _inGameBgTexture = target;
    co_await platform::NextFrame();
    if (_inGameBgTexture.BytesOnDevice() > 0) // There is no picture without a graphics device.
        lobby.IGMain()->SetInGameBackground(_inGameBgTexture);
}
}
