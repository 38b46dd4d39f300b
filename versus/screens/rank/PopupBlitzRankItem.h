#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "platform/draw/pictures/Sprite.h"

#include <vector>

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class Effector;
struct RankingData;

// A player in the ranking of the room.
class PopupBlitzRankItem final : public QELVerticalTableViewCell
{
public:
    // Once it is over for him, his time stands. The row unfolds as that is first seen.
    void ResetData(const RankingData& row, bool isOver, bool unfolds);

private:
    struct State
    {
        int place = 0;
        bool isOver = false;
        bool operator==(const State&) const = default;
    };

    void Move(bool unfolds);
    void ShowPlace(int place, bool isOver);
    void ShowPlayer(const RankingData& row, bool isMe);
    void ShowKillMark(const RankingData& row);
    void ShowScoreChange(const RankingData& row, bool isMe);

    platform::Ref<platform::Object> Group_Playing;
    platform::Ref<platform::Object> Group_End;
    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_TopRank;
    platform::Ref<platform::Object> IMG_RankBG;
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<platform::Label> TXT_Time;
    platform::Ref<platform::Picture> IMG_Profile;
    platform::Ref<platform::Object> IMG_Me;
    platform::Ref<platform::Label> TXT_Name_Kor;
    platform::Ref<platform::Picture> IMG_KillMark;
    platform::Ref<platform::Object> Group_GradeScore;
    platform::Ref<platform::Label> Txt_ChangeScore;
    platform::Ref<platform::Picture> Img_ChangeIcon;
    platform::Ref<platform::Picture> Img_GradeIcon;
    platform::Ref<Effector> _animator;
    std::vector<platform::Sprite> _imgBG;   // While he plays, for the places 1 to 3, for the others.
    std::vector<platform::Sprite> _imgRank; // For the places 1 to 3.
    platform::Sprite SPR_KillMe;
    platform::Sprite SPR_KillYou;
    platform::Sprite SPR_DefaultProfile;
    platform::Sprite SPR_ScoreUp;
    platform::Sprite SPR_ScoreDown;
    State _state; // A change of it moves the row.
};
}
