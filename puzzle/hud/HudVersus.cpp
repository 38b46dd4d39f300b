// What the HUD does in a game against others. Its bars and effects belong to that mode.
#include "puzzle/hud/IGUIController.h"

#include "framework/core/settings/EScene.h"
#include "platform/draw/Canvas.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Versus.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/ports/VersusHudPort.h"

namespace game
{
namespace
{
void Attack(IGMono& mono, const BlitzAttack& attack)
{
    // Each attack goes out as its own message with a count of 1, so an AttackCount of 3 sends
    // three. In the blitz mode scene the loop ends before its first message, and only the display
    // below remains.
    for (int i = 0; i < attack.AttackCount && !EScene::IsBlitzModeScene(); ++i)
    {
        VersusPort::Current().SendAttackMessage({.targetId = attack.TargetId,
                                                 .blockType = static_cast<uint8_t>(attack.BlockType),
                                                 .isCounter = false,
                                                 .count = 1});
    }
    // Shown once for the whole attack; the last argument merely tells whether there was more than
    // one.
    VersusHudPort::Current().ShowAttack(mono, attack.TargetId, attack.Index, attack.AttackCount > 1);
}

void TakeAttack(const BlitzUnderAttack& attack)
{
    VersusHudPort& bars = VersusHudPort::Current();
    bars.ShowEnemyAlert(attack.SenderId);
    bars.PlayUIEffect(VersusHudPort::EEffectUIType::IGBlitzTopUI_attack);
    bars.SetTargeted(true);
    bars.SetTargetingMe(attack.SenderId);
    // The bomb is not made here. The record passes on the sender, the block type and whether it is
    // a counterattack, for whoever consumes it.
    EngineExtension::CreateEntityData(BlitzSpawnBomb{.SenderId = attack.SenderId,
                                                     .AttackBlockType = attack.AttackBlockType,
                                                     .IsCounter = attack.IsCounter});
}
}

void IGUIController::HandleVersusRecords()
{
    VersusHudPort& bars = VersusHudPort::Current();
    // Of several times waiting in one frame only the largest is shown, so 12 and 11 give 12.
    if (const auto seconds = ConsumeLargest<ChangedTime>())
        ShowVersusTime(*seconds);
    ConsumeRecords<BlitzAttack>([&](const BlitzAttack& attack) { Attack(Mono(), attack); });
    ConsumeRecords<BlitzWatchingAttack>([&](const BlitzWatchingAttack& attack)
                                        { bars.ShowWatchingAttack(Mono(), attack.FromId, attack.TargetId); });
    ConsumeRecords<BlitzUseAttackPoint>([&](BlitzUseAttackPoint&) { bars.ShowHeal(Mono()); });
    ConsumeRecords<BlitzUnderAttack>(TakeAttack);
    ConsumeRecords<BlitzStartBombEffect>([&](const BlitzStartBombEffect& bomb)
                                         { bars.ShowBomb(Mono(), bomb); });
}

void IGUIController::ShowVersusTime(int seconds)
{
    constexpr int DANGER_SECONDS = 10;
    VersusHudPort::Current().ShowTime(seconds);
    // Danger is judged by the time left in the result data, not by the seconds passed in. 11 is
    // still calm, 10 is danger.
    const bool isDanger = IGData::Result::RoyalLeftTime <= DANGER_SECONDS;
    // The exchange stores the new state and returns the old one, so the blocks change only when
    // the limit is crossed. For 12, 11, 10, 9 there is one call, at 10; if added time lifts it to
    // 15, another call turns the danger off.
    if (std::exchange(_isDanger, isDanger) != isDanger)
        Mono().ChangeBlockObjectDangerIdle(isDanger);
}

// Once: a tall screen moves the bar, a wide one gets more decoration.
void IGUIController::FitVersusTopBar()
{
    constexpr float HEIGHT_PER_DECO = 100;
    constexpr int LEAST_DECOS = 3;
    // The flag is set on the first call whatever the size turns out to be, so a later change of
    // the canvas is not followed.
    if (std::exchange(_isVersusTopBarFitted, true))
        return;
    const platform::Vec2 size = _canvas->Size();
    // Half the difference between the design height and the canvas: a canvas 200 units taller
    // gives -100. Only a negative offset moves the bar.
    const float offset = (EConfig::Screen::RESOLUTION_HEIGHT - size.y) / 2;
    if (offset < 0)
        VersusHudPort::Current().SetCalculatedPos(offset);
    // Width decides whether there is decoration, height how much. An offset of 0 gives 3 pieces,
    // -100 gives 4, and -250 gives 5, since the cast cuts 2.5 down to 2.
    if (size.x > EConfig::Screen::RESOLUTION_WIDTH)
        VersusHudPort::Current().CreateBGDeco(static_cast<int>(-offset / HEIGHT_PER_DECO) + LEAST_DECOS,
                                              offset / 2);
}
}
