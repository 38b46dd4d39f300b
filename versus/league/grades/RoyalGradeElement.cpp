/*
 * Builds a badge from the row of its grade: OnCreated picks the shape by name and the colour as an
 * index, then one of the Show methods dresses that shape. SetPiece does the dressing and reads
 * _shape and _myColor, so both have to be set before it runs.
 */
#include "versus/league/grades/RoyalGradeElement.h"

#include "platform/data/Format.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"
#include "server/statics/versus/RoyalGrade.h"

#include <algorithm>
#include <array>

namespace game
{
FIELDS(RoyalGradeElement, _objType, _image_grade, _image_glow, _image_wingL, _image_wingR, _medal_body,
       _medal_top, _medal_body_grade1, _medal_body_grade2, _medal_body_grade3, _wing_body, _wing_top,
       _wing_wing, _crown_body, _crown_top1, _crown_top2, PlayIdleAnimation)

void RoyalGradeElement::OnCreated()
{
    const auto row = ServerStatics::RoyalGrade::GetGrade(_myGrade);
    // A grade that is not in the table leaves the badge as the prefab has it, with no shape
    // chosen.
    if (!row)
        return;
    const bool isMedal = row->grade_name == "medal";
    const bool isWing = row->grade_name == "wing";
    // Whatever is neither medal nor wing counts as a crown.
    _shape = _objType.at(isMedal ? 0 : isWing ? 1 : 2);
    _shape->SetActive(true);
    _myColor = GetColorValue(row->color);
    if (isMedal)
        ShowMedal(row->num);
    else if (isWing)
        ShowWing();
    else
        ShowCrown();
}

size_t RoyalGradeElement::GetColorValue(std::string_view color)
{
    constexpr std::array COLORS{"bronze", "silver", "gold", "purple", "red"};
    const auto found = std::ranges::find(COLORS, color);
    // The place in this list is the index into the sprites, so both must keep the same order. An
    // unknown colour counts as bronze.
    return found == COLORS.end() ? 0 : found - COLORS.begin();
}

void RoyalGradeElement::ShowMedal(int step)
{
    SetPiece("IMG_Body", _medal_body);
    SetPiece("IMG_Top", _medal_top);
    SetPiece("IMG_Grade/Grade1", _medal_body_grade1);
    SetPiece("IMG_Grade/Grade2", _medal_body_grade2);
    SetPiece("IMG_Grade/Grade3", _medal_body_grade3);
    // Steps count from 1 and the marks from 0: step 2 shows only _image_grade[1].
    for (int i = 0; i < std::ssize(_image_grade); ++i)
        _image_grade[i]->SetActive(step == i + 1);
}

void RoyalGradeElement::ShowWing()
{
    SetPiece("IMG_Body", _wing_body);
    SetPiece("IMG_Top", _wing_top);
    SetPiece("IMG_Wing/IMG_L", _wing_wing);
    SetPiece("IMG_Wing/IMG_R", _wing_wing);
}

void RoyalGradeElement::ShowCrown()
{
    SetPiece("IMG_Body", _crown_body);
    SetPiece("IMG_Top", _crown_top1);
    SetPiece("IMG_Top2", _crown_top2);
    for (size_t i = 0; i < _image_glow.size(); ++i)
        _image_glow[i]->SetActive(_myColor == i);
    for (const auto& wings : {_image_wingL, _image_wingR})
    {
        // There are no wings for bronze, hence the shift by one: silver, 1, shows wings[0], gold,
        // 2, shows wings[1], and bronze, 0, matches none.
        for (size_t i = 0; i < wings.size(); ++i)
            wings[i]->SetActive(_myColor == i + 1);
    }
}

void RoyalGradeElement::SetPiece(std::string_view path, const Sprites& sprites) const
{
    // A piece with fewer sprites than colours falls back to its first: red, 4, with three sprites
    // takes sprite 0. An empty list throws.
    const platform::Sprite sprite = _myColor < sprites.size() ? sprites[_myColor] : sprites.at(0);
    platform::Object& piece = *_shape->Find(path);
    piece.Get<platform::Picture>()->sprite = sprite;
    piece.Find("FX")->Get<platform::Picture>()->sprite = sprite;
}

void RoyalGradeElement::PlayIdleAnimation()
{
    GetObject().Get<platform::Animator>()->Play("RoyalGradeUp_idle");
}
}
