#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/pictures/Sprite.h"

#include <string_view>
#include <vector>

namespace game
{
namespace ServerStatics
{
struct RoyalGrade;
}

// The large badge of a league grade: a medal, a wing or a crown, put together from its pieces in the moment
// in which it appears.
class RoyalGradeElement final : public QelUI
{
public:
    void SetGrade(int grade) { _myGrade = grade; } // Called before it appears.
    void OnCreated() override;
    void PlayIdleAnimation(); // Called by the clip of its appearance.

private:
    using Sprites = std::vector<platform::Sprite>; // One for each colour.

    static size_t GetColorValue(std::string_view color);
    void ShowMedal(int step);
    void ShowWing();
    void ShowCrown();
    // Also on the piece's twin, which swells and fades as the piece falls into its place.
    void SetPiece(std::string_view path, const Sprites& sprites) const;

    std::vector<platform::Ref<platform::Object>> _objType;     // Medal, wing, crown.
    std::vector<platform::Ref<platform::Object>> _image_grade; // The marks of the steps 1 to 3.
    std::vector<platform::Ref<platform::Object>> _image_glow;  // Behind a crown: bronze, silver, gold.
    std::vector<platform::Ref<platform::Object>> _image_wingL; // Beside a crown: silver, gold.
    std::vector<platform::Ref<platform::Object>> _image_wingR;
    Sprites _medal_body;
    Sprites _medal_top;
    Sprites _medal_body_grade1;
    Sprites _medal_body_grade2;
    Sprites _medal_body_grade3;
    Sprites _wing_body;
    Sprites _wing_top;
    Sprites _wing_wing;
    Sprites _crown_body;
    Sprites _crown_top1;
    Sprites _crown_top2;

    int _myGrade = 0;
    size_t _myColor = 0;
    platform::Ref<platform::Object> _shape; // The one of _objType that shows.
};
}
