/*
 * Shows a picture behind the board and fades the inner strips of the frame in or out. A received
 * picture is fitted to the screen and from then on keeps ShowScenery from replacing it, through
 * _hasPicture. When a camera move has finished, AdvanceTime calls DrawEdge, which checks the line
 * of cells just outside each side of the window and shows the strip there if one of them holds
 * something.
 */
#include "puzzle/view/background/IGMonoBG.h"

#include "assets/textures/CustomUtil.h"
#include "framework/core/settings/EScene.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/output/Screen.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/ports/LobbyPort.h"

namespace game
{
FIELDS(IGMonoBG, _center, _top, _bottom, _left, _right, _insideTop, _insideBottom, _insideLeft, _insideRight)

namespace
{
using Coordinate = IGData::Coordinate;
constexpr int WINDOW = EConfig::Screen::SCREEN_COL_COUNT;
// By this much the picture is larger than the screen. Else its edge shows when the board's camera shakes, or
// steps back while the blocks are shuffled.
constexpr float BLEED = 1.06f;

// Walks at most WINDOW cells and ends early at -1, which stands for no cell. A line that starts at
// -1 therefore counts as empty, and its strip is hidden.
bool IsEmptyLine(int cell, uint32_t along)
{
    for (int i = 0; i < WINDOW && cell != -1; ++i, cell = Coordinate::GetWorldIndexByDirection(cell, along))
    {
        if (!IGMonoBG::IsEmptyTile(cell))
            return false;
    }
    return true;
}
}

void IGMonoBG::ReadyToStartGame(const ControllerData& data)
{
    // The first entry has to hold a platform::Texture; for another type any_cast throws
    // std::bad_any_cast.
    if (!data.empty())
        Show(std::any_cast<const platform::Texture&>(data[0]));
    SetActiveController(true);
}

// Stretches it over the screen's pixels, of which the ratio makes units. The map tool's screen lies on its
// side.
void IGMonoBG::Show(const platform::Texture& picture)
{
    platform::Vec2 size = platform::Screen::Size();
    if (EScene::IsIGMTScene())
        std::swap(size.x, size.y);
    auto& renderer = *Get<platform::SpriteRenderer>();
    renderer.SetSprite(platform::Sprite::Whole(
        EScene::IsTestIGScene() ? CustomUtil::ResizeTextureAverage(picture, size.x, size.y) : picture));
    // A screen of 1000 by 2000 pixels gets a picture of 1060 by 2120.
    renderer.SetSize(size * BLEED);
    GetObject().SetScale(LobbyPort::Current().GetPageRatio());
    _hasPicture = true;
}

void IGMonoBG::ShowScenery(const platform::Sprite& scenery)
{
    if (scenery && !_hasPicture)
        Get<platform::SpriteRenderer>()->SetSprite(scenery);
}

void IGMonoBG::ClearController()
{
    SetActiveController(false);
    // Only the frame loses its sprites. The picture and _hasPicture stay, so a later start without
    // data still has the last picture.
    for (const Piece& piece :
         {_insideTop, _insideBottom, _insideLeft, _insideRight, _center, _top, _bottom, _left, _right})
    {
        if (piece)
            piece->SetSprite({});
    }
}

void IGMonoBG::AdvanceTime(float)
{
    // Several moves that finished since the last call start just one fade.
    if (ConsumeRecords<FinishedCameraMoveTrigger>() > 0)
        DrawEdge(true);
}

void IGMonoBG::DrawEdge(bool isAnimated)
{
    const float duration = isAnimated ? 1 : 0;
    // Distances count from the window's upper left cell, which is at 0. With a window of nine
    // cells the last one inside is at 8, so WINDOW leads to the first one beyond on the right and
    // below, as 1 does on the left and above.
    const auto fromCorner = [](uint32_t direction, int distance)
    { return Coordinate::GetWorldIndexByDirection(IGData::LeftTopWorldIndex(), direction, distance); };
    SetAlphaToInsideBG(_insideLeft, !IsEmptyLeftRight(fromCorner(EDirection::LEFT, 1)), duration);
    SetAlphaToInsideBG(_insideTop, !IsEmptyTopBottom(fromCorner(EDirection::TOP, 1)), duration);
    SetAlphaToInsideBG(_insideRight, !IsEmptyLeftRight(fromCorner(EDirection::RIGHT, WINDOW)), duration);
    SetAlphaToInsideBG(_insideBottom, !IsEmptyTopBottom(fromCorner(EDirection::BOTTOM, WINDOW)), duration);
}

bool IGMonoBG::IsEmptyLeftRight(int cell)
{
    return IsEmptyLine(cell, EDirection::BOTTOM);
}

bool IGMonoBG::IsEmptyTopBottom(int cell)
{
    return IsEmptyLine(cell, EDirection::RIGHT);
}

bool IGMonoBG::IsEmptyTile(int cell)
{
    const ViewData& view = *IGData::CurrentStageViewData();
    // The border is tested first, so the view is never asked about its cells. Elsewhere a block or
    // a road alone is enough to make a cell count as filled.
    return Coordinate::IsEdgeIndex(cell) || (view.GetBlockType(cell) == 0 && view.GetRoadType(cell) == 0);
}

void IGMonoBG::SetAlphaToInsideBG(const Piece& strip, bool isShown, float duration)
{
    if (!strip)
        return;
    // The fade starts from the opposite alpha, whatever the strip had before: a strip to be shown
    // goes from 0 to 1, one to be hidden from 1 to 0.
    strip->SetAlpha(isShown ? 0 : 1);
    platform::Tween::Fade(strip->GetObject(), isShown ? 1 : 0, duration);
}
}
