#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
class FamilyGradeScrollView;
class Gauge;

// What a guild gets at each of its levels.
class PopupFamilyGrade final : public QelPopup
{
public:
    void PrevOpen() override;

private:
    platform::Ref<platform::Label> TXT_MainGrade;
    platform::Ref<platform::Label> TXT_Exp;
    platform::Ref<Gauge> GaugeExp;
    platform::Ref<FamilyGradeScrollView> _scrollView;
};
}
