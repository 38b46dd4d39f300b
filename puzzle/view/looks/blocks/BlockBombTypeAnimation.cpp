/*
 * Runs the fuse of a bomb on a block. CREATED sets the fuse and starts Co_Light, which plays the
 * opening clip and then subscribes UpdateBombStatus to a one-second timer; at zero, Explode posts
 * a record for the rules instead of removing the block itself. Draw notes the block and the
 * engine, on which the timer depends later. DisposeTimer is the common reset before a new fuse, on
 * removal, on explosion and on clearing.
 */
#include "puzzle/view/looks/blocks/BlockBombTypeAnimation.h"

#include "account/profile/ProfileHelper.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/effects/Effector.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Stream.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Versus.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;

FIELDS(BlockBombTypeAnimation, thumbnail, gauge)

void BlockBombTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    blockObject = &object;
    // Draws that bring no engine keep the one noted before.
    engine = data.Get<IGEngine*>(1, engine);
    switch (drawType)
    {
    case ETileDrawType::CREATED:
        return Create(data.Get<std::string>());
    case ETileDrawType::REMOVE:
        return Remove(data.Get<bool>());
    case ETileDrawType::TOUCH:
        return AimAtSender();
    }
    BlockBaseTypeAnimation::Draw(drawType, object, data);
}

void BlockBombTypeAnimation::Clear()
{
    BlockBaseTypeAnimation::Clear();
    DisposeTimer();
    thumbnail->SetSprite({});
    SenderId.clear();
    engine = nullptr;
}

void BlockBombTypeAnimation::Create(std::string senderId)
{
    // Ends an earlier countdown and restores the default fuse of 5 seconds, which stays in force
    // outside a versus game.
    DisposeTimer();
    if (IGDataPort::Current().IsVersusPlaying())
    {
        const VersusPort& versus = VersusPort::Current();
        // Both get the same value so that the gauge starts full: 6 seconds with a bonus of 2 would
        // make both 8.
        aliveTime = totalBombTime =
            versus.RoyalBombInitialTime(versus.PlayingUserCount()) + versus.RoyalBombBonusTime();
    }
    SenderId = std::move(senderId);
    gauge->GetObject().SetScale(1);
    // Reads SenderId, so it has to follow the assignment above.
    SetAttackerThumbnail();
    PlaySfx("sfx_royal_create_bomb");
    _lighting = StartRoutine(Co_Light());
}

// This is no sequence of clips, which the next clip would end: the fuse is lit whatever is drawn meanwhile.
platform::Routine BlockBombTypeAnimation::Co_Light()
{
    Effector().PlayAnimation(Clip::OB_ROYAL_BOMB_CREATE);
    // Asks for the length of the clip that was just started, so the order matters. The fuse
    // doesn't burn during this wait.
    co_await platform::Seconds(GetCurrentAnimatorLength());
    Effector().PlayAnimation(Clip::OB_ROYAL_BOMB_IDLE);
    timer = platform::Interval(1).Subscribe(*this, [this](int) { UpdateBombStatus(); });
}

void BlockBombTypeAnimation::DisposeTimer()
{
    // Stopping the timer alone isn't enough: during the opening clip there is none yet, and
    // Co_Light would still subscribe one afterwards.
    _lighting.Stop();
    timer.End();
    // IsBombExplosion relies on this value together with the closed timer.
    aliveTime = totalBombTime = DEFAULT_FUSE;
}

void BlockBombTypeAnimation::UpdateBombStatus()
{
    constexpr float WARNING_TIME = 2;
    if (!engine || !engine->IsActivated())
        return;
    // Held at 0, so that a bomb which can't go off yet tries again at each tick. With the default
    // fuse, the first tick leaves 4 of 5 seconds and a gauge width of 0.8.
    aliveTime = std::max(aliveTime - 1, 0.0f);
    gauge->GetObject().SetScale({aliveTime / totalBombTime, 1});
    // An exact comparison, met at a single tick: the third one for a fuse of 5 seconds.
    if (aliveTime == WARNING_TIME && IsActive()) // The board may be out of sight by now.
        PlayAnimation(Clip::OB_ROYAL_BOMB_IDLE2);
    // While it is moved or defused it can't go off, and would cost time all the same.
    const BitFlags state = blockObject->State();
    // Checked after the time was taken off, so swapping a bomb delays the explosion but doesn't
    // stop the fuse.
    if (ETileObjectState::IsSwaping(state) || ETileObjectState::IsDestroyingState(state))
        return;
    // During the bomb lesson the fuse stays at 0 without an explosion.
    if (aliveTime == 0 && !TutorialPort::Current().IsPlaying(TutorialPort::BOMB_LESSON))
        Explode();
}

void BlockBombTypeAnimation::Explode()
{
    // Comes first, so that no further tick can set the bomb off twice.
    DisposeTimer();
    const int index = blockObject->Index();
    // In the test scene the bomb is removed like a single block, with its own cell as the combine
    // index, and no explosion record is posted.
    if (EScene::IsTestIGScene())
    {
        EngineExtension::CreateEntityData(RequestSingleRemove{
            .Index = index,
            .Attribute = ETileObjectAttr::BLOCK,
            .RemoveInfo = IGEntityManager::MakeRecord<RemoveInfo>(RemoveInfo{.CombineIndex = index})});
        return;
    }
    // It costs time from now on, so nothing moves or defuses it any more.
    blockObject->ChangeStateTo(ETileObjectState::WAIT_DESTROYING);
    EngineExtension::CreateEntityData(
        BlitzBombExplosion{.Index = index,
                           .AttackBlockType = blockObject->SubTypeValue(),
                           .IsCounter = blockObject->Type() == EBlockObjectType::COUNTER_BOMB,
                           .AdditionalInfo = SenderId});
}

void BlockBombTypeAnimation::Remove(bool isDefused)
{
    DisposeTimer();
    // Only a defused bomb counts for the lesson, not one that went off.
    if (isDefused)
        TutorialPort::Current().Count(TutorialPort::BOMB_LESSON);
    PlaySfx(isDefused ? "sfx_royal_remove_bomb" : "sfx_royal_explosion_bomb");
    PlayAnimation(isDefused ? Clip::OB_ROYAL_BOMB_EXPLODE2 : Clip::OB_ROYAL_BOMB_EXPLODE1);
}

void BlockBombTypeAnimation::AimAtSender() const
{
    if (QelExtensionMethod::IsNullOrEmpty(SenderId))
        return;
    VersusPort& versus = VersusPort::Current();
    // The targets are cleared first because the last call toggles: a sender who was already chosen
    // would otherwise be dropped.
    versus.ClearAttackTargets("");
    versus.SetQuickTarget(VersusPort::EQuickTarget::MANUAL);
    versus.ToggleAttackTarget(SenderId);
}

void BlockBombTypeAnimation::SetAttackerThumbnail()
{
    constexpr platform::Vec2 SIZE{44, 44}; // Holds for pictures of any size.
    thumbnail->SetSize(SIZE);
    // An empty id isn't looked up. Without a profile the picture is hidden.
    const auto sender = SenderId.empty() ? std::nullopt : VersusPort::Current().TryGetProfileData(SenderId);
    if (!sender)
        return thumbnail->GetObject().SetActive(false);

    // Any other address is loaded by the helper, and its callbacks show the picture on success or
    // hide it on failure. Bot pictures come from the asset bundle instead.
    if (sender->imageUrl.find("profile_bot_") == std::string::npos)
    {
        return ProfileHelper::OnLoadThumbnailImage(
            *thumbnail, sender->imageUrl,
            [](platform::SpriteRenderer& picture) { picture.GetObject().SetActive(true); },
            [](platform::SpriteRenderer& picture) { picture.GetObject().SetActive(false); });
    }
    if (const platform::Sprite bot = IGAssetBundleManager::it().FindSprite(sender->imageUrl))
    {
        platform::SpriteData centered = bot.Data();
        // The pivot is changed in a local copy of the data, from which a new sprite is made, so
        // the bundle's own sprite keeps its pivot.
        centered.pivot = {0.5f, 0.5f};
        thumbnail->SetSprite(platform::Sprite(std::move(centered)));
        thumbnail->GetObject().SetActive(true);
    }
}
}
