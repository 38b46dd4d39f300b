#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/draw/pictures/Sprite.h"
#include "server/statics/table/Rows.h"

namespace platform
{
class Animator;
class Button;
class Label;
class Picture;
}

namespace game
{
namespace ServerStatics
{
struct Episode;
struct EpisodeComment;
}
class PopupSnsEpisode;
class SnsComment;
class SnsGiftBox;

// The post of one episode: its picture and text, a gauge of its stages with a gift at each comment, and the
// comments that the player has reached. Its motions are in SnsEpisodeMotions.cpp.
class SnsEpisodeItem final : public QELVerticalTableViewCell
{
public:
    enum class ESnsItemState
    {
        NOT_OPEN,
        EMEPTY_COMMENT, // Nobody has written yet.
        HAS_COMMENT,
        REWARD_COMPLETED, // All its stages are cleared.
    };

    void ResetData(PopupSnsEpisode& popup, int row);
    // Fills in what decides how high the post is.
    void PrevUpdate(PopupSnsEpisode& popup, int row);
    void Clear(); // Takes away the comments.

    void Initialze() override;
    void OnRecycle() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    using Routine = platform::Routine;
    using Comments = ServerStatics::RowList<ServerStatics::EpisodeComment>;
    enum class Look
    {
        LOCKED,
        OPEN,
    };

    // ---- Layout
    void LayOutOpen();
    void ShowComments(const Comments& shown);
    void AddNotice(int writer, int background, std::string_view key);
    SnsComment& AddComment(int writer, const std::string& text, int background);
    SnsComment& AddComment(const ServerStatics::EpisodeComment& comment);
    Comments CommentsUpTo(int stage) const;

    // ---- What it shows
    void SetUI();
    void ShowProgress();
    void ShowPicture(Look look);
    void ShowWriter();
    Routine Co_LoadPictures();
    void ShowGauge(int stage);
    void SetFill(float step);
    void ShowGifts(int stage);
    void ShowCompleted(bool isCompleted);
    void HintAtComments() const;

    // ---- Motions
    Routine Co_Unlock();
    Routine Co_Reward();
    Routine Co_FillGauge(int from);
    Routine Co_Complete();
    int StageBeforeNews() const;
    void Dim(bool isDark);

    bool IsCurrent() const;
    bool IsLocked() const;
    int StageCount() const;

    platform::Ref<platform::Picture> IMG_WriterProfile;
    platform::Ref<platform::Label> TXT_Writer;
    platform::Ref<platform::Picture> IMG_Thumbnail;
    platform::Ref<platform::Picture> IMG_Character;
    platform::Ref<platform::Object> IMG_UnlockBG;
    platform::Ref<platform::Object> IMG_IconView;
    platform::Ref<platform::Picture> IMG_BG; // Dims all but the picture.
    platform::Ref<platform::Picture> IMG_Gauge;
    platform::Ref<platform::Label> TXT_EpiNum;
    platform::Ref<platform::Label> TXT_Content;
    platform::Ref<platform::Label> TXT_HashTag;
    platform::Ref<platform::Label> TXT_StageSTep;
    platform::Ref<platform::Label> TXT_StageStepCom;
    platform::Ref<platform::Label> TXT_More;
    platform::Ref<platform::Object> OBJ_Dec;
    platform::Ref<platform::Object> OBJ_GaugeArea;
    platform::Ref<platform::Object> OBJ_NonCompleted;
    platform::Ref<platform::Object> OBJ_Completed;
    platform::Ref<platform::Object> OBJ_GiftBoxs;
    platform::Ref<SnsGiftBox> OBJ_GiftBox;
    platform::Ref<platform::Object> OBJ_Comments;
    platform::Ref<SnsComment> OBJ_Comment;
    platform::Ref<platform::Button> BTN_More;
    platform::Ref<platform::Button> BTN_Full;
    platform::Ref<platform::Button> BTN_Completed;
    platform::Ref<platform::Button> BTN_Comment;
    platform::Ref<platform::Animator> ANI_Lock;
    platform::Ref<platform::Animator> ANI_Bottom;
    // The backgrounds of the feed's notice, of that about missing comments, and of a comment.
    std::vector<platform::Sprite> _sprteComBG;

    platform::Ref<PopupSnsEpisode> _popup;
    int _row = 0;
    ServerStatics::RowPtr<ServerStatics::Episode> _epiData;
    Comments _epiCommentList;
    platform::Ref<SnsComment> _newest;
    std::vector<platform::Ref<platform::Object>> _lines;
    std::vector<platform::Ref<platform::Object>> _gifts;
    ESnsItemState _itemState = ESnsItemState::NOT_OPEN;
};
}
