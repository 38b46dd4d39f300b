#pragma once

#include "framework/ui/popups/PopupManager.h"
#include "xpromo/popup/CellCrossPromotionInfo.h"
#include "xpromo/promos/PromoEnums.h"
#include "xpromo/statics/Statics.h"

namespace platform
{
class Label;
class ScrollView;
class UiRect;
}

namespace game::CrossPromotion
{
class CellCrossPromotionInfoEvent;

// Our other apps, each with what to do there and what it brings. PopupManager shows it beside its stack.
class PopupCrossPromotion final : public UIMono, public IXPromoPopup
{
public:
    void SetInfo() override;
    void Dispose(); // Gives back the pictures of its cells.

    // (0, 0) is the list's lower left end, (1, 1) its upper right one.
    void OnScrollEventForCover(float scrollProgress_x, float scrollProgress_y);
    void OnCellSelected(int idx);

    void OnButtonEvent(platform::Button& button) override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    using Info = CellCrossPromotionInfo::Info;

    // ---- Cells
    void RemoveSlots();
    void CreateSlots();
    void SetSlotPosition();
    void FitFrame();
    void AddCell(CellCrossPromotionInfo& prefab, const Info& info);
    Info InfoOf(const SpecialOffer& offer) const;
    Info InfoOf(const Xpromo& promotion) const;

    // ---- Taps
    void SelectOffer();
    void SelectPromotion(const Xpromo& promotion);
    void OnSpecialOfferRequestDone();
    // Covers the screen until the promotion server has answered, but not for long. `next` comes however that
    // went, unless the popup has closed by then.
    std::function<void(bool success)> WhenAnswered(std::function<void()> next);
    platform::Routine Co_Await(std::shared_ptr<platform::Signal> answer, std::function<void()> next);
    void Close();
    void LeaveFor(int appId);

    platform::Ref<platform::UiRect> Background;
    platform::Ref<platform::ScrollView> m_ScrollRect;
    platform::Ref<CellCrossPromotionInfo> m_PrefabCell; // Serves as the first cell, too.
    platform::Ref<CellCrossPromotionInfoEvent> m_PrefabCellEvent;
    platform::Ref<platform::Object> container;
    platform::Ref<platform::Object> Empty;
    platform::Ref<platform::Object> Cover_L; // The covers lie over the edges beyond which the list goes on.
    platform::Ref<platform::Object> Cover_R;
    platform::Ref<platform::Object> Cover_T;
    platform::Ref<platform::Object> Cover_B;
    platform::Ref<platform::Button> help;
    platform::Ref<platform::Button> close;
    platform::Ref<platform::Button> helpClose; // The help bubble itself.
    platform::Ref<platform::Label> label_top;
    platform::Ref<platform::Label> label_bottom;
    platform::Ref<platform::Label> help_label;
    platform::Ref<platform::Label> help_install;
    platform::Ref<platform::Label> help_mission;
    platform::Ref<platform::Label> help_play;

    std::vector<platform::Ref<CellCrossPromotionInfo>> _cellList; // The special offer's cell comes first.
    Statics::List<Xpromo> _infoList;                              // What the other cells show.
    RowPtr<SpecialOffer> _spOffer;
    bool _isVerticalMode = true;
    platform::Vec2 _uprightFrame; // The size of Background in the template.
};
}
