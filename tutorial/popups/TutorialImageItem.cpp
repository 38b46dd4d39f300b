/*
 * Shows one film with the texts and pictures that belong to it. The number at the start of the
 * film's name decides everything but the film itself: which keys are looked up, which groups are
 * seen and whether the buttons choose between variants. SetPlaying starts a routine that prepares
 * the video and uncovers its picture only once it plays, so the page never depends on the film
 * being there.
 */
#include "tutorial/popups/TutorialImageItem.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "platform/data/Files.h"
#include "platform/data/Numbers.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/video/VideoPlayer.h"

namespace game
{
using platform::Format;
using ProjectExtensions::Locale;

FIELDS(TutorialImageItem, TXT_Title, TXT_Desc_1, TXT_Desc_2, TXT_ITEM, TXT_SWAP, TXT_3Match, _rawImage,
       _videoPlayer, OBJ_Desc1, OBJ_Desc2, OBJ_Blocks, IMG_SpecialBlock, SPR_SpecialBlocks, OBJ_Item,
       OBJ_Items, OBJ_Swap, BTN_Selected)

namespace
{
// The ranges of film numbers: 1 is the match, 2 to 6 are special blocks, 7 is the swap, and 8 and
// up are items.
constexpr int MATCH = 1;
constexpr int FIRST_SPECIAL = 2;
constexpr int SWAP = 7;
constexpr int FIRST_ITEM = 8;

// An index outside the list hides every group, which callers rely on for films of another kind.
void ShowOnly(const std::vector<platform::Ref<platform::Object>>& groups, int shown)
{
    for (int i = 0; i < std::ssize(groups); ++i)
        groups[i]->SetActive(i == shown);
}
}

void TutorialImageItem::SetUI(std::string_view film)
{
    // "04_SPECIAL5TL" gives 4. A name that doesn't start with a number gives 0, which belongs to
    // no range, so no group is shown.
    _videoNumber = platform::ParseNumber<int>(film.substr(0, film.find('_'))).value_or(0);
    _film = film;
    SetTexts();
    SetPictures();
}

void TutorialImageItem::SetTexts()
{
    const auto text = [this](const char* key) { return Locale(Format(key, _videoNumber)); };
    // Items are titled by their own names: film 9 gives 9 - 7 = 2 and so INGAME_ITEM_4002.
    TXT_Title->text = _videoNumber < FIRST_ITEM ? text("VIDEO_TITLE_{0}")
                                                : Locale(Format("INGAME_ITEM_400{0}", _videoNumber - SWAP));
    TXT_Desc_1->text = text("VIDEO_DESC_{0}_1");
    TXT_Desc_2->text = text("VIDEO_DESC_{0}_2");
    TXT_ITEM->text = text("VIDEO_DESC_{0}_1");
    TXT_SWAP->text = text("VIDEO_DESC_{0}_1");
    TXT_3Match->text = _videoNumber == MATCH ? Locale("VIDEO_TEXT_EFFECT") : "";
}

void TutorialImageItem::SetPictures()
{
    const bool isSpecial = _videoNumber >= FIRST_SPECIAL && _videoNumber < SWAP;
    OBJ_Desc1->SetActive(_videoNumber == MATCH || isSpecial);
    OBJ_Desc2->SetActive(isSpecial);
    OBJ_Swap->SetActive(_videoNumber == SWAP);
    OBJ_Item->SetActive(_videoNumber >= FIRST_ITEM);
    // Film 4 shows group 3 here. For the items below, film 8 shows group 0, and an earlier film
    // gives a negative index and so none.
    ShowOnly(OBJ_Blocks, _videoNumber - MATCH);
    ShowOnly(OBJ_Items, _videoNumber - FIRST_ITEM);
    if (!isSpecial)
        return;
    // Film 2 takes the first sprite, film 6 the fifth.
    IMG_SpecialBlock->sprite = SPR_SpecialBlocks.at(_videoNumber - FIRST_SPECIAL);
    IMG_SpecialBlock->SetNativeSize();
}

// ---- The film

void TutorialImageItem::SetPlaying(bool isPlaying)
{
    // A film that is still being prepared counts as playing, so asking again while the pages turn
    // doesn't start it afresh.
    if (isPlaying == (_start.IsRunning() || _videoPlayer->IsPlaying()))
        return;
    _start.Stop();
    _videoPlayer->Stop();
    // Hides the last picture of the film before until the new one has its own.
    _rawImage->SetAlpha(0);
    if (isPlaying)
        _start = StartRoutine(Co_PlayVideoWhenReady());
}

platform::Routine TutorialImageItem::Co_PlayVideoWhenReady()
{
    constexpr float FIRST_PICTURE = 0.1f; // Seconds until the first picture shows for certain.
    const std::string file = "/tutoVideo/" + _film + ".ogv";
    if (!platform::Files::Exists(platform::Paths::Resources() + file))
    {
        platform::Log::Warning("This build has no film " + file);
        co_return; // The page is good without its film.
    }
    _videoPlayer->Prepare(QELCommon::streamingAssetPath() + file);
    while (_videoPlayer->IsPreparing())
        co_await platform::NextFrame();
    // Preparing can also end in failure, and then the picture stays hidden.
    if (!_videoPlayer->IsPrepared())
        co_return;
    _videoPlayer->Play();
    co_await platform::Seconds(FIRST_PICTURE);
    _rawImage->SetAlpha(1);
}

void TutorialImageItem::OnButtonEvent(platform::Button& inButton)
{
    // Only the swap page has variants to choose from, and a press on the chosen one must not
    // restart its film.
    if (_videoNumber != SWAP || BTN_Selected == &inButton)
        return;
    BTN_Selected->GetObject().Find("img_Select")->SetActive(false);
    inButton.GetObject().Find("img_Select")->SetActive(true);
    BTN_Selected = &inButton;

    const std::string& name = inButton.GetObject().Name();
    // What follows the first underscore in the button's name picks the variant: a name such as
    // Button_2 would give 07_SWAP2. The number stays 7, so texts and groups need no change.
    _film = "07_SWAP" + name.substr(name.find('_') + 1);
    // Without this stop, SetPlaying(true) would find the old film playing and return at once.
    SetPlaying(false);
    SetPlaying(true);
}
}
