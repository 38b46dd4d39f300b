/*
 * Checks the ground under the board and the picture behind it. The ground tests start a stage, let
 * the engine's tile controller place turned pieces, and read either its list of pieces or the one
 * mesh that is drawn from them. The picture tests look at the background component for its sprite,
 * its scale and the strips that fade when the camera has moved. The home folder is static, so the
 * test that changes it has to put it back.
 */
#include "ViewFixture.h"

#include "assets/bundles/AssetBundleManager.h"
#include "platform/bundle/Bundle.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/pictures/Image.h"
#include "platform/scene/template/Prefab.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/view/background/IGBGTileMaker.h"
#include "puzzle/view/background/IGMonoBG.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"

namespace game
{
namespace
{
class BackgroundTest : public ViewFixture
{
protected:
    // The pieces of a cell, each with its quarter turns.
    std::string Ground(int x, int y) const
    {
        std::string pieces;
        // A cell can hold several pieces. They come in the order of the controller's list, and the
        // expected texts depend on it. A line turned by 270 degrees reads "s_line3 ", with the
        // blank at its end.
        for (const IGBGTileMaker::TileData& piece : game.Engine().TileBGController()->Pieces())
        {
            if (piece.tileIndex == At(x, y))
                pieces += std::string(piece.type) +
                          std::to_string(static_cast<int>(piece.sprite->rotation) / 90) + ' ';
        }
        return pieces;
    }
    const platform::Mesh& Mesh() const
    {
        return game.Engine().GetObject().GetInChildren<platform::MeshRenderer>()->mesh;
    }
};

TEST_F(BackgroundTest, TheRimFollowsTheHoles)
{
    // Coordinates run from 0 to 10: the board fills 1 to 9, and a ring one cell wide around it
    // carries the outer rim.
    Start(PlainBoardWith({{2, 2, '.'},
                          {4, 2, '.'},
                          {5, 2, '.'},
                          {6, 2, '.'},
                          {3, 5, '.'},
                          {2, 6, '.'},
                          {3, 6, '.'},
                          {4, 6, '.'},
                          {3, 7, '.'},
                          {7, 7, '.'},
                          {8, 7, '.'},
                          {7, 8, '.'}}));
    // The inner tiles alternate like a chessboard: 1 + 1 is even, 2 + 1 is odd.
    EXPECT_EQ(Ground(1, 1), "t_inner_even0 ");
    EXPECT_EQ(Ground(2, 1), "t_inner_odd0 ");
    // A lone hole has ground on all four sides, so a single round piece closes it.
    EXPECT_EQ(Ground(2, 2), "s_round0 ");
    // The left end of three holes in a row has ground on three sides and is open to the right.
    EXPECT_EQ(Ground(4, 2), "s_three_line1 ");
    // The middle of that row has ground just above and below, hence two lines half a turn apart.
    EXPECT_EQ(Ground(5, 2), "s_line2 s_line0 ");
    // All four neighbours of this hole are holes too. Ground touches it only at the diagonals,
    // which gives four corners and no line.
    EXPECT_EQ(Ground(3, 6), "s_corner1 s_corner2 s_corner0 s_corner3 ");
    // With holes to the right and below, ground remains on two adjoining sides and at the diagonal
    // (8, 8), which adds the corner.
    EXPECT_EQ(Ground(7, 7), "s_two_line1 s_corner3 ");
    EXPECT_EQ(Ground(0, 5), "s_line3 ");
    EXPECT_EQ(Ground(10, 10), "s_corner1 ");
}

TEST_F(BackgroundTest, IsOneMeshWithNothingOfTheLastStage)
{
    Start(PLAIN_BOARD);
    // Without holes a cell has one piece of four vertices, the rim included: (9 + 2) * (9 + 2)
    // pieces.
    EXPECT_EQ(Mesh().vertices.size(), 4u * 11 * 11);
    Start("view\n  1 2 1\n  3 1 4\n");
    // 3 by 2 cells with their rim make 5 by 4. Pieces kept from the stage before would raise the
    // count.
    EXPECT_EQ(Mesh().vertices.size(), 4u * 5 * 4);
}

TEST_F(BackgroundTest, TheGroundStaysUnderTheBlocksOfASkippedEnd)
{
    Start(PLAIN_BOARD);
    game.Engine().OnSkipController();
    EXPECT_EQ(Mesh().vertices.size(), 4u * 11 * 11);
}

TEST_F(BackgroundTest, ASpriteIsTurnedClockwiseOrCollapsed)
{
    auto& sprites = *game.Engine().GetObject().GetInChildren<SpriteDrawManager>();
    SpriteDrawManager::Sprite& tile = sprites.GetSprite(IGBGTileMaker::T_INNER_ODD, 1);
    tile.pos = {100, 0};
    const platform::Vec2 lowerLeft = sprites.UpdateMesh(0).vertices.at(0).position;
    tile.rotation = 90;
    const platform::Vec2 turned = sprites.UpdateMesh(0).vertices.at(0).position;
    // As the tile's y is 0, a clockwise quarter turn takes its lower left corner to the upper
    // left: x stays and y changes its sign. A turn the other way would change x instead.
    EXPECT_NEAR(turned.x, lowerLeft.x, 0.01);
    EXPECT_NEAR(turned.y, -lowerLeft.y, 0.01);

    sprites.GetSprite(IGBGTileMaker::S_LINE, 1).enable = false;
    // Vertex 2 now belongs to the sprite asked for last, since newer ones come first in the mesh.
    // A disabled sprite keeps its place there with its corner at zero.
    EXPECT_EQ(sprites.UpdateMesh(0).vertices.at(2).position, platform::Vec2()) << "the newer lies under";
    EXPECT_THROW(sprites.GetSprite("nothing", 1), std::invalid_argument);
}

TEST_F(BackgroundTest, AStageShowsThePictureOfItsEpisode)
{
    PackagedStatics::Load();
    platform::Paths::SetHome(testing::TempDir() + "episodes");
    for (const auto& row : Statics::Instance().assetbundle_url)
    {
        const std::string content = platform::Paths::Resources() + "/../content/pds/";
        // The packaged bundles are copied to the place where the manager expects this name and
        // version, below the test's own home folder.
        platform::Files::Write(AssetBundleManager::GetFilePath(row->file_name, row->cdn_version),
                               platform::Files::Read(content + row->path).value());
    }
    const auto* background = game.Main().GetObject().GetInChildren<IGMonoBG>(true);
    // The episode changes between stages 12 and 13, so the second start has to replace the picture
    // of the first.
    for (const auto& [stage, picture] : {std::pair{12, "meadow_ingame"}, {13, "fair_ingame"}})
    {
        game.Start(IGData::LoadStageData(stage), 1);
        EXPECT_EQ(background->Get<platform::SpriteRenderer>()->GetSprite().Name(), picture);
    }
    // Without this, later tests in the same process would go on using the temporary folder.
    platform::Paths::SetHome("");
}

TEST_F(BackgroundTest, OnlyTheStripTowardsMoreOfTheStageFadesIn)
{
    Start(BoardAround());
    IGData::SetLeftTopWorldCoord({0, 1}); // The last column lies beside the window.
    const auto bundle = platform::Bundle::Of(platform::Zip::Contents{
        {"Framed.xml", R"(<IGMonoBG _insideLeft="left" _insideRight="right" _insideBottom="bottom">
            <SpriteRenderer name="left"/> <SpriteRenderer name="right"/> <SpriteRenderer name="bottom"/>
        </IGMonoBG>)"}});
    platform::Object& framed = bundle->Load<platform::Prefab>("Framed").Instantiate();
    const auto alphas = [&]
    {
        std::vector<float> found;
        for (const auto* strip : framed.GetAllInChildren<platform::SpriteRenderer>())
            found.push_back(strip->GetColor().a);
        return found;
    };

    // The record must exist before AdvanceTime runs, as it is what starts the fade.
    EngineExtension::CreateEntityData(FinishedCameraMoveTrigger{});
    framed.Get<IGMonoBG>()->AdvanceTime(0);
    // The order is that of the template: left, right, bottom. No time has passed yet, so the strip
    // that is to appear is still clear and the others still show.
    EXPECT_THAT(alphas(), testing::ElementsAre(1, 0, 1));
    // At 60 frames a second this is just over one second, enough for the fade to end.
    Frames(62);
    EXPECT_THAT(alphas(), testing::ElementsAre(0, 1, 0));
}

TEST_F(BackgroundTest, ThePictureStaysForTheNextGame)
{
    const platform::Texture picture(platform::Image(9, 16));
    // The picture is set before the start, so the start must keep it instead of choosing one
    // itself.
    game.Main().SetInGameBackground(picture);
    Start(BoardAround());
    const auto* background = game.Main().GetObject().GetInChildren<IGMonoBG>();
    EXPECT_EQ(background->Get<platform::SpriteRenderer>()->GetSprite().Texture(), picture);
    EXPECT_EQ(background->GetObject().Scale(), platform::Vec2(1, 1));
}
}
}
