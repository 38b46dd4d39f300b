// The mirror ball: its beams, and the big bang of two.
#include "framework/core/settings/EScene.h"
#include "platform/draw/Camera.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/effects/specials/IGSpecialBlockEffect.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/records/Swap.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/specials/BlockSpecial5L5LCameraAnimation.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;
using Clip = ETileObjectAnimation;

namespace
{
// Seconds between two launches outside a versus game. With five targets the last beam leaves 0.4 s
// after the first.
constexpr float BEAM_INTERVAL = 0.1f;

// What the struck blocks become; 0: they stay what they are.
uint8_t NewKind(const RemoveInfo& info)
{
    return IGIndexFindHelper::ConvertCombineToChangeTypeValue(info.CombineTypeValue);
}
}

// The beams do their whole work first, and the rules hear of the removal only afterwards: range,
// start, own trigger, then a hit for each target. The block stays lifted from before the first
// clip until the explosion has played out, and it is reported complete last.
Routine IGSpecialBlockEffect::Co_Special5LFxBulletStart()
{
    constexpr std::string_view MIX_SOUNDS[] = {"sfx_mix_4A", "sfx_mix_4B", "sfx_mix_4C"};
    TileObject& block = Target();
    TileDisplayObject& look = block.Look();
    // The kind is one-based and the table holds three sounds, so 1 plays sfx_mix_4A and 3 plays
    // sfx_mix_4C. A kind of 0 plays none and must not reach the index.
    if (const uint8_t newKind = NewKind(Info()))
        PlaySfx(MIX_SOUNDS[newKind - 1]);
    Lift(true);
    look.PlayTypeAnimation(Clip::FX1_RANDOM_START);
    look.DrawSubType(ETileDrawType::REMOVE);
    co_await Seconds(look.GetTypeCurrentAnimatorLength());

    look.PlayTypeAnimation(IsVersusGame() ? "FX1_Random_explode2" : Clip::FX1_RANDOM_EXPLODE);
    // This returns only when the last beam is through, so the blocks already have their new kind
    // when RemoveStruck hits them.
    co_await Co_SendBeams();

    look.DrawType(ETileDrawType::REMOVE);
    const ClipTimes clip = look.TypeTimes();
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    PostRange(false);
    co_await Seconds(clip.trigger);

    PostStart(block, {.SensorCheck = true, .IncludePaint = Info().IncludePaint});
    PostOwnTrigger();
    RemoveStruck();
    co_await Seconds(clip.AfterTrigger());
    Lift(false);
    PostComplete(block);
}

// Sends them one after another; in a versus game all at once. Ends when the last one has struck.
Routine IGSpecialBlockEffect::Co_SendBeams()
{
    const int index = Target().Index();
    // Kept as a local list because the loop is suspended between beams. With no targets the loop
    // is skipped and the explosion goes on at once.
    const std::vector<int> targets = ProjectileTargets();
    for (const int target : targets)
    {
        const EffectPiece beam = DequeueAt(IGResources::FX_BLOCK_SPECIAL_5L_BULLET, index);
        AimBeam(beam, CellPosition(index), CellPosition(target));
        Routine end = Co_Special5LFxBulletEnd(beam, beam.Play(Clip::FX1_RANDOM_BULLET).length, target);
        // The last beam is recognised by its cell number and not by its place in the list, so the
        // targets have to be distinct. With 4, 9 and 12, the beams to 4 and 9 run on their own
        // while the one to 12 is awaited.
        if (target == targets.back())
        {
            co_await std::move(end);
            break;
        }
        StartRoutine(std::move(end));
        if (!IsVersusGame())
            co_await Seconds(BEAM_INTERVAL);
    }
}

// Runs on its own for all beams but the last, so it takes its beam by value. The strike falls at
// the beginning of the hit clip, and the routine ends with that clip.
Routine IGSpecialBlockEffect::Co_Special5LFxBulletEnd(EffectPiece beam, float beamTime, int target)
{
    co_await Seconds(beamTime);
    Enqueue(beam);
    const uint8_t newKind = NewKind(Info());
    // In a versus game a beam that changes nothing ends here, with neither a hit clip nor a shock
    // on the block.
    if (!newKind && IsVersusGame())
        co_return;

    const EffectPiece hit = DequeueAt(IGResources::FX_BLOCK_SPECIAL_5L_HIT, target);
    const float hitTime = hit.Play(Clip::FX1_RANDOM_HIT).length;
    Strike(target, newKind);
    co_await Seconds(hitTime);
    Enqueue(hit);
}

// A cell without a block is passed over. A block that keeps its kind, or that an obstacle holds
// inside itself, only plays the shock clip. Any other block becomes a special of the new kind.
void IGSpecialBlockEffect::Strike(int target, uint8_t newKind)
{
    auto* block = SharedBoard().Get<BlockObject>(target);
    if (!block)
        return;
    const auto* obstacle = SharedBoard().Get<ObstacleObject>(target);
    const bool isHeld = obstacle && obstacle->MainComponent().Has(TileObjectComponentData::INCLUDE_BLOCK);
    if (!newKind || isHeld)
        return block->Look().PlayTypeAnimation(Clip::FX1_NORMAL_BLOCK_SHOCK);

    // Both changes are made with draw type NONE, which leaves the picture to the single Draw that
    // follows them. The sub-type is set to the value it already has.
    block->ChangeTypeTo(EBlockObjectType::SPECIAL, newKind, ETileDrawType::NONE);
    block->ChangeSubTypeTo(block->SubType(), block->SubTypeValue(), ETileDrawType::NONE);
    block->Look().Draw(ETileDrawType::IDLE);
}

void IGSpecialBlockEffect::RemoveStruck()
{
    const auto* ground = SharedBoard().Get<BoardObject>(Target().Index());
    // Paint under the ball's own cell is enough to carry it to all targets, even if the removal
    // itself was not marked with IncludePaint.
    const bool includePaint = (ground && ground->IsPainted()) || Info().IncludePaint;
    for (const int target : ProjectileTargets())
    {
        // Only the return to the idle look needs a block. The hit is posted for the cell in either
        // case.
        if (const auto* block = SharedBoard().Get<BlockObject>(target))
            block->Look().Draw(ETileDrawType::IDLE);
        PostHit(target, {.SensorCheck = true, .IncludePaint = includePaint});
    }
}

// ---- Two mirror balls

Routine IGSpecialBlockEffect::Co_Special5L_5LFxCast()
{
    // A versus game skips the joining, and with it the change of cameras, and begins with the
    // bang.
    if (!IsVersusGame())
        co_await Co_JoinMirrorBalls();

    TileObject& block = Target();
    const bool includePaint = Info().IncludePaint;
    const ClipTimes bang =
        DequeueAt(IGResources::FX_BLOCK_SPECIAL_7T, block.Index()).Play(Clip::FX1_BIGEXPLOSION_EFFECT);
    // Unlike the beams of a single ball, which post a hit per target, the bang hands all targets
    // over in one request, centred on this block's cell. The targets travel in a shared index
    // buffer that the request names by its UID, so the buffer has to be created first.
    RemoveInfo rings{.CenterIndex = block.Index(),
                     .SequenceRemove = true,
                     .SpecialRemoveRange = true,
                     .IncludePaint = includePaint};
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    EngineExtension::CreateEntityData(
        RequestRemove{.IndexBufferId = Mono().SharedIndexBuffer().Create(ProjectileTargets()).UID(),
                      .RemoveInfo = IGEntityManager::MakeRecord<RemoveInfo>(std::move(rings))});
    PostStart(block, {.IncludePaint = includePaint});
    PostRange(false);
    co_await Seconds(bang.trigger);

    // The block is complete at the bang's trigger and not at the end of the clip. If the trigger
    // comes at 0.4 s of 1.5 s, the effect lives on for another 1.1 s just to show the rest.
    PostOwnTrigger();
    PostComplete(block);
    IGEntityManager::RemoveDataToType<CombineDoubleMirrorBall>();
    co_await Seconds(bang.AfterTrigger());
}

// Lends the HUD another camera while the flash plays. If the camera piece has no zoom component,
// the HUD keeps its own and the flash plays all the same.
Routine IGSpecialBlockEffect::Co_JoinMirrorBalls()
{
    TileObject& block = Target();
    const EffectPiece cameras = DequeueAt(IGResources::FX_BLOCK_SPECIAL_5L_5L_CAMERA, block.Index());
    if (auto* zoom = cameras.GetComponent<BlockSpecial5L5LCameraAnimation>())
    {
        IGUIController& hud = Mono().UIController();
        // The present camera has to be stored before the new one is set, because afterwards the
        // HUD would answer with the zoom's camera. Its position also places the zoom.
        _hudCamera = hud.RenderCamera();
        // In an IGMT scene the zoom stands half a screen width further along x; a width of 1000
        // gives 500.
        const Vec2 shift{EScene::IsIGMTScene() ? EConfig::Screen::RESOLUTION_WIDTH / 2 : 0, 0};
        zoom->GetObject().SetPosition(_hudCamera->GetObject().Position() + shift);
        hud.SetRenderCamera(&zoom->BackCamera());
        StartRoutine(zoom->Co_PlayEffect());
    }
    PlaySfx("sfx_mix_44");
    block.Look().Draw(ETileDrawType::NONE);

    const EffectPiece flash = DequeueAt(IGResources::FX_BLOCK_COMBINE, block.Index());
    const bool isInRow = IGData::Coordinate::IsSameRow(block.Index(), Info().CombineIndex);
    flash.SetLayer(ESortingLayer::L_INGAME_FRONT);
    co_await Seconds(
        flash.Play(isInRow ? Clip::FX1_BLOCK_COMBINE_COMB_H : Clip::FX1_BLOCK_COMBINE_COMB_V).length);
    Enqueue(flash);
    // The HUD gets its camera back before the piece returns to the pool. The other way round it
    // would still be drawing through a camera that belongs to a pooled piece.
    GiveCameraBack();
    Enqueue(cameras);
}

void IGSpecialBlockEffect::GiveCameraBack()
{
    // The exchange empties the member, so a second call, or a call without a change before it,
    // leaves the HUD alone.
    if (platform::Camera* camera = std::exchange(_hudCamera, {}).Get())
        Mono().UIController().SetRenderCamera(camera);
}
}
