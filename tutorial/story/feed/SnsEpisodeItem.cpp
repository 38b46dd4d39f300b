/*
 * Fills a reusable list cell with one episode's post, judging from the player's own stage what is
 * locked, reached or completed. ResetData first runs PrevUpdate, which picks the rows and builds
 * the comment lines, then SetUI for the rest, while the pictures load in a routine of their own.
 * SetUI shows the post at rest or starts the motion that the popup's flags ask for. _itemState
 * records the outcome and decides what the buttons answer. Comment lines and gifts are clones of
 * inactive templates, which the cell tracks and destroys before it is filled again.
 */
#include "tutorial/story/feed/SnsEpisodeItem.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/data/Format.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/statics/story/Episode.h"
#include "server/statics/story/EpisodeComment.h"
#include "tutorial/story/feed/FeedArt.h"
#include "tutorial/story/feed/PopupSnsEpisode.h"
#include "tutorial/story/feed/SnsComment.h"
#include "tutorial/story/feed/SnsEpisodeScrollVeiw.h"
#include "tutorial/story/feed/SnsGiftBox.h"

namespace game
{
using platform::Format;
using platform::Picture;
using platform::Ref;
using platform::Sprite;
using platform::Texture;
using platform::UiRect;
using ProjectExtensions::Locale;
using ServerStatics::Episode;
using ServerStatics::EpisodeComment;

FIELDS(SnsEpisodeItem, IMG_WriterProfile, TXT_Writer, IMG_Thumbnail, IMG_Character, IMG_UnlockBG,
       IMG_IconView, IMG_BG, IMG_Gauge, TXT_EpiNum, TXT_Content, TXT_HashTag, TXT_StageSTep, TXT_StageStepCom,
       TXT_More, OBJ_Dec, OBJ_GaugeArea, OBJ_NonCompleted, OBJ_Completed, OBJ_GiftBoxs, OBJ_GiftBox,
       OBJ_Comments, OBJ_Comment, BTN_More, BTN_Full, BTN_Completed, BTN_Comment, ANI_Lock, ANI_Bottom,
       _sprteComBG)

namespace
{
constexpr int NOTI = static_cast<int>(EpisodeComment::EProfileWriter::NOTI);
constexpr int LOCK = static_cast<int>(EpisodeComment::EProfileWriter::LOCK);

// These values index _sprteComBG, so their order must match that list; at() throws if an entry is
// missing.
enum ECommentBackground
{
    FEED_NOTICE,
    NO_COMMENT_YET,
    OF_A_FRIEND,
};

int OwnStage()
{
    return ServerModel::Instance().currentStage();
}

// Who has cleared all stages stays in the last episode that is open.
int OwnEpisode()
{
    return Episode::GetEpisodeIDByStage(OwnStage());
}

bool IsTitle(const EpisodeComment& comment)
{
    return comment.type == static_cast<int>(EpisodeComment::ECommentType::TITLE);
}

// The texture is kept aside before the sprite is cleared, so the picture no longer uses it when it
// is unloaded. A picture without a texture has nothing to unload.
void LetGo(Picture& picture)
{
    const Texture texture = picture.sprite->Texture();
    picture.sprite = Sprite();
    if (texture)
        texture.Unload();
}
}

// With the player in episode 3, post 4 is locked, post 3 is current, and post 2 is neither.
bool SnsEpisodeItem::IsLocked() const
{
    return OwnEpisode() < _epiData->episode_num;
}

bool SnsEpisodeItem::IsCurrent() const
{
    return OwnEpisode() == _epiData->episode_num;
}

// Both ends count: stages 11 to 20 make 10.
int SnsEpisodeItem::StageCount() const
{
    return _epiData->end_stage - _epiData->start_stage + 1;
}

void SnsEpisodeItem::Initialze()
{
    rectTransfrom().FitContent(1);
    OBJ_Comment->GetObject().SetActive(false);
    OBJ_GiftBox->GetObject().SetActive(false);
}

// PrevUpdate has to come before SetUI and the loading, since both read the _epiData and comments
// that it sets.
void SnsEpisodeItem::ResetData(PopupSnsEpisode& popup, int row)
{
    StopRoutines(); // A motion of the post before may still run, and cover the screen.
    PrevUpdate(popup, row);
    SetUI();
    StartRoutine(Co_LoadPictures());
}

void SnsEpisodeItem::OnRecycle()
{
    // Stopped first, or a picture that is still loading could be put back into the cell after it
    // was let go.
    StopRoutines();
    LetGo(*IMG_Thumbnail);
    LetGo(*IMG_Character);
}

// ---- Layout

void SnsEpisodeItem::Clear()
{
    for (const Ref<platform::Object>& line : std::exchange(_lines, {}))
        line->Destroy();
    // It refers to one of the lines just destroyed.
    _newest = nullptr;
}

// The scroll view also runs this on its template, row after row, to measure heights. Whatever
// changes the height therefore belongs here and not in SetUI, and nothing of the row before may
// remain, hence the Clear and the hidden BTN_More.
void SnsEpisodeItem::PrevUpdate(PopupSnsEpisode& popup, int row)
{
    Clear();
    _popup = &popup;
    _row = row;
    _epiData = popup.epiDataList.at(row);
    _epiCommentList = popup.epiCommentList;
    std::erase_if(_epiCommentList,
                  [this](const auto& comment) { return comment->episode_num != _epiData->episode_num; });
    BTN_More->GetObject().SetActive(false);
    OBJ_Dec->SetActive(!IsLocked());
    OBJ_GaugeArea->SetActive(!IsLocked());
    if (IsLocked())
        AddNotice(NOTI, FEED_NOTICE, "EPISODE_NOTICE_LOCKED");
    else
        LayOutOpen();
}

void SnsEpisodeItem::LayOutOpen()
{
    TXT_Content->text = Locale(_epiData->content);
    TXT_HashTag->text = Locale(_epiData->tag);
    // A past episode shows its comments up to the end stage, the current one just those reached:
    // at stage 14, a comment of stage 12 is shown and one of stage 15 is not.
    const Comments shown = CommentsUpTo(IsCurrent() ? OwnStage() : _epiData->end_stage);
    if (shown.empty())
        AddNotice(LOCK, NO_COMMENT_YET, "EPISODE_NOTICE_NO_COMMENT");
    else
        ShowComments(shown);
}

// Leaves out the title row, which names the post's writer and is no comment. The order of the list
// is kept, and callers rely on it running by stage: back() is taken as the newest comment, front()
// as the first to be unlocked.
SnsEpisodeItem::Comments SnsEpisodeItem::CommentsUpTo(int stage) const
{
    Comments comments = _epiCommentList;
    std::erase_if(comments,
                  [stage](const auto& comment) { return IsTitle(*comment) || comment->stage > stage; });
    return comments;
}

// Shows the newest comment alone, unless the player wants to see them all.
void SnsEpisodeItem::ShowComments(const Comments& shown)
{
    const bool isExpanded = _popup->scroll().IsExpanded(_epiData->episode_num);
    BTN_More->GetObject().SetActive(shown.size() > 1);
    TXT_More->text = Locale(isExpanded ? "EPISODE_COMMENTS_HIDE" : "EPISODE_COMMENTS_SHOW");
    // Set in the collapsed view alone; when expanded it stays null from Clear, and Co_Reward then
    // has no line to let appear.
    if (!isExpanded)
        _newest = &AddComment(*shown.back());
    else
        for (const auto& comment : shown)
            AddComment(*comment);
}

SnsComment& SnsEpisodeItem::AddComment(int writer, const std::string& text, int background)
{
    SnsComment& line = platform::Clone(*OBJ_Comment, OBJ_Comments.Get(), {.active = true});
    line.SetUI(writer, text, _sprteComBG.at(background));
    _lines.emplace_back(&line.GetObject());
    return line;
}

SnsComment& SnsEpisodeItem::AddComment(const EpisodeComment& comment)
{
    return AddComment(comment.writer,
                      Format("<size=25><color=#3a538d>{0}</color> <color=#7b7b7b>{1}</color></size>",
                             EpisodeComment::GetProfileName(comment.writer), Locale(comment.main_text)),
                      OF_A_FRIEND);
}

void SnsEpisodeItem::AddNotice(int writer, int background, std::string_view key)
{
    AddComment(writer, Format("<size=27><color=#d44947>{0}</color></size>", Locale(key)), background);
}

// ---- What it shows

void SnsEpisodeItem::SetUI()
{
    // A Co_Unlock that was stopped midway may have left the dim on this cell.
    IMG_BG->SetAlpha(0);
    TXT_EpiNum->text = Locale("EPISODE_NUMBER", _epiData->episode_num);
    ShowWriter();
    ANI_Bottom->Play("PopupSnsEpisode_Bottom_idle");
    _itemState = ESnsItemState::NOT_OPEN;
    if (IsLocked())
        return ShowPicture(Look::LOCKED);
    ShowGauge(OwnStage());
    // Co_Unlock clears isOpenMotion at its end, so a cell that is refilled before that starts the
    // motion again. If both flags are set, the unlocking goes first.
    const bool hasNews = _popup->EpisodeInFront() == _epiData->episode_num;
    if (hasNews && _popup->isOpenMotion)
        return void(StartRoutine(Co_Unlock()));
    if (hasNews && _popup->isRewardMotion)
        return void(StartRoutine(Co_Reward()));
    ShowPicture(Look::OPEN);
    ShowProgress();
}

void SnsEpisodeItem::ShowProgress()
{
    const bool isCompleted = OwnStage() >= _epiData->end_stage;
    ShowCompleted(isCompleted);
    if (isCompleted)
        _itemState = ESnsItemState::REWARD_COMPLETED;
    else
        _itemState =
            CommentsUpTo(OwnStage()).empty() ? ESnsItemState::EMEPTY_COMMENT : ESnsItemState::HAS_COMMENT;
}

// The look is passed in, not taken from IsLocked, because Co_Unlock shows the cover on an episode
// that is already open. The view icon does follow IsLocked.
void SnsEpisodeItem::ShowPicture(Look look)
{
    const bool isOpen = look == Look::OPEN;
    ANI_Lock->Play(isOpen ? "PopupSnsEpisode_ThumContainer_empty" : "PopupSnsEpisode_ThumContainer_idle");
    IMG_Character->GetObject().SetActive(isOpen);
    IMG_UnlockBG->SetActive(!isOpen);
    IMG_IconView->SetActive(!IsLocked());
}

void SnsEpisodeItem::ShowWriter()
{
    // Writer 0 stands in while the post is locked or its comments have no title row.
    const auto title = std::ranges::find_if(_epiCommentList, [](const auto& row) { return IsTitle(*row); });
    const int writer = IsLocked() || title == _epiCommentList.end() ? 0 : (*title)->writer;
    TXT_Writer->text = EpisodeComment::GetProfileName(writer);
    if (const auto portrait = FeedArt::Load<Sprite>(Format("profile_thumbnail_{0}", writer)))
        IMG_WriterProfile->sprite = portrait;
}

// Each texture is preloaded before its sprite is set, so the picture changes only once it is
// ready. The friends are not loaded for a locked post, and a texture that isn't found leaves its
// picture as it was.
platform::Routine SnsEpisodeItem::Co_LoadPictures()
{
    const std::string name = "Episode_thumbnail_" + _epiData->GetPlaceName();
    const Texture place = FeedArt::Load<Texture>(name + "_bg");
    const Texture friends = IsLocked() ? Texture() : FeedArt::Load<Texture>(name + "_character");
    if (place)
    {
        co_await place.Preload();
        IMG_Thumbnail->sprite = Sprite::Whole(place);
    }
    if (friends)
    {
        co_await friends.Preload();
        IMG_Character->sprite = Sprite::Whole(friends);
    }
}

// ---- The gauge

void SnsEpisodeItem::ShowGauge(int stage)
{
    // For stages 11 to 20, stage 14 is step 4 and reads 4k/10k; stage 8 is held at 0 and stage 25
    // at 10.
    const int step = std::clamp(stage - _epiData->start_stage + 1, 0, StageCount());
    TXT_StageSTep->text = Format("<color=#54cc1e>{0}k</color>/{1}k", step, StageCount());
    TXT_StageStepCom->text = Format("{0}k/{1}k", step, StageCount());
    SetFill(static_cast<float>(step));
    ShowGifts(stage);
}

// Takes a fraction because Co_FillGauge tweens through it. The right anchor is the filled share:
// step 4 of 10 puts it at 0.4. The clamp holds the bar within its area when the player's stage
// lies past the episode.
void SnsEpisodeItem::SetFill(float step)
{
    const float share = std::clamp(step / static_cast<float>(StageCount()), 0.f, 1.f);
    IMG_Gauge->GetRect().SetAnchors({0, 0}, {share, 1});
}

void SnsEpisodeItem::ShowGifts(int stage)
{
    for (const Ref<platform::Object>& gift : std::exchange(_gifts, {}))
        gift->Destroy();
    // Goes through the comments of the whole episode, so gifts still ahead are on the gauge too;
    // the stage only decides which count as reached. With stages 11 to 20, a comment at stage 15
    // is step 5 and sits at 0.5, where the bar ends at that step.
    for (const auto& comment : CommentsUpTo(_epiData->end_stage))
    {
        const int step = comment->stage - _epiData->start_stage + 1;
        SnsGiftBox& gift = platform::Clone(*OBJ_GiftBox, OBJ_GiftBoxs.Get(), {.active = true});
        gift.SetUI(step, stage >= comment->stage, _popup->scroll());
        UiRect::On(gift.GetObject())
            .SetAnchors({static_cast<float>(step) / static_cast<float>(StageCount()), 0.5f});
        _gifts.emplace_back(&gift.GetObject());
    }
}

void SnsEpisodeItem::ShowCompleted(bool isCompleted)
{
    OBJ_NonCompleted->SetActive(!isCompleted);
    OBJ_Completed->SetActive(isCompleted);
}

// ---- Buttons

void SnsEpisodeItem::OnButtonEvent(platform::Button& button)
{
    // More goes to the scroll view, not to this cell, because a changed height moves the other
    // rows as well.
    if (&button == BTN_More.Get())
        _popup->scroll().ToggleComments(_row);
    else if (&button == BTN_Full.Get() && !IsLocked())
        _popup->ShowFull(_epiData);
    else if (&button == BTN_Completed.Get() && _itemState == ESnsItemState::REWARD_COMPLETED)
        PopupNoticeText::Toast(Locale("EPISODE_COMMENT_COMPLETE"));
    else if (&button == BTN_Comment.Get())
        HintAtComments();
}

void SnsEpisodeItem::HintAtComments() const
{
    // Unlike the lines on show, this includes comments not yet reached. In EMEPTY_COMMENT none is
    // reached, so the front one is the next to come and its stage is named; a locked post names
    // its first stage instead. The other states give no hint.
    const Comments comments = CommentsUpTo(_epiData->end_stage);
    if (_itemState == ESnsItemState::NOT_OPEN)
        PopupNoticeText::Toast(Locale("EPISODE_COMMENT_UNLOCK", _epiData->start_stage));
    else if (_itemState == ESnsItemState::EMEPTY_COMMENT && !comments.empty())
        PopupNoticeText::Toast(Locale("EPISODE_COMMENT_UNLOCK", comments.front()->stage));
}
}
