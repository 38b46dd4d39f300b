/*
 * Shows one tile object through looks borrowed from the pools. It has two halves, for the type and
 * the sub type, each with a scene object as root and the entry of its look. Initialize sets the
 * entries from the tile object, which must be known by then; Show borrows the look when something
 * is drawn or played, and a change of entry gives it back. _rendererComponents lists the looks
 * that are held, those of neither half included.
 */
#include "puzzle/view/TileDisplayObject.h"

#include "framework/ui/effects/Effector.h"
#include "platform/scene/Layers.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
FIELDS(TileDisplayObject)

// ---- Life

void TileDisplayObject::OnCreated()
{
    _type.root = &platform::Object::Create("Type", &GetObject());
    _subType.root = &platform::Object::Create("SubType", &GetObject());
}

void TileDisplayObject::Initialize()
{
    SetTypeRenderers();
    SetSubTypeRenderers();
}

void TileDisplayObject::SetTypeRenderers()
{
    const TileObject& object = *_tileObject;
    Change(_type, IGResources::ConvertType(object.Attribute(), object.Type(), object.TypeValue()));
}

void TileDisplayObject::SetSubTypeRenderers()
{
    Change(_subType, IGResources::ConvertSubType(_tileObject->Attribute(), _tileObject->SubType()));
}

// The exchange stores the new entry and hands the old one to GiveBack. The new look is not taken
// yet; Show does that when it is needed. With an equal entry the look stays and keeps its state.
void TileDisplayObject::Change(Half& half, const IGResources& resources)
{
    if (half.resources != resources)
        GiveBack(std::exchange(half.resources, resources));
}

// Walls are of neither entry. They stay out of their pools until the game ends, and must not be seen
// on the next piece.
void TileDisplayObject::ClearRenderers()
{
    ClearTypeRenderers();
    ClearSubTypeRenderers();
    for (const Borrowed& left : _rendererComponents)
        left.look->GetObject().SetActive(false);
    _rendererComponents.clear();
}

void TileDisplayObject::Clear()
{
    // Comes first: a routine still running would move the type's root away again after the reset.
    SetCopyTransformTarget(nullptr);
    TypeRoot().SetPosition({});
    _rendererComponents.clear();
    ExtraData = nullptr;
}

TileObjectSubData* TileDisplayObject::SubData() const
{
    return dynamic_cast<TileObjectSubData*>(ExtraData.get());
}

// ---- Looks

IGBaseAnimationObject* TileDisplayObject::Held(const IGResources& resources) const
{
    const auto held = std::ranges::find(_rendererComponents, resources, &Borrowed::resources);
    return held == _rendererComponents.end() ? nullptr : held->look;
}

IGBaseAnimationObject* TileDisplayObject::Borrow(const IGResources& resources, platform::Object& root)
{
    // A look already held for the entry is used again, so repeated drawing takes no second one
    // from the pool.
    if (IGBaseAnimationObject* held = Held(resources))
        return held;
    auto* look = IGObjectPoolManager::it().Dequeue<IGBaseAnimationObject>(resources, &root);
    if (!look)
        return nullptr;
    // The pool sets scale and rotation but not the position, and a new object was made at
    // HIDE_POSITION.
    look->GetObject().SetPosition({});
    _rendererComponents.push_back({resources, look});
    look->OnCreatedObject(*_tileObject);
    return look;
}

void TileDisplayObject::GiveBack(const IGResources& resources)
{
    IGBaseAnimationObject* look = Held(resources);
    if (!look)
        return;
    // Off the list first, so that nothing here still points to a look that another piece may take
    // next.
    std::erase_if(_rendererComponents, [look](const Borrowed& held) { return held.look == look; });
    IGObjectPoolManager::it().Enqueue(look);
}

IGBaseAnimationObject* TileDisplayObject::Show(const Half& half)
{
    if (half.resources.IsEmpty())
        return nullptr;
    // Also undoes the hiding by ETileDrawType::NONE, so playing a clip makes a hidden half visible
    // again.
    half.root->SetActive(true);
    return Borrow(half.resources, *half.root);
}

// ---- Drawing

void TileDisplayObject::Draw(uint8_t drawType, const DrawData& data)
{
    DrawType(drawType, data);
    DrawSubType(drawType, data);
}

void TileDisplayObject::Draw(const Half& half, uint8_t drawType, const DrawData& data)
{
    // Hides the half but keeps its look borrowed; the next drawing finds it through Held.
    if (drawType == ETileDrawType::NONE)
        half.root->SetActive(false);
    else if (IGBaseAnimationObject* look = Show(half))
        look->Draw(drawType, *_tileObject, data);
}

void TileDisplayObject::SetSortingOrder(int order)
{
    // Reaches only the looks held now; one borrowed later starts with the order of its entry.
    for (const Borrowed& held : _rendererComponents)
        held.look->SetSortingOrder(order);
}

void TileDisplayObject::SetLayer(std::string_view layerName)
{
    GetObject().SetLayer(platform::Layers::Number(layerName));
}

void TileDisplayObject::SetCopyTransformTarget(platform::Object* target)
{
    // The old routine ends first, so two never move the root at once.
    _copyTransformToType.Stop();
    if (target)
        _copyTransformToType = StartRoutine(Co_CopyTransform(target));
}

platform::Routine TileDisplayObject::Co_CopyTransform(platform::Ref<platform::Object> target)
{
    // The Ref is tested anew each frame, so the copying ends once the target is gone.
    while (target)
    {
        TypeRoot().SetPosition(target->Position());
        co_await platform::NextFrame();
    }
}

// ---- Clips

void TileDisplayObject::PlayTypeAnimation(Clips names)
{
    if (IGBaseAnimationObject* look = Show(_type))
        look->PlayAnimation(names);
}

void TileDisplayObject::PlayTypeAnimation(std::string_view name, std::function<void()> onComplete,
                                          std::function<void(int)> onTrigger)
{
    // Without a look, neither callback is called.
    if (IGBaseAnimationObject* look = Show(_type))
        look->Effector().PlayAnimator(name, std::move(onComplete), std::move(onTrigger));
}

void TileDisplayObject::PlaySubTypeAnimation(Clips names)
{
    if (IGBaseAnimationObject* look = Show(_subType))
        look->PlayAnimation(names);
}

ClipTimes TileDisplayObject::TimesOf(const Half& half) const
{
    // Held, unlike Show, neither borrows a look nor unhides the half, so asking changes nothing on
    // the screen.
    const IGBaseAnimationObject* look = Held(half.resources);
    return look ? look->CurrentTimes() : ClipTimes();
}

std::string_view TileDisplayObject::ClipNameOf(const Half& half) const
{
    const IGBaseAnimationObject* look = Held(half.resources);
    return look ? look->GetCurrentAnimatorClipName() : std::string_view();
}

float TileDisplayObject::GetTypeCurrentAnimatorEventLength(std::string_view eventName) const
{
    const IGBaseAnimationObject* look = Held(_type.resources);
    return look ? look->GetCurrentAnimatorEventLength(eventName) : 0;
}

float TileDisplayObject::GetSubTypeCurrentAnimatorEventLength(std::string_view eventName) const
{
    const IGBaseAnimationObject* look = Held(_subType.resources);
    return look ? look->GetCurrentAnimatorEventLength(eventName) : 0;
}

float TileDisplayObject::GetTypeCurrentSpineLength() const
{
    const IGBaseAnimationObject* look = Held(_type.resources);
    return look ? look->GetCurrentSpineLength() : 0;
}
}
